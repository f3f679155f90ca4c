/*
 * Counts the player's time on from the last figure the server gave and tells the server when the
 * next reward is due. OnStatus brings the whole state and OnItem a single reward; both end in
 * OnChange, which redraws the open window or closes everything once nothing is left. Two timers of
 * a second run apart from each other: one for the lobby while the activity is on, one for the
 * window's clock while it is open. m_itemsState, by seconds, is what the countdown and the window
 * both read.
 */
#include "game/activities/logins/OnLineTimeSysManager.h"

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {
constexpr int minute = 60;
}

// --- A reward.

UIOnLineTimeItemScript::UIOnLineTimeItemScript(Ref<GameObject> row)
    : m_row(row), m_rewards(row->Find("Con_Items"), 120) {}

void UIOnLineTimeItemScript::Show(const SOnlineRewardActivityItem& reward, int state) {
  // Whole minutes, cut off: 90 seconds show as 1.
  Widgets::SetText(m_row, "Label_Time", Str(reward.award_seconds_ / minute));
  m_rewards.Show(reward.getRewards());
  // The state is the index here: 0 is not complete, 1 can be collected, 2 is done. Another value,
  // such as the 3 that CheckStates calls off, hides all three.
  const char* const marks[] = {"Sprite_UnComplete", "Button_Get", "Sprite_Complete"};
  for (int i = 0; i < static_cast<int>(std::size(marks)); ++i) m_row->Find(marks[i])->SetActive(i == state);
}

// --- All of them.

OnLineTimeSysManager::OnLineTimeSysManager() {
  On(ServerEvents::HandleLoadOnlineRewardStatusCmd, &OnLineTimeSysManager::OnStatus);
  On(ServerEvents::HandleSingleOnlineRewardStatusCmd, &OnLineTimeSysManager::OnItem);
}
void OnLineTimeSysManager::Destroy() {
  closeMsg();
  ServerListener::Destroy();
}

void OnLineTimeSysManager::Init() {
  if (!std::exchange(m_isInit, true)) VornCore::HandleGMCmd("onlineGetStatus");
}

// On the unscaled clock: battles play faster.
int OnLineTimeSysManager::OnlineTime() const {
  // Told 600 seconds when the clock stood at 100, it gives 630 at 130.7.
  return m_serverOnLineTime + static_cast<int>(Clock::UnscaledTime() - m_getDataTimeStamp);
}
int OnLineTimeSysManager::NextAt() const {
  // Takes the first open one in the map's order, so it is the nearest as long as the map runs by
  // rising seconds.
  for (auto [seconds, state] : m_itemsState) {
    if (state == RewardState::Open) return seconds;
  }
  return -1;
}

void OnLineTimeSysManager::OnStatus(Ref<OnlineRewardData> data) {
  m_sysStatus = data->online_sys_status_ == ActivityStatus::IsHeld;
  // Both stamps move together, so that the wait for this answer isn't taken for a long halt.
  m_getDataTimeStamp = m_lastLook = Clock::UnscaledTime();
  m_serverOnLineTime = data->total_online_time_;
  for (auto [id, item] : data->online_items_) m_itemsState.Set(item->award_seconds_, item->rec_status_);
  // A time that has come may be told once more after a fresh state.
  m_runOne = false;
  OnChange();
  // Comes after OnChange, which may just have found nothing left and stopped the timer. One that
  // already runs is kept, so there is no second.
  if (m_sysStatus && !m_lobbyUpdataId) {
    m_lobbyUpdataId = TimerHelper::SetRepeatTimer({this, &OnLineTimeSysManager::UpdateLobby}, 1, true);
  }
}

void OnLineTimeSysManager::OnItem(Ref<OnlineRewardStatusItem> item) {
  if (m_itemsState.Contains(item->award_seconds_)) m_itemsState.Set(item->award_seconds_, item->rec_status_);
  // The clicked id is spent by the first answer, whatever its state, so one click opens at most
  // one box. This counts on -1 having no row.
  if (auto row = getOnlineRewardData(std::exchange(m_curClickItemId, -1));
      row && item->rec_status_ == RewardState::Taken)
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(row->getRewards(), false);
  OnChange();
}

// With all of them taken it is over.
void OnLineTimeSysManager::OnChange() {
  // With no rewards known it is over too. This can only switch m_sysStatus off; OnStatus switches
  // it on.
  bool isLeft = false;
  for (auto [seconds, state] : m_itemsState) isLeft |= state != RewardState::Taken;
  m_sysStatus &= isLeft;
  if (m_panel) ShowRewards();
  if (!m_sysStatus) closeMsg();
}

// Tells the server that a time has come, by its seconds. It says what can be collected now.
void OnLineTimeSysManager::CheckStates() {
  constexpr int off = 3;
  for (auto [seconds, state] : m_itemsState) {
    if (state != off) return VornCore::HandleGMCmd(Str("onlineGetAwardItem ", seconds));
  }
}

Text OnLineTimeSysManager::Countdown() const {
  int next = NextAt(), left = next - OnlineTime();
  for (auto [seconds, state] : m_itemsState) {
    if (state == RewardState::Reached) return "";
  }
  // With the next at 1800 and 1700 seconds played, it shows a span of 100. Once the time is up it
  // is empty, even before the server has marked the reward as reached.
  return next != -1 && left > 0 ? PubMethod::Span(left) : Text("");
}

// While the computer slept nobody was in the game: the server didn't count on.
void OnLineTimeSysManager::UpdateLobby() {
  constexpr double longHalt = 60;
  double now = Clock::UnscaledTime();
  // m_lastLook moves on with each look, outside the lobby too; otherwise a long battle would pass
  // for a halt.
  if (now - std::exchange(m_lastLook, now) > longHalt) return VornCore::HandleGMCmd("onlineGetStatus");
  int next = NextAt();
  if (next == -1 || VornCore::GetInstance()->CurSubSys() != ESubSys::LOBBY) return;
  // With the next at 1800, second 1799 clears m_runOne, 1800 tells the server, and 1801 stays
  // silent.
  if (next > OnlineTime()) {
    m_runOne = false;
  } else if (!std::exchange(m_runOne, true)) {
    CheckStates();
  }
}

// --- The window.

void OnLineTimeSysManager::show() {
  if (!m_panel) {
    m_panel = PubMethod::OnScreen("OnLineTimeSys/OnLineTimePanel");
    m_rows = {m_panel->Find("Grid"), PubMethod::Template("OnLineTimeSys/OnLineItem")};
    AddBtnMsg(m_panel, "Button_Close", {this, [this](Ref<GameObject>) { closeClick(); }});
    m_panelUpdataId = TimerHelper::SetRepeatTimer(
        {this,
         [this] {
           // "Played for:", "minutes"
           Widgets::SetText(m_panel, "Label_TotalTime", Str(Lang(1963), OnlineTime() / minute, Lang(1964)));
         }},
        1, true);
  }
  // Draws what is known at once; the answer to the command below draws it again through OnChange.
  ShowRewards();
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  VornCore::HandleGMCmd("onlineGetStatus");
  CheckStates();
}

// Those already taken come last.
void OnLineTimeSysManager::ShowRewards() {
  auto rewards = List<Ref<SOnlineRewardActivityItem>>::New();
  for (int id : getOnlineRewardDataIds()) {
    if (auto row = getOnlineRewardData(id)) rewards.Add(row);
  }
  auto stateOf = [this](const Ref<SOnlineRewardActivityItem>& row) {
    // Settings and states meet by the seconds, not by the id, so rows with equal seconds share a
    // state.
    return m_itemsState.Find(row->award_seconds_);
  };
  auto isTaken = [&](const Ref<SOnlineRewardActivityItem>& row) {
    return stateOf(row) == RewardState::Taken;
  };
  auto taken = rewards.FindAll(isTaken);
  rewards.RemoveAll(isTaken);
  rewards.AddRange(taken);
  m_rows.Update(rewards, [&](UIOnLineTimeItemScript& cell, const Ref<SOnlineRewardActivityItem>& row) {
    cell.Show(*row, stateOf(row));
    ChangeBtnMsg(cell.Object()->Find("Button_Get"), {this, [this, id = row->item_id_](Ref<GameObject>) {
                                                       // Set before the command goes out, since OnItem
                                                       // needs it to find the rewards to show.
                                                       m_curClickItemId = id;
                                                       VornCore::HandleGMCmd(Str("onlineGetAwardItem ", id));
                                                       VornCore::HandleGMCmd("onlineGetStatus");
                                                     }});
  });
}

void OnLineTimeSysManager::closeClick() {
  // Without a window the scene isn't touched, so each release answers a show().
  if (!m_panel) return;
  // Stopped before the panel goes, because its callback writes into m_panel.
  m_panelUpdataId.Stop();
  std::exchange(m_panel, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
bool OnLineTimeSysManager::HotUpdate() {
  // Only asks; the answer redraws the window. The true lets WelfareSysManager announce the change.
  if (m_panel) VornCore::HandleGMCmd("onlineGetStatus");
  return static_cast<bool>(m_panel);
}
void OnLineTimeSysManager::closeMsg() {
  m_lobbyUpdataId.Stop();
  closeClick();
}
