// The lucky cat.
#pragma once

#include "game/core/UnbuiltSys.h"

class LuckyCatSys : public UnbuiltSys {
 public:
  LuckyCatSys() : UnbuiltSys(ESubSys::LuckyCat) {}
  // The registered system; its first request asks the server for its state.
  static Ref<LuckyCatSys> GetInstance() { return NotBuilt("LuckyCatSys::GetInstance"); }
  static inline bool isShow = false;
};
