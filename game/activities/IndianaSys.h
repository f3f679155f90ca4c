// The treasure snatch.
#pragma once

#include "game/core/UnbuiltSys.h"

class IndianaSys : public UnbuiltSys {
 public:
  IndianaSys() : UnbuiltSys(ESubSys::Indiana) {}
};
