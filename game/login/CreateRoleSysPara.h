// The request for making a new player's character.
#pragma once

#include "game/core/ChangeSysPara.h"

struct CreateRoleSysPara : ChangeSysPara {
  explicit CreateRoleSysPara(bool forward) : ChangeSysPara(forward, ESubSys::CREATE_ROLE) {}
};
