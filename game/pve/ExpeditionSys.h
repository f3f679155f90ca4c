// The expedition.
#pragma once

#include "game/core/UnbuiltSys.h"

class ExpeditionSys : public UnbuiltSys {
 public:
  ExpeditionSys() : UnbuiltSys(ESubSys::Expedition) {}
};
