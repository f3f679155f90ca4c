/*
 * Keeps the state of each login day and shows the days as cells in a window. OnStatus fills the
 * days, the flag and the end time; ShowPanel builds the window on first use and redraws the cells
 * from them. A click on a waiting day sends a claim, and OnReward stores the outcome and draws
 * again. Hide keeps the window for the next time, while OnDestroy removes it.
 */
#include "game/activities/TimeLimitLoginSys.h"

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "engine/ui/Label.h"
#include "game/activities/common/Countdown.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/lobby/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const RedTip redTip(ELimitSystemType_TimeLimitLogin,
                    [] { return TimeLimitLoginSys::getInstance()->CheckCurrentRewardComplete(); });

constexpr int mostDays = 7;

// An unknown key gives an empty list instead of null, so callers can count it without a check.
List<Ref<PlayerReward>> ChestOf(int key) {
  auto row = getActivityItemByID(key);
  return row ? row->getChestReward() : List<Ref<PlayerReward>>::New();
}

}  // namespace

TimeLimitLoginRewardItem::TimeLimitLoginRewardItem(Ref<GameObject> cell)
    : m_cell(cell), m_reward(cell->Find("RewardItemPrefab")) {}

void TimeLimitLoginRewardItem::Show(int day, int key, int state) {
  GetComponentByName<Label>(m_cell, "Label_Days")->SetText(Lang(10222, {day}));
  // State 1 shows the frame and 2 the mark for complete; any other state shows neither.
  m_cell->Find("Sprite_Frame")->SetActive(state == 1);
  m_cell->Find("Sprite_Complete")->SetActive(state == 2);
  auto chest = ChestOf(key);
  // A cell has room for one reward: of a chest with three, the first is shown. An empty chest is
  // passed on as it is.
  m_reward.Show(chest.Count() ? List<Ref<PlayerReward>>{chest[0]} : chest);
}

Ref<TimeLimitLoginSys> TimeLimitLoginSys::getInstance() {
  return TheOne<TimeLimitLoginSys>();
}
TimeLimitLoginSys::TimeLimitLoginSys() {
  On(ServerEvents::handleTimeLimitedLoginStatusCmd, &TimeLimitLoginSys::OnStatus);
  On(ServerEvents::handleTimeLimitedLoginRewardCmd, &TimeLimitLoginSys::OnReward);
}
void TimeLimitLoginSys::Destroy() {
  // Takes the window down and gives the lobby scene back before the listener ends.
  OnDestroy();
  ServerListener::Destroy();
}

// The last day that has come.
bool TimeLimitLoginSys::CurrentAwardReceived() {
  int current = Ahead;
  // Later days overwrite earlier ones, so this relies on the map's order. Taken, Taken, Waiting,
  // Ahead ends with Waiting and gives false; if all are Ahead, the answer is false too.
  for (auto [day, state] : dic) {
    if (state != Ahead) current = state;
  }
  return current == Taken;
}
bool TimeLimitLoginSys::CheckCurrentRewardComplete() {
  for (auto [day, state] : dic) {
    if (state == Waiting) return true;
  }
  return false;
}

// --- The window.

void TimeLimitLoginSys::ShowPanel() {
  if (!activityState) return;
  if (!m_window) {
    m_window = PubMethod::GetInstanceGObyPath("TimeLimitLoginSys/TimeLimitLogin",
                                              VornCore::GetIntance()->GetUICameraGO());
    m_cells = {m_window->Find("Grid_Rewards"),
               PubMethod::Template("TimeLimitLoginSys/TimeLimitLoginRewardItem")};
    AddBtnMsg(m_window, "Btn_Close", {this, [this](Ref<GameObject>) { Hide(); }});
  }
  m_window->SetActive(true);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  // The label counts places from 1, whereas the key names the table row and goes to the server.
  // Keys 41 and 42 would read as days 1 and 2.
  int day = 0;
  m_cells.Update(dic.Keys(), [&](TimeLimitLoginRewardItem& cell, int key) {
    int state = dic[key];
    cell.Show(++day, key, state);
    // Key and state are captured by value, so a click acts on the state last drawn. After a change
    // in dic the cells must be drawn again, as OnReward does. A taken day ignores clicks.
    ChangeBtnMsg(cell.Object(), {this, [key, state](Ref<GameObject>) {
                                   if (state == Ahead) Toast(10215);
                                   if (state == Waiting)
                                     VornCore::HandleGMCmd(Str("timeLimitedLoginReward ", key));
                                 }});
  });
  ShowTime();
}

void TimeLimitLoginSys::ShowTime() {
  // The end is a date in seconds, compared with getDateSec and held at 0 once past. Callers make
  // sure that the window exists.
  int left = std::max(static_cast<int>(m_endTime - getDateSec()), 0);
  GetComponentByName<Label>(m_window, "Label_Time")->SetText(TimeLeftText(left, 3, 4));
}
void TimeLimitLoginSys::Update() {
  // The check of the second comes first, so it also runs while the window is hidden.
  if (m_second.Passes() && m_window && m_window->IsActive()) ShowTime();
}

void TimeLimitLoginSys::Hide() {
  m_window->SetActive(false);
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
void TimeLimitLoginSys::OnDestroy() {
  if (!m_window) return;
  // Emptied before the destruction, so that a later ShowPanel builds a new window.
  std::exchange(m_window, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

// --- What the server tells.

void TimeLimitLoginSys::OnStatus(int open, int, Map<int, int> states, std::int64_t endTime) {
  dic.Clear();
  for (auto [day, state] : states) {
    // Days beyond the first seven of the message are dropped.
    if (dic.Count() < mostDays) dic.Set(day, state);
  }
  activityState = open == 1;
  m_endTime = static_cast<double>(endTime);
  m_Holding = true;  // the lobby shows it after its news
}

void TimeLimitLoginSys::OnReward(int day, int result) {
  // The result doubles as the day's new state; the chest is shown just for Taken.
  if (result == Taken && ChestOf(day).Count())
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(ChestOf(day), false, nullptr, "Plan1");
  // An unknown day isn't added, as it would give the window another cell.
  if (dic.Contains(day)) dic.Set(day, result);
  ShowPanel();
}
