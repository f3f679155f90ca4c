// The lobby's buttons: which of them show, with which marks, and what a touch does. What each feature has to
// say about its own stands in its folder (InLobby).
#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/items/runes/FuWenSys.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/social/players/RoleClickManager.h"
#include "game/tools/SettingSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

// --- What shows.

void LobbySys::LookAgain() {
  constexpr int minute = 60;
  constexpr double pause = 0.5;
  if (!m_lobbySysUi) return;
  m_seenChanges = Changes::Count();
  m_soonestLook = m_stateTime + pause;
  m_nextLook =
      m_stateTime + minute - server_time().TimeOfDay().Seconds();  // some features come and go by the clock
  ShowButtons();
  CheckRedTip();
  CheckNewTip();
  CheckBubbles();
  LobbySceneMgr::GetInstance()->SetMoneyAndMysicShopShow();
  LobbySceneMgr::GetInstance()->CheckTwoShopOpen();
}

// Those of systems that are still to be presented stay hidden until then.
void LobbySys::ShowButtons() {
  constexpr double soon = 0.1;
  auto opened = NewSysOpenDialog::GetRemoveOpenInfo();
  bool isNews = opened.Count() > 0 && m_openInfoList.Count() == 0;
  m_openInfoList.AddRange(opened);
  if (isNews && LobbySceneMgr::m_curIdx == LevelIdx::LOBBY) m_newSysOpenDelayTime = m_stateTime + soon;
  for (const InLobby* feature : InLobby::All()) {
    if (!feature->HasButton()) continue;
    auto system = feature->System();
    bool isPresentedLater =
        system && m_openInfoList.FindIndex([&](auto& row) { return row->guid_ == system->guid_; }) >= 0;
    m_lobbySysUi->ShowLobbyBtn(feature->button, !isPresentedLater && feature->IsShown());
  }
}

// They are counted once the player has been here for a second.
void LobbySys::CheckRedTip() {
  if (m_waitingCheckRedTips || !m_lobbySysUi) return;
  auto inMenu = LobbySysUI::Tip::None;  // anything that a closed menu would hide
  for (const InLobby* feature : InLobby::All()) {
    if (!feature->HasButton()) continue;
    bool canTake = feature->canTake && feature->canTake();
    auto tip = m_lobbySysUi->SetRedTipActived(feature->button, feature->Waits(), canTake);
    if (feature->toldByMenu) inMenu = std::max(inMenu, tip);
  }
  m_lobbySysUi->SetToggleRedTips(m_menuOpen ? LobbySysUI::Tip::None : inMenu);
  m_lobbySysUi->MarkStrip(!m_areButtonsShown);
}

void LobbySys::CheckNewTip() {
  if (m_waitingCheckRedTips || !m_lobbySysUi) return;
  for (const InLobby* feature : InLobby::All()) {
    if (feature->HasButton())
      m_lobbySysUi->SetNewTipActived(feature->button, feature->isNew && feature->isNew());
  }
  m_lobbySysUi->FoldActivities();  // what hides some of them shows their marks
}

// In the family's hall people stand where they would be.
void LobbySys::CheckBubbles() {
  bool inHall = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
  for (const InLobby* feature : InLobby::All()) {
    if (feature->hasBubble)
      m_lobbySysUi->SetNewBubbleActived(feature->button, !inHall && feature->hasBubble());
  }
}

// What runs out takes its button along, or begins to wait.
void LobbySys::CountDown() {
  m_nextSecond += 1;
  for (const InLobby* feature : InLobby::All()) {
    if (!feature->countdown) continue;
    m_lobbySysUi->SetCountdown(feature->button, feature->countdown());
    m_lobbySysUi->ShowLobbyBtn(feature->button, feature->IsShown());
    m_lobbySysUi->SetRedTipActived(feature->button, feature->Waits(), feature->canTake && feature->canTake());
  }
  m_lobbySysUi->FoldActivities();  // which may hide them
}

// --- What a touch does.

void LobbySys::OnFeature(const InLobby& feature) {
  ForgetTarget();
  m_wayBack.Forget();
  if (feature.opens) {
    feature.opens();
  } else if (feature.system != ELimitSystemType_None) {
    GoTo(feature.system);
  } else {
    ChangeSystem(feature.button);
  }
}

void LobbySys::OnOpenMenuClick() {
  m_menuOpen = !m_menuOpen;
  m_lobbySysUi->ShowMenuBtn(m_menuOpen, false);
  CheckRedTip();
  CheckNewTip();
}

void LobbySys::LeftBtnsShowOrHide() {
  m_areButtonsShown = !m_areButtonsShown;
  m_lobbySysUi->BtnsShowOrHide(m_areButtonsShown, false);
}

void LobbySys::OnShowSetting() {
  GoTo(New<SettingSysPara>(false));
}

void LobbySys::OnClickPlayer() {
  if (!m_curClickPlayer) return m_lobbySysUi->HideClickPlayer();
  bool inHall = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
  RoleClickManager::GetInstance()->showFunctionUI(
      m_curClickPlayer,
      inHall ? VNEnum::PlayerSceneEnum::FamilyPlayer : VNEnum::PlayerSceneEnum::LobbyPlayer);
}

// --- The way out, for m_limitType. Runes that are there by then count as seen.

void LobbySys::PlayerCameraFadeExit() {
  if (!FuWenSys::m_setNewRunes) {
    FuWenSys::SetCurHaveRunes();
    FuWenSys::SetCurEquipRunes();
    FuWenSys::m_setNewRunes = true;
  }
  auto para = PubMethod::GetChangeSysPara(m_limitType);
  if (!para || !m_playeCameraFadeSysList.Contains(para->m_targetSys)) return ExitCameraFadeEnd();
  m_lobbySysUi->ShowFadeCollider(true);
  m_playCameraFade = true;
  m_lobbySysUi->PlayCameraFade(0, 1, 1, {this, &LobbySys::ExitCameraFadeEnd});
}

void LobbySys::ExitCameraFadeEnd() {
  if (m_lobbySysUi) m_lobbySysUi->ShowFadeCollider(false);
  GoTo(m_limitType);
}

// --- To the people of the lobby.

void WalkTo(Text npcName, LevelIdx level) {
  auto lobby = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<LobbySys>();
  if (lobby) lobby->OnToLobbySpecifiedNpc(npcName, level);
}

void WalkToHostOf(ELimitSystemType system) {
  if (auto row = NewSysOpenDialog::GetSysInfo(system)) WalkTo(row->npc_name_);
}
