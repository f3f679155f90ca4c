// RebornSysPara: the request for the rebirth of a hero.
#pragma once

#include "game/core/ChangeSysPara.h"

struct RebornSysPara : ChangeSysPara {
  explicit RebornSysPara(int cardID) : ChangeSysPara(ESubSys::Reborn), m_cardID(cardID) {}

  int m_cardID;
};
