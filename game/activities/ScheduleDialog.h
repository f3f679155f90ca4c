// The schedule of activities.
#pragma once

#include "game/core/UnbuiltSys.h"

class ScheduleDialog : public UnbuiltSys {
 public:
  ScheduleDialog() : UnbuiltSys(ESubSys::Schedule) {}
  static bool HasPlayerPointCanGet() { return NotBuilt("ScheduleDialog::HasPlayerPointCanGet"); }
  static bool CheckShowRedTips() { return NotBuilt("ScheduleDialog::CheckShowRedTips"); }
  static bool HasUnfinishedQuest() { return NotBuilt("ScheduleDialog::HasUnfinishedQuest"); }
};
