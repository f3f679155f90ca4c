// Attacks as the presentation shows them: step by step, with what happens meanwhile held back (Units.cpp).
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/model/AttackRecorder.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/native/model/GameClientUnit.h"

using namespace GameClient;

namespace {

// Who hits a part of a unit hits the unit.
void AimAtMainUnit(SDamageInfo& damage) {
  if (!isUnitHasParentUnit(damage.target_id_)) return;
  int unit_id = 0, part = 0;
  getUnitParentData(damage.target_id_, unit_id, part);
  damage.target_id_ = unit_id;
  damage.target_part_ = part;
}

// The steps of the show, stage by stage: each has at most one damage, one text and one raised skill. What
// comes late in its list is shown late.
List<Ref<DamageShowData>> StepsOf(const List<Ref<SDamageInfo>>& damages,
                                  const List<Ref<SSkillEffectShow>>& texts,
                                  const List<Ref<SRaiseSkillShow>>& skills) {
  constexpr int lastStage = 100;
  auto steps = List<Ref<DamageShowData>>::New();
  int damage = 0, text = 0, skill = 0;
  for (int stage = 1; stage <= lastStage;) {
    Ref<DamageShowData> step;
    auto take = [&](auto& items, int& next, auto place) {
      if (next == items.Count() || stage < items[next]->stage_id_) return;
      if (!step) {
        step = New<DamageShowData>();
        step->stage_id_ = stage;
        steps.Add(step);
      }
      (*step).*place = items[next++];
    };
    take(damages, damage, &DamageShowData::damage_info_);
    take(texts, text, &DamageShowData::text_show_);
    take(skills, skill, &DamageShowData::raise_skill_);
    if (!step) ++stage;
  }
  return steps;
}

// Damage by a skill that has no show of its own.
void ShowOnlyDamage(int attacker, const List<Ref<SDamageInfo>>& damages) {
  for (auto damage : damages) {
    if (damage->damage_sum_ == 0) continue;
    ServerEvents::ShowExtraDamageCmd(attacker, damage);
    game_client_->damage_show_infos_->statisticsDamage(attacker, damage->damage_sum_);
  }
}

}  // namespace

namespace GameClientAdapter {

void ShowAttackBeginCmd(int attack_id, int, Ref<SSkillData>) {
  auto& recorder = game_client_->attack_recorder_;
  if (!recorder) recorder = New<AttackRecorder>(attack_id);
  ServerEvents::handleEndPVPTimerCmd();
}

void ShowAttackCmd(int src_id, Ref<SSkillData> skill, int count, Records<SDamageInfo> pDamages, int count1,
                   Records<SStateOperation> pstates, int count2, Records<SSkillEffectShow> effect_show,
                   int count3, Records<SRaiseSkillShow> raise_shows) {
  if (!skill) return;  // the states tell of their damage themselves
  int attacker = getMainUnit(src_id);
  auto damages = pDamages.UntilNull(count);
  for (auto damage : damages) AimAtMainUnit(*damage);
  if (skill->skillRes_.IsEmpty()) {
    if (!skill->skillName_.IsEmpty()) ServerEvents::ShowSkipAttackCmd(src_id, skill);
    return ShowOnlyDamage(attacker, damages);
  }
  auto unit = getGameUnit(src_id);
  if (unit && skill->attack_go_usec_ >= 0) unit->attack_go_state_ = 1;
  for (auto damage : damages)
    game_client_->damage_show_infos_->statisticsDamage(attacker, damage->damage_sum_);
  auto steps = StepsOf(damages, effect_show.UntilNull(count2), raise_shows.UntilNull(count3));
  game_client_->cur_show_skill_ = skill;
  ServerEvents::ShowAttackCmd(attacker, skill, steps, pstates.UntilNull(count1));
}

// Only who ran forward runs back.
void ShowAttackBackCmd(int src_id, Ref<SSkillData> skill_data) {
  auto unit = getGameUnit(src_id);
  if (!unit || unit->attack_go_state_ == 0) return;
  ServerEvents::ShowAttackBackCmd(src_id, skill_data);
  unit->attack_go_state_ = 0;
}

void showStateDamageCmd(int, Ref<SSkillStateData> state, Ref<SDamageInfo> damage) {
  if (!state) return;
  AimAtMainUnit(*damage);
  if (getGameUnit(damage->target_id_))
    ServerEvents::ShowStateDamageCmd(damage->target_id_, damage->damage_sum_, state->damageName_);
}

}  // namespace GameClientAdapter
