/*
 * Runs the login screen, from entering it to having a server chosen. EnterSys clears what an
 * earlier session left, builds the screen and starts the platform login. The platform's answers
 * come back as game events through OnSdkEvent, and a successful one leads to ShowSelectServer,
 * which proposes a server in m_selectServer. Clicks in the server panel change that choice, and
 * UpdateSys renews the list from time to time. The screen object exists between EnterSys and
 * ExitSys, so a callback that may come later has to check m_loginSysUI first.
 */
#include "game/login/LoginSys.h"

#include "engine/device/Application.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/login/LoginSysUI.h"
#include "game/login/ServerBoxes.h"
#include "game/login/SucceedGuideDialog.h"
#include "game/login/XSDKMgr.h"
#include "game/login/ZGPlatform.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/import/Client.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourceUpdateManager.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/Windows.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using Xsdk::ZGPlatform::GetLocalUserAccount;

namespace {

constexpr double connectSeconds = 30, refreshSeconds = 60, firstRefreshSeconds = 5;
// The taps are counted for each corner separately. The second number is the server state that
// ServerCanUse lets those taps pass.
constexpr int hiddenTaps = 5, maintenance = 5;
constexpr float logoSeconds = 0.1f;
constexpr int pressingDepth = 10000;  // of a question without whose answer nobody gets in

void ShowLogo() {
  // Without an active logo at this path the scene is left as it is.
  if (auto logo = World::FindActive("Login_Camera and Light/Camera/Logo/LogoTex")) {
    PubMethod::ChangeMaterialForModel(logo, "FX_S_DL_Logo2");
  }
}

}  // namespace

// Server commands get a method each through On. The platform's events have no such entry, so they
// need the second main type here and their own branch in HandleMessageImpl.
void LoginSys::RegisterHandler() {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(
      this, {EventMainType::FromServer, EventMainType::XSDKEvent});
  On(ServerEvents::HandleConnectOKCmd, &LoginSys::OnConnectedToLoginServer);
  On(ServerEvents::HandlePlayerLoginCmd, &LoginSys::OnPlayerLogin);
  On(ServerEvents::handleUserDataCmd, &LoginSys::HandleUserData);
  On(ServerEvents::HandleClientCloseCmd, &LoginSys::OnClientClose);
  On(ServerEvents::handleLoginQueueInfo, &LoginSys::OnLoginQueue);
  On(ServerEvents::ShowClientHint, &LoginSys::OnClientHint);
}

// The base class tries its registered commands first. What it leaves is taken if it is a platform
// event, and everything else is reported as not handled.
bool LoginSys::HandleMessageImpl(Ref<GameEvent> evt) {
  if (SubSysBase::HandleMessageImpl(evt)) return true;
  if (evt->EvtType != EventMainType::XSDKEvent) return false;
  OnSdkEvent(evt->Para.As<Ref<XSDKPara>>());
  return true;
}

// Has to name the same events that HandleMessageImpl takes, so a new branch there needs its
// counterpart here.
bool LoginSys::IsHasHandlerImpl(Ref<GameEvent> evt) {
  return SubSysBase::IsHasHandlerImpl(evt) || evt->EvtType == EventMainType::XSDKEvent;
}

// --- Entering and leaving.

void LoginSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  Ref<PreserveSetting> settings = PreserveSetting::GetInstance();
  VornCore::GetInstance()->GetAudioMgr()->EnableByPreserveSetting();
  PubMethod::PlaySound(AudioType::LoginBG);  // the lobby's would go on otherwise
  bool first = changeSysPara->m_lastSys == ESubSys::PreLoginSys;
  // Entered from PreLoginSys at game time 100, the next download of the net config is due at 160;
  // from any other system it is due at 105. UpdateSys still holds it back until the platform login
  // has succeeded.
  m_nextCheckUpdateNetConfigTime = Clock::GameTime() + (first ? refreshSeconds : firstRefreshSeconds);
  settings->FinishPreLogin();
  // Minus one means that no deadline is running, as UpdateSys looks at positive values only.
  m_connectFinishWaitTime = -1;
  m_isLeading = false;
  m_clickLTCornerTimes = m_clickRTCornerTimes = 0;

  auto type = static_cast<LoginType>(changeSysPara->m_childSysType);
  // The reset comes before the screen is built, so nothing in ResetFor may use m_loginSysUI. The
  // calls below it do need the screen.
  ResetFor(type);
  m_loginSysUI = New<LoginSysUI>(Ref<ILoginSysCallback>(this));
  m_loginSysUI->ShowGameMask(type == LoginType::ShowSceneToLogin);
  LoadingUIMgr::GetInstance()->ShowLoading(false, true);
  ShowConnectGO(false);
  LoginOrShowGameStart();
  ShowVersion();
  TimerHelper::SetTimer(&ShowLogo, logoSeconds);

  settings->InitEffectData();
  // ConnectServer compares this with the account in use at that time, to notice that another one
  // has been taken since.
  m_lastUserAccount = GetLocalUserAccount();
  Xsdk::ZGPlatform::AsyncGetPlatformIdfa();
}

// A normal login resets nothing. ShowSceneToLogin closes the client and resets buildings and
// guide, and any other type also clears the account's data, runs the AtReLogin resets and ends the
// windows.
void LoginSys::ResetFor(LoginType type) {
  if (type == LoginType::NormalLogin) return;
  Ref<VornCore> core = VornCore::GetInstance();
  core->closeGameClient();
  core->ReLogin();
  CommonBuildingsMgr::GetInstance()->Uninitiate();
  GuideSys::ReLogInit();
  if (type != LoginType::ShowSceneToLogin) {
    core->GetDataMgr()->ReLoginInit();
    core->GetSubSysMgr()->ForgetAccount();
    AtReLogin::Run();
    Windows::EndAll();
  }
}

void LoginSys::ShowVersion() {
  Text version = Xsdk::ZGPlatform::GetAppVersion(), code = Xsdk::ZGPlatform::GetAppVersionCode();
  Text resources = ResourceUpdateManager::GetInstance()->version.Replace(".", "");
  m_loginSysUI->SetVersion(Str(version, ".", code, "(", resources.IsEmpty() ? version : resources, "_",
                               ClientImport::getResourceKey(), "_", ClientImport::getVersionBuildID(), ")"));
}

void LoginSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  double now = Clock::GameTime();
  if (m_connectFinishWaitTime > 0 && now > m_connectFinishWaitTime) {
    ShowConnectGO(false);
    m_connectFinishWaitTime = -1;
  }
  if (m_sdkLoginSuccess && now > m_nextCheckUpdateNetConfigTime) {
    // The next time is set before the download starts, otherwise every frame until its end would
    // start another one. If the time passed before the login succeeded, the download starts with
    // the first update after it.
    m_nextCheckUpdateNetConfigTime = now + refreshSeconds;
    ResourceUpdateManager::GetInstance()->NoWarningDownNetConfig({this, &LoginSys::RefreshServerList});
  }
}

void LoginSys::ExitSys() {
  SubSysBase::ExitSys();
  m_loginSysUI->DestroySystem();
  // RefreshServerList sees by this that the screen is gone when a download ends after leaving.
  m_loginSysUI = nullptr;
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

// The waiting indicator never stays longer than half a minute.
void LoginSys::ShowConnectGO(bool show) {
  // Every call that shows the indicator starts the time anew: shown at 100 and again at 120, it
  // goes at 150, not at 130. Hiding leaves the deadline standing, and UpdateSys then hides once
  // more and clears it.
  if (show) m_connectFinishWaitTime = Clock::GameTime() + connectSeconds;
  VornCore::GetInstance()->ShowConnectGO(show);
}

// --- The account.

void LoginSys::LoginOrShowGameStart() {
  m_loginSysUI->HideSubPanel();
  m_loginSysUI->SetAccount(GetLocalUserAccount());
  // The result arrives later as an event in OnSdkEvent, which goes on to the server choice.
  if (Xsdk::ZGPlatform::IsLocalUserAccountExist()) return Xsdk::ZGPlatform::TouristLogin();
  m_loginSysUI->ShowGameStart(true);
  // Stops the regular refresh in UpdateSys until a login succeeds.
  m_sdkLoginSuccess = false;
}

void LoginSys::OnSdkEvent(const Ref<XSDKPara>& para) {
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  // The payload's type depends on the event, so it is read as an error only inside the cases that
  // carry one, and after the check that there is a payload at all.
  auto error = [&] { return para->Para.As<Ref<Xsdk::ECorvelMsgError>>(); };
  Ref<ResourceUpdateManager> updates = ResourceUpdateManager::GetInstance();
  bool isUnread = para->Para.IsNone();
  switch (para->EventType) {
    case XSDKEvent::Error:
      if (isUnread || SucceedGuideDialog::GetInstance()->TellsErrors()) break;
      dialogs->ShowTextDialog(error()->Msg(), nullptr, TextDialogType::OneBtn);
      break;
    case XSDKEvent::TouristLoginFail:
      if (isUnread) break;
      // The dialog's button starts the login again, so a lasting failure brings the question back
      // each time.
      dialogs->ShowTextDialog(error()->Msg(), {this, [] { Xsdk::ZGPlatform::TouristLogin(); }},
                              TextDialogType::OneBtn, pressingDepth);
      break;
    case XSDKEvent::LoginRet:
    case XSDKEvent::TouristLogin:
      ShowSelectServer();
      // From here on UpdateSys may renew the server list.
      m_sdkLoginSuccess = true;
      Xsdk::ZGPlatform::GetNoticeMsg();
      m_loginSysUI->SetAccount(GetLocalUserAccount());
      break;
    case XSDKEvent::LoginFail:
      if (!isUnread) dialogs->ShowFlashDialog(error()->Msg());
      break;
    // The login waits for the end of this check, so that an answer which nobody can read ends it too.
    case XSDKEvent::CheckUpdate: {
      auto info = isUnread ? New<Xsdk::ECorvelVersionInfo>() : para->Para.As<Ref<Xsdk::ECorvelVersionInfo>>();
      updates->GetApkDownUrlWWWFinish(info->status, info->url);
      break;
    }
    case XSDKEvent::CheckUpdateFail:
      // A failed check ends the wait as well: the status is empty, and the message goes where a
      // successful check passes its address.
      updates->GetApkDownUrlWWWFinish("", isUnread ? Text("") : error()->Msg());
      break;
    case XSDKEvent::NoticeRet:
      if (!isUnread) ShowNotice(para->Para.As<Ref<Xsdk::ECorvelNotice>>()->notifications);
      break;
    case XSDKEvent::IdfaRet:
      if (Text idfa = para->Para.As<Text>(); !idfa.IsEmpty()) Xsdk::ZGPlatform::SetPlatformIdfa(idfa);
      break;
    default:
      break;
  }
}

// Just the first notice counts. Its content goes to the native client even when it is empty, but
// the board opens only if there is something to read.
void LoginSys::ShowNotice(const List<Ref<Xsdk::ECorvelNoticeInfo>>& notices) {
  if (!notices || notices.Count() == 0) return;
  GameClient::SetBulletinBoard(notices[0]->content);
  if (!notices[0]->content.IsEmpty()) m_loginSysUI->ShowBulletinBoard(notices[0]->content, notices[0]->title);
}

// --- The servers.

List<Ref<GateWayInfo>> LoginSys::GetLastServerList() {
  // m_userName holds the account of the last connection and stands in while the device has none.
  Text account = GetLocalUserAccount();
  return VornCore::GetInstance()->GetDataMgr()->GetLastGateList(account.IsEmpty() ? m_userName : account);
}

// The server played on last wins over the recommended one.
void LoginSys::ShowSelectServer() {
  auto last = GetLastServerList();
  // Without a server played before, the panel goes back to the open servers; otherwise the range
  // chosen last is kept.
  if (last.Count() == 0) m_curMinSeverId = -1;
  auto servers = ServerBoxes::GetGateWayInfoList();
  // The list may not have arrived yet. m_selectServer then stays as it is, and RefreshServerList
  // can make the proposal later.
  if (servers.Count() == 0) return;
  Ref<GateWayInfo> candidate = servers[ServerBoxes::GetRecommendRandomServerIndex(servers)];
  if (last.Count() > 0) {
    if (auto played = ServerBoxes::ById(servers, last[0]->server_id_)) candidate = played;
  }
  // The first proposal leaves m_lastSelectServer at -1, which ConnectServer takes as no change. If
  // a later login proposes server 7 and the player picks 9, ConnectServer sees two different
  // numbers and runs the AtServerChange resets.
  if (m_selectServer) m_lastSelectServer = candidate->server_id_;
  m_selectServer = candidate;
  OnLogOut();
  SetRangeIndex(m_curMinSeverId);
  m_loginSysUI->ShowServerList(GetServerBoxListData());
}

// Reads the range from m_curMinSeverId, so a caller that changes the range must call SetRangeIndex
// first.
List<Ref<ServerListData>> LoginSys::GetServerBoxListData() {
  if (m_curMinSeverId < 0) return ServerBoxes::GetOpenServerData(GetLastServerList());
  if (m_curMinSeverId == 0) return ServerBoxes::GetServerDataList(ServerBoxes::GetGateWayInfoList());
  return ServerBoxes::GetShowServerBoxData(m_curMinSeverId, ServerBoxes::EndOfRange(m_curMinSeverId));
}

// The range that is shown is the one that stands out.
void LoginSys::SetRangeIndex(int minServerId) {
  auto mark = [this](int range, bool check) {
    if (range >= 0)
      m_loginSysUI->SetSpecialRange(range, ServerBoxes::GetServerRangeDataByIndex(range, check));
  };
  m_loginSysUI->SerRecommnedRange(ServerBoxes::GetServerRangeDataByIndex(-1, minServerId < 0));
  // The old range loses its mark before the new one gets it. Going from 21 to 41 unmarks 21 and
  // marks 41; choosing 41 again unmarks and marks the same entry, which so stays marked. Negative
  // ranges are skipped, as the recommended entry above shows those.
  mark(std::exchange(m_curMinSeverId, minServerId), false);
  mark(minServerId, true);
}

void LoginSys::RefreshServerList() {
  auto servers = ServerBoxes::GetGateWayInfoList();
  if (!m_loginSysUI || servers.Count() == 0) return;
  if (!m_selectServer) {
    // ShowSelectServer closes the open sub panel, so it runs only while the panel for entering is
    // on screen.
    if (m_loginSysUI->EnterGamePanelActive()) ShowSelectServer();
    return;
  }
  auto same = ServerBoxes::ById(servers, m_selectServer->server_id_);
  // The record is replaced even if its number is the same, so that state and address come from the
  // new list. A server that is no longer listed gives way to a recommended one.
  m_selectServer = same ? same : servers[ServerBoxes::GetRecommendRandomServerIndex(servers)];
  if (servers.Count() == 1) return;
  m_loginSysUI->RefreshServerList(ServerBoxes::GetServerBoxData(m_selectServer));
  m_loginSysUI->ShowServerList(GetServerBoxListData());
}

// Tells whether the player may enter, and shows the warning itself if not. A state without a
// record in the data has no warning and lets the player in.
bool LoginSys::ServerCanUse(const Ref<GateWayInfo>& server) {
  bool knowsTheWay = m_clickLTCornerTimes >= hiddenTaps && m_clickRTCornerTimes >= hiddenTaps;
  if (knowsTheWay && server->state_ == maintenance) return true;
  bool declared = static_cast<bool>(VornCore::GetInstance()->GetDataMgr()->GetServerSateInfo(server->state_));
  Text warning = declared ? ServerBoxes::EntryWarning(server->state_) : "";
  if (warning.IsEmpty()) return true;
  PublicDialogSys::GetInstance()->ShowTextDialog(warning, nullptr, TextDialogType::OneBtn);
  return false;
}

void LoginSys::ServerListClick(int index) {
  // The index is the position shown in the panel, not the server's number. An unknown position or
  // a refused server keeps the earlier choice.
  Ref<GateWayInfo> server = ServerBoxes::ByShowIndex(index);
  if (!server || !ServerCanUse(server)) return;
  m_selectServer = server;
  OnLogOut();
}

// The index is the first server number of the range and becomes m_curMinSeverId.
void LoginSys::ServerRangeClick(int index) {
  SetRangeIndex(index);
  m_loginSysUI->ShowServerList(ServerBoxes::GetShowServerBoxData(index, ServerBoxes::EndOfRange(index)));
}

void LoginSys::RecommendServerClick(int) {
  SetRangeIndex(-1);
  m_loginSysUI->ShowServerList(ServerBoxes::GetRecommendServerData(GetLastServerList()));
}

void LoginSys::OpenServerClick(int) {
  SetRangeIndex(-1);
  m_loginSysUI->ShowServerList(GetServerBoxListData());
}

void LoginSys::AllServerClick(int) {
  SetRangeIndex(0);
  m_loginSysUI->ShowServerList(GetServerBoxListData());
}

// --- The screen's buttons.

void LoginSys::OnLogOut() {
  // Nothing is logged out here: this leads back to the panel for entering, with the chosen
  // server's text. Hiding has to come first, as it covers that panel too.
  m_loginSysUI->HideSubPanel();
  m_loginSysUI->ShowEnterGame(true);
  if (m_selectServer) m_loginSysUI->RefreshServerText(ServerBoxes::GetServerBoxData(m_selectServer));
}

void LoginSys::OnSelectServer() {
  m_loginSysUI->HideSubPanel();
  m_loginSysUI->ShowServerSelect(true);
}

// Only hides the board. Its text stays, so OpenBulletinBoard shows the same notice again.
void LoginSys::CloseBulletinBoard() {
  m_loginSysUI->ShowBulletinBoard(false);
}
void LoginSys::OpenBulletinBoard() {
  m_loginSysUI->ShowBulletinBoard(true);
}

void LoginSys::OnClickBullet() {
  // Empty when the touch did not hit a link.
  Text link = m_loginSysUI->GetLinkUrl();
  if (!link.IsEmpty()) Application::OpenUrl(link);
}

// The place in the queue goes with the client that holds it; a new one comes as soon as that is closed.
void LoginSys::OnClickCancelQueue() {
  VornCore::GetInstance()->ReLogin();
  ShowConnectGO(false);
}

void LoginSys::OnClickRightTopCorner() {
  ++m_clickRTCornerTimes;
  // Only a tap on the right looks at both counts. After five taps on the right and then five on
  // the left, it takes a sixth on the right to show the server's details.
  if (m_clickRTCornerTimes >= hiddenTaps && m_clickLTCornerTimes >= hiddenTaps && m_selectServer) {
    m_loginSysUI->ShowServerInfo(m_selectServer);
  }
}

void LoginSys::OnClickGameStart() {
  m_loginSysUI->ShowGameRuleBox(true);
  m_loginSysUI->ShowGameStart(false);
}

void LoginSys::OnClickGameRule() {
  m_loginSysUI->ShowRuleContentBox(true);
  m_loginSysUI->ShowGameRuleBox(false);
}

void LoginSys::OnClickGameRuleCancel() {
  m_loginSysUI->ShowGameRuleBox(false);
  m_loginSysUI->ShowGameStart(true);
}

// The panel for entering appears before the login is answered; ShowSelectServer fills in the
// server once the answer is there.
void LoginSys::OnClickGameRuleConfirm() {
  m_loginSysUI->ShowGameRuleBox(false);
  m_loginSysUI->ShowEnterGame(true);
  Xsdk::ZGPlatform::TouristLogin();
}

void LoginSys::OnClickRuleClose() {
  m_loginSysUI->ShowRuleContentBox(false);
  m_loginSysUI->ShowGameRuleBox(true);
}

void LoginSys::OnClickDataSucceed() {
  SucceedGuideDialog::GetInstance()->ShowLoginSucceed();
}
void LoginSys::OnClickDataDelete() {
  SucceedGuideDialog::GetInstance()->ShowDataDelete();
}
void LoginSys::OnClickSucceedBack() {
  m_loginSysUI->HideSubPanel();
}
