// The training of heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class PracticedSys : public UnbuiltSys {
 public:
  PracticedSys() : UnbuiltSys(ESubSys::PracticedSys) {}
  static void RequestDataFromServer() { NotBuilt("PracticedSys::RequestDataFromServer"); }
  bool CheckShowRedTips() { return NotBuilt("PracticedSys::CheckShowRedTips"); }
  static inline bool requestedOnLogin = false;  // the server was asked in this login
};
