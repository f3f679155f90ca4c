/*
 * Wraps the message in a SystemMessageEvent and sends it over the core's event bus.
 */
#include "game/core/SystemMessage.h"

#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

void SendSystemMessage(const Text& message) {
  VornCore::GetInstance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::SystemMessageEvent, message));
}
