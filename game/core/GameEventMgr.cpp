/*
 * Keeps a list of handlers for each kind of event and delivers an event by walking the list of its
 * kind. Registering, sending and asking first drop the entries whose object is gone, so the walks
 * start on a list of live handlers.
 */
#include "game/core/GameEventMgr.h"

#include <exception>

// New is static, so naming the member before it is constructed only supplies its type.
GameEventMgr::GameEventMgr() : m_handlerMap(m_handlerMap.New()) {}

// Components that are gone have no part in it; they needn't unregister.
static void ForgetGone(const List<Ref<IEventHandler>>& handlers) {
  if (handlers) handlers.RemoveAll([](const Ref<IEventHandler>& handler) { return !handler; });
}

void GameEventMgr::RegisterHandler(EventMainType type, Ref<IEventHandler> handler) {
  if (!handler) return;
  List<Ref<IEventHandler>> handlers = m_handlerMap.At(type);
  // A kind that is seldom sent would otherwise pile up entries of gone components, one for each
  // screen that came and went.
  ForgetGone(handlers);  // some events are rare
  if (!handlers.Contains(handler)) handlers.Add(handler);
}

void GameEventMgr::RegisterHandler(Ref<IEventHandler> handler, std::initializer_list<EventMainType> types) {
  for (EventMainType type : types) RegisterHandler(type, handler);
}

void GameEventMgr::UnregisterHandler(Ref<IEventHandler> handler) {
  // Leaves all kinds at once. The lists stay in the map, even when they are empty.
  for (auto [type, handlers] : m_handlerMap) handlers.Remove(handler);
}

void GameEventMgr::UnregisterHandler(Ref<IEventHandler> handler, std::initializer_list<EventMainType> types) {
  for (EventMainType type : types) {
    if (auto handlers = m_handlerMap.Find(type)) handlers.Remove(handler);
  }
}

void GameEventMgr::SendEvent(Ref<GameEvent> evt) {
  if (!evt) return;
  List<Ref<IEventHandler>> handlers = m_handlerMap.Find(evt->EvtType);
  if (!handlers) return;
  ForgetGone(handlers);
  // One that fails doesn't keep the event from the others. The sender hears of the first error.
  std::exception_ptr failure;
  for (auto handler : handlers) {
    try {
      handler->HandleMessage(evt);
    } catch (...) {
      // If the second and third of three handlers fail, the sender gets the second one's error,
      // and only after the third has run.
      if (!failure) failure = std::current_exception();
    }
  }
  if (failure) std::rethrow_exception(failure);
}

bool GameEventMgr::IsHasHandler(Ref<GameEvent> evt) {
  List<Ref<IEventHandler>> handlers = evt ? m_handlerMap.Find(evt->EvtType) : nullptr;
  if (!handlers) return false;
  ForgetGone(handlers);
  for (auto handler : handlers) {
    if (handler->IsHasHandler(evt)) return true;
  }
  return false;
}

void GameEventMgr::ClearAll() {
  m_handlerMap.Clear();
}
