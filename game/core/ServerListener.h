// ServerListener: the base of a feature's one object that hears of the server as long as it exists, whichever
// system is entered. Events are taken as in a system, in the constructor:
//
//   class RouletteSys : public ServerListener, public Single<RouletteSys> {
//   RouletteSys::RouletteSys() { On(ServerEvents::handleRouletteRewardInfo, &RouletteSys::OnReward); }
//
// Single destroys it at the next login, so that nothing of one account is left for the next.
#pragma once

#include "game/core/GameEventMgr.h"
#include "game/core/ServerHandlers.h"

class ServerListener : public Shared, public IEventHandler {
 public:
  ServerListener();
  virtual void Destroy();  // it hears nothing any more; who adds to it calls this one too

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent> evt) override { return m_handlers.Has(evt); }

 protected:
  template <class T, class... Sent, class... Taken>
  void On(const ServerEvent<void(Sent...)>& event, void (T::*method)(Taken...)) {
    m_handlers.On(static_cast<T*>(this), event, method);
  }
  template <class T, class... Taken>
  void On(const char* command, void (T::*method)(Taken...)) {
    m_handlers.On(static_cast<T*>(this), command, method);
  }
  void Listen(EventMainType type);  // to other kinds as well; HandleMessage gets them
  void Hear(bool hears);            // for who listens only while his window is open

 private:
  ServerHandlers m_handlers;
};
