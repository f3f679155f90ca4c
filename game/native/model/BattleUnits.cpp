/*
 * Keeps the battle's presentation and the native library in step through the state in
 * game_client_. Units are found by id in client_units_, and parts and their parents refer to each
 * other by id as well. Dialogs, the units of a new field and the closing of a field each wait in a
 * list or a state variable until the presentation reports that it is ready. Then the functions
 * here send the matching events or tell the native library to go on.
 */
#include "game/native/model/BattleUnits.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/base/Error.h"
#include "game/native/Client.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Client.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/Player.h"

namespace GameClient {

namespace {

// Dialogs name no unit by 0 and below.
bool IsShown(int unit_id) {
  auto unit = getGameUnit(unit_id);
  return unit_id <= 0 || (unit && unit->client_state_ != 0);
}

}  // namespace

// The containers are created at once, since the functions below use them without testing for null.
BattleModel::BattleModel()
    : client_units_(client_units_.New()),
      wait_dialogs_(wait_dialogs_.New()),
      damage_show_infos_(New<DamageShowInfos>()),
      state_variables_(state_variables_.New()),
      round_units_(round_units_.New()),
      next_round_units_(next_round_units_.New()) {}

// An unknown id gives null, which callers have to test for.
Ref<GameClientUnit> getGameUnit(int unit_id) {
  return game_client_->client_units_.Find(unit_id);
}

Ref<GameClientUnit> getGameUnitBySlotId(std::uint8_t corps_id, std::uint8_t slot_id) {
  for (auto [id, unit] : game_client_->client_units_) {
    if (unit->corps_id_ == corps_id && unit->slot_id_ == slot_id) return unit;
  }
  return nullptr;
}

// --- Parts of units.

int getMainUnit(int unit_id) {
  // The second lookup can't fail, as the test has just found the unit. It goes up one level only.
  return isUnitHasParentUnit(unit_id) ? getGameUnit(unit_id)->parent_unit_id_ : unit_id;
}

// Only the parent's list is changed; the part's own parent_unit_id_ must be set elsewhere. An
// unknown parent is ignored.
void addUnitChildUnit(int parent_unit_id, int unit_id) {
  if (auto parent = getGameUnit(parent_unit_id)) parent->child_units_.Add(unit_id);
}

bool isUnitHasParentUnit(int unit_id) {
  auto unit = getGameUnit(unit_id);
  return unit && unit->parent_unit_id_ != 0;
}

// With false, child_index is left as it was, but parent_unit_id is already written if only the
// parent is unknown. For child units 41 and 42, unit 42 gets index 2.
bool getUnitParentData(int unit_id, int& parent_unit_id, int& child_index) {
  auto unit = getGameUnit(unit_id);
  if (!unit) return false;
  parent_unit_id = unit->parent_unit_id_;
  auto parent = getGameUnit(parent_unit_id);
  if (!parent) return false;
  child_index = parent->child_units_.IndexOf(unit_id) + 1;
  return true;
}

bool isUnitHasChildUnit(int unit_id) {
  return getUnitChildUnit(unit_id, 1) != 0;
}

// Index 1 is the first part; with two parts, 0 and 3 both give 0, as does an unknown unit.
int getUnitChildUnit(int unit_id, int index) {
  auto unit = getGameUnit(unit_id);
  return unit && index >= 1 && index <= unit->child_units_.Count() ? unit->child_units_[index - 1] : 0;
}

// --- What waits until it can be shown.

void createUnitOK(int unit_id) {
  auto unit = getGameUnit(unit_id);
  // The unit has gone while the presentation was making it, so the presentation is told to remove
  // it again.
  if (!unit) return ServerEvents::RemoveClientUnitCmd(unit_id, 0);
  // A repeated report must not unlock the native library twice.
  if (unit->client_state_ == 1) return;
  // Set before tryDialog, which reads it to decide whether the unit is shown.
  unit->client_state_ = 1;
  unlockAddUnit();
  tryDialog();
}

void unlockAddUnit() {
  ClientImport::handleTextInput(Me(), "unlockAddUnit");
}

void showDialog(Ref<WaitDialog> dialog) {
  game_client_->wait_dialogs_.Add(dialog);
  tryDialog();
}

void tryDialog() {
  auto waiting = game_client_->wait_dialogs_;
  // Only the front is tested: a dialog whose units are missing holds back those behind it, which
  // keeps their order.
  while (waiting.Count() > 0 && IsShown(waiting[0]->unit_id_) && IsShown(waiting[0]->context_id_)) {
    auto dialog = waiting[0];
    // Removed before it is sent, so that a handler that gets here again doesn't show the same
    // dialog twice.
    waiting.RemoveAt(0);
    ServerEvents::HandleDialog(dialog->dialog_data_, dialog->unit_id_, dialog->context_id_, dialog->type_);
  }
}

void announceUnits(bool withSkills) {
  for (int id : game_client_->client_units_.Keys()) {
    auto unit = getGameUnit(id);
    // A handler of an earlier event may have removed the unit, hence the new lookup by id.
    if (!unit || unit->parent_unit_id_ != 0) continue;
    ServerEvents::AddClientUnitCmd(id, unit->card_data_, unit->corps_id_, unit->slot_id_,
                                   EForceType(unit->force_), unit->attribute_, 0);
    if (withSkills && unit->skills_) ServerEvents::HandleUnitSkillInitCmd(id, unit->skills_);
  }
}

// dead_flag_ isn't cleared here, so each call announces the same units again and receivers must
// bear the repetition.
void announceDeaths() {
  for (auto [id, unit] : game_client_->client_units_) {
    // Whoever fails at it must not stop the native library.
    int dead = unit->dead_flag_ == 1 ? id : 0;
    if (dead) Guarded("HandleUnitDeadCmd", [dead] { ServerEvents::HandleUnitDeadCmd(dead); });
  }
}

// The scene and the native field may be ready in either order. From Waiting this only notes
// SceneLoaded; from FieldReady it announces everything.
void doDelayUnitMsg() {
  auto& delay = game_client_->delay_unit_state_;
  if (delay == EUnitDelay_None) return;
  if (delay != EUnitDelay_FieldReady) {
    delay = EUnitDelay_SceneLoaded;
    return;
  }
  // Reset before the events, so that a nested call finds nothing left to announce.
  delay = EUnitDelay_None;
  announceUnits(true);
  ServerEvents::HandleFieldOKCmd();
  int background = 0;
  if (getStateVariable("FieldBackGround", background)) ServerEvents::HandleBackgroundCmd(background);
}

// Running gives 1 and is reset, so a second request gives 0. Begun and Left send the close event
// and give 0; None does nothing.
int requestCloseField() {
  int& state = game_client_->delay_close_field_;
  if (state >= EFieldClose_Begun) ServerEvents::HandleFieldCloseCmd();
  if (state != EFieldClose_Running) return 0;
  state = EFieldClose_None;
  return 1;
}

List<Text> getAttackedState(const Ref<GameClientUnit>& unit) {
  auto names = List<Text>::New();
  auto shown = game_client_->cur_show_skill_;
  // A shown skill with aggression below 1 yields no names; with no skill shown, the states are
  // still listed.
  if (shown && shown->aggression_ < 1) return names;
  for (auto [id, state] : unit->unit_states_) {
    Text name = state->state_data_->attackedName_;
    if (!name.IsEmpty()) names.Add(name);
  }
  return names;
}

// --- Asked of the native library.

int canCastSkill(int unit_id, int skill_raw_id) {
  // This and the three functions below pass their ids on unchecked, with Me() as the client, and
  // keep no result.
  return ClientImport::canCastSkill(Me(), unit_id, skill_raw_id);
}
int isSkipUnitRound(int unit_id) {
  return ClientImport::isSkipUnitRound(Me(), unit_id);
}
void executeCheatSkill(int slot_id, int skill_id) {
  ClientImport::executeCheatSkill(Me(), slot_id, skill_id);
}
int getKindomRelation(int unit_id, int target_id) {
  return ClientImport::getKindomRelation(Me(), unit_id, target_id);
}

}  // namespace GameClient
