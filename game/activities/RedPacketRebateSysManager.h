// Money back in red packets.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Shares one object among all callers, so the public stage, 0 at first, is the same for each of
// them.
class RedPacketRebateSysManager : public Shared {
 public:
  static Ref<RedPacketRebateSysManager> getInstance() {
    // The static pointer holds a reference for good, so callers may drop theirs freely.
    static auto* instance = new Ref<RedPacketRebateSysManager>(New<RedPacketRebateSysManager>());
    return *instance;
  }
  void Init() { NotBuilt("RedPacketRebateSysManager::Init"); }
  bool haveRedPoint() { return NotBuilt("RedPacketRebateSysManager::haveRedPoint"); }
  void show() { StillToCome("RedPacketRebateSysManager::show"); }
  void hide() { NotBuilt("RedPacketRebateSysManager::hide"); }
  int stage = 0;
};
