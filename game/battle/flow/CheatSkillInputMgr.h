// CheatSkillInputMgr: for developers: each slot of the line-up may fire a skill once in a battle.
#pragma once

#include <array>

#include "engine/base/Callback.h"

class CheatSkillInputMgr : public Shared {
 public:
  static constexpr int trigger_slot_count = 6;

  Callback<int> onUnitSlotTriggered;  // with the slot

  void ResetTriggeredSlot() { m_triggeredSlot.fill(false); }
  static int ConvertFromSlotIDToID(int slot_id);  // 0 to 5; -1 for other slots
  bool CheckTriggerCheatSkill(int slot_id) const;
  bool TriggerCheatCkill(int slot_id);
  void UpdateIntput() {}

 private:
  std::array<bool, trigger_slot_count> m_triggeredSlot{};
};
