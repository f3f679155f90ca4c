// JewelBoxMgr: listens for what the server tells of dropped items. Nothing follows from it.
#pragma once

#include "game/core/GameEventMgr.h"

class JewelBoxMgr : public Shared, public IEventHandler {
 public:
  static Ref<JewelBoxMgr> GetInstance();
  JewelBoxMgr();
  bool HandleMessage(Ref<GameEvent>) override { return false; }
  bool IsHasHandler(Ref<GameEvent> evt) override;
};
