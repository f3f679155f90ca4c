// The client's event bus: synchronous, main thread only. SendEvent returns after every subscriber of the
// event's kind has run, in the order registered; an error in one reaches the sender once all have heard.
// Subscribers may come and go during a delivery: the list is walked live, so one added is called for the same
// event, and when one at or before the current place leaves, the next is passed over.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "game/core/GameEvent.h"

class IEventHandler {
 public:
  virtual ~IEventHandler() = default;
  virtual bool HandleMessage(Ref<GameEvent> evt) = 0;  // the answer is ignored
  virtual bool IsHasHandler(Ref<GameEvent> evt) = 0;   // would it act on the event?
};

class GameEventMgr : public Shared {
 public:
  GameEventMgr();

  void RegisterHandler(EventMainType type, Ref<IEventHandler> handler);  // once, however often it is called
  void RegisterHandler(Ref<IEventHandler> handler, std::initializer_list<EventMainType> types);
  void UnregisterHandler(Ref<IEventHandler> handler);
  void UnregisterHandler(Ref<IEventHandler> handler, std::initializer_list<EventMainType> types);
  void SendEvent(Ref<GameEvent> evt);
  bool IsHasHandler(Ref<GameEvent> evt);
  void ClearAll();

 private:
  Map<EventMainType, List<Ref<IEventHandler>>> m_handlerMap;
};
