// The ways into the battles against the game ("pve") and against players ("pvp"), as a row of pictures.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/StillToCome.h"
#include "game/scene/LevelIdx.h"

class SpecialEnterSysDialog : public Shared {
 public:
  static Ref<SpecialEnterSysDialog> GetInstance() {
    static auto* instance = new Ref<SpecialEnterSysDialog>(New<SpecialEnterSysDialog>());
    return *instance;
  }
  void Show(Text /*type*/, Callback<Text, LevelIdx> /*toNpc*/) { StillToCome("SpecialEnterSysDialog::Show"); }
  bool CheckShowRedTips(Text /*type*/) { return NotBuilt("SpecialEnterSysDialog::CheckShowRedTips"); }
};
