/*
 * Leads the player from the start panel through the countdown and the debate to the result, and
 * from there back to the start panel. Requests go to the native library as text commands, and its
 * answers arrive later as events in OnInfo, OnDealt and OnSettled. What they tell is kept in
 * members, from which the panels are filled. m_pkPanel tells whether a debate is on, and answers
 * about a hand or a result do nothing to the screen without it.
 */
#include "game/pvp/debates/SwearingPkSys.h"

#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "game/core/Changes.h"
#include "game/core/DestroyOne.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/Client.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/pvp/debates/UISwearingPKPanelScript.h"
#include "game/pvp/debates/UISwearingPKStartCountdownScript.h"
#include "game/pvp/debates/UISwearingPKStartPanelScript.h"
#include "game/pvp/debates/UISwearingResultPanelScript.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

static const RedTip tip(ELimitSystemType_LectureField, [] {
  // The order matters: GetInstance registers handlers and sends a command when it is first called,
  // and this tip doesn't cause that while the system is closed.
  return PubMethod::CheckSysOpen(ELimitSystemType_LectureField, false) &&
         SwearingPkSys::GetInstance()->IsRed();
});

SwearingPkSys::SwearingPkSys() : SubSysBase(ESubSys::SwearingPkSys), m_theme(New<SwearingTheme>()) {}

Ref<SwearingPkSys> SwearingPkSys::GetInstance() {
  auto sys = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<SwearingPkSys>();
  // The flag falls before anything else happens, so a call from within can't register the handlers
  // twice. They are registered before the question is sent, so that its answer finds them.
  if (std::exchange(sys->m_isFrist, false)) {
    sys->RegisterHandler();
    VornCore::HandleGMCmd("getLectureSysInfo");
  }
  return sys;
}

bool SwearingPkSys::IsRed() const {
  // With 3 debates allowed, it holds after 2 and no longer after 3. Until the library has
  // answered, m_canPlayTime is 0 and nothing counts as left.
  return m_canPlayTime > game_client_->player_->play_lecture_times_;
}

// --- Coming and leaving.

void SwearingPkSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  SubSysBase::EnterSys(time, changeSysPara);
  // Asked anew on each visit, since GetInstance asks just once. The start panel is made before the
  // answer comes and is filled through Follow.
  VornCore::HandleGMCmd("getLectureSysInfo");
  ShowStart();
  auto loaded = [](Text) { LoadingUIMgr::GetInstance()->ShowLoading(false); };
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(Text("Scene_WD2System"), {this, loaded});
  GuideSys::CheckGuide(m_subSysType, nullptr, false);
}

void SwearingPkSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleSendLectureSysInfoCmd, &SwearingPkSys::OnInfo);
  On(ServerEvents::HandleSettleFightResultCmd, &SwearingPkSys::OnSettled);
  On(ServerEvents::handleDealCards, &SwearingPkSys::OnDealt);
}

void SwearingPkSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_pkPanel) m_pkPanel->update();
}

void SwearingPkSys::ExitSys() {
  // The theme and the numbers from the library aren't cleared here, so the next visit begins with
  // them.
  SubSysBase::ExitSys();
  DestroyOne(m_countDown);
  DestroyOne(m_startPanel);
  DestroyOne(m_pkPanel);
  DestroyOne(m_resultPanel);
}

// The waiting pair belongs to the start panel: ShowStart brings it out, and startGame hides it
// before the debate's own figures are needed.
static void ShowWhoWait(bool show) {
  if (auto both = World::FindAny("Scene01/Debaters")) both->SetActive(show);
}

void SwearingPkSys::ShowStart() {
  ShowWhoWait(true);
  if (!m_startPanel) {
    m_startPanel = New<UISwearingPKStartPanelScript>(Callback<>(this, &SwearingPkSys::startGame),
                                                     Callback<>(this, &PubMethod::NormalBackToLastSysCall));
  }
  m_startPanel->Enable(true);
  Follow(m_startPanel->GetRoot(), {this, [this] { m_startPanel->setInfo(m_canPlayTime); }});
}

// --- A debate.

void SwearingPkSys::startGame() {
  // Without usable numbers it just asks again, and the player has to press once more.
  if (!m_isKnown) return VornCore::HandleGMCmd("getLectureSysInfo");
  if (!IsRed()) return Toast(3125);  // "No challenges left today"
  m_startPanel->Enable(false);
  ShowWhoWait(false);
  // Made before the countdown, because begin relies on it: the countdown's end merely turns on a
  // panel that is already there.
  m_pkPanel = New<UISwearingPKPanelScript>(m_playerHp, m_theme);
  Follow(m_pkPanel->GetRoot(), {this, [this] { m_pkPanel->refreshCost(m_cost); }});
  m_pkPanel->onEnd = {this, &SwearingPkSys::Settle};
  // Giving up is settled as a defeat with 0 percent left.
  m_pkPanel->onGiveUp = {this, [this] { Settle(false, 0); }};
  auto begin = [this] {
    DestroyOne(m_countDown);
    m_pkPanel->Enable(true);
  };
  m_countDown = New<UISwearingPKStartCountdownScript>(Callback<>(this, begin));
}

void SwearingPkSys::Settle(bool isWin, double hpPercent) {
  // Kept because the answer carries rewards but not who won. The debate's panel stays until
  // OnSettled.
  m_lastPlayerWin = isWin;
  VornCore::HandleGMCmd(
      Str("settleFightResult ", int{isWin ? ELectureResult_Win : ELectureResult_Lose}, " ", hpPercent));
}

// --- Answers.

void SwearingPkSys::OnInfo(int player_hp, int day_times, int deal_card_times, int newCost) {
  constexpr int unknown = -1;
  m_playerHp = player_hp;
  m_canPlayTime = day_times;
  // A deal_card_times of -1 marks an answer that can't be relied on yet. The other numbers are
  // stored all the same, but startGame refuses to begin and asks again.
  m_isKnown = deal_card_times != unknown;
  m_cost = newCost;
}

void SwearingPkSys::OnDealt(int, int newCost, int code) {
  // The cost is kept even when no debate is on. A code of 0 is success; with another the player
  // gets a message, and the panel is told of the failure too.
  m_cost = newCost;
  if (!m_pkPanel) return;
  if (code) Toast(3124);  // "The hand could not be dealt anew"
  m_pkPanel->OnNewHand(!code);
}

void SwearingPkSys::OnSettled(Rewards normal, Rewards extra) {
  if (!m_pkPanel) return;
  DestroyOne(m_pkPanel);
  PubMethod::PlaySound(m_lastPlayerWin ? AudioType::FightWin : AudioType::FightLose);
  m_resultPanel = New<UISwearingResultPanelScript>(m_lastPlayerWin, normal, extra,
                                                   Callback<>(this, &SwearingPkSys::ShowStart));
}
