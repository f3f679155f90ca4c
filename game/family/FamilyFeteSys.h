// The family's hall and feasts.
#pragma once

#include "game/core/UnbuiltSys.h"

class FamilyFeteSys : public UnbuiltSys {
 public:
  FamilyFeteSys() : UnbuiltSys(ESubSys::FamilyFeteSys) {}
};
