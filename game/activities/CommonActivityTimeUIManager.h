// The countdowns of running activities.
#pragma once

#include "engine/base/Ref.h"

class CommonActivityTimeUIManager : public Shared {
 public:
  static Ref<CommonActivityTimeUIManager> GetInstance() {
    static auto* instance = new Ref<CommonActivityTimeUIManager>(New<CommonActivityTimeUIManager>());
    return *instance;
  }
  void Update() { NotBuilt("CommonActivityTimeUIManager::Update"); }
};
