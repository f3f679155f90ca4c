// The welfare hall, where most activities are listed.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Map.h"
#include "game/core/StillToCome.h"

struct ActivityInfo;
namespace GameClient {
struct SActivityIndexItem;
}

class WelfareSysManager : public Shared {
 public:
  static Ref<WelfareSysManager> getInstance() {
    static auto* instance = new Ref<WelfareSysManager>(New<WelfareSysManager>());
    return *instance;
  }
  void hide() { NotBuilt("WelfareSysManager::hide"); }
  void show() { StillToCome("WelfareSysManager::show"); }
  bool haveRedPoint() { return NotBuilt("WelfareSysManager::haveRedPoint"); }
  bool haveNew() { return NotBuilt("WelfareSysManager::haveNew"); }
  Ref<GameClient::SActivityIndexItem> GetActivityIndexDataByActivityType(int /*type*/) {
    return NotBuilt("WelfareSysManager::GetActivityIndexDataByActivityType");
  }
  void ServerSetButtonIsShow(Map<int, Ref<ActivityInfo>> /*info*/) {
    NotBuilt("WelfareSysManager::ServerSetButtonIsShow");
  }

  Map<int, Ref<ActivityInfo>> activitySortMap;  // those that run now
};
