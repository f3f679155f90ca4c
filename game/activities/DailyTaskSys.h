// The daily tasks.
#pragma once

#include "game/core/UnbuiltSys.h"

class DailyTaskSys : public UnbuiltSys {
 public:
  DailyTaskSys() : UnbuiltSys(ESubSys::DailyTask) {}
  static bool CheckShowRedTips() { return NotBuilt("DailyTaskSys::CheckShowRedTips"); }
};
