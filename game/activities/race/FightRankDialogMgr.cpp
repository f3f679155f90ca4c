/*
 * Holds the state of the race for power and runs its windows. The server's status brings the
 * player's data, the state of each goal and the end time; CheckOver turns these into isOver and
 * closes the windows once the race has ended. Show opens the dialog and asks for fresh data, Fill
 * draws what is known, and UpdateSys keeps the countdown going. The state outlives the windows, so
 * the red mark works while they are closed.
 */
#include "game/activities/race/FightRankDialogMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/CompetitionEnums.h"
#include "abi/SocialRecords.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/race/FightRankDetailUI.h"
#include "game/activities/race/FightRankDialogUI.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

namespace {

::Text Place(int rank, int textOfNone) {
  // Rank 3 gives "[ffe957]3[-]"; 0 or less means no place, and the caller's text stands in.
  return rank < 1 ? Lang(textOfNone) : Str("[ffe957]", rank, "[-]");
}

}  // namespace

// The handlers are set before the request goes out, so its answer finds them ready.
FightRankDialogMgr::FightRankDialogMgr() {
  On(ServerEvents::HandleFightRankStatusCmd, &FightRankDialogMgr::OnStatus);
  On(ServerEvents::HandleFightRankRewardCmd, &FightRankDialogMgr::OnReward);
  On(ServerEvents::handleBillBoardTop, &FightRankDialogMgr::OnRanking);
  On("HandleRestStatusCmd", &FightRankDialogMgr::CheckOver);
  VornCore::HandleGMCmd("fightRankRequest");
}

void FightRankDialogMgr::Destroy() {
  ServerListener::Destroy();
  OnClose();
}

// --- What the server tells.

void FightRankDialogMgr::OnStatus(Ref<SFightRankData> data, States states) {
  m_sFightRankData = data;
  m_statesDict = states;
  // The end time becomes seconds left: an end at 1000 with the clock at 400 gives 600. Without
  // data it is 0, and CheckOver ends the race.
  m_timeLeft.Start(data ? static_cast<double>(data->end_time_) - getDateSec() : 0);
  CheckOver();
}

void FightRankDialogMgr::OnReward(std::int32_t goal, std::uint8_t state) {
  // Only goals already known are changed; a strange one is not added.
  if (m_statesDict && m_statesDict.Contains(goal)) m_statesDict.Set(goal, state);
  if (state == RewardState::Taken) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(getFightRankReward(OfGoal, goal), false);
  }
}

// Other rankings come by the same event.
void FightRankDialogMgr::OnRanking(List<Ref<SBillBoardData>> ranking) {
  if (!m_fightRankDialogUI || !ranking || m_curType != EFightRankDialogType::FightRank) return;
  // The first entry speaks for the whole list. An empty list tells no type and is shown as it is.
  if (ranking.Count() && ranking[0]->billboard_type_ != EBillBoardType_SixFight) return;
  m_fightRankDialogUI->ShowRanking(ranking);
}

// It ends with its time, and when the server lists it no more.
void FightRankDialogMgr::CheckOver() {
  isOver = !m_timeLeft.Left() || !RunningActivity(ActivityType_FightRank);
  if (isOver) OnClose();
}

bool FightRankDialogMgr::CheckShowRedTips() {
  if (isOver || !m_statesDict) return false;
  for (auto [goal, state] : m_statesDict) {
    if (state == RewardState::Reached) return true;
  }
  return false;
}

void FightRankDialogMgr::Fill() {
  // Only the bottom line depends on the data; the rest is drawn without it.
  if (const auto& data = m_sFightRankData)
    m_fightRankDialogUI->RefreshBottom(Str(data->my_fight_), Place(data->my_rank_, 1235));
  m_fightRankDialogUI->RefreshLeftTime(m_timeLeft.Left());
  m_fightRankDialogUI->RefreshFightRewardState(m_statesDict);
  m_fightRankDialogUI->ShowRedTips(EFightRankDialogType::FightReward, CheckShowRedTips());
}

void FightRankDialogMgr::UpdateSys(double) {
  // Once past this, the work is done at most once for each tick of m_second, not at every call.
  if (!m_second.Passes() || isOver) return;
  if (!m_timeLeft.Left()) return CheckOver();
  if (m_fightRankDialogUI) m_fightRankDialogUI->RefreshLeftTime(m_timeLeft.Left());
}

// --- The windows.

void FightRankDialogMgr::Show() {
  if (!m_fightRankDialogUI) {
    m_fightRankDialogUI = New<FightRankDialogUI>(this);
    Follow(m_fightRankDialogUI->Root(), {this, &FightRankDialogMgr::Fill});
  }
  VornCore::HandleGMCmd("fightRankRequest");
  ChangeTab(m_page);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}

void FightRankDialogMgr::ChangeTab(EFightRankDialogType type) {
  if (!m_fightRankDialogUI || type == m_curType) return;
  // Set before the request, because OnRanking drops a ranking that arrives while another tab is
  // current.
  m_curType = m_page = type;
  if (type == EFightRankDialogType::FightRank) VornCore::HandleGMCmd("getSixFightRankTop 1");
  m_fightRankDialogUI->ChangeTab(type);
  m_fightRankDialogUI->RefreshFightRewardState(m_statesDict);
}

void FightRankDialogMgr::OnDetail() {
  if (!m_fightRankDetailUI) m_fightRankDetailUI = New<FightRankDetailUI>();
  m_fightRankDetailUI->Show(m_sFightRankData ? Place(m_sFightRankData->my_rank_, 470) : "",
                            m_sFightRankData ? Str(m_sFightRankData->my_fight_) : "");
}

void FightRankDialogMgr::OnClose() {
  // With None here, the next Show gets past the check in ChangeTab for a tab already open.
  m_curType = EFightRankDialogType::None;
  m_page.Forget();
  if (m_fightRankDetailUI) std::exchange(m_fightRankDetailUI, nullptr)->Destroy();
  // The scene is given back only if the dialog was open, which matches the call in Show.
  if (!m_fightRankDialogUI) return;
  std::exchange(m_fightRankDialogUI, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

bool FightRankDialogMgr::FileHotUpdate() {
  if (!m_fightRankDialogUI || m_curType == EFightRankDialogType::FightRank) return false;
  // The current tab is cleared as it is passed on; otherwise ChangeTab would take it for no change
  // and return.
  ChangeTab(std::exchange(m_curType, EFightRankDialogType::None));
  return true;
}
