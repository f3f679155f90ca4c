// JewelBoxMgr: listens for what the server tells of dropped items. Nothing follows from it.
#pragma once

#include "game/core/GameEventMgr.h"
#include "game/core/TheOne.h"

class JewelBoxMgr : public Shared, public IEventHandler, public Single<JewelBoxMgr> {
 public:
  JewelBoxMgr();
  bool HandleMessage(Ref<GameEvent>) override { return false; }
  bool IsHasHandler(Ref<GameEvent> evt) override;
};
