// The preparation of a campaign stage.
#pragma once

#include "game/core/UnbuiltSys.h"

class PrepareSys : public UnbuiltSys {
 public:
  PrepareSys() : UnbuiltSys(ESubSys::PREPARE) {}
};
