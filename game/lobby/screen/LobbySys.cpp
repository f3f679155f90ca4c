#include "game/lobby/screen/LobbySys.h"

#include "abi/PlayerRecords.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Clock.h"
#include "game/activities/beauty/LobbyBeautyMgr.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/carnival/FestiCarnivalSysManager.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/exchanges/ChaosFightSys.h"
#include "game/activities/logins/TimeLimitLoginSys.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/activities/lots/RouletteSys.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/activities/recharge/RedPacketRebateSysManager.h"
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/guide/ForeshowMgr.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LazyUpMgr.h"
#include "game/guide/NewSysOpenTalkDialog.h"
#include "game/guide/SecretarySysDialog.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/lobby/screen/LobbyTipsConfigMap.h"
#include "game/minigames/scratch/ScratchSys.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/NormalPlayerHeadUI.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"

namespace {
constexpr double KeepShowClickPlayer = 120, redTipsSettle = 1;
constexpr float secondsBetweenTimeBoundChecks = 60;

void UpdateManagers(double time) {
  CarnivalSysManager::getInstance()->UpdateSys(time);
  FestiCarnivalSysManager::getInstance()->UpdateSys(time);
  CollectionItemActivitySys::GetInstance()->UpdateSys(time);
  TeamSysMgr::GetInstance()->UpdateSys(time);
  FightRankDialogMgr::GetInstance()->UpdateSys(time);
  LazyUpMgr::GetInstance()->UpdateSys(time);
  ChaosFightSys::getInstance()->update();
  RouletteSys::GetInstance()->FrequencyUpdate();
  TimeLimitLoginSys::getInstance()->Update();
  ScratchSys::GetInstance()->UpdateSys();
}

}  // namespace

LobbySys::LobbySys() : SubSysBase(ESubSys::LOBBY) {}
LobbySys::~LobbySys() = default;

void LobbySys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  using enum EventMainType;
  VornCore::GetIntance()->GetEventMgr()->RegisterHandler(
      this, {SystemMessageEvent, ClickFuncModelEvent, HitLocalPlayerEvent, LobbyRefreshRedTip,
             LobbyRefreshNewMark, LobbyRefreshPlayerInfo, FromServer, LobbyRefreshOpenInfo, GuideEvent,
             Joypad, UserOprMoveEvent, LobbyDialogGoEvent, MultiplayerEvent, RoleFunctionEvent,
             CommonAlertWinEvent, LobbyNPCGuide, XSDKEvent, RefreshSortitionEnter});
}

void LobbySys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_lobbySysUi) {
    m_lobbySysUi->Update(time);
    if (m_waitingCheckRedTips && time - m_enterTime > redTipsSettle) {
      m_waitingCheckRedTips = false;
      CheckRedTip();
      CheckNewTip();
    }
    timer2 += Clock::Delta();
    if (timer2 >= secondsBetweenTimeBoundChecks) {
      timer2 = 0;
      CheckTimeBoundBtn();
    }
  }
  LobbySceneMgr::GetInstance()->Update(time);
  UpdateManagers(time);
  if (!m_waitCameraFade && m_newSysOpenDelayTime > 0 && time >= m_newSysOpenDelayTime) {
    m_newSysOpenDelayTime = -1;
    ShowNewOpen();
  }
  if (m_showClickPlayerStartTime > 0 && time > m_showClickPlayerStartTime + KeepShowClickPlayer) {
    m_showClickPlayerStartTime = -1;
    if (m_lobbySysUi) m_lobbySysUi->HideClickPlayer();
  }
  if (m_exitLoadingStartTime > 0) {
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
  if (auto screen = std::exchange(m_lobbySysUi, nullptr)) screen->DestroySystem();
  if (auto talk = std::exchange(m_talkDialog, nullptr)) talk->Destroy();
  PublicDialogSys::GetInstance()->HideAllSysTypeDialog();
  LazyUpMgr::GetInstance()->DestoryRes();
  ForeshowMgr::GetInstance()->DestoryRes();
  m_waitingCheckRedTips = false;
  m_bulletinTextures.Clear();
  RedPacketRebateSysManager::getInstance()->hide();
  CollectionItemActivitySys::GetInstance()->DestroySelf();
  GrouponSysMrg::getInstance()->Destory();
  CarnivalSysManager::getInstance()->Exit();
  FestiCarnivalSysManager::getInstance()->Exit();
  RegressPackSysManager::getInstance()->Exit();
  LobbyBeautyMgr::GetInstance()->DestroyRes();
  SecretarySysDialog::GetInstance()->Destroy();
  TeamSysMgr::GetInstance()->Destroy();
  if (LobbySceneMgr::m_curIdx == LevelIdx::FAMILY) FamilyRobberSys::getinstance()->ExitSys();
  BackFlowBulletinDialogMgr::GetInstance()->DesRes();
  SortitionSys::GetIns()->Exit();
  TimeLimitLoginSys::getInstance()->DestroyPanel();
  ScratchSys::GetInstance()->ExitSys();
  ChaosFightSys::getInstance()->OnDestroy();
  if (auto board = std::exchange(m_bulletinBoardUI, nullptr)) board->Destroy();
}

void LobbySys::SetPlayerBasicInfo() {
  auto player = GameClient::game_client_->player_;
  if (!player || !m_lobbySysUi) return;
  m_lobbySysUi->SetPlayerInfo(PubMethod::GetLocalPlayerHead());
  auto tips = VNLocalDataManager::GetLocalDataMap<LobbyTipsConfigMap>();
  m_lobbySysUi->SetTipsStrList(tips ? tips->GetTipsList(player->player_level_) : List<Text>::New());
}

static const AtReLogin reset([] { LobbySys::SetHasReceiveResetRealNameFlag(false); });

void LobbySys::SetHasReceiveResetRealNameFlag(bool receive) {
  auto systems = VornCore::GetIntance()->GetSubSysMgr();
  auto lobby = systems ? systems->GetSubSys<LobbySys>() : nullptr;
  if (lobby) lobby->m_hasReceiveResetRealNameFlag = receive;
}
