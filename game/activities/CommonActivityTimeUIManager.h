// The countdowns of running activities.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Ref.h"

// Hands out one shared instance, made on first use and kept until the process ends. CheckTips is
// asked per activity type and answers through NotBuilt.
class CommonActivityTimeUIManager : public Shared {
 public:
  static Ref<CommonActivityTimeUIManager> GetInstance() {
    static auto* instance = new Ref<CommonActivityTimeUIManager>(New<CommonActivityTimeUIManager>());
    return *instance;
  }
  void Update() { NotBuilt("CommonActivityTimeUIManager::Update"); }
  bool CheckTips(GameClient::ActivityType) { return NotBuilt("CommonActivityTimeUIManager::CheckTips"); }
};
