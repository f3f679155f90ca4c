#include "game/login/LoginSys.h"

#include "abi/PlayerRecords.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Paths.h"
#include "engine/device/WebRequest.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/config/ActivityConfigUpdataManager.h"
#include "game/config/PreserveSetting.h"
#include "game/config/TI18N.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/TimerHelper.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/login/CreateRoleSysPara.h"
#include "game/login/LoginSysUI.h"
#include "game/login/ServerBoxes.h"
#include "game/login/ServerTables.h"
#include "game/login/SucceedGuideDialog.h"
#include "game/login/XSDKMgr.h"
#include "game/login/ZGPlatform.h"
#include "game/native/import/Client.h"
#include "game/net/NetSession.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourceUpdateManager.h"
#include "game/resources/StreamingAssetUrl.h"
#include "game/scene/GameAudioMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/LobbySceneMgr.h"
#include "game/scene/LobbySysPara.h"
#include "game/social/ChatSystem.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"

using Xsdk::ZGPlatform::GetLocalUserAccount;

namespace {

constexpr double connectSeconds = 30, refreshSeconds = 60, firstRefreshSeconds = 5;
constexpr int hiddenTaps = 5, maintenance = 5;
constexpr float logoSeconds = 0.1f;

void ChangeSys(Value para) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::ChangeSys, para));
}

void ShowLogo() {
  if (auto logo = World::FindActive("Login_Camera and Light/Camera/Logo/LogoTex")) {
    PubMethod::ChangeMaterialForModel(logo, "FX_S_DL_Logo2");
  }
}

}  // namespace

LoginSys::~LoginSys() = default;

void LoginSys::RegisterHandler() {
  VornCore::GetIntance()->GetEventMgr()->RegisterHandler(
      this, {EventMainType::FromServer, EventMainType::XSDKEvent});
  Handle("HandleConnectOKCmd", &LoginSys::OnConnectedToLoginServer);
  Handle("HandlePlayerLoginCmd", &LoginSys::OnPlayerLogin);
  Handle("handleUserDataCmd", &LoginSys::HandleUserData);
  Handle("HandleClientCloseCmd", &LoginSys::OnClientClose);
  Handle("handleLoginQueueInfo", &LoginSys::OnLoginQueue);
  Handle("ShowClientHint", &LoginSys::OnClientHint);
}

bool LoginSys::HandleMessageImpl(Ref<GameEvent> evt) {
  if (SubSysBase::HandleMessageImpl(evt)) return true;
  if (evt->EvtType != EventMainType::XSDKEvent) return false;
  OnSdkEvent(evt->Para.As<Ref<XSDKPara>>());
  return true;
}

bool LoginSys::IsHasHandlerImpl(Ref<GameEvent> evt) {
  return SubSysBase::IsHasHandlerImpl(evt) || evt->EvtType == EventMainType::XSDKEvent;
}

// --- Entering and leaving.

void LoginSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  Ref<PreserveSetting> settings = PreserveSetting::GetInstance();
  settings->InitAudioRecord();
  VornCore::GetIntance()->GetAudioMgr()->EnableByPreserveSetting();
  bool first = changeSysPara->m_lastSys == ESubSys::PreLoginSys;
  m_nextCheckUpdateNetConfigTime = Clock::GameTime() + (first ? refreshSeconds : firstRefreshSeconds);
  settings->FinishPreLogin();
  m_connectFinishWaitTime = -1;
  m_clickLTCornerTimes = m_clickRTCornerTimes = 0;

  auto type = static_cast<LoginType>(changeSysPara->m_childSysType);
  ResetFor(type);
  m_loginSysUI = New<LoginSysUI>(Ref<ILoginSysCallback>(this));
  m_loginSysUI->ShowGameMask(type == LoginType::ShowSceneToLogin);
  LoadingUIMgr::GetInstance()->ShowLoading(false, true);
  ShowConnectGO(false);
  LoginOrShowGameStart();
  ShowVersion();
  TimerHelper::SetTimer(&ShowLogo, logoSeconds);

  settings->InitEffectData();
  m_lastUserAccount = GetLocalUserAccount();
  m_loginSysUI->SetAccount(m_lastUserAccount);
  Xsdk::ZGPlatform::AsyncGetPlatformIdfa();
}

void LoginSys::ResetFor(LoginType type) {
  if (type == LoginType::NormalLogin) return;
  Ref<VornCore> core = VornCore::GetIntance();
  core->closeGameClient();
  core->ReLogin();
  if (type != LoginType::ShowSceneToLogin) {
    PublicDialogSys::GetInstance()->ReLoginInit();
    core->GetDataMgr()->ReLoginInit();
    AtReLogin::Run();
  }
  PubMethod::SetCommonSysActive(false);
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
    m_nextCheckUpdateNetConfigTime = now + refreshSeconds;
    ResourceUpdateManager::GetInstance()->NoWarningDownNetConfig({this, &LoginSys::RefreshServerList});
  }
}

void LoginSys::ExitSys() {
  SubSysBase::ExitSys();
  m_loginSysUI->DestroySystem();
  m_loginSysUI = nullptr;
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

// The waiting indicator never stays longer than half a minute.
void LoginSys::ShowConnectGO(bool show) {
  if (show) m_connectFinishWaitTime = Clock::GameTime() + connectSeconds;
  VornCore::GetIntance()->ShowConnectGO(show);
}

// --- The account.

void LoginSys::LoginOrShowGameStart() {
  m_loginSysUI->HideSubPanel();
  if (Xsdk::ZGPlatform::IsLocalUserAccountExist()) return Xsdk::ZGPlatform::TouristLogin();
  m_loginSysUI->ShowGameStart(true);
  m_sdkLoginSuccess = false;
}

void LoginSys::OnSdkEvent(const Ref<XSDKPara>& para) {
  Ref<PublicDialogSys> dialogs = PublicDialogSys::GetInstance();
  auto error = [&] { return para->Para.As<Ref<Xsdk::ECorvelMsgError>>(); };
  if (para->Para.IsNone() && para->EventType != XSDKEvent::LoginRet &&
      para->EventType != XSDKEvent::TouristLogin)
    return;
  switch (para->EventType) {
    case XSDKEvent::Error:
      dialogs->ShowTextDialog(error()->Msg(), nullptr, TextDialogType::OneBtn);
      break;
    case XSDKEvent::TouristLoginFail:
      dialogs->ShowTextDialog(error()->Msg(), {this, [] { Xsdk::ZGPlatform::TouristLogin(); }},
                              TextDialogType::OneBtn);
      break;
    case XSDKEvent::LoginRet:
    case XSDKEvent::TouristLogin:
      ShowSelectServer();
      m_sdkLoginSuccess = true;
      Xsdk::ZGPlatform::GetNoticeMsg();
      m_loginSysUI->SetAccount(GetLocalUserAccount());
      break;
    case XSDKEvent::LoginFail:
      dialogs->ShowFlashDialog(error()->Msg());
      break;
    case XSDKEvent::CheckUpdate: {
      auto info = para->Para.As<Ref<Xsdk::ECorvelVersionInfo>>();
      ResourceUpdateManager::GetInstance()->GetApkDownUrlWWWFinish(info->status, info->url);
      break;
    }
    case XSDKEvent::CheckUpdateFail:
      ResourceUpdateManager::GetInstance()->GetApkDownUrlWWWFinish("", error()->Msg());
      break;
    case XSDKEvent::NoticeRet: {
      auto notices = para->Para.As<Ref<Xsdk::ECorvelNotice>>()->notifications;
      if (!notices || notices.Count() == 0) break;
      GameClient::SetBulletinBoard(notices[0]->content);
      if (!notices[0]->content.IsEmpty())
        m_loginSysUI->ShowBulletinBoard(notices[0]->content, notices[0]->title);
      break;
    }
    case XSDKEvent::IdfaRet:
      Xsdk::ZGPlatform::SetPlatformIdfa(para->Para.As<Text>());
      break;
    default:
      break;
  }
}

// --- The servers.

List<Ref<GateWayInfo>> LoginSys::GetLastServerList() {
  Text account = GetLocalUserAccount();
  return VornCore::GetIntance()->GetDataMgr()->GetLastGateList(account.IsEmpty() ? m_userName : account);
}

// The server played on last wins over the recommended one.
void LoginSys::ShowSelectServer() {
  auto last = GetLastServerList();
  if (last.Count() == 0) m_range = -1;
  auto servers = ServerBoxes::GetGateWayInfoList();
  if (servers.Count() == 0) return VornCore::LogError("GameClient.game_client_.getGateList() ==0");
  Ref<GateWayInfo> candidate = servers[ServerBoxes::GetRecommendRandomServerIndex(servers)];
  if (last.Count() > 0) {
    if (auto played = ServerBoxes::ById(servers, last[0]->server_id_)) candidate = played;
  }
  if (m_selectServer) m_lastSelectServer = candidate->server_id_;
  m_selectServer = candidate;
  OnLogOut();
  ShowServers();
}

void LoginSys::ShowServers() {
  m_loginSysUI->ShowServerList(m_range < 0
                                   ? ServerBoxes::GetOpenServerData(GetLastServerList())
                                   : ServerBoxes::GetServerDataList(ServerBoxes::GetGateWayInfoList()));
}

void LoginSys::RefreshServerList() {
  auto servers = ServerBoxes::GetGateWayInfoList();
  if (!m_loginSysUI || servers.Count() == 0) return;
  if (!m_selectServer) {
    if (m_loginSysUI->EnterGamePanelActive()) ShowSelectServer();
    return;
  }
  auto same = ServerBoxes::ById(servers, m_selectServer->server_id_);
  m_selectServer = same ? same : servers[ServerBoxes::GetRecommendRandomServerIndex(servers)];
  if (servers.Count() == 1) return;
  m_loginSysUI->RefreshServerList(ServerBoxes::GetServerBoxData(m_selectServer));
  ShowServers();
}

bool LoginSys::ServerCanUse(const Ref<GateWayInfo>& server) {
  bool knowsTheWay = m_clickLTCornerTimes >= hiddenTaps && m_clickRTCornerTimes >= hiddenTaps;
  if (knowsTheWay && server->state_ == maintenance) return true;
  bool declared = static_cast<bool>(VornCore::GetIntance()->GetDataMgr()->GetServerSateInfo(server->state_));
  Text warning = declared ? ServerBoxes::EntryWarning(server->state_) : "";
  if (warning.IsEmpty()) return true;
  PublicDialogSys::GetInstance()->ShowTextDialog(warning, nullptr, TextDialogType::OneBtn);
  return false;
}

void LoginSys::ServerListClick(int index) {
  Ref<GateWayInfo> server = ServerBoxes::ByShowIndex(index);
  if (!server || !ServerCanUse(server)) return;
  m_selectServer = server;
  OnLogOut();
}

void LoginSys::OpenServerClick(int) {
  m_range = -1;
  ShowServers();
}

// --- The screen's buttons.

void LoginSys::OnLogOut() {
  m_loginSysUI->HideSubPanel();
  m_loginSysUI->ShowEnterGame(true);
  if (m_selectServer) m_loginSysUI->RefreshServerText(ServerBoxes::GetServerBoxData(m_selectServer));
}

void LoginSys::OnSelectServer() {
  m_loginSysUI->HideSubPanel();
  m_loginSysUI->ShowServerSelect(true);
}

void LoginSys::CloseBulletinBoard() {
  m_loginSysUI->ShowBulletinBoard(false);
}
void LoginSys::OpenBulletinBoard() {
  m_loginSysUI->ShowBulletinBoard(true);
}

void LoginSys::OnClickBullet() {
  Text link = m_loginSysUI->GetLinkUrl();
  if (!link.IsEmpty()) Application::OpenUrl(link);
}

void LoginSys::OnClickRightTopCorner() {
  ++m_clickRTCornerTimes;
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

// --- The way into the game: the package, the connection, the login, the server's own files.

void LoginSys::OnLoginInnerTest() {
  if (!m_selectServer || !ServerCanUse(m_selectServer)) return;
  if (Xsdk::ZGPlatform::IsLocalUserAccountExist()) {
    CheckNeedDownApk();
  } else {
    Xsdk::ZGPlatform::TouristLogin();
  }
}

void LoginSys::CheckNeedDownApk() {
  ShowConnectGO(true);
  auto groups = VNLocalDataManager::GetLocalDataMap<ServerRangeConfig>();
  Ref<ResourceUpdateManager> updates = ResourceUpdateManager::GetInstance();
  updates->SetSelectServerId(groups ? groups->GetServerRangeByServerId(m_selectServer->server_id_) : -1);
  updates->CheckNeedDownLoadApk({this, &LoginSys::ConnectServer});
}

void LoginSys::ConnectServer() {
  ShowConnectGO(false);
  ShowConnectGO(true);
  bool sameServer = m_lastSelectServer == -1 || m_lastSelectServer == m_selectServer->server_id_;
  bool sameAccount = m_lastUserAccount.IsEmpty() || m_lastUserAccount == GetLocalUserAccount();
  if (!sameServer || !sameAccount) AtServerChange::Run();
  bool isOnline = m_loginSysUI->GetConnectType() || !m_selectServer->ip_str_.IsEmpty();
  VornCore::SetConnectType(
      isOnline ? GameClient::EClientMode_Online : GameClient::EClientMode_OfflineContinue, m_selectServer,
      GameClient::EGatePlatform::Gates_Guest, "");
}

void LoginSys::OnConnectedToLoginServer(Ref<FromServerData>) {
  using namespace GameClient;
  ShowConnectGO(true);
  auto login = New<SPlayerLoginData>();
  login->SetValueStr(ELoginDataType_PlatID, Paths::Platform() == PlatformKind::iOS ? "0" : "1");
  Text account = GetLocalUserAccount();
  if (!account.IsEmpty()) {
    m_userName = account;
    login->SetValueStr(ELoginDataType_OpenID, account);
    login->SetValueStr(ELoginDataType_UserIP, "");
    login->SetValueStr(ELoginDataType_GetChannel, Xsdk::ZGPlatform::GetChannelIDStr());
    login->SetValueStr(ELoginDataType_DeviceID, Device::UniqueId());
    login->SetValueStr(ELoginDataType_RegChannel, Xsdk::ZGPlatform::getPlatformIdfa());
  }
  VornCore::LoginPlayer(login, m_selectServer->server_id_);
  PreserveSetting::GetInstance()->ReadRecord();
}

void LoginSys::OnPlayerLogin(Ref<FromServerData> data) {
  ShowConnectGO(true);
  Text account = "";
  if (data->Get<int>(0) == 0) {
    VornCore::HandleGMCmd("requestUserData");
    account = GetLocalUserAccount();
    m_loginSysUI->SetAccount(account);
  } else {
    PublicDialogSys::GetInstance()->ShowFlashDialog(TI18N::GetLang(1705));
  }
  Ref<VornCore> core = VornCore::GetIntance();
  core->GetDataMgr()->SetCurGateServer(account, m_selectServer);
  core->GetDataMgr()->SaveLastGateInfo();
  Xsdk::ZGPlatform::AddLoginServerId(Str(m_selectServer->server_id_));
  core->GetResourceMgr()->WWWLoadAnsyc(
      Str("file:///", VNDataMgr::BlackListPath()),
      {this, [this](Ref<WebRequest> request) {
         OnBlackList(request->Error().IsEmpty() ? request->Content() : Text());
       }});
}

void LoginSys::OnBlackList(Text text) {
  Ref<VornCore> core = VornCore::GetIntance();
  Ref<BlackListData> lists;
  if (!text.IsEmpty()) Guarded("the black lists", [&] { lists = FromJson<BlackListData>(text); });
  core->GetDataMgr()->blackListData = lists ? lists : New<BlackListData>();
  auto own = core->GetDataMgr()->blackListData->blackLists.Find(Str(m_selectServer->server_id_));
  if (!own) return;
  core->chat_system_->tempBlackList = own;
  if (own.Count() == 0) return;
  core->chat_system_->ClearBlackList();
  core->GetDataMgr()->SaveChatBlackList();
}

void LoginSys::OnLoginQueue(Ref<FromServerData> data) {
  ShowConnectGO(false);
  auto leave = [](DialogEventType button, Value) {
    if (button == DialogEventType::CenterBtn) VornCore::GetIntance()->Net()->release();
  };
  PublicDialogSys::GetInstance()->ShowTextDialog(TI18N::GetLang(1706, {data->Get<int>(0)}), true,
                                                 {this, leave}, TextDialogType::OneBtn, 100,
                                                 TI18N::GetLang(1707));
}

void LoginSys::OnClientClose(Ref<FromServerData>) {
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

void LoginSys::HandleUserData(Ref<FromServerData>) {
  ShowConnectGO(false);
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  m_loginSysUI->HideUI();
  PreserveSetting::GetInstance()->SetUserName(m_userName);
  VornCore::GetIntance()->GetAudioMgr()->EnableByPreserveSetting();
  ResourceUpdateManager::GetInstance()->StartServerUpdate({this, &LoginSys::LoadSpecialServerConfig});
}

void LoginSys::LoadSpecialServerConfig() {
  LoadingUIMgr::GetInstance()->ShowLoading(true);
  auto loadNative = [this](List<Text> files) {
    VornCore::GetIntance()->StartCoroutine({this, [=, this] { return ReLoadServerConfigList(files); }});
  };
  auto loadTables = [=, this](List<Text> files) {
    VNLocalDataManager::getInstance()->ReloadAllClientFile(
        files, {this, [=, this] {
                  ResourceUpdateManager::GetInstance()->GetClientOrSeverReLoadList(true, {this, loadNative});
                }});
  };
  ResourceUpdateManager::GetInstance()->GetClientOrSeverReLoadList(false, {this, loadTables});
}

Task LoginSys::ReLoadServerConfigList(List<Text> fileList) {
  Text folder = Str(StreamingAssetUrl::GetPersistentServerPath("", false), "/");
  if (fileList) {
    for (Text file : fileList) {
      ClientImport::reloadFileDataRes(folder, file);
      co_await NextFrame();
    }
  }
  FinishReLoad();
}

void LoginSys::FinishReLoad() {
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  if (VornCore::GetIntance()->player_->playerName_.IsEmpty()) {
    auto create = [] { ChangeSys(New<CreateRoleSysPara>(true)); };
    return VornCore::GetIntance()->GetLevelMgr()->LoadTargetLevelAsync({this, create});
  }
  ActivityConfigUpdataManager::GetInstance()->requestAvtivityConfigVersion();
  VornCore::HandleGMCmd("reqActivitSortIndex");
  auto enter = [] {
    ChangeSys(New<LobbySysPara>(true, -1));
    ActivityConfigUpdataManager::GetInstance()->requestAvtivityConfigVersion();
  };
  LobbySceneMgr::LoadLobbyLevel({this, enter}, false, LevelIdx::LOBBY);
}
