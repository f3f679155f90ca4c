/*
 * Keeps the state of each day's login chest in m_map and shows it in a window over the lobby.
 * OnStatus replaces the map and the end time; it redraws an open window, or sets m_Holding so that
 * Update opens one when the lobby is free. A touch on a reached day asks the server for its chest,
 * and OnReward stores the new state and draws again. Closing only hides the window, while
 * DestroyPanel removes it.
 */
#include "game/activities/logins/TimeLimitLoginSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "engine/ui/Label.h"
#include "game/activities/common/EventPicture.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const RedTip redTip(ELimitSystemType_TimeLimitLogin,
                    [] { return TimeLimitLoginSys::GetInstance()->CheckCurrentRewardComplete(); });

constexpr int mostDays = 7;

// The key of a day in m_map is also the id of its activity item. An unknown id gives an empty
// list, so callers need only look at the count.
List<Ref<PlayerReward>> ChestOf(int key) {
  auto row = getActivityItemByID(key);
  return row ? row->getChestReward() : List<Ref<PlayerReward>>::New();
}

}  // namespace

TimeLimitLoginRewardItem::TimeLimitLoginRewardItem(Ref<GameObject> cell)
    : m_cell(cell), m_reward(cell->Find("RewardItemPrefab")) {}

void TimeLimitLoginRewardItem::Show(int day, int key, int state) {
  Widgets::SetText(m_cell, "Label_Days",
                   Lang(10779, {day}));  // "Visit {0}: the chest for that day of coming"
  m_cell->Find("Sprite_Frame")->SetActive(state == RewardState::Reached);
  m_cell->Find("Sprite_Complete")->SetActive(state == RewardState::Taken);
  auto chest = ChestOf(key);
  // The cell has room for the first reward only. An empty chest is passed on as it is, since it
  // has no element 0.
  m_reward.Show(chest.Count() ? List<Ref<PlayerReward>>{chest[0]} : chest);
}

TimeLimitLoginSys::TimeLimitLoginSys() {
  On(ServerEvents::handleTimeLimitedLoginStatusCmd, &TimeLimitLoginSys::OnStatus);
  On(ServerEvents::handleTimeLimitedLoginRewardCmd, &TimeLimitLoginSys::OnReward);
}
void TimeLimitLoginSys::Destroy() {
  DestroyPanel();
  ServerListener::Destroy();
}

// The last day that has come.
bool TimeLimitLoginSys::CurrentAwardReceived() {
  // The loop keeps the last state that isn't Open. Taken, Taken, Reached, Open ends with Reached,
  // so the answer is false; an empty map stays at Open and is false too.
  int current = RewardState::Open;
  for (auto [day, state] : m_map) {
    if (state != RewardState::Open) current = state;
  }
  return current == RewardState::Taken;
}
bool TimeLimitLoginSys::CheckCurrentRewardComplete() {
  // Unlike CurrentAwardReceived, this also finds an earlier day whose chest was left, even if the
  // latest one was taken.
  for (auto [day, state] : m_map) {
    if (state == RewardState::Reached) return true;
  }
  return false;
}

// --- The window.

void TimeLimitLoginSys::Show() {
  // An existing window is kept. ShowPanel tests activityState before it calls this, so it can
  // count on m_window afterwards.
  if (m_window || !activityState) return;
  m_window = PubMethod::OnScreen("TimeLimitLoginSys/TimeLimitLogin");
  m_window->SetActive(false);
  auto grid = m_window->Find("Grid_Rewards");
  m_cells = {grid, PubMethod::Template("TimeLimitLoginSys/TimeLimitLoginRewardItem")};
  m_lastCell = {grid, PubMethod::Template("TimeLimitLoginSys/TimeLimitLoginRewardItemBig")};
  AddBtnMsg(m_window, "Btn_Close", {this, [this](Ref<GameObject>) { Hide(); }});
}

// The last day has a larger cell, which needs more room.
void TimeLimitLoginSys::ShowPanel() {
  constexpr float toLastCell = 138;
  if (!activityState) return;
  Show();
  m_window->SetActive(true);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  // The keys are split between two pools in the same grid: the last key goes to the large cell,
  // the others to the small ones. With no keys both lists are empty and both pools are updated
  // with nothing.
  auto days = m_map.Keys(), last = List<int>::New();
  if (days.Count()) {
    last.Add(days[days.Count() - 1]);
    days.RemoveAt(days.Count() - 1);
  }
  auto show = [this](TimeLimitLoginRewardItem& cell, int key) { ShowDay(cell, key); };
  m_cells.Update(days, show);
  m_lastCell.Update(last, show);
  // The count is now that of the small cells. With seven days there are six, and if the sixth
  // stands at x 500 the large one goes to 638. A single day has no small cell to measure from and
  // keeps its place.
  if (days.Count()) {
    auto cell = m_lastCell[0]->Object();
    Vec3 at = cell->LocalPosition();
    at.x = m_cells[days.Count() - 1]->Object()->LocalPosition().x + toLastCell;
    cell->SetLocalPosition(at);
  }
  ShowPictures();
  ShowTime();
}
void TimeLimitLoginSys::ActivePanel() {
  if (!CurrentAwardReceived()) ShowPanel();
}

void TimeLimitLoginSys::ShowDay(TimeLimitLoginRewardItem& cell, int key) {
  int state = m_map[key];
  // Keys are item ids, so the number shown is the key's position: with keys 301, 302 and 303, key
  // 302 is day 2.
  cell.Show(m_map.Keys().IndexOf(key) + 1, key, state);
  // The handler holds copies of the key and state, so it has to be replaced at each draw or it
  // would act on an old state. A taken day does nothing.
  ChangeBtnMsg(cell.Object(), {this, [key, state](Ref<GameObject>) {
                                 if (state == RewardState::Open)
                                   Toast(10215);  // "The chest of this day can't be..."
                                 if (state == RewardState::Reached)
                                   VornCore::HandleGMCmd(Str("timeLimitedLoginReward  ", key));
                               }});
}

// The list of activities names them.
void TimeLimitLoginSys::ShowPictures() {
  auto row =
      WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(ActivityType_TimeLimitedLogin);
  if (!row) return;
  for (auto [widget, name] : {std::pair("Texture_Bg", row->icon_), std::pair("Texture_Title", row->title_)})
    ShowEventPicture(m_window->Find(widget), Str(name, ".jpg"), Str("TimeLimitLoginSys/", name),
                     AssetType::AT_Texture);
}

void TimeLimitLoginSys::ShowTime() {
  int left = std::max(static_cast<int>(m_endTime - getDateSec()), 0);
  Widgets::SetText(m_window, "Label_Time", PubMethod::TimeLeft(left));
}
void TimeLimitLoginSys::Update() {
  auto lobby = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<LobbySys>();
  if (m_Holding && lobby && lobby->IsFree()) {
    // Cleared before the attempt, so one status opens the window at most once, even if ActivePanel
    // finds the chest taken and shows nothing.
    m_Holding = false;
    ActivePanel();
  }
  if (m_second.Passes() && m_window && m_window->IsActive()) ShowTime();
}

void TimeLimitLoginSys::Hide() {
  m_window->SetActive(false);
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
void TimeLimitLoginSys::DestroyPanel() {
  if (!m_window) return;
  std::exchange(m_window, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

// --- What the server tells.

void TimeLimitLoginSys::OnStatus(int open, int, Map<int, int> states, std::int64_t endTime) {
  m_map.Clear();
  for (auto [day, state] : states) {
    // Days beyond the seventh are dropped.
    if (m_map.Count() < mostDays) m_map.Set(day, state);
  }
  activityState = open == ActivityStatus::IsHeld;
  m_endTime = static_cast<double>(endTime);
  // This is set even when the activity has ended; ShowPanel then turns the attempt down by
  // activityState.
  m_Holding = !m_window || !m_window->IsActive();
  if (m_Holding) return;
  activityState ? ShowPanel() : Hide();
}

void TimeLimitLoginSys::OnReward(int day, int result) {
  if (result == RewardState::Taken && ChestOf(day).Count())
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(ChestOf(day), false);
  // Only days already in the map are changed, so an answer for an unknown key adds no cell.
  if (m_map.Contains(day)) m_map.Set(day, result);
  ShowPanel();
}
