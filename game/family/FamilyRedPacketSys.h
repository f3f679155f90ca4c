// The family's red packets.
#pragma once

#include "game/core/UnbuiltSys.h"

class FamilyRedPacketSys : public UnbuiltSys {
 public:
  FamilyRedPacketSys() : UnbuiltSys(ESubSys::FamilyRedPacket) {}
};
