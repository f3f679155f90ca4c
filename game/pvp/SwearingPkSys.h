// The debate duel.
#pragma once

#include "game/core/UnbuiltSys.h"

class SwearingPkSys : public UnbuiltSys {
 public:
  SwearingPkSys() : UnbuiltSys(ESubSys::SwearingPkSys) {}
  // The registered system; its first request asks the server for its state.
  static Ref<SwearingPkSys> GetInstance() { return NotBuilt("SwearingPkSys::GetInstance"); }
  bool IsRed() { return NotBuilt("SwearingPkSys::IsRed"); }
};
