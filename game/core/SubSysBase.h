// SubSysBase: the base of every feature system, a full-screen mode such as the lobby, the bag or a battle.
// Systems are made once and entered as often as the player goes there; what the entered system made is
// dropped on leaving.
//
//   void BagSystem::EnterSys(double time, Ref<ChangeSysPara> para) {
//     SubSysBase::EnterSys(time, para);
//     m_ui = New<BagSystemUI>();
//   }
//   void BagSystem::RegisterHandler() {
//     SubSysBase::RegisterHandler();
//     On(ServerEvents::HandleUseItem, &BagSystem::OnUseItem);
//   }
//
// Server events come only while the system is entered. ServerHandlers.h says what a method can take.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/GameEventMgr.h"
#include "game/core/ServerHandlers.h"

class SubSysBase : public Shared, public IEventHandler {
 public:
  explicit SubSysBase(ESubSys subSysType) : m_subSysType(subSysType) {}
  ESubSys GetSubSysType() const { return m_subSysType; }

  bool HandleMessage(Ref<GameEvent> evt) final { return HandleMessageImpl(evt); }
  bool IsHasHandler(Ref<GameEvent> evt) final { return IsHasHandlerImpl(evt); }

  // Loads what the system needs before the one before it is left; the callback gets true, possibly frames
  // later.
  virtual void PrepareSys(Callback<bool> finsihCall);
  virtual void EnterSys(double time, Ref<ChangeSysPara> changeSysPara);
  virtual void UpdateSys(double time);
  virtual void LateUpdateSys(double time);
  virtual void ExitSys();
  virtual void OnApplicationPause(bool pauseStatus);
  virtual void RegisterHandler();
  virtual void UnRegisterHandler();
  virtual bool HandleMessageImpl(Ref<GameEvent> evt);
  virtual bool IsHasHandlerImpl(Ref<GameEvent> evt);

 protected:
  template <class T, class... Sent, class... Taken>
  void On(const ServerEvent<void(Sent...)>& event, void (T::*method)(Taken...)) {
    m_handlers.On(static_cast<T*>(this), event, method);
  }
  template <class T, class... Taken>
  void On(const char* command, void (T::*method)(Taken...)) {
    m_handlers.On(static_cast<T*>(this), command, method);
  }
  // A part of the system takes the event itself.
  template <class T, class... Sent, class... Taken>
  void On(const Ref<T>& part, const ServerEvent<void(Sent...)>& event, void (T::*method)(Taken...)) {
    m_handlers.On(part.Get(), event, method);
  }
  void FinishPrepare(bool success);

  const ESubSys m_subSysType;
  double m_enterTime = 0;
  double m_stateTime = 0;
  double m_deltaTime = 0;

 private:
  int m_ClearRegisterTime = 0;
  Callback<bool> m_finsihCal;
  ServerHandlers m_handlers;  // none while the system is not entered
};
