// Rewards for time spent in the game.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Text.h"
#include "game/core/StillToCome.h"

// Keeps a single object for the whole process, with m_sysStatus as its public state, false at the
// start.
class OnLineTimeSysManager : public Shared {
 public:
  static Ref<OnLineTimeSysManager> getInstance() {
    // The Ref is itself on the heap and never deleted, so no static destructor releases the object
    // at exit.
    static auto* instance = new Ref<OnLineTimeSysManager>(New<OnLineTimeSysManager>());
    return *instance;
  }
  void Init() { NotBuilt("OnLineTimeSysManager::Init"); }
  void GetOnlineTimeActive(Callback<bool> /*active*/, Callback<Text> /*countdown*/) {
    NotBuilt("OnLineTimeSysManager::GetOnlineTimeActive");
  }
  void show() { StillToCome("OnLineTimeSysManager::show"); }
  void closeClick() { NotBuilt("OnLineTimeSysManager::closeClick"); }
  void closeMsg() { NotBuilt("OnLineTimeSysManager::closeMsg"); }
  bool m_sysStatus = false;
};
