// CardInfoSysPara: the request for the hero information: whose, and on which page.
#pragma once

#include "game/core/ChangeSysPara.h"

ENUM(CardInfoSysType, std::uint8_t, Prop = 0, Skill = 1, Destiny = 2, Equip = 3, Awake = 4, UniqueSkill = 5,
     MaxType = 255)

struct CardInfoSysPara : ChangeSysPara {
  CardInfoSysPara(bool forward, int cardID, int page = 0)
      : ChangeSysPara(forward, ESubSys::CARDINFO, page), m_cardID(cardID) {}

  int m_cardID;
};
