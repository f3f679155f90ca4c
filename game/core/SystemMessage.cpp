#include "game/core/SystemMessage.h"

#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

void SendSystemMessage(const Text& message) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::SystemMessageEvent, message));
}
