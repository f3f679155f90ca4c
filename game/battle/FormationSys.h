// The line-up of the heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class FormationSys : public UnbuiltSys {
 public:
  FormationSys() : UnbuiltSys(ESubSys::FORMATION) {}
};
