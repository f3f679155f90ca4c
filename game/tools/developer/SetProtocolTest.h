// For developers: writes down each event that comes from the server, from when it is first asked for.
#pragma once

#include "game/core/GameEventMgr.h"
#include "game/core/TheOne.h"

class SetProtocolTest : public Shared, public IEventHandler, public LastingSingle<SetProtocolTest> {
 public:
  SetProtocolTest();
  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }
};
