// The welfare hall, where most activities are listed.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

namespace GameClient {
struct SActivityIndexItem;
}

class WelfareSysManager : public Shared {
 public:
  static Ref<WelfareSysManager> getInstance() {
    static auto* instance = new Ref<WelfareSysManager>(New<WelfareSysManager>());
    return *instance;
  }
  void show() { StillToCome("WelfareSysManager::show"); }
  bool haveRedPoint() { return NotBuilt("WelfareSysManager::haveRedPoint"); }
  bool haveNew() { return NotBuilt("WelfareSysManager::haveNew"); }
  Ref<GameClient::SActivityIndexItem> GetActivityIndexDataByActivityType(int /*type*/) {
    return NotBuilt("WelfareSysManager::GetActivityIndexDataByActivityType");
  }
};
