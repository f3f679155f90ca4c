// The carnival of a server's first days.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Hands out one shared instance and keeps the carnival's state beside it. The methods pass their
// names on to NotBuilt or, for Enter, to StillToCome, and none of them reads that state.
class CarnivalSysManager : public Shared {
 public:
  static Ref<CarnivalSysManager> getInstance() {
    static auto* instance = new Ref<CarnivalSysManager>(New<CarnivalSysManager>());
    return *instance;
  }
  void Init() { NotBuilt("CarnivalSysManager::Init"); }
  bool systemOpen() { return NotBuilt("CarnivalSysManager::systemOpen"); }
  bool canGetReward() { return NotBuilt("CarnivalSysManager::canGetReward"); }
  void Enter() { StillToCome("CarnivalSysManager::Enter"); }
  void UpdateSys(double /*time*/) { NotBuilt("CarnivalSysManager::UpdateSys"); }
  void Exit() { NotBuilt("CarnivalSysManager::Exit"); }
  bool HotUpdate() {
    return NotBuilt("CarnivalSysManager::HotUpdate");
  }  // true: its open screen was built anew

  // Public, and no method of this class changes it: it stays None until a caller sets it.
  GameClient::ECarnivalSystemStatus currentState = GameClient::ECarnivalSystemStatus_None;
};
