// Loading before the login screen.
#pragma once

#include "game/core/UnbuiltSys.h"

class PreLoginSys : public UnbuiltSys {
 public:
  PreLoginSys() : UnbuiltSys(ESubSys::PreLoginSys) {}
};
