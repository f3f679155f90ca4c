// Gifts for players who return after a while.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Shares one object among all callers, built at the first getInstance and held for the rest of the
// process.
class RegressPackSysManager : public Shared {
 public:
  static Ref<RegressPackSysManager> getInstance() {
    // Only the first call runs this initialiser; later ones return another Ref to the same object.
    static auto* instance = new Ref<RegressPackSysManager>(New<RegressPackSysManager>());
    return *instance;
  }
  bool systemOpen() { return NotBuilt("RegressPackSysManager::systemOpen"); }
  bool canGetReward() { return NotBuilt("RegressPackSysManager::canGetReward"); }
  void Enter() { StillToCome("RegressPackSysManager::Enter"); }
  void UpdateSys(double /*time*/) { NotBuilt("RegressPackSysManager::UpdateSys"); }
  bool JudgeOpenDouble(int /*sceneType*/) { return NotBuilt("RegressPackSysManager::JudgeOpenDouble"); }
};
