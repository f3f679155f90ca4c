// Activities that share one window.
#pragma once

#include "engine/base/Ref.h"

class ActivityMixSysManager : public Shared {
 public:
  static Ref<ActivityMixSysManager> getInstance() {
    static auto* instance = new Ref<ActivityMixSysManager>(New<ActivityMixSysManager>());
    return *instance;
  }
  void SendGetStatusCmd() { NotBuilt("ActivityMixSysManager::SendGetStatusCmd"); }
  void Update() { NotBuilt("ActivityMixSysManager::Update"); }
};
