// SubSysMgr: owns every feature system and switches between them on ChangeSys events, keeping a back stack of
// the requests. The system being left stays entered until the next one is prepared, which may take some
// frames; a request that comes meanwhile waits, the newest one counting. CommonSys, the common top bar, is
// entered all the time. What systems keep belongs to an account: the next login gets new ones. It also
// handles the server messages that concern no system in particular (CommonMessages.cpp).
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Task.h"
#include "game/core/GameEventMgr.h"
#include "game/core/SubSysBase.h"

class CommonSys;
class GameObject;
class RollingBroadManger;
class TweenAlpha;

class SubSysMgr : public Shared, public IEventHandler {
 public:
  SubSysMgr();

  ESubSys GetCurSubSys() const;  // during a switch the target; NONESYS when there is none
  template <class T>
  Ref<T> GetSubSys() const {  // of exactly this class, or none
    return Cast<T>(m_subSysList.Values().Find([](auto& system) { return IsExactly<T>(system); }));
  }
  template <class T>
  Ref<T> GetSubSys(ESubSys type) const {  // throws for an unknown id and for another class
    return m_subSysList[type].template As<T>();
  }

  void SwitchToSubSys(Ref<ChangeSysPara> para);
  void ForwardToSubSys(Ref<ChangeSysPara> para);
  void BackToLastSys(Ref<ChangeSysPara> para);
  bool SysStackExist(Ref<ChangeSysPara> para) const;
  static bool HasWayBack();  // from everywhere but the town and the login, and from the windows over these
  void HandleBGSound(ESubSys endSys, Ref<ChangeSysPara> enterSysPara);

  void UpdateSubSysMgr(double time);
  void LateUpdateSubSysMgr(double time);
  void OnApplicationPause(bool pauseStatus);
  void DestroyCommonSys();
  void ForgetAccount();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent> evt) override;

  void Announce(Text news);  // on the banner of the game's notices

  // The overlay that shows while a connection is being re-established or a reply is awaited.
  void ShowConnectGO(bool show);
  Task HideConnectting();         // after 5 seconds
  bool KeepsTouchesAway() const;  // for a moment, since that is shown or a system is entered

 private:
  void DestroyLogo();
  void PrepareFinish(bool finish);
  void EnterPrepared();
  void ShowInputBlocker(bool show);
  void ToLobby();
  void ShowQuitDialog();

  // --- Common server messages.
  void RegisterHandlers();
  void HandleReconnectOKCmd();
  void HandleClientCloseCmd(int client, std::uint8_t error);
  void HandleNetworkDrop();
  void handleNetConnectFail();
  void ShowClientHint(GameClient::EHintType type, Text hint);
  void HandleCreateField(Ref<FromServerData> data);
  void HandleClosedSystems();
  void HandleGameException(Text where);

  ServerHandlers m_handlers;
  Ref<CommonSys> m_commonSys;
  Map<ESubSys, Ref<SubSysBase>> m_subSysList = Map<ESubSys, Ref<SubSysBase>>::New();
  Ref<SubSysBase> m_preSubSys;  // being left while the current one is prepared
  Ref<SubSysBase> m_curSubSys;
  Ref<ChangeSysPara> m_sysPara;
  Ref<ChangeSysPara> m_waitingPara;  // the newest request that came while one was being prepared
  bool m_preparing = false;
  double m_time = 0;
  Stack<Ref<ChangeSysPara>> m_subSysStack;

  Ref<GameObject> m_connectNetGO;
  Ref<TweenAlpha> m_connectAlpha;
  Ref<GameObject> m_changeCollider;  // blocks input during a switch
  Ref<TweenAlpha> m_changeColliderAlpha;
  int m_timerId = 0;
  Ref<RollingBroadManger> m_boardManger;
  DateTime m_OnPause;  // "not set" while the application runs
  bool m_hasCrash = false;
};
