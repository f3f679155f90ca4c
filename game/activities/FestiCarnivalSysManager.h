// The carnival of a festival.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class FestiCarnivalSysManager : public Shared {
 public:
  static Ref<FestiCarnivalSysManager> getInstance() {
    static auto* instance = new Ref<FestiCarnivalSysManager>(New<FestiCarnivalSysManager>());
    return *instance;
  }
  void Init() { NotBuilt("FestiCarnivalSysManager::Init"); }
  bool systemOpen() { return NotBuilt("FestiCarnivalSysManager::systemOpen"); }
  bool canGetReward() { return NotBuilt("FestiCarnivalSysManager::canGetReward"); }
  void Enter() { StillToCome("FestiCarnivalSysManager::Enter"); }
  void UpdateSys(double /*time*/) { NotBuilt("FestiCarnivalSysManager::UpdateSys"); }
  void Exit() { NotBuilt("FestiCarnivalSysManager::Exit"); }
  bool HotUpdate() {
    return NotBuilt("FestiCarnivalSysManager::HotUpdate");
  }  // true: its open screen was built anew
};
