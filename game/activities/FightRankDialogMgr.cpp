/*
 * Runs the activity that ranks players by fight value and rewards them for goals, with a main
 * window and one for details. The server's status fills m_data and m_states and starts the
 * countdown; CheckOver derives isOver from that countdown and the list of running activities, and
 * closes the windows at the end. Red tips and the lobby's button follow by events. m_tab is None
 * while the main window is closed, which ChangeTab relies on to show the first tab.
 */
#include "game/activities/FightRankDialogMgr.h"

#include "abi/ActivityRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/SocialRecords.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/fightrank/FightRankDetailUI.h"
#include "game/activities/fightrank/FightRankDialogUI.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/lobby/LobbySceneMgr.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

void TellLobby(const char* what) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::SystemMessageEvent, ::Text(what)));
}

::Text Place(int rank, int textOfNone) {
  // Ranks begin at 1: rank 3 gives "[ffe957]3[-]", a coloured number, while 0 or less gives the
  // text for none.
  return rank < 1 ? Lang(textOfNone) : Str("[ffe957]", rank, "[-]");
}

}  // namespace

Ref<FightRankDialogMgr> FightRankDialogMgr::GetInstance() {
  return TheOne<FightRankDialogMgr>();
}

FightRankDialogMgr::FightRankDialogMgr() {
  Handle("HandleFightRankStatusCmd", &FightRankDialogMgr::OnStatus);
  Handle("HandleFightRankRewardCmd", &FightRankDialogMgr::OnReward);
  On(ServerEvents::handleBillBoardTop, &FightRankDialogMgr::OnRanking);
  Handle("HandleRestStatusCmd", &FightRankDialogMgr::CheckOver);
  // Asked for last, when the handlers that take the answer are in place.
  VornCore::HandleGMCmd("fightRankRequest");
}
FightRankDialogMgr::~FightRankDialogMgr() = default;

void FightRankDialogMgr::Destroy() {
  ServerListener::Destroy();
  OnClose();
}

// --- What the server tells.

void FightRankDialogMgr::OnStatus(Ref<SFightRankData> data, States states) {
  m_data = data;
  m_states = states;
  // Seconds from now to the end: an end at 1000 with the clock at 940 leaves 60. Without data
  // nothing is left, and CheckOver ends the activity.
  m_timeLeft.Start(data ? static_cast<double>(data->end_time_) - getDateSec() : 0);
  // Needs the countdown just started, and may close the window, so m_ui is tested only afterwards.
  CheckOver();
  if (m_ui && data) {
    m_ui->ShowOwn(Str(data->my_fight_), Place(data->my_rank_, 1235));
    m_ui->ShowTime(m_timeLeft.Left());
    m_ui->ShowStates(m_states);
  }
  RefreshRedTips();
}

void FightRankDialogMgr::OnReward(std::int32_t goal, std::uint8_t state) {
  // Changes goals already known and adds none.
  if (m_states && m_states.Contains(goal)) m_states.Set(goal, state);
  if (m_ui) m_ui->ShowStates(m_states);
  RefreshRedTips();
}

// Other rankings come by the same event.
void FightRankDialogMgr::OnRanking(List<Ref<SBillBoardData>> ranking) {
  if (!m_ui || !ranking || m_tab != EFightRankDialogType::FightRank) return;
  // Only the first entry is tested for its type; an empty list has none and is shown as it is.
  if (ranking.Count() && ranking[0]->billboard_type_ != EBillBoardType_SixFight) return;
  m_ui->ShowRanking(ranking);
}

// It ends with its time, and when the server lists it no more.
void FightRankDialogMgr::CheckOver() {
  isOver = !m_timeLeft.Left() || !RunningActivity(ActivityType_FightRank);
  // Sent at every check, whether or not isOver has changed.
  TellLobby("RefreshFightRankBtnInLobby");
  if (isOver) OnClose();
}

bool FightRankDialogMgr::CheckShowRedTips() {
  if (isOver || !m_states) return false;
  for (auto [goal, state] : m_states) {
    // One goal in state 1 is enough.
    if (state == 1) return true;
  }
  return false;
}

void FightRankDialogMgr::RefreshRedTips() {
  if (m_ui) m_ui->ShowRedTips(EFightRankDialogType::FightReward, CheckShowRedTips());
  TellLobby("RefreshRedTipsForFightRank");
}

void FightRankDialogMgr::UpdateSys(double) {
  if (!m_second.Passes() || isOver) return;
  // CheckOver sets isOver, so later calls stop at the line above and the end is handled once here.
  if (!m_timeLeft.Left()) return CheckOver();
  if (m_ui) m_ui->ShowTime(m_timeLeft.Left());
}

// --- The windows.

void FightRankDialogMgr::Show() {
  if (!m_ui) m_ui = New<FightRankDialogUI>(this);
  VornCore::HandleGMCmd("fightRankRequest");
  // OnClose left m_tab at None, so this takes effect in a new window; on a window already at this
  // tab it does nothing.
  ChangeTab(EFightRankDialogType::FightReward);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}

void FightRankDialogMgr::ChangeTab(EFightRankDialogType type) {
  if (!m_ui || type == m_tab) return;
  // Set before the ranking is asked for, because OnRanking drops what comes while another tab is
  // shown.
  m_tab = type;
  if (type == EFightRankDialogType::FightRank) VornCore::HandleGMCmd("getSixFightRankTop");
  m_ui->ChangeTab(type);
  m_ui->ShowStates(m_states);
}

void FightRankDialogMgr::OnDetail() {
  if (!m_detail) m_detail = New<FightRankDetailUI>();
  m_detail->Show(m_data ? Place(m_data->my_rank_, 470) : "", m_data ? Str(m_data->my_fight_) : "");
}

void FightRankDialogMgr::OnClose() {
  m_tab = EFightRankDialogType::None;
  if (m_detail) std::exchange(m_detail, nullptr)->Destroy();
  if (!m_ui) return;
  std::exchange(m_ui, nullptr)->Destroy();
  // Only reached if the main window was up, to undo what Show switched on.
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

bool FightRankDialogMgr::FileHotUpdate() {
  if (!m_ui || m_tab == EFightRankDialogType::FightRank) return false;
  // m_tab is set to None first; otherwise ChangeTab would find the same tab and return without
  // drawing it again.
  ChangeTab(std::exchange(m_tab, EFightRankDialogType::None));
  return true;
}
