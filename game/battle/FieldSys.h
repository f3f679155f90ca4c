// A battle.
#pragma once

#include "game/core/UnbuiltSys.h"

// Hands ESubSys::FIELD to UnbuiltSys and adds nothing of its own.
class FieldSys : public UnbuiltSys {
 public:
  FieldSys() : UnbuiltSys(ESubSys::FIELD) {}
};
