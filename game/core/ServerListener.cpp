/*
 * Puts an object on the bus for server events when it is constructed and passes what arrives to
 * its own handler table, until Destroy ends both.
 */
#include "game/core/ServerListener.h"

#include "game/core/VornCore.h"

ServerListener::ServerListener() {
  Listen(EventMainType::FromServer);
}

void ServerListener::Listen(EventMainType type) {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(type, this);
}

void ServerListener::Hear(bool hears) {
  auto bus = VornCore::GetInstance()->GetEventMgr();
  // Hear(false) leaves the bus for all kinds but keeps the handler table; Hear(true) brings back
  // FromServer alone.
  hears ? bus->RegisterHandler(EventMainType::FromServer, this) : bus->UnregisterHandler(this);
}

void ServerListener::Destroy() {
  VornCore::GetInstance()->GetEventMgr()->UnregisterHandler(this);
  m_handlers.Clear();
}

bool ServerListener::HandleMessage(Ref<GameEvent> evt) {
  m_handlers.Handle(evt);
  return false;
}
