// The war over the towns across servers.
#pragma once

#include "game/family/FamilyBigWarSys.h"

class FamCrossBigWarSys : public FamilyBigWarSys {
 public:
  FamCrossBigWarSys() : FamilyBigWarSys(ESubSys::FamCrossWarSys) {}
};
