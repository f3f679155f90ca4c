// AfterBattleUIMgr: the screens after a battle.
#pragma once

#include "game/battle/hud/IBattleUICallBack.h"

class AfterBattleUIMgr : public Shared {
 public:
  explicit AfterBattleUIMgr(Ref<IBattleUICallBack>) {}
  void Update(double /*time*/) {}
  void Uninitiate() {}
};
