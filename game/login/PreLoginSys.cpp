/*
 * Loads the client's tables and the native files, then leads on to the login or, on a first run,
 * to the opening battle. StartLoading reads the history file, OnHistory starts the tables and sets
 * m_loadingState, and UpdateSys polls the counters until FinishLoading. On a first run the server
 * events drive the steps: connected, logged in, loading, user data, scene.
 */
#include "game/login/PreLoginSys.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "engine/device/WebRequest.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

constexpr float tablesShare = 0.5f;  // of the whole progress

bool WasPlayedBefore() {
  return PreserveSetting::GetInstance()->PreLogin();
}

}  // namespace

void PreLoginSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleConnectOKCmd, &PreLoginSys::OnConnectedToLoginServer);
  On(ServerEvents::HandlePlayerLoginCmd, &PreLoginSys::OnPlayerLogin);
  On(ServerEvents::handleUserDataCmd, &PreLoginSys::HandleUserData);
  On(ServerEvents::HandleCreateSceneCmd, &PreLoginSys::OnCreateScene);
}

void PreLoginSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  // A returning player loads at once. On a first run loading waits for OnPlayerLogin, after the
  // guest connection set up below.
  if (WasPlayedBefore()) return StartLoading();
  if (VornCore::GetInstance()->client_mode_ == GameClient::EClientMode_OfflineDirect) {
    VornCore::SetConnectType(GameClient::EClientMode_OfflineDirect, New<GateWayInfo>(),
                             GameClient::EGatePlatform::Gates_Guest, "");
  }
}

void PreLoginSys::ExitSys() {
  SubSysBase::ExitSys();
  LoadingUIMgr::GetInstance()->ShowLoading(false);
}

// --- Loading.

void PreLoginSys::StartLoading() {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  VornCore::GetInstance()->GetResourceMgr()->WWWLoadAnsyc(
      Str("file:///", VNDataMgr::HistoryGatePath()),
      {this, [this](Ref<WebRequest> request) {
         OnHistory(request->Error().IsEmpty() ? request->Content() : Text());
       }});
}

void PreLoginSys::OnHistory(Text text) {
  Ref<HistoryServerListData> history;
  // A failed request arrives as empty text, and text that can't be parsed leaves history null.
  // Both end in an empty history, so historyGateData is filled before the tables start loading.
  if (!text.IsEmpty()) {
    Guarded("the servers played on", [&] { history = FromJson<HistoryServerListData>(text); });
  }
  Ref<VornCore> core = VornCore::GetInstance();
  core->GetDataMgr()->historyGateData = history ? history : New<HistoryServerListData>();
  core->StartLoadConfig();
  // UpdateSys stays idle until now, so it can't judge the counters before StartLoadConfig has run.
  m_loadingState = true;
}

void PreLoginSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (!m_loadingState) return;
  using namespace GameClient;
  // Despite its name this counts the tables still to load: it is subtracted from the maximum below
  // and must fall under 1 before loading can end.
  int tablesLeft = VNLocalDataManager::GetInstance()->ConfigLoadedCount();
  if ((load_file_index_ < 1 || load_file_max_ < 1) && tablesLeft < 1) return FinishLoading();
  float progress;
  // A negative index means the native files haven't begun. With 40 tables and 10 left the bar
  // stands at 30 / 40 * 0.5 = 0.375. Had the tables reached their full 0.5, native file 5 of 20
  // would then add 0.125.
  if (load_file_index_ < 0) {
    float all = static_cast<float>(VNLocalDataManager::MaxLoadCount());
    progress = m_currentProgress = (all - static_cast<float>(tablesLeft)) / all * tablesShare;
  } else {
    progress = m_currentProgress +
               static_cast<float>(load_file_index_) / static_cast<float>(load_file_max_) * tablesShare;
  }
  LoadingUIMgr::GetInstance()->setLoadingTips(Lang(2321));  // "Preparing the army..."
  LoadingUIMgr::GetInstance()->SetLoadingProgress(progress);
}

void PreLoginSys::FinishLoading() {
  // Cleared first, so that the next update doesn't finish a second time.
  m_loadingState = false;
  LoadingUIMgr::GetInstance()->setLoadingTips(Lang(2322));  // "Ready to march"
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  if (WasPlayedBefore()) {
    PubMethod::ToLoginCall(LoginType::NormalLogin);
  } else {
    VornCore::HandleGMCmd("requestUserData");
  }
}

// --- The first run.

void PreLoginSys::OnConnectedToLoginServer(Ref<FromServerData>) {
  VornCore::LoginPlayer("", "", 0);
}
void PreLoginSys::OnPlayerLogin(Ref<FromServerData>) {
  StartLoading();
}
void PreLoginSys::HandleUserData(Ref<FromServerData>) {
  auto opening = New<FieldSysPara>();
  opening->m_sceneType = GameClient::ESceneType_Show;
  ExpectBattle(opening);
  GameClient::setCommand(Lang(2320));  // "(a command: begins the opening battle)"
}

void PreLoginSys::OnCreateScene(Ref<FromServerData> data) {
  VornCore::GetInstance()->GetDataMgr()->m_sceneData = data->Get<Ref<GameClient::SSceneData>>(1);
}
