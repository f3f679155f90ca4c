// The rounds of a battle: who acts when, and with which skills.
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/GameClientUnit.h"

using namespace GameClient;

namespace {

using Units = List<Ref<GameClientUnit>>;

// In the order in which they act; none for a unit that the client doesn't know.
void Refill(const Units& units, const Records<SGameUnit>& order, int count) {
  units.Clear();
  for (auto unit : order.SkippingNull(count)) units.Add(getGameUnit(unit->unit_id_));
}

// Tells how long the states of the unit whose turn it was still last: once, whatever ends the turn. The unit
// may be gone by then, which must not hold up the others.
void EndTurn() {
  int id = game_client_->round_unit_id_;
  if (auto unit = getGameUnit(id)) {
    for (auto [key, state] : unit->unit_states_) {
      ServerEvents::handleStateRoundChangeCmd(id, state->state_data_->state_sid_, state->state_->state_id_,
                                              state->state_->left_round_);
    }
  }
  game_client_->round_unit_id_ = 0;
}

}  // namespace

namespace GameClientAdapter {

// --- The order.

void HandleRoundBeginCmd(int round, int wait_sec, int count, Records<SGameUnit> pUnit) {
  game_client_->next_round_units_.Clear();
  game_client_->round_count_ = round;
  game_client_->attack_recorder_ = nullptr;
  Refill(game_client_->round_units_, pUnit, count);
  ServerEvents::HandleRoundBeginCmd(round, wait_sec, game_client_->round_units_);
}

void handleRefreshRoundUnitCmd(int mov_unit, std::uint8_t mov_up, int count, Records<SGameUnit> pUnits) {
  Refill(game_client_->round_units_, pUnits, count);
  ServerEvents::HandleRefreshRoundUnitCmd(mov_unit, mov_up);
}
void HandleRefreshNextRoundUnitCmd(int count, Records<SGameUnit> pUnits) {
  Refill(game_client_->next_round_units_, pUnits, count);
}

// It acts just before another unit, or last.
void handleAddRoundUnitCmd(int back_unit_id, Ref<SGameUnit> uu) {
  auto unit = getGameUnit(uu->unit_id_);
  if (!unit) {
    unit = New<GameClientUnit>();
    unit->unit_id_ = uu->unit_id_;
    unit->card_data_ = getCardData(uu->card_sid_);
  }
  auto units = game_client_->round_units_;
  int at = units.FindIndex([=](auto& other) { return other && other->unit_id_ == back_unit_id; });
  units.Insert(at < 0 ? units.Count() : at, unit);
  ServerEvents::handleAddRoundUnitCmd(back_unit_id, unit);
}

void HandleUnitBeginCmd(int unit_id) {
  auto units = game_client_->round_units_;
  if (units.Count() == 0) return;
  while (!units.First() || units.First()->unit_id_ != unit_id) units.RemoveAt(0);
  EndTurn();
  game_client_->round_unit_id_ = unit_id;
  ServerEvents::HandleUnitBeginCmd(unit_id);
}

void HandleUnitAttackEndCmd(int src_id) {
  ServerEvents::HandleUnitAttackEndCmd(src_id);
  EndTurn();
}

// --- Skills.

void handlePrepareSkillOKCmd(int cur_unit_id, int next_unit_id) {
  auto next = getGameUnit(next_unit_id);
  if (!next || next->corps_id_ != game_client_->local_corp_id_) return;
  ServerEvents::handlePrepareSkillOKCmd(cur_unit_id, next_unit_id);
  ServerEvents::HandleUnitSkillBeginCmd(next_unit_id, 0);
}

void HandleAutoFightCmd(std::uint8_t auto_fight_flag) {
  ServerEvents::HandleAutoFightCmd(auto_fight_flag == 1);
}

// The skills of a unit's parts are shown as its own.
void HandleUnitSkillInitCmd(int unit_id, int count, Records<SSkillData> pskills) {
  auto skills = pskills.First(count);
  if (auto unit = getGameUnit(unit_id)) unit->skills_ = skills;
  int main_id = getMainUnit(unit_id);
  if (main_id != unit_id) {
    auto unit = getGameUnit(main_id);
    if (!unit) return;
    auto all = unit->skills_.Copy();
    all.AddRange(skills);
    unit->skills_ = skills = all;
  }
  if (game_client_->delay_unit_state_ == EUnitDelay_Waiting) return;
  ServerEvents::HandleUnitSkillInitCmd(main_id, skills);
}

void HandleTeamSkillInitCmd(int, Records<SSkillData> pteamskills) {
  auto skills = pteamskills.UntilNull(pteamskills.Slots());
  while (skills.Count() < pteamskills.Slots()) skills.Add(nullptr);
  ServerEvents::HandleTeamSkillInitCmd(skills);
}

void HandleCastTeamSkillCmd(int, Ref<SSkillData> skill_data, int duration_round) {
  ServerEvents::HandleCastTeamSkillCmd(skill_data, duration_round);
}

void HandleCoolDownCmd(int unit_id, Ref<SSkillData> skill_data, int left_round) {
  ServerEvents::HandleCoolDownCmd(getMainUnit(unit_id), skill_data, left_round);
}

}  // namespace GameClientAdapter
