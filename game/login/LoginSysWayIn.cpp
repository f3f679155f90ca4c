// The way into the game: the package, the connection, the login, the server's own files.
#include "abi/ClientEnums.h"
#include "abi/LoginResults.h"
#include "abi/PlayerRecords.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/device/WebRequest.h"
#include "game/config/ActivityConfigUpdataManager.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/login/CreateRoleSysPara.h"
#include "game/login/LoginSys.h"
#include "game/login/LoginSysUI.h"
#include "game/login/ServerTables.h"
#include "game/login/ZGPlatform.h"
#include "game/native/import/Client.h"
#include "game/net/NetSession.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourceUpdateManager.h"
#include "game/resources/ServerConfigLoader.h"
#include "game/resources/StreamingAssetUrl.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/social/chat/ChatSystem.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"

using Xsdk::ZGPlatform::GetLocalUserAccount;

// Without an account this press only starts the login. Its answer leads back to the server choice,
// so the player has to press again to get in.
void LoginSys::OnLoginInnerTest() {
  if (!m_selectServer || !ServerCanUse(m_selectServer)) return;
  if (Xsdk::ZGPlatform::IsLocalUserAccountExist()) {
    CheckNeedDownApk();
  } else {
    Xsdk::ZGPlatform::TouristLogin();
  }
}

// Unlike OnLoginInnerTest, this goes on without asking for an account.
void LoginSys::OnEnterGame() {
  if (m_selectServer && ServerCanUse(m_selectServer)) CheckNeedDownApk();
}

void LoginSys::CheckNeedDownApk() {
  ShowConnectGO(true);
  auto groups = VNLocalDataManager::GetLocalDataMap<ServerRangeConfig>();
  Ref<ResourceUpdateManager> updates = ResourceUpdateManager::GetInstance();
  // The update manager gets the group of the chosen server before the check starts, or -1 if the
  // table of groups isn't loaded.
  updates->SetSelectServerId(groups ? groups->GetServerRangeByServerId(m_selectServer->server_id_) : -1);
  // ConnectServer continues from the callback, so the chosen server has to stay set until then.
  updates->CheckNeedDownLoadApk({this, &LoginSys::ConnectServer});
}

void LoginSys::ConnectServer() {
  ShowConnectGO(false);
  ShowConnectGO(true);
  // Minus one means that no second proposal was made, and an empty account that none was there on
  // entering; neither counts as a change. With account A on entering and B now, the resets run
  // even if the server is the same.
  bool sameServer = m_lastSelectServer == -1 || m_lastSelectServer == m_selectServer->server_id_;
  bool sameAccount = m_lastUserAccount.IsEmpty() || m_lastUserAccount == GetLocalUserAccount();
  if (!sameServer || !sameAccount) AtServerChange::Run();
  // A server with an address is played online whatever the toggle says. Offline needs both the
  // toggle off and an empty address.
  bool isOnline = m_loginSysUI->GetConnectType() || !m_selectServer->ip_str_.IsEmpty();
  VornCore::SetConnectType(
      isOnline ? GameClient::EClientMode_Online : GameClient::EClientMode_OfflineContinue, m_selectServer,
      GameClient::EGatePlatform::Gates_Guest, "");
}

void LoginSys::OnConnectedToLoginServer(Ref<FromServerData>) {
  using namespace GameClient;
  // Gives the login its own full waiting time, whatever the connection has used up.
  ShowConnectGO(true);
  auto login = New<SPlayerLoginData>();
  login->SetValueStr(ELoginDataType_PlatID, Paths::Platform() == PlatformKind::iOS ? "0" : "1");
  Text account = GetLocalUserAccount();
  // Without an account only the platform is sent, and m_userName keeps its earlier value.
  if (!account.IsEmpty()) {
    // Kept for HandleUserData, which stores it in the settings, and for GetLastServerList.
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

// Runs for a refusal as well as for a success. Only a success asks for the user's data, and
// HandleUserData goes on when that arrives.
void LoginSys::OnPlayerLogin(Ref<FromServerData> data) {
  bool isIn = data->Get<int>(0) == LoginResult::Done;
  PublicDialogSys::GetInstance()->HideTextDialog();  // the queue is over
  ShowConnectGO(isIn);                               // who isn't let in can try again at once
  Text account = "";
  if (isIn) {
    VornCore::HandleGMCmd("requestUserData");
    account = GetLocalUserAccount();
    m_loginSysUI->SetAccount(account);
  } else {
    Toast(1705);  // "The login failed. Please try again later."
  }
  Ref<VornCore> core = VornCore::GetInstance();
  // After a refusal the account passed here is empty, as it is read only on success.
  core->GetDataMgr()->SetCurGateServer(account, m_selectServer);
  core->GetDataMgr()->SaveLastGateInfo();
  Xsdk::ZGPlatform::AddLoginServerId(Str(m_selectServer->server_id_));
  core->GetResourceMgr()->WWWLoadAnsyc(
      Str("file:///", VNDataMgr::BlackListPath()),
      {this, [this](Ref<WebRequest> request) {
         // A file that can't be read gives an empty text, so that OnBlackList still runs and
         // replaces the lists of the session before.
         OnBlackList(request->Error().IsEmpty() ? request->Content() : Text());
       }});
}

void LoginSys::OnBlackList(Text text) {
  Ref<VornCore> core = VornCore::GetInstance();
  Ref<BlackListData> lists;
  // Text that can't be parsed leaves the lists null, and the next line puts empty ones in their
  // place. The lookup below can therefore rely on the record being there.
  if (!text.IsEmpty()) Guarded("the black lists", [&] { lists = FromJson<BlackListData>(text); });
  core->GetDataMgr()->blackListData = lists ? lists : New<BlackListData>();
  // The lists are kept by server number, written as text. A server without an entry leaves the
  // chat as it is.
  auto own = core->GetDataMgr()->blackListData->blackLists.Find(Str(m_selectServer->server_id_));
  if (!own) return;
  core->chat_system_->tempBlackList = own;
  if (own.Count() == 0) return;
  core->chat_system_->ClearBlackList();
  core->GetDataMgr()->SaveChatBlackList();
}

void LoginSys::OnLoginQueue(Ref<FromServerData> data) {
  // The dialog takes over from the waiting indicator, as a queue may last longer than the
  // indicator's time.
  ShowConnectGO(false);
  auto leave = [this] {
    VornCore::GetInstance()->Net()->release();
    OnClickCancelQueue();  // else an offline client would still be let in
  };
  // "The server is busy. Your place in the queue is {0}.", "Leave the queue"
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(1706, {data->Get<int>(0)}), false, {this, leave},
                                                 TextDialogType::OneBtn, 100, Lang(1707));
}

void LoginSys::OnClientClose(Ref<FromServerData>) {
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

void LoginSys::HandleUserData(Ref<FromServerData>) {
  // Set before the first loading step, because LoadSpecialServerConfig, FinishReLoad and LeadTo
  // give up without it. EnterSys clears it, which stops a chain that is still loading when the
  // login is entered again.
  m_isLeading = true;
  ShowConnectGO(false);
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  // The screen is hidden, not destroyed, since this system is still the one entered until LeadTo
  // changes it.
  m_loginSysUI->HideUI();
  PreserveSetting::GetInstance()->SetUserName(m_userName);
  VornCore::GetInstance()->GetAudioMgr()->EnableByPreserveSetting();
  ResourceUpdateManager::GetInstance()->StartServerUpdate({this, &LoginSys::LoadSpecialServerConfig});
}

void LoginSys::LoadSpecialServerConfig() {
  if (!m_isLeading) return;
  LoadingUIMgr::GetInstance()->ShowLoading(true);
  // The steps are written in reverse and linked by callbacks: the request at the end gets the
  // client's list, loadTables reloads those tables, then the server's list is asked for, and
  // loadNative starts the coroutine with it. Each step waits for the one before.
  auto loadNative = [this](List<Text> files) {
    VornCore::GetInstance()->StartCoroutine({this, [=, this] { return ReLoadServerConfigList(files); }});
  };
  auto loadTables = [=, this](List<Text> files) {
    VNLocalDataManager::GetInstance()->ReloadAllClientFile(
        files, {this, [=, this] {
                  ResourceUpdateManager::GetInstance()->GetClientOrSeverReLoadList(true, {this, loadNative});
                }});
  };
  ResourceUpdateManager::GetInstance()->GetClientOrSeverReLoadList(false, {this, loadTables});
}

// The native library's files for this group of servers. What only the group before had is read from where it
// was.
Task LoginSys::ReLoadServerConfigList(List<Text> fileList) {
  Text ours = Str(StreamingAssetUrl::GetPersistentServerPath("", false), "/");
  // One directory for each file, so that a file in both lists is loaded once. If the group before
  // had a and b and this one has b and c, then a goes back to its general directory, and b and c
  // come from this group's.
  auto places = Map<Text, Text>::New();
  for (Text file : m_ofServer) {
    // An updated copy goes before the one in the local config directory.
    bool isUpdated = Files::Exists(StreamingAssetUrl::GetPersistentVersionPath(file, false));
    places.Set(file, isUpdated ? ServerConfigLoader::WriteDir() : ServerConfigLoader::LocalConfigDir());
  }
  // Replaced only after the loop above has read the old list. A null list becomes an empty one,
  // which still puts back the files of the group before.
  m_ofServer = fileList ? fileList : List<Text>::New();
  for (Text file : m_ofServer) places.Set(file, ours);
  for (Text file : places.Keys()) {
    ClientImport::reloadFileDataRes(places[file], file);
    // One file per frame keeps the loading screen moving.
    co_await NextFrame();
  }
  FinishReLoad();
}

void LoginSys::FinishReLoad() {
  // Asked again because many frames may have passed since LoadSpecialServerConfig looked.
  if (!m_isLeading) return;
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  // An empty name means that this account has no player on the server yet. The way then leads to
  // the creation of one, after its level has loaded.
  if (VornCore::GetInstance()->player_->playerName_.IsEmpty()) {
    auto create = [this] { LeadTo(New<CreateRoleSysPara>(true)); };
    return VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync({this, create});
  }
  ActivityConfigUpdataManager::GetInstance()->requestAvtivityConfigVersion();
  VornCore::HandleGMCmd("reqActivitSortIndex");
  auto enter = [this] {
    LeadTo(New<LobbySysPara>(true, -1));
    ActivityConfigUpdataManager::GetInstance()->requestAvtivityConfigVersion();
  };
  LobbySceneMgr::LoadLobbyLevel({this, enter}, false, LevelIdx::LOBBY);
}

void LoginSys::LeadTo(Ref<ChangeSysPara> para) {
  // Reads and clears the flag in one step, so a second callback can't change the system again, and
  // one that comes after the login was entered anew does nothing.
  if (!std::exchange(m_isLeading, false)) return;
  PubMethod::ChangeSys(para);
}
