// The creation of a new player.
#pragma once

#include "game/core/UnbuiltSys.h"

class CreateRoleSys : public UnbuiltSys {
 public:
  CreateRoleSys() : UnbuiltSys(ESubSys::CREATE_ROLE) {}
};
