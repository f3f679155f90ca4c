// The titles that the player has earned.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class TitleManagerSys : public Shared {
 public:
  static Ref<TitleManagerSys> GetInstance() {
    static auto* instance = new Ref<TitleManagerSys>(New<TitleManagerSys>());
    return *instance;
  }
  void Show() { StillToCome("TitleManagerSys::Show"); }
};
