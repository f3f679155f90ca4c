// What the battle's presentation asks about the units (game_client_->client_units_), and what it tells the
// client: that a unit appeared, that the field has loaded, that the battle may close.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

struct GameClientUnit;

namespace GameClient {

struct SStateOperation;

// delay_unit_state_: a new field's units are held back until the native library's field is ready and the
// scene has loaded.
enum EUnitDelay : std::uint8_t {
  EUnitDelay_None,
  EUnitDelay_Waiting,
  EUnitDelay_FieldReady,
  EUnitDelay_SceneLoaded
};
// delay_close_field_: a field closes when its presentation has ended, too.
enum EFieldClose { EFieldClose_None, EFieldClose_Running, EFieldClose_Begun, EFieldClose_Left };

Ref<GameClientUnit> getGameUnit(int unit_id);
Ref<GameClientUnit> getGameUnitBySlotId(std::uint8_t corps_id, std::uint8_t slot_id);

// --- Parts of a unit are units of their own, which are never announced.
int getMainUnit(int unit_id);  // what it is a part of, else itself
void addUnitChildUnit(int parent_unit_id, int unit_id);
bool isUnitHasParentUnit(int unit_id);
bool getUnitParentData(int unit_id, int& parent_unit_id, int& child_index);  // counted from 1
bool isUnitHasChildUnit(int unit_id);
int getUnitChildUnit(int unit_id, int index);  // counted from 1; 0 when there is none

// --- What waits until it can be shown.
void createUnitOK(int unit_id);  // the presentation has made the unit
void unlockAddUnit();            // the native library waits for it after each unit that it adds
void doDelayUnitMsg();           // the field has loaded: announces the units held back since its creation
void announceUnits(bool withSkills);
void announceDeaths();                    // in each frame, until who fell is removed
void showDialog(Ref<WaitDialog> dialog);  // once its units are there, and those before it have been shown
void tryDialog();
int requestCloseField();  // the battle's end was shown: 1 when the native library is still to close the field
List<Text> getAttackedState(const Ref<GameClientUnit>& unit);
void doStateOperation(const Ref<SStateOperation>& state_op);
bool isSlain(int unit_id);  // by the attack that is shown now

int canCastSkill(int unit_id, int skill_raw_id);
int isSkipUnitRound(int unit_id);
void executeCheatSkill(int slot_id, int skill_id);
int getKindomRelation(int unit_id, int target_id);

}  // namespace GameClient
