/*
 * Maps the names of native events to one object's handlers and runs the one that fits. The map is
 * made by the first Add, so an object without handlers has none.
 */
#include "game/core/ServerHandlers.h"

void ServerHandlers::Add(Text command, ServerMsgHandlerDelegate handler) {
  if (!m_handlers) m_handlers = Map<Text, ServerMsgHandlerDelegate>::New();
  if (m_handlers.Contains(command)) Throw(Str("two methods of one object take ", command).String());
  m_handlers.Set(command, handler);
}

ServerMsgHandlerDelegate ServerHandlers::Find(const Ref<GameEvent>& evt) const {
  // The kind is checked before the payload is cast, because the payload's type depends on it.
  if (!m_handlers || evt->EvtType != EventMainType::FromServer || evt->Para.IsNone()) return nullptr;
  return m_handlers.Find(evt->Para.As<Ref<FromServerData>>()->m_cmd);
}

bool ServerHandlers::Handle(const Ref<GameEvent>& evt) const {
  auto handler = Find(evt);
  if (!handler) return false;
  handler(evt->Para.As<Ref<FromServerData>>());
  return true;
}
