// The choice of heroes before a live duel.
#pragma once

#include "game/core/UnbuiltSys.h"

class PVPHeroChooseSys : public UnbuiltSys {
 public:
  PVPHeroChooseSys() : UnbuiltSys(ESubSys::PVPHeroChooseSys) {}
  static Text BlackTimeTips() {
    return NotBuilt("PVPHeroChooseSys::BlackTimeTips");
  }  // what leaving a duel costs
};
