// Which red dots a piece of equipment has.
#pragma once

#include "engine/base/Ref.h"

struct CardEquipPoint : Shared {
  bool bIntensify = false;  // it can be strengthened or broken through now
  bool bAwake = false;
};
