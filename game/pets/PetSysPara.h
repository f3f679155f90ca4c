// The request for the pets: the list, or one of them.
#pragma once

#include "game/core/ChangeSysPara.h"

struct PetSysPara : ChangeSysPara {
  PetSysPara() : ChangeSysPara(true, ESubSys::Pet) {}

  int m_petId = 0;
};
