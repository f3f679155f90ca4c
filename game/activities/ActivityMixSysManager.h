// Activities that share one window.
#pragma once

#include "engine/base/Ref.h"
#include "game/activities/ActivityMixServerData.h"

class ActivityMixSysManager : public Shared {
 public:
  static Ref<ActivityMixSysManager> getInstance() {
    static auto* instance = new Ref<ActivityMixSysManager>(New<ActivityMixSysManager>());
    return *instance;
  }
  void SendGetStatusCmd() { NotBuilt("ActivityMixSysManager::SendGetStatusCmd"); }
  void Update() { NotBuilt("ActivityMixSysManager::Update"); }
  void ClickGetReward(int /*id*/) { NotBuilt("ActivityMixSysManager::ClickGetReward"); }
  // Of an entry of the activity shown; none when nothing is known of it.
  Ref<ActivityMixServerData> GetActivityData(int /*id*/) {
    return NotBuilt("ActivityMixSysManager::GetActivityData");
  }
  ActivityMixRewardState GetActivityStatus(int id) {
    auto data = GetActivityData(id);
    return data ? data->state : ActivityMixRewardState::NotComplete;
  }
};
