// The slot machine.
#pragma once

#include "game/core/UnbuiltSys.h"

class SlotsSys : public UnbuiltSys {
 public:
  SlotsSys() : UnbuiltSys(ESubSys::Slots) {}
};
