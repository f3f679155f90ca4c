// The training of heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class PracticedSys : public UnbuiltSys {
 public:
  PracticedSys() : UnbuiltSys(ESubSys::PracticedSys) {}
  static void RequestDataFromServer() { NotBuilt("PracticedSys::RequestDataFromServer"); }
};
