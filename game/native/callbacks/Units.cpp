// The units of a battle and what becomes of them. While an attack is shown that is held back in its
// AttackRecorder: changes of state until the show reaches them or the attacker is done, deaths and revivals
// until the attack has ended.
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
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

// Unit and state calls change the model in game_client_ at once, while the matching ServerEvents
// may wait in the lists of attack_recorder_, so the model can run ahead of what has been told.
// ShowAttackerEndCmd empties the lists of property and state changes; ShowAttackEndCmd empties
// them once more for what came in between, then handles deaths and revivals and drops the
// recorder. Parts, which are units with a parent, are stored like the others, but their states are
// filed under the main unit and their deaths are ignored.
const char* ForceSuffix(int force) {
  switch (force) {
    case EForceType_Wei:
      return "_Wei";
    case EForceType_Wu:
      return "_Wu";
    case EForceType_EastHan:
      return "_Han";
    case EForceType_ReverseHan:
      return "_Qun";
    default:
      return "_Shu";
  }
}

// Whether the unit still exists and lives is checked when the removal is told, not when it was
// queued. A unit already marked dead therefore raises no more removals.
void handleClientRemoveState(int target_id, int state_sid, int state_id) {
  auto unit = getGameUnit(target_id);
  if (unit && unit->dead_flag_ == 0) ServerEvents::HandleRemoveStateCmd(target_id, state_sid, state_id);
}

// --- What was held back. A change of state without a state is a removal.

void Tell(const DelayStateHandler& change) {
  if (change.state_) {
    ServerEvents::HandleAddStateCmd(change.src_id_, change.target_id_, change.state_);
  } else {
    handleClientRemoveState(change.target_id_, change.state_sid_, change.state_id_);
  }
}

// Both ends of an attack call this, so the lists are cleared to keep a change from being told
// twice. Within a list the order of arrival is kept, but all properties go out before the first
// state.
void TellChanges(const AttackRecorder& held) {
  for (auto change : held.delay_prophandlers_)
    ServerEvents::HandleUnitPropChangeCmd(change->unit_id_, change->prop_name_, change->prop_val_);
  held.delay_prophandlers_.Clear();
  for (auto change : held.delay_statehandlers_) Tell(*change);
  held.delay_statehandlers_.Clear();
}

// The two lists are not cleared, because ShowAttackEndCmd drops the whole recorder right after. A
// unit that has been removed meanwhile is passed over for its death.
void TellDeathsAndRevivals(const AttackRecorder& held) {
  for (auto death : held.delay_deadhandlers_) {
    if (auto unit = getGameUnit(death->unit_id_)) unit->dead_flag_ = 1;  // told in each frame from now on
  }
  for (int id : held.delay_revivehandlers_) ServerEvents::HandleUnitReviveCmd(id);
}

// Null when no attack is being recorded or the recorder belongs to another one. If attack 7 is
// being recorded and the end of attack 6 arrives, nothing of attack 7 is released early.
Ref<AttackRecorder> Recorder(int attack_id) {
  auto recorder = game_client_->attack_recorder_;
  return recorder && recorder->attack_id_ == attack_id ? recorder : nullptr;
}

}  // namespace

// The show has reached this change of state.
void GameClient::doStateOperation(const Ref<SStateOperation>& state_op) {
  auto recorder = game_client_->attack_recorder_;
  // A change whose unit is gone is left in the list, where TellChanges meets it at the end.
  if (!recorder || !getGameUnit(state_op->unit_id_)) return;
  auto held = recorder->delay_statehandlers_;
  // Unit, state and direction must all agree: an operation that removes state 5 doesn't release a
  // held addition of state 5.
  auto change = held.Find([&](auto& one) {
    return one->target_id_ == state_op->unit_id_ && one->state_id_ == state_op->state_id_ &&
           state_op->op_ == (one->state_ ? StateChange::Added : StateChange::Removed);
  });
  if (!change) return;
  Tell(*change);
  // The local list is a handle to the recorder's own, so removing here keeps TellChanges from
  // telling the change again.
  held.Remove(change);
}

// Its death is told when that has ended.
bool GameClient::isSlain(int unit_id) {
  // Only deaths still waiting count. Once ShowAttackEndCmd has turned them into dead_flag_, or
  // while nothing is recorded, the answer is false.
  auto recorder = game_client_->attack_recorder_;
  return recorder &&
         recorder->delay_deadhandlers_.Find([=](auto& death) { return death->unit_id_ == unit_id; });
}

namespace GameClientAdapter {

// --- Units.

void AddClientUnitCmd(int unit_id, Ref<SCardData> card_data, std::uint8_t corps_id, std::uint8_t slot_id,
                      std::uint8_t force, std::uint8_t attribute, std::uint8_t star, std::uint8_t rank,
                      int parent_unit_id, std::uint8_t add_type) {
  // An icon that the card brings along is kept. Otherwise the force completes the name, so
  // EForceType_Wu appends "_Wu" and a force that ForceSuffix doesn't list gets "_Shu". The result
  // is written into the card record itself, before anything below reads it.
  if (card_data->cardIcon_.IsNone()) card_data->cardIcon_ = Str(card_data->ai_card_icon_, ForceSuffix(force));
  auto unit = New<GameClientUnit>();
  unit->unit_id_ = unit_id;
  unit->card_data_ = card_data;
  unit->corps_id_ = corps_id;
  unit->slot_id_ = slot_id;
  unit->force_ = force;
  unit->attribute_ = attribute;
  unit->star_ = star;
  unit->parent_unit_id_ = parent_unit_id;
  game_client_->client_units_.Set(unit_id, unit);
  // A parent id of 0 means a unit of its own. A part is only attached to its parent: it gets no
  // damage record and no event.
  if (parent_unit_id != 0) {
    unlockAddUnit();
    return addUnitChildUnit(parent_unit_id, unit_id);
  }
  // This stands before the check for waiting, so a unit whose announcement is withheld has its
  // damage record too.
  game_client_->damage_show_infos_->createGameClientDamageInfo(unit_id, corps_id, star, rank, card_data);
  if (game_client_->delay_unit_state_ == EUnitDelay_Waiting) return;
  ServerEvents::AddClientUnitCmd(unit_id, card_data, corps_id, slot_id, EForceType(force), attribute,
                                 add_type);
}

void RemoveClientUnitCmd(int unit_id, std::uint8_t remove_type) {
  auto unit = getGameUnit(unit_id);
  if (!isUnitHasParentUnit(unit_id)) {  // parts were never announced
    // A client_state_ of 0 ends the matter without any event. Otherwise the removal is told,
    // except for one of kind OnceDead while units are waiting.
    if (unit && unit->client_state_ == 0) {
      unlockAddUnit();  // the presentation hasn't made it yet
    } else if (remove_type != UnitRemoval::OnceDead ||
               game_client_->delay_unit_state_ != EUnitDelay_Waiting) {
      // In a long frame it falls and is removed before anybody was told.
      if (unit && unit->dead_flag_ != 0) ServerEvents::HandleUnitDeadCmd(unit_id);
      ServerEvents::RemoveClientUnitCmd(unit_id, remove_type);
    }
  }
  // Comes last, because the checks above need the entry and receivers of the events can still look
  // the unit up.
  game_client_->client_units_.Remove(unit_id);
}

// The value isn't stored in the unit here. Several changes of one property within an attack are
// queued one by one and not merged.
void HandleUnitPropChangeCmd(int unit_id, Text prop_name, double prop_val) {
  if (auto recorder = game_client_->attack_recorder_) {
    auto change = New<DelayUnitPropChange>();
    change->unit_id_ = unit_id;
    change->prop_name_ = prop_name;
    change->prop_val_ = prop_val;
    return recorder->delay_prophandlers_.Add(change);
  }
  ServerEvents::HandleUnitPropChangeCmd(unit_id, prop_name, prop_val);
  ServerEvents::setUnitPropCmd(unit_id, prop_name, prop_val);
}

// Raises no event itself. Without a recorder it marks the unit at once; with one,
// TellDeathsAndRevivals does so later, and until then dead_flag_ stays 0.
void HandleUnitDeadCmd(int unit_id) {
  auto unit = getGameUnit(unit_id);
  if (!unit || unit->parent_unit_id_ != 0) return;
  if (auto recorder = game_client_->attack_recorder_) {
    auto death = New<DelayDeadUnit>();
    death->unit_id_ = unit_id;
    return recorder->delay_deadhandlers_.Add(death);
  }
  unit->dead_flag_ = 1;
}

void handleUnitReviveCmd(int unit_id) {
  auto unit = getGameUnit(unit_id);
  if (!unit) return;
  // Cleared at once even during an attack, though the event waits for its end.
  unit->dead_flag_ = 0;
  if (auto recorder = game_client_->attack_recorder_) {
    // Who falls and rises within one attack is alive at its end.
    recorder->delay_deadhandlers_.RemoveAll([=](auto& death) { return death->unit_id_ == unit_id; });
    return recorder->delay_revivehandlers_.Add(unit_id);
  }
  ServerEvents::HandleUnitReviveCmd(unit_id);
}

// --- Their states. A unit carries those of its parts.

void HandleAddStateCmd(int src_id, int target_id, Ref<SSkillState> pstate, Ref<SSkillStateData> state_data) {
  // From here on the main unit's id is used, also in the queued change, so doStateOperation has to
  // be asked with that id.
  int id = getMainUnit(target_id);
  auto unit = getGameUnit(id);
  if (!pstate || !unit) return;
  auto state = New<SkillState>();
  state->state_ = pstate;
  state->state_data_ = state_data;
  // The remaining rounds become an absolute round: 2 left in round 5 gives 7. A negative number is
  // stored as -1.
  state->end_round_ = pstate->left_round_ < 0 ? -1 : pstate->left_round_ + game_client_->round_count_;
  unit->unit_states_.Set(pstate->state_id_, state);
  // A state with nothing to show is still kept in the unit, but never announced from here.
  if (state_data->stateShow_.IsNone()) return;
  if (auto recorder = game_client_->attack_recorder_) {
    auto change = New<DelayStateHandler>();
    change->src_id_ = src_id;
    change->target_id_ = id;
    change->state_sid_ = state_data->state_sid_;
    change->state_id_ = pstate->state_id_;
    change->state_ = state;
    return recorder->delay_statehandlers_.Add(change);
  }
  ServerEvents::HandleAddStateCmd(src_id, id, state);
}

void HandleRemoveStateCmd(int target_id, int state_id) {
  int id = getMainUnit(target_id);
  auto unit = getGameUnit(id);
  auto state = unit ? unit->unit_states_.Find(state_id) : nullptr;
  if (!state) return;
  // The unit loses the state now, even if the receivers hear of it later.
  unit->unit_states_.Remove(state_id);
  int sid = state->state_data_->state_sid_;
  auto recorder = game_client_->attack_recorder_;
  if (!recorder) return handleClientRemoveState(id, sid, state_id);
  auto held = recorder->delay_statehandlers_;
  auto last = held.Find([=](auto& one) { return one->state_id_ == state_id && one->target_id_ == id; });
  if (last && last->state_) {  // came and went within one attack: nobody sees it
    held.Remove(last);
    return;
  }
  // No addition is waiting, for instance because the state is older than the attack or
  // doStateOperation has already told it. The removal must then wait its turn; state_ stays unset,
  // which is how Tell recognises it.
  auto change = New<DelayStateHandler>();
  change->target_id_ = id;
  change->state_sid_ = sid;
  change->state_id_ = state_id;
  held.Add(change);
}

// Round changes are not queued: the event goes out at once even while an attack is recorded.
void handleStateRoundChangeCmd(int target_id, int state_id, int left_round) {
  int id = getMainUnit(target_id);
  auto unit = getGameUnit(id);
  auto state = unit ? unit->unit_states_.Find(state_id) : nullptr;
  if (!state) return;
  state->state_->left_round_ = left_round;
  ServerEvents::handleStateRoundChangeCmd(id, state->state_data_->state_sid_, state_id, left_round);
}

// --- The end of an attack's show.

void ShowAttackerEndCmd(int attack_id, int src_id, Ref<SSkillData> skill_data) {
  game_client_->cur_show_skill_ = nullptr;
  // The recorder stays in place, so whatever arrives between here and ShowAttackEndCmd is still
  // queued.
  if (auto recorder = Recorder(attack_id)) TellChanges(*recorder);
  ServerEvents::ShowAttackerEndCmd(src_id, skill_data);
}

void ShowAttackEndCmd(int attack_id, int src_id, int target_id, int corp0_kill, int corp1_kill,
                      Ref<SSkillData> skill_data) {
  if (auto recorder = Recorder(attack_id)) {
    // Has to run before the deaths, because handleClientRemoveState is silent for units whose
    // dead_flag_ is set.
    TellChanges(*recorder);
    TellDeathsAndRevivals(*recorder);
    // Dropped before the event, so that later calls are told directly again.
    game_client_->attack_recorder_ = nullptr;
  }
  ServerEvents::ShowAttackEndCmd(src_id, target_id, corp0_kill, corp1_kill, skill_data);
}

}  // namespace GameClientAdapter
