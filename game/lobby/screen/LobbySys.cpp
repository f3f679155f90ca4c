/*
 * Drives the lobby from frame to frame and takes it down on leaving. UpdateSys serves the screen
 * first, then the scene, the way back, the features' own updates and at last what is due to be
 * presented. Its delays are points in time kept in members and compared with the time of the
 * frame. The screen exists only during a visit, so each use of it is preceded by a test, while the
 * scene is updated regardless.
 */
#include "game/lobby/screen/LobbySys.h"

#include "abi/BattleRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/ForeshowMgr.h"
#include "game/guide/NewSysOpenTalkDialog.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/lobby/screen/LobbyTipsConfigMap.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Suspense.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

namespace {
constexpr double KeepShowClickPlayer = 120, redTipsSettle = 1;
}  // namespace

LobbySys::LobbySys() : SubSysBase(ESubSys::LOBBY) {
  // Done with the system and not with a visit, so that features hear their news before the lobby
  // is first entered.
  InLobby::Listen();
}

void LobbySys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  using enum EventMainType;
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(
      this, {SystemMessageEvent, ClickFuncModelEvent, HitLocalPlayerEvent, LobbyRefreshPlayerInfo, FromServer,
             GuideEvent, Joypad, UserOprMoveEvent, LobbyDialogGoEvent, MultiplayerEvent, RoleFunctionEvent,
             CommonAlertWinEvent, LobbyNPCGuide, XSDKEvent});
  On(ServerEvents::HandlePlayerLevelUpCmd, &LobbySys::OnLevelUp);
  On(ServerEvents::HandleVipChangeCmd, &LobbySys::OnVipChange);
  On(ServerEvents::handleChangeHeadIcon, &LobbySys::OnHeadIcon);
  On(ServerEvents::HandleFinishQuestCmd, &LobbySys::FinishQuest);
  // Whatever alters the quests leads to the same ShowTask, which takes nothing from the command
  // and so has to draw the list anew.
  On(ServerEvents::HandleAddQuestCmd, &LobbySys::ShowTask);
  On(ServerEvents::HandleRemoveQuestCmd, &LobbySys::ShowTask);
  On(ServerEvents::HandleQuestStateCmd, &LobbySys::ShowTask);
  On(ServerEvents::HandleQuestCountCmd, &LobbySys::ShowTask);
  On(ServerEvents::HandleBranchCmd, &LobbySys::ShowTask);
  On(ServerEvents::handleGatherFishStatusCmd, &LobbySys::OnFishingContest);
}

void LobbySys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_lobbySysUi) {
    m_lobbySysUi->Update(time);
    // True in a single frame, the first one more than redTipsSettle after the entry: with an entry
    // at 10, just after 11.
    bool haveSettled = m_waitingCheckRedTips && time - m_enterTime > redTipsSettle;
    if (haveSettled) m_waitingCheckRedTips = false;
    // A change has to wait for m_soonestLook, so that several in quick succession cost one look;
    // m_nextLook brings a look even when nothing has changed.
    bool hasChanged = m_seenChanges != Changes::Count() && time >= m_soonestLook;
    bool isTime = hasChanged || haveSettled || time >= m_nextLook;
    // Under Suspense the look is put off: a change or a passed m_nextLook is tested again in the
    // next frame.
    if (isTime && !Suspense::IsOn()) LookAgain();
    if (time >= m_nextSecond) CountDown();
  }
  LobbySceneMgr::GetInstance()->Update(time);
  if (LobbySceneMgr::GetInstance()->IsOfAnotherHour() && IsFree()) FollowTheHour();
  if (!m_isLobbyGuideFinish) m_wayBack.Forget();          // a lesson leads on
  if (m_wayBack.Waits() && IsFree()) m_wayBack.Return();  // before what is new
  for (const InLobby* feature : InLobby::All()) {
    if (feature->updates) feature->updates();
  }
  if (!m_waitCameraFade && m_newSysOpenDelayTime > 0 && time >= m_newSysOpenDelayTime) {
    // Cleared before the call, so that a new time set in ShowNewOpen isn't wiped out afterwards.
    m_newSysOpenDelayTime = -1;
    ShowNewOpen();
  }
  // 0 and -1 both mean that no head is shown. One shown since 300 goes once the time is past 420.
  if (m_showClickPlayerStartTime > 0 && time > m_showClickPlayerStartTime + KeepShowClickPlayer) {
    m_showClickPlayerStartTime = -1;
    if (m_lobbySysUi) m_lobbySysUi->HideClickPlayer();
  }
  if (m_exitLoadingStartTime > 0) {
    // The seconds since the start serve directly as progress: half a second gives 0.5. They are
    // counted on Clock::GameTime, so the start must be taken from that clock and not from `time`.
    LoadingUIMgr::GetInstance()->SetLoadingProgress(
        static_cast<float>(Clock::GameTime() - m_exitLoadingStartTime));
  }
  ShowBulletinTexture();
}

void LobbySys::LateUpdateSys(double time) {
  SubSysBase::LateUpdateSys(time);
  LobbySceneMgr::GetInstance()->LateUpdate(time);
}

// The scene stays, hidden.
void LobbySys::ExitSys() {
  SubSysBase::ExitSys();
  LobbySceneMgr::GetInstance()->DestroySceneFake();
  LobbySceneMgr::GetInstance()->HideSceneInfoAll();
  // The member is emptied before the screen is destroyed: whoever asks GetUI meanwhile gets none,
  // and a second exit finds nothing to destroy. The talk and the board below go the same way.
  if (auto screen = std::exchange(m_lobbySysUi, nullptr)) screen->DestroySystem();
  if (auto talk = std::exchange(m_talkDialog, nullptr)) talk->Destroy();
  m_wayBack.Leave();
  ForeshowMgr::GetInstance()->DestoryRes();
  m_waitingCheckRedTips = false;
  m_bulletinTextures.Clear();
  if (auto board = std::exchange(m_bulletinBoardUI, nullptr)) board->Destroy();
}

void LobbySys::SetPlayerBasicInfo() {
  auto player = GameClient::game_client_->player_;
  // Without a player or a screen nothing happens at all; the saved name and level stay as they
  // were, too.
  if (!player || !m_lobbySysUi) return;
  m_lobbySysUi->SetPlayerInfo(PubMethod::GetLocalPlayerHead());
  auto settings = PreserveSetting::GetInstance();
  settings->LordName = player->playerName_;
  settings->LordLevel = player->player_level_;
  auto tips = VNLocalDataManager::GetLocalDataMap<LobbyTipsConfigMap>();
  // Without a table of tips the screen gets an empty list, not null.
  m_lobbySysUi->SetTipsStrList(tips ? tips->GetTipsList(player->player_level_) : List<Text>::New());
}

void LobbySys::SetHasReceiveResetRealNameFlag(bool receive) {
  auto systems = VornCore::GetInstance()->GetSubSysMgr();
  auto lobby = systems ? systems->GetSubSys<LobbySys>() : nullptr;
  // If the lobby can't be found, the flag is dropped and not kept for later.
  if (lobby) lobby->m_hasReceiveResetRealNameFlag = receive;
}
