/*
 * Joins two sources by row number: the rows a derived page gives through Rows(), and the server's
 * entries, which hold state and progress. AskState sends the question; HandleInfo replaces the
 * entries, while the other handlers change them in place. Collecting goes out through CSGetAward,
 * and what came of it arrives in HandleItemOperate.
 */
#include "game/activities/hub/GoalPage.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "engine/base/SortBy.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// The states are counted from goals.open, as servers number them differently by activity: with an
// open of 1, a reward can be collected at 2 and is taken at 3.
GoalPage::GoalPage(Goals goals)
    : WelfarePage(goals.tree),
      m_goals(goals),
      m_reached(goals.open + RewardState::Reached),
      m_taken(goals.open + RewardState::Taken) {
  AskState();
}

void GoalPage::AskState() {
  VornCore::HandleGMCmd(m_goals.asks);
}

void GoalPage::CSGetAward(int id) {
  VornCore::HandleGMCmd(Str(m_goals.collects, " ", id));
}

// --- What the server tells.

bool GoalPage::Opened(ActivityType) {
  return m_isOpen && getDateSec() < static_cast<double>(m_endTime);
}
bool GoalPage::HaveReward(ActivityType) {
  return static_cast<bool>(
      m_entries.Find([this](const Ref<SActivityReward>& entry) { return entry->state_ == m_reached; }));
}

void GoalPage::HandleInfo(int type, int state, std::int64_t endTime, List<Ref<SActivityReward>> entries) {
  // Without this test, news of another activity would replace this page's entries and end time.
  if (type != m_goals.activity) return;
  m_isOpen = state > 0;
  m_endTime = endTime;
  m_entries = entries;
}

void GoalPage::HandleItemRefresh(Ref<SActivityReward> entry) {
  TakeEntry(entry);
}
void GoalPage::HandleItemsRefresh(List<Ref<SActivityReward>> entries) {
  for (const Ref<SActivityReward>& entry : entries) TakeEntry(entry);
}

void GoalPage::HandleItemOperate(int id, int result) {
  const int refused = m_goals.open + RewardState::Refused;
  auto entry = GetActivityData(id);
  if (!entry) return;
  // A refusal leaves the entry's state as it was; any other result becomes the new state below.
  if (result == refused) return Toast(m_goals.refused);
  if (result == m_taken) ShowRewardsOf(id);
  entry->state_ = result;
}

void GoalPage::TakeEntry(const Ref<SActivityReward>& entry) {
  auto known = entry ? GetActivityData(entry->item_id_) : nullptr;
  if (!known) return;
  known->state_ = entry->state_;
  known->cur_ = entry->cur_;
  known->total_ = entry->total_;
}

Ref<SActivityReward> GoalPage::GetActivityData(int id) const {
  return m_entries.Find([=](const Ref<SActivityReward>& entry) { return entry->item_id_ == id; });
}

GoalPage::State GoalPage::GetActivityStatus(int id) const {
  auto entry = GetActivityData(id);
  int state = entry ? entry->state_ : m_goals.open;
  // Turns the server's numbers back into State. A row without an entry, or with any other number,
  // reads as open.
  return state == m_reached ? State::Reached : state == m_taken ? State::Taken : State::Open;
}

// --- The page.

void GoalPage::Enter(ActivityType type) {
  if (!Opened(type)) return Toast(m_goals.closed);
  // Must be read before WelfarePage::Enter, which makes m_root. A page that was merely hidden
  // doesn't ask again.
  bool isNew = !m_root;
  WelfarePage::Enter(type);
  if (isNew) AskState();
}

void GoalPage::Build() {
  m_rows = {m_root->Find("Grid"), PubMethod::Template(m_goals.row)};
}

// What can be collected goes first, then what is open, then the rest, each by its number.
void GoalPage::Draw() {
  ShowIndexTexts("Label_Title", "Label_Desc");
  auto rows = Rows().FindAll([this](const Row& row) { return static_cast<bool>(GetActivityData(row.id)); });
  SortBy(rows, [this](const Row& row) {
    State state = GetActivityStatus(row.id);
    // False sorts before true, so the flag alone lifts what is reached to the front; the state
    // then parts open from taken.
    return std::tuple(state != State::Reached, state, row.id);
  });
  m_rows.Update(rows, [this](Cell& cell, const Row& row) {
    cell.Show(row.description, row.rewards);
    auto entry = GetActivityData(row.id);
    cell.SetState(GetActivityStatus(row.id), Str(entry->cur_, "/", row.target ? row.target : entry->total_),
                  !row.jump.IsEmpty());
    // Here total_ is what has been used of the limit: a limit of 5 and a total_ of 2 show 3/5.
    if (row.limit) cell.ShowProgress(Str(row.limit - entry->total_, "/", row.limit));
    // The number is copied into the handler, since row is a reference that ends with this call.
    cell.WhenCollected({this, [this, id = row.id] { CSGetAward(id); }});
    cell.WhenGoing({this, [jump = row.jump] { GoFromWelfare(jump); }});
  });
}

void GoalPage::ShowTime() {
  auto left = static_cast<std::int64_t>(static_cast<double>(m_endTime) - getDateSec());
  Widgets::SetText(m_root, "Label_Time", PubMethod::TimeLeft(left));
}

void GoalPage::ShowRewardsOf(int id) {
  for (const Row& row : Rows()) {
    if (row.id != id || !GetActivityData(id)) continue;
    auto rewards =
        row.rewards.FindAll([](const Ref<PlayerReward>& reward) { return reward->reward_count_ > 0; });
    // When no reward has a count above 0, no box opens.
    if (rewards.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
    return;
  }
}
