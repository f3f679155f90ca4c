// LoginSys: the login: the account on this device, the choice of a server, the connection, the files that
// belong to the server, and then the lobby or the creation of a player. Its screen lives while the system is
// entered; the chosen server is remembered for the next time.
#pragma once

#include "engine/scene/Task.h"
#include "game/core/SessionRecords.h"
#include "game/core/SubSysBase.h"
#include "game/login/ILoginSysCallback.h"
#include "game/login/LoginType.h"

class LoginSysUI;
struct ServerListData;
struct XSDKPara;
namespace Xsdk {
struct ECorvelNoticeInfo;
}

class LoginSys : public SubSysBase, public ILoginSysCallback {
 public:
  LoginSys() : SubSysBase(ESubSys::LOGIN) {}

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent> evt) override;

  // Logs in with the account on this device; without one the player presses the start first.
  void LoginOrShowGameStart();
  // The player is logged in, and the game is being loaded.
  bool IsLeading() const { return m_isLeading; }

  // --- What the player does.
  void OnLoginInnerTest() override;
  void OnLoginVisitor() override {}
  void OnLoginLumo() override {}
  void OnLoginTL() override {}
  void OnEnterGame() override;
  void OnLogOut() override;
  void OnSelectServer() override;
  void ServerRangeClick(int index) override;
  void ServerListClick(int index) override;
  void RecommendServerClick(int index) override;
  void OpenServerClick(int index) override;
  void AllServerClick(int index) override;
  void BackToEnterGame() override { OnLogOut(); }
  void CloseBulletinBoard() override;
  void OpenBulletinBoard() override;
  void OnClickBullet() override;
  void OnClickCancelQueue() override;
  void OnClickLeftTopCorner() override { ++m_clickLTCornerTimes; }
  void OnClickRightTopCorner() override;
  void OnClickGameStart() override;
  void OnClickDataSucceed() override;
  void OnClickDataDelete() override;
  void OnClickSucceedBack() override;
  void OnClickGameRule() override;
  void OnClickGameRuleCancel() override;
  void OnClickGameRuleConfirm() override;
  void OnClickRuleClose() override;

 private:
  void ResetFor(LoginType type);
  void ShowVersion();
  void ShowConnectGO(bool show);

  // The servers.
  List<Ref<GateWayInfo>> GetLastServerList();
  void ShowSelectServer();
  void RefreshServerList();
  void SetRangeIndex(int minServerId);
  List<Ref<ServerListData>> GetServerBoxListData();
  bool ServerCanUse(const Ref<GateWayInfo>& server);

  // The way into the game.
  void OnSdkEvent(const Ref<XSDKPara>& para);
  void ShowNotice(const List<Ref<Xsdk::ECorvelNoticeInfo>>& notices);
  void CheckNeedDownApk();
  void ConnectServer();
  void OnConnectedToLoginServer(Ref<FromServerData> data);
  void OnPlayerLogin(Ref<FromServerData> data);
  void OnBlackList(Text text);
  void OnLoginQueue(Ref<FromServerData> data);
  void HandleUserData(Ref<FromServerData> data);
  void OnClientClose(Ref<FromServerData> data);
  void OnClientHint(Ref<FromServerData>) { ShowConnectGO(false); }
  void LoadSpecialServerConfig();
  Task ReLoadServerConfigList(List<Text> fileList);
  void FinishReLoad();
  void LeadTo(Ref<ChangeSysPara> para);

  Ref<LoginSysUI> m_loginSysUI;
  List<Text> m_ofServer = List<Text>::New();  // files that the native library has from the group of servers
  Text m_userName = "";
  Text m_lastUserAccount = "";  // when the system was entered
  Ref<GateWayInfo> m_selectServer;
  int m_lastSelectServer = -1;  // what was proposed in place of an earlier choice
  int m_curMinSeverId = -1;  // the range in the panel: -1 the open servers, 0 all, else those from there on
  double m_connectFinishWaitTime = -1, m_nextCheckUpdateNetConfigTime = -1;
  bool m_sdkLoginSuccess = false;
  bool m_isLeading = false;  // into the game; what still loads when the connection is lost leads nowhere
  int m_clickLTCornerTimes = 0, m_clickRTCornerTimes = 0;  // hidden: five taps each let in during maintenance
};
