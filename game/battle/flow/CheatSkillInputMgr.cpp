/*
 * Lets the slots 1 to 3 and 11 to 13 be triggered once each, and reports each success through
 * onUnitSlotTriggered.
 */
#include "game/battle/flow/CheatSkillInputMgr.h"

int CheatSkillInputMgr::ConvertFromSlotIDToID(int slot_id) {
  // The two ranges become 0 to 5: slot 2 gives 1, slot 12 gives 4, and slot 5 gives -1, which is
  // refused.
  if (slot_id >= 1 && slot_id <= 3) return slot_id - 1;
  if (slot_id >= 11 && slot_id <= 13) return slot_id - 8;
  return -1;
}

bool CheatSkillInputMgr::CheckTriggerCheatSkill(int slot_id) const {
  int id = ConvertFromSlotIDToID(slot_id);
  return id >= 0 && !m_triggeredSlot[id];
}

bool CheatSkillInputMgr::TriggerCheatCkill(int slot_id) {
  if (!CheckTriggerCheatSkill(slot_id)) return false;
  // Marked before the call, so a repeat from within it is refused.
  m_triggeredSlot[ConvertFromSlotIDToID(slot_id)] = true;
  onUnitSlotTriggered(slot_id);
  return true;
}
