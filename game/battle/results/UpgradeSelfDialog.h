// Where the player can grow after a lost battle.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "game/battle/hud/IBattleUICallBack.h"

class UpgradeSelfDialog : public Shared {
 public:
  static Ref<UpgradeSelfDialog> GetInstance() {
    static auto* instance = new Ref<UpgradeSelfDialog>(New<UpgradeSelfDialog>());
    return *instance;
  }
  void Show(Callback<UpgradeSelfBtnType>) { NotBuilt("UpgradeSelfDialog::Show"); }
};
