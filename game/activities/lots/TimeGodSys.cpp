/*
 * Runs the limited hero draws between the server and the screen. Opening builds the screen and
 * asks the server for the event's state; the answer is kept in m_info and fills the screen, or
 * closes it if the event is over. Draws and chests only send a command: drawn cards come back
 * through HandleLotteryResultCmd, which asks for the state again, while a chest's rewards are
 * shown when the next state arrives. m_sysUI is null while the screen is closed, so the server's
 * handlers test it before they touch the screen.
 */
#include "game/activities/lots/TimeGodSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "game/activities/lots/TimeGodUI.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/items/draws/DrawShow.h"
#include "game/items/draws/LotteryCardRewardPanel.h"
#include "game/items/draws/ShowRewardCardPanel.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/config/LotteryData.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

namespace {

void AskState() {
  VornCore::HandleGMCmd("getGodCardActState");
}

// A maximum below 1 means no limit. Otherwise the whole batch must fit: with 95 of 100 drawn, one
// more passes, but ten would make 105 and fail.
bool AreLeft(int draws) {
  constexpr int limit = ECheckLotteryLimitType_LotteryCardAct;
  int most = getCheckLotteryLimitMax(limit);
  return most < 1 || getCheckLotteryLimitCurCnt(limit) + draws <= most;
}
bool IsFree() {  // a free draw counts for the day as well
  return getLotteryActivityCardFreeCd() < 1 && AreLeft(1);
}

}  // namespace

TimeGodSys::TimeGodSys() : m_showRewardUI(New<ShowRewardCardPanel>()), m_show(New<DrawShow>()) {
  On(ServerEvents::HandleLotteryResultCmd, &TimeGodSys::HandleLotteryResultCmd);
  On(ServerEvents::handleTimeLimitGodCardInfo, &TimeGodSys::handleTimeLimitGodCardInfo);
  On(ServerEvents::handlePlayerLotteryLimitUpdate, &TimeGodSys::handlePlayerLotteryLimitUpdate);
}

void TimeGodSys::Destroy() {
  ServerListener::Destroy();
  closeSys();
}

void TimeGodSys::Enter() {
  if (m_sysUI) return;
  m_sysUI = New<TimeGodUI>(this);
  m_timer = TimerHelper::SetRepeatTimer({this, &TimeGodSys::ShowTimes}, 1);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  AskState();
}

// May run with no screen open, as from Destroy. Clearing m_takenScore keeps a later state from
// showing the rewards of a chest touched before closing. m_sysUI is emptied before the screen is
// destroyed, so a call that comes back meanwhile finds none.
void TimeGodSys::closeSys() {
  for (Timer* timer : {&m_timer, &m_refreshLock}) timer->Stop();
  m_takenScore = 0;
  m_showRewardUI->ExitSys();
  OnUIEvent(DialogEventType::CloseBtn);
  if (!m_sysUI) return;
  std::exchange(m_sysUI, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

bool TimeGodSys::HotUpdate() {
  if (m_sysUI) AskState();
  return static_cast<bool>(m_sysUI);
}

// --- What the server tells.

void TimeGodSys::handleTimeLimitGodCardInfo(Ref<STimeLimitGodCardInfo> info) {
  // Kept even with no screen open, because Waits reads both of these.
  m_info = info;
  m_isOpen = info->open_ != 0;
  if (!m_sysUI) return;
  if (!m_isOpen) {
    Toast(3283);  // "This event is over"
    return closeSys();
  }
  // The countdown has to start before ShowTimes reads it.
  m_timeLeft.Start(static_cast<double>(info->remain_time_));
  m_sysUI->Enter(info);
  ShowTimes();
  handlePlayerLotteryLimitUpdate();
  ShowBoxDialog();
}

void TimeGodSys::handlePlayerLotteryLimitUpdate() {
  if (m_sysUI) m_sysUI->SetLimitBuyCount();
}

// Runs each second and reads the wait anew, so the price turns to free without another message
// from the server.
void TimeGodSys::ShowTimes() {
  if (!m_sysUI) return;
  m_sysUI->SetTotaltimeData(m_timeLeft.Left());
  m_sysUI->SetTitle(IsFree(), getLotteryActivityCardFreeCd());
}

// The score returns to 0 as it is read, so one claim shows its box once, however many states
// follow.
void TimeGodSys::ShowBoxDialog() {
  if (!m_takenScore) return;
  auto rewards = TimeGodUI::RewardsOf(m_info->open_, std::exchange(m_takenScore, 0));
  if (rewards.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
}

bool TimeGodSys::Waits() const {
  if (!m_isOpen || !m_info) return false;
  return IsFree() || m_info->god_act_scores_.Values().FindIndex(
                         [](int state) { return state == RunningState::Reached; }) >= 0;
}

// --- Drawing.

void TimeGodSys::Draw(int times) {
  // Presses do nothing until the show of the last cards is over.
  if (!m_show->IsOver()) return;
  constexpr int draws = 10585;
  bool isOne = times == 1;
  // Only a single draw can be free; ten cost their price even while a free one waits. When
  // AskToSpend returns false nothing is sent, and its callback enters Draw from the top, so time,
  // limit and price are checked again.
  auto terms = Terms()
                   .Need(m_timeLeft.Left(), Lang(isOne ? 3287 : 3289))
                   .Need(AreLeft(times), Lang(isOne ? 3288 : 3290))
                   .Take(ECostType_Money, isOne && IsFree() ? 0 : TimeGodUI::PriceOf(times));
  if (!AskToSpend({"draw", Lang(draws, {times})}, terms, {this, [=, this] { Draw(times); }})) return;
  // Kept for the result panel, whose button for another draw repeats this number.
  m_times = times;
  if (m_lotteryCardRewardPanel) m_lotteryCardRewardPanel->HideReward();
  VornCore::HandleGMCmd(Str("lotteryGodCardActivity ", times));
}

void TimeGodSys::HandleLotteryResultCmd(Results results, std::int32_t, std::uint8_t type) {
  // Results of other kinds of draws come through the same event and are left alone here.
  if (type != DrawnFrom::GodCard || !results || !m_sysUI) return;
  auto data = New<LotteryCardRewardPanel::RewardPanelData>();
  auto look = PubMethod::GetIconNameAndAtlas(PlayerReward::Of(ERewardType_Money, 0));
  data->AgainCostSprite = look.icon;
  data->UseAtlas = look.atlas;
  data->AgainCostType = ECostType_Money;
  data->AgainCost = Str(TimeGodUI::PriceOf(m_times));
  data->AgainText = Lang(m_times == 1 ? 3295 : 3296);
  data->rewardBoxList = LotteryCardRewardPanel::GetRewardBoxes(results);
  if (!m_lotteryCardRewardPanel) {
    m_lotteryCardRewardPanel = New<LotteryCardRewardPanel>(
        VornCore::GetInstance()->GetUICameraGO(), Callback<DialogEventType>{this, &TimeGodSys::OnUIEvent},
        "LotteryCardSys/LobbyCardRewardPanel");
  }
  m_lotteryCardRewardPanel->ShowReward(data);
  m_show->Begin(m_lotteryCardRewardPanel, results);
  // The draw changed points, chests and perhaps the place, so the screen needs a new state.
  AskState();
}

void TimeGodSys::OnUIEvent(DialogEventType event) {
  if (event == DialogEventType::LeftBtn) return Draw(m_times);
  // Without a panel there is nothing to close, which lets closeSys send CloseBtn at any time.
  if (event != DialogEventType::CloseBtn || !m_lotteryCardRewardPanel) return;
  m_show->Close(m_lotteryCardRewardPanel);
  DestinyActiveShowMgr::GetInstance()->Show(nullptr, -1, -1);
  GuideSys::ExcuteNextGuide();
}

// --- The other buttons.

void TimeGodSys::TouchChest(int score) {
  // Chests get their touch handler when the screen is filled from m_info, so the state is there by
  // now. Only a reached chest is claimed; one still short of points shows its contents instead.
  int state = m_info->god_act_scores_.Find(score);
  if (state == RunningState::Taken) return Toast(3291);  // "This chest was taken already"
  if (state != RunningState::Reached) return m_sysUI->ShowRewardTips(score);
  m_takenScore = score;
  VornCore::HandleGMCmd(Str("getSelfGodCardActReward ", score));
}

// What the screen's buttons ask for.
void TimeGodSys::OnClick(TimeGodBtnType type, int score) {
  switch (type) {
    case TimeGodBtnType::Single:
      return Draw(1);
    case TimeGodBtnType::More:
      return Draw(10);
    case TimeGodBtnType::GetReward:
      return TouchChest(score);
    case TimeGodBtnType::ShowReward:
      return m_showRewardUI->showUI(ShowRewardPanelType::TimeGod, false);
    // Nothing to do here, since the screen turns its heroes by itself.
    case TimeGodBtnType::Next:
      return;
  }
}

void TimeGodSys::RefreshClick() {
  constexpr float lockedSeconds = 5;
  if (m_refreshLock) return Toast(3293);  // "Wait a little"
  AskState();
  Toast(3292);  // "These are the latest places"
  // The timer is itself the lock: it turns presses away until its callback resets it after five
  // seconds.
  m_refreshLock = TimerHelper::SetTimer({this, [this] { m_refreshLock = -1; }}, lockedSeconds);
}
