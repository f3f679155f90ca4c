// FamilyFeteSysPara: the request for the family's prayer, which the server has let the player into.
#pragma once

#include "game/core/ChangeSysPara.h"

struct FamilyFeteSysPara : ChangeSysPara {
  FamilyFeteSysPara(bool forward, bool myInit)
      : ChangeSysPara(forward, ESubSys::FamilyFeteSys), m_myInit(myInit) {}

  bool m_myInit;
};
