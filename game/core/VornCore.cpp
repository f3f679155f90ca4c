/*
 * Brings the game up, drives its frames and passes requests to the native client. Start-up is a
 * chain of callbacks: early tables, start animation, resource update, patch, and then
 * continueInit, which makes the SubSysMgr and starts the client. Frames and pauses may come before
 * the chain ends, so the methods they call test for the parts that are made late. A new login
 * takes two steps, joined by m_reloginFlag: the client is closed at once and started again from
 * UpdateGame when it is idle.
 */
#include "game/core/VornCore.h"

#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/activities/gifts/RealNameAuthenticationDialog.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/config/LanguageMap.h"
#include "game/config/PingPongTimeDataMap.h"
#include "game/config/TesselConfig.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/GameEventMgr.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornInstance.h"
#include "game/login/StartAnimationMgr.h"
#include "game/login/XSDKMgr.h"
#include "game/login/ZGPlatform.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/net/NetSession.h"
#include "game/resources/AssetBundlePoolMgr.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourceUpdateManager.h"
#include "game/resources/Updater2.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/Say.h"
#include "game/ui/SecondTouch.h"
#include "game/ui/dialogs/PublicDialogSys.h"

using GameClient::EClientMode;

namespace {

constexpr int framesPerSecond = 30;
constexpr int patchFailedDepth = 20000;
const Vec3 uiPosition = {0, 500, 0};  // far above every scene

}  // namespace

Ref<VornCore> VornCore::GetInstance() {
  // Its constructor hands it out, so it is kept before it is complete.
  if (!GameClient::game_client_) New<VornCore>();
  // The native library's own pointer is what holds the core; it has the base type, hence the cast.
  return Ref<VornCore>(static_cast<VornCore*>(GameClient::game_client_.Get()));
}

VornCore::VornCore() {
  // Set before anything else is made, so that a GetInstance() from within the construction finds
  // this object and does not make a second one.
  GameClient::game_client_ = this;
  m_eventMgr = New<GameEventMgr>();
  Clock::SetFrameRate(framesPerSecond);
}

// --- Start-up.

void VornCore::InitGameCore(Ref<GameObject> gameObject) {
  m_gameObject = gameObject;
  m_xsdkMgr = gameObject->GetOrAdd<XSDKMgr>();
  m_levelMgr = gameObject->Add<LevelMgr>();
  m_resMgr = New<GameResourceMgr>();
  m_audioMgr = New<GameAudioMgr>();
  m_dataMgr = New<VNDataMgr>();
  m_AssetBundlePoolMgr = New<AssetBundlePoolMgr>();
  // Needs m_resMgr for the prefab, and must come before the start animation, which is handed
  // m_uiCameraGO.
  InitUICamera();
  // Both calls answer at once: the tables may arrive while the start animation plays.
  auto tables = VNLocalDataManager::GetInstance();
  // Each step starts in the answer to the one before: the awake tables after the earliest ones,
  // then the animation, whose callback leads on to the resource update.
  tables->LoadEarliestConfig({this, [=, this] {
                                tables->LoadAwakeConfig(
                                    {this, [this] {
                                       New<StartAnimationMgr>(
                                           m_uiCameraGO,
                                           Callback<>{this, &VornCore::StartLoadConfigAndCheckUpdate});
                                     }});
                              }});
}

void VornCore::InitUICamera() {
  m_bothCameraParent = Instantiate(m_resMgr->GetResourceByPath<GameObject>("VornCamera/VornParent"));
  // The prefab's child has to be found by its own name before it is renamed.
  m_uiCameraParent = m_bothCameraParent->Find("Vorn");
  m_uiCameraParent->SetName("VornUI");
  m_uiCameraParent->SetPosition(uiPosition);
  m_uiCameraParent->SetLocalScale({1, 1, 1});
  // Keeping the common parent keeps the interface and its camera through scene changes.
  m_bothCameraParent->KeepOverScenes();
  m_uiCameraGO = m_uiCameraParent->Find("Camera");
  if (auto blocker = m_uiCameraParent->Find("ChangeColliderSubSysUse")) blocker->SetActive(false);
  SecondTouch::Watch();
}

void VornCore::StartLoadConfigAndCheckUpdate() {
  ResourceUpdateManager::GetInstance()->StartConfigLoadAndCheckUpdate(
      {this, &VornCore::DidFinishResourceUpdate});
}

void VornCore::DidFinishResourceUpdate() {
  TesselConfig::InitConfig();
  // Kept in a member because UpdateGame has to advance it every frame until it reports to
  // DidUpdatePatch.
  m_update = New<Updater2>();
  m_update->BeginUpdate({this, &VornCore::DidUpdatePatch});
}

void VornCore::DidUpdatePatch(bool isSuccess) {
  // On failure the chain ends here: no SubSysMgr is made, so the frames go on without systems or
  // client, and the dialog's one button quits.
  if (isSuccess) return continueInit();
  auto quit = [](DialogEventType, Value) { World::Quit(); };
  // "The data could not be unpacked. Please make room on the..."
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(3723), {this, quit}, TextDialogType::OneBtn,
                                                 patchFailedDepth);
}

void VornCore::continueInit() {
  // Made before the client starts, since GameOutputLogCmd drops the client's messages while there
  // is no SubSysMgr.
  m_subSysMgr = New<SubSysMgr>();
  GameClient::initGameClientEnv(&VornCore::clientOutputLog);
  // Hands the server lists over to the data manager, where GetGateList reads them; the update
  // manager keeps none.
  m_dataMgr->configData = std::exchange(ResourceUpdateManager::GetInstance()->m_netConfigData, nullptr);
  initGameClient();
}

void VornCore::StartLoadConfig() {
  VNLocalDataManager::GetInstance()->StartLoadConfig(m_resMgr, {this, &VornCore::OnAllConfigLoaded});
}

void VornCore::OnAllConfigLoaded() {
  // Reached only when the client's own tables are loaded. The resource manager is initiated before
  // the character factory is given it.
  GameClient::startLoadConfig();
  m_resMgr->Initiate();
  m_characterFactory = New<CharacterFactory>(m_resMgr);
  m_effectMgr = New<EffectMgr>();
  Xsdk::ZGPlatform::RegisterLocalPushService();
}

// --- The frame, pause and end.

void VornCore::UpdateGame() {
  if (m_update) m_update->Update();
  if (m_subSysMgr) {
    GameClient::gameClientUpdate();
    // The second step of a new login. It is tested after the client's update, which may have just
    // made it idle, and before the systems run in this frame.
    if (m_reloginFlag && client_work_state_ == GameClient::EWorkState::EWorkState_Idle) ReLogin();
    m_subSysMgr->UpdateSubSysMgr(Clock::GameTime());
  }
  if (m_resMgr) m_resMgr->Update();
}

void VornCore::LateUpdateGame() {
  if (m_subSysMgr) m_subSysMgr->LateUpdateSubSysMgr(Clock::GameTime());
}

void VornCore::OnApplicationPause(bool pauseStatus) {
  // The native client gets both ends of a pause in whole device seconds: 12.9 becomes 12.
  double seconds = std::trunc(GameClient::getDeviceSec());
  if (pauseStatus) {
    beginStopGame(seconds);
  } else {
    endStopGame(seconds);
    RealNameAuthenticationDialog::GetInstance()->FinishAuthentication();
  }
  if (m_subSysMgr) m_subSysMgr->OnApplicationPause(pauseStatus);
}

void VornCore::OnApplicationQuit() {
  // Handlers go first, so that events sent while the client closes reach nobody.
  m_eventMgr->ClearAll();
  closeGameClient();
  GameClient::closeGameWork();
}

void VornCore::ReLogin() {
  // The first call closes everything and only raises the flag. While it is up, the next call
  // belongs to UpdateGame, which waits for the idle state; any other caller would start the client
  // without that wait.
  if (!m_reloginFlag) {
    m_subSysMgr->DestroyCommonSys();
    closeGameClient();
    m_reloginFlag = true;
    return;
  }
  initGameClient();
  m_reloginFlag = false;
  // A requested mode counts for one login only; the one after falls back to OfflineNew.
  client_mode_ = std::exchange(relogin_mode, EClientMode::EClientMode_OfflineNew);
  // Forgets the scene of the old session, or EnterScene would take a request for the same one as
  // already done and send nothing.
  m_curSceneStr = "";
}

// --- Requests to the native library.

void VornCore::HandleGMCmd(Text cmd) {
  // The overlay appears only for a command with arguments whose first word has a reply to wait
  // for: "requestScene x" is tested as "requestScene", while "leaveScene" has no blank and is sent
  // without a test.
  int blank = cmd.Find(" ");
  if (blank > 0 && GameClient::checkResponseProtocol(cmd.Sub(0, blank))) GetInstance()->ShowConnectGO(true);
  GameClient::setCommand(cmd);
}

void VornCore::EnterScene(Text sceneName) {
  if (!m_curSceneStr.IsEmpty() && !(m_curSceneStr == sceneName)) LeaveScene();
  // Still set only when the wanted scene is the current one, as LeaveScene clears the name. From
  // "a", asking for "b" sends "leaveScene" and then "requestScene b"; asking for "a" sends
  // nothing.
  if (!m_curSceneStr.IsEmpty()) return;
  m_curSceneStr = sceneName;
  HandleGMCmd(Str("requestScene ", sceneName));
}

void VornCore::LeaveScene() {
  if (m_curSceneStr.IsEmpty()) return;
  m_curSceneStr = "";
  HandleGMCmd("leaveScene");
}

void VornCore::SetConnectType(EClientMode connectType, Ref<GateWayInfo> info,
                              GameClient::EGatePlatform platform, Text openId) {
  auto times = VNLocalDataManager::GetInstance()->GetLocalDataMap<PingPongTimeDataMap>();
  // Without the table, the default times of a new record apply.
  if (!times) times = New<PingPongTimeDataMap>();
  Ref<VornCore> core = GetInstance();
  core->Net()->setLoginPingPong(times->LoginPing, times->LoginPong);
  core->Net()->setRunPingPong(times->RunPing, times->RunPong);
  core->setClientMode(connectType, info->ip_str_, info->port_, platform, openId);
}

void VornCore::LoginPlayer(Text playerName, Text, int serverId) {
  using GameClient::ELoginDataType;
  // The player's name serves as the open id here; the second text is not used.
  auto login = New<GameClient::SPlayerLoginData>();
  login->SetValueStr(ELoginDataType::ELoginDataType_AppID, "zorv");
  login->SetValueStr(ELoginDataType::ELoginDataType_OpenID, playerName);
  LoginPlayer(login, serverId);
}

void VornCore::LoginPlayer(Ref<GameClient::SPlayerLoginData> login_data, int serverId) {
  GetInstance()->tloginPlayer(login_data, serverId);
}

void VornCore::SkillAttack(int skillHeroID, int skillID, int targetHeroID, int partIdx) {
  GameClient::skillAttack(skillHeroID, skillID, targetHeroID, partIdx, 0);
}

void VornCore::ShowConnectGO(bool show) {
  if (m_subSysMgr) m_subSysMgr->ShowConnectGO(show);
}

void VornCore::EnterCheckSys(GameClient::ELimitSystemType) {}
void VornCore::LeaveCheckSys(GameClient::ELimitSystemType) {}

// --- Services.

ESubSys VornCore::CurSubSys() const {
  return m_subSysMgr ? m_subSysMgr->GetCurSubSys() : ESubSys::NONESYS;
}

int VornCore::StartCoroutine(const TaskMaker& routine) {
  // Ends every task on the VornInstance, whoever started it. To run beside the others, use
  // StartMyCoroutine.
  StopAllCoroutine();
  return StartMyCoroutine(routine);
}
int VornCore::StartMyCoroutine(const TaskMaker& routine) {
  // Tasks live on the VornInstance component of the object given to InitGameCore, so that must
  // have run before. The number returned is what StopCoroutine takes.
  return m_gameObject->Get<VornInstance>()->StartTask(routine);
}
void VornCore::StopCoroutine(int task) {
  m_gameObject->Get<VornInstance>()->StopTask(task);
}
void VornCore::StopAllCoroutine() {
  m_gameObject->Get<VornInstance>()->StopAllTasks();
}

void VornCore::LogFile(Text, Text msg) {
  EngineLog(LogLevel::Info, msg);
}

void VornCore::clientOutputLog(Text log_str, int type) {
  // The native library calls this without an object, so the core is looked up.
  GetInstance()->GameOutputLogCmd(log_str, type);
}

void VornCore::GameOutputLogCmd(Text log_str, int log_type) {
  // Only messages of type 1 are meant for the player. They are shown in translation; without a
  // language table, or with an empty translation, nothing appears.
  if (log_type != 1 || !m_subSysMgr) return;
  auto language = VNLocalDataManager::GetInstance()->GetLocalDataMap<LanguageMap>();
  Text text = language ? language->Translate(log_str, true) : Text();
  if (!text.IsEmpty()) Toast(text);
}
