// LoginSysUI: the login screen: the start, the rules, entering the chosen server, choosing another one, the
// bulletin. What the player does goes to the login system.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/SessionRecords.h"

class ILoginSysCallback;
class ServerSelectPanel;
struct ServerBoxData;
struct ServerListData;
struct ServerRangeBoxData;

class LoginSysUI : public Shared {
 public:
  explicit LoginSysUI(Ref<ILoginSysCallback> callBack);

  void HideSubPanel();
  void ShowEnterGame(bool show);  // with a panel of its own when there is just one server
  void ShowEnterGameOneServer(bool show) { Show("EnterGameBox_OneServer", show); }
  void ShowInnerPanel(bool show) { Show("Panel_InnerTest", show); }
  void ShowServerSelect(bool show);
  void ShowGameStart(bool show) { Show("Btn_GameStart", show); }
  void ShowGameMask(bool show) { Show("GameStartMask", show); }
  void ShowGameRuleBox(bool show) { Show("GameRuleBox", show); }
  void ShowRuleContentBox(bool show) { Show("RuleContentBox", show); }
  bool ServerSelectPanelIsActive() const;
  bool EnterGamePanelActive() const;

  void SetAccount(Text account);
  void SetVersion(Text version);
  void RefreshServerText(Ref<ServerBoxData> boxData);
  void RefreshServerList(Ref<ServerBoxData> boxData);
  void ShowServerList(List<Ref<ServerListData>> serverListData);
  void SerRecommnedRange(Ref<ServerRangeBoxData> boxData);
  void SetSpecialRange(int serverId, Ref<ServerRangeBoxData> boxData);
  void ShowBulletinBoard(Text content, Text title);
  void ShowBulletinBoard(bool show) { Show("Panel_BulletinBoard", show); }
  Text GetLinkUrl() const;      // where the player touches the bulletin
  bool GetConnectType() const;  // online?
  void ShowServerInfo(Ref<GateWayInfo> serverInfo);
  void ShowQueueGo(bool show) { Show("CancelQueue", show); }
  void HideUI();
  void DestroySystem();

 private:
  void Show(Text name, bool show);
  void BindButtons(Ref<ILoginSysCallback> callBack);
  void LoadButtonLook();
  Task FadeWriteScreen();

  Ref<GameObject> m_root, m_enterBox;
  Ref<GameObject> m_writeScreen;  // what the opening battle left over everything
  Ref<ServerSelectPanel> m_serverPanel;
};
