// The player's own looks and growth.
#pragma once

#include "game/appearance/PlayerPredefine.h"
#include "game/core/UnbuiltSys.h"

// Enters itself as ESubSys::PlayerSystem; its two methods do no more than pass their names to
// NotBuilt.
class PlayerSys : public UnbuiltSys {
 public:
  PlayerSys() : UnbuiltSys(ESubSys::PlayerSystem) {}
  void ShowCurPanel(PlayerSubState) { NotBuilt("PlayerSys::ShowCurPanel"); }
  void ShowSubSysTips() { NotBuilt("PlayerSys::ShowSubSysTips"); }
};
