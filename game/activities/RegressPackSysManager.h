// Gifts for players who return after a while.
#pragma once

#include "engine/base/Ref.h"

class RegressPackSysManager : public Shared {
 public:
  static Ref<RegressPackSysManager> getInstance() {
    static auto* instance = new Ref<RegressPackSysManager>(New<RegressPackSysManager>());
    return *instance;
  }
  bool JudgeOpenDouble(int /*sceneType*/) { return NotBuilt("RegressPackSysManager::JudgeOpenDouble"); }
};
