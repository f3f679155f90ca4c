// FamilyRedPacketPara: the request for the family's red packets, on one of the pages.
#pragma once

#include "game/core/ChangeSysPara.h"

struct FamilyRedPacketPara : ChangeSysPara {
  explicit FamilyRedPacketPara(bool forward, int childType = 0)
      : ChangeSysPara(forward, ESubSys::FamilyRedPacket, childType) {}
};
