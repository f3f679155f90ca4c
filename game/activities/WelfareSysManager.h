// The welfare hall, where most activities are listed.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Map.h"
#include "game/core/StillToCome.h"

// Gives callers one shared object for the welfare hall, with a public map of activities beside its
// methods. Activities are mostly addressed by type, passed as a plain int, so the compiler doesn't
// notice when an id is passed instead.
struct ActivityInfo;
namespace GameClient {
struct SActivityIndexItem;
}

class WelfareSysManager : public Shared {
 public:
  // The first call makes the object; later calls return the same one. The heap Ref is never
  // deleted, so static destructors that run at exit can still reach it.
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
  void closeAllSys() { NotBuilt("WelfareSysManager::closeAllSys"); }
  void hideAllSys() { NotBuilt("WelfareSysManager::hideAllSys"); }
  void showRightSystem(int /*type*/) { StillToCome("WelfareSysManager::showRightSystem"); }
  bool systemOpened(int /*type*/) { return NotBuilt("WelfareSysManager::systemOpened"); }
  bool systemhaveReward(int /*type*/) { return NotBuilt("WelfareSysManager::systemhaveReward"); }
  // Of the first listed activity of the type; -1 without one.
  int getActivityIDByActivityType(int /*type*/) {
    NotBuilt("WelfareSysManager::getActivityIDByActivityType");
    return -1;
  }

  // Public and held by the shared object, so a change made by one caller is seen by the others.
  Map<int, Ref<ActivityInfo>> activitySortMap;  // those that run now
};
