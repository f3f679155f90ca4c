// Calls friends back into the game.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Gives callers one shared object, made when GetIns is first called and held until the process
// ends.
class SummonFriendsSys : public Shared {
 public:
  static Ref<SummonFriendsSys> GetIns() {
    static auto* instance = new Ref<SummonFriendsSys>(New<SummonFriendsSys>());
    return *instance;
  }
  void OpenUI() { StillToCome("SummonFriendsSys::OpenUI"); }
};
