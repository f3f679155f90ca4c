// The campaign map.
#pragma once

#include "game/core/UnbuiltSys.h"

// Registers the campaign map under its subsystem id, adding nothing else.
class FightFieldMapSys : public UnbuiltSys {
 public:
  FightFieldMapSys() : UnbuiltSys(ESubSys::FightFieldMapSys) {}
};
