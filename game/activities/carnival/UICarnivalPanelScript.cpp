/*
 * Shows a carnival and passes the player's choices back to it. Choosing a day fills the part tabs,
 * choosing a part fills the task rows, and the goal page takes the place of both. The screen
 * stores only which day and part are chosen, with day -1 meaning the goal; states, points and
 * rewards are read from the Carnival each time something is drawn. Server changes arrive through
 * refresh(), which redraws without changing the choice, and update() handles the countdowns.
 */
#include "game/activities/carnival/UICarnivalPanelScript.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/activities/common/RunningActivity.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Used both for the reward icons and for the bubbles made in ShowGoal(), so the two stay aligned.
constexpr float goalsApart = 165;  // of the goal's rewards along its bar

}  // namespace

// --- A day. It is locked until the server tells of its first task.

void UICarnivalMainButtonScript::setData(const CarnivalDay& day, const Carnival& carnival,
                                         Callback<> chosen) {
  m_day = day;
  // Needs a day with at least one part and one task in it; the first task supplies the title and
  // icon for the whole day.
  auto first = day.Values()[0][0];
  Widgets::SetText(m_tab, "Label_Title", first->mainTypeTitle);
  if (auto icon = GetComponentByName<Sprite>(m_tab, "Texture_Icon")) icon->SetSpriteName(first->MainTypeIcon);
  ChangeBtnMsg(m_tab, {this, [chosen](Ref<GameObject>) { chosen(); }}, Trigger::OnClick,
               AudioType::TabChange);
  refresh(carnival);
}

void UICarnivalMainButtonScript::refresh(const Carnival& carnival) {
  auto first = m_day.Values()[0][0];
  m_isLocked = carnival.carnivalState(first->id) == ECarnivalTaskStatus_None;
  // With a start on day 5 and the carnival at day 3 this is 2. It is 0 when the start day has come
  // but the server has not yet told of the task.
  m_daysToOpen = first->startDay - carnival.days;
  m_tab->Find("Sprite_Lock")->SetActive(m_isLocked);
  bool waits = false;
  for (auto [part, tasks] : m_day) waits |= carnival.HasReward(tasks);
  // A locked day shows no red point, even if one of its tasks has a reward.
  m_tab->Find("Sprite_RedPoint")->SetActive(waits && !m_isLocked);
}

void UICarnivalMainButtonScript::SetChosen(bool chosen) {
  // The chosen tab loses its collider, so it cannot be clicked again until another is chosen.
  m_tab->Get<BoxCollider2D>()->SetEnabled(!chosen);
  m_tab->Find("Sprite_Select")->SetActive(chosen);
}

// --- A part of a day.

void UICarnivalSecondButtonScript::setData(const CarnivalTasks& tasks, const Carnival& carnival,
                                           Callback<> chosen) {
  m_tasks = tasks;
  // The part must not be empty: its first task carries the title.
  Widgets::SetText(m_tab, "Label_Title", tasks[0]->scecondTypeTitle);
  ChangeBtnMsg(m_tab, {this, [chosen](Ref<GameObject>) { chosen(); }}, Trigger::OnClick,
               AudioType::TabChange);
  refresh(carnival);
}
void UICarnivalSecondButtonScript::refresh(const Carnival& carnival) {
  m_tab->Find("Sprite_RedPoint")->SetActive(carnival.HasReward(m_tasks));
}
void UICarnivalSecondButtonScript::SetChosen(bool chosen) {
  m_tab->Get<Button>()->SetEnabled(!chosen);
  m_tab->Find("Sprite_Select")->SetActive(chosen);
}

// --- The screen.

UICarnivalPanelScript::UICarnivalPanelScript(Back<Carnival> carnival)
    : m_carnival(carnival),
      m_root(Make("Panel", VornCore::GetInstance()->GetUICameraGO())),
      m_dayPage(Make("ItemPanel", m_root->Find("Con_SecondPanel"))),
      m_goalPage(Make("RewardPanel", m_root->Find("Con_SecondPanel"))),
      m_days(m_root->Find("ScrollView_MainButton")->Find("Grid"), Template("MainButton")),
      m_parts(m_dayPage->Find("ScrollView_Buttons")->Find("Grid"), Template("SecondButton")),
      m_rows(m_dayPage->Find("ScrollView_Items")->Find("Grid"), Template("Item")),
      m_goalRewards(m_goalPage->Find("Table_Items"), goalsApart) {
  const CarnivalLook& look = carnival->look;
  AddBtnMsg(m_root, "Button_Close", {this, [this](Ref<GameObject>) { m_carnival->Exit(); }});
  CloseWith(look.activity, m_root, {this, [this] { m_carnival->Exit(); }});
  AddBtnMsg(m_root, "Button_Target", {this, [this](Ref<GameObject>) { showCarnivalReward(); }});
  BindHelp(m_root, "Button_Tips", m_carnival->look.help);
  AddBtnMsg(m_goalPage, "Button_GetReward", {this, [this](Ref<GameObject>) {
                                               auto won = Carnival::Things::New();
                                               // Collects the rewards that are reached but not yet
                                               // received. With 1 received and 3 reached these are
                                               // indices 1 and 2, which GetGoal() is given as the
                                               // things won.
                                               for (int i = m_carnival->getRewardNum;
                                                    i < m_carnival->GoalsReached(); ++i)
                                                 won.Add(m_goalRewards.Things()[i]);
                                               m_carnival->GetGoal(won);
                                             }});
  Widgets::SetText(m_goalPage, "Label_Text", Lang(look.progress));
  Widgets::SetText(m_goalPage->Find("Button_GetReward"), "Label", Lang(look.get));
  // Hidden before the first choice is made, since initMainButtons() shows the goal page again if
  // the player left the screen there.
  m_goalPage->SetActive(false);
  initMainButtons();
  update();
  Follow(m_root, {this, &UICarnivalPanelScript::refresh});
}

// The holiday's parts lie in a folder of their own; what it lacks is the same for both.
Ref<GameObject> UICarnivalPanelScript::Template(const char* part) const {
  return PubMethod::Template(Str(m_carnival->look.prefab, part));
}
Ref<GameObject> UICarnivalPanelScript::Make(const char* part, const Ref<GameObject>& parent) const {
  return PubMethod::GetInstanceGObyPath(Str(m_carnival->look.prefab, part), parent);
}

void UICarnivalPanelScript::Destroy() {
  // The member is cleared before the object is destroyed, so a second call does nothing.
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void UICarnivalPanelScript::update() {
  Widgets::SetText(m_root, "Label_Countdown", PubMethod::TimeLeft(m_carnival->partyOverTime()));
  // The second countdown lies on the goal page, so it is skipped while a day is shown. With no
  // time left its text is cleared.
  if (m_day >= 0) return;
  int left = m_carnival->getRewardTime();
  Widgets::SetText(m_goalPage, "Label_Countdown",
                   left ? Str(PubMethod::Span(left), Lang(m_carnival->look.countdownEnds)) : "");
}

void UICarnivalPanelScript::refresh() {
  // The day tabs are refreshed on either page, because their locks and red points can change while
  // the goal is shown.
  for (int i = 0; i < m_days.Count(); ++i) m_days[i]->refresh(*m_carnival.Get());
  if (m_day < 0) return ShowGoal();
  for (int i = 0; i < m_parts.Count(); ++i) m_parts[i]->refresh(*m_carnival.Get());
  ShowTasks();
}

// --- Days and their parts.

void UICarnivalPanelScript::initMainButtons() {
  int index = 0;
  m_days.Show(m_carnival->getDatas().Values(), [&](UICarnivalMainButtonScript& tab, const CarnivalDay& day) {
    // The index is captured by value, so each tab keeps its own number while the counter moves on.
    tab.setData(day, *m_carnival.Get(), {this, [this, index] { showCarnivalByMainType(index); }});
    ++index;
  });
  // The old choice is read before it is overwritten: the next lines reset the day, and showing a
  // day sets the part to 0.
  const bool isBack = m_day.IsAsLeft();
  const int day = m_day, part = m_part;
  // If the day to be shown is locked, showCarnivalByMainType() returns early and the choice stays
  // at -1.
  m_day = -1;
  if (isBack && day < 0) return showCarnivalReward();
  if (m_days.Count()) showCarnivalByMainType(isBack ? day : 0);
  // Comes after the day is shown, as that fills the part tabs and chooses the first of them.
  if (isBack) showCarnivalBySecondType(part);
}

void UICarnivalPanelScript::showCarnivalByMainType(int index) {
  if (m_days[index]->IsLocked()) {
    const CarnivalLook& look = m_carnival->look;
    int days = m_days[index]->DaysToOpen();
    // With 2 days to go the text is built around the number 2. At 0 days a carnival with an
    // opensToday text shows the time left instead; one without it, where the id is 0, still shows
    // the number.
    if (days || !look.opensToday) return Toast(Str(Lang(look.opensIn), days, Lang(look.opensInDays)));
    return Toast(
        Str(Lang(look.opensToday), PubMethod::Span(m_carnival->partyOverTime()), Lang(look.opensThen)));
  }
  m_day = index;
  for (int i = 0; i < m_days.Count(); ++i) m_days[i]->SetChosen(i == index);
  m_goalPage->SetActive(false);
  m_dayPage->SetActive(true);
  int part = 0;
  m_parts.Show(
      m_days[index]->Day().Values(), [&](UICarnivalSecondButtonScript& tab, const CarnivalTasks& tasks) {
        tab.setData(tasks, *m_carnival.Get(), {this, [this, part] { showCarnivalBySecondType(part); }});
        ++part;
      });
  // Starts at the first part, since the part chosen before may not exist in this day.
  showCarnivalBySecondType(0);
}

void UICarnivalPanelScript::showCarnivalBySecondType(int index) {
  m_part = index;
  for (int i = 0; i < m_parts.Count(); ++i) m_parts[i]->SetChosen(i == index);
  ShowTasks();
}

// What can be collected comes first, what is over last.
void UICarnivalPanelScript::ShowTasks() {
  // A restored part may lie beyond the tabs now shown, or there may be no tabs at all if the day
  // was locked.
  if (m_part >= m_parts.Count()) return;
  auto place = [this](const Ref<CarnivalItemsData>& task) {
    auto state = m_carnival->carnivalState(task->id);
    return state == ECarnivalTaskStatus_Awarding ? 0 : state == ECarnivalTaskStatus_Over ? 2 : 1;
  };
  // Sorts a copy, so the tab's own list keeps the order of the config. Tasks that are running,
  // over and awarding come out as awarding, running, over.
  auto tasks = m_parts[m_part]->Tasks().Copy();
  tasks.Sort([&](auto& a, auto& b) { return place(a) - place(b); });
  m_rows.Show(tasks, [this](GoalRow& row, const Ref<CarnivalItemsData>& task) { ShowTask(row, task); });
}

void UICarnivalPanelScript::ShowTask(GoalRow& row, const Ref<CarnivalItemsData>& task) {
  auto state = m_carnival->carnivalState(task->id);
  row.Show(task->description, task->items);
  // A state other than Awarding or Over shows as Open, including None. The button to go to the
  // task is stricter and works only while the task is Running.
  row.SetState(state == ECarnivalTaskStatus_Awarding ? RewardState::Reached
               : state == ECarnivalTaskStatus_Over   ? RewardState::Taken
                                                     : RewardState::Open,
               task->showProgress
                   ? PubMethod::ASlashB(m_carnival->carnivalProgress(task->id), task->completeValue)
                   : "",
               true);
  row.Object()->Find("Button_Go")->Get<Button>()->SetEnabled(state == ECarnivalTaskStatus_Running);
  // The reward things are captured as this row shows them now, together with their task, so
  // collecting does not depend on what the row shows later.
  row.WhenCollected(
      {this, [this, task, things = row.Rewards().Things()] { m_carnival->GetTask(task, things); }});
  row.WhenGoing({this, [this, task] { Go(task); }});
}

void UICarnivalPanelScript::Go(const Ref<CarnivalItemsData>& task) {
  // A task without a target system gets a notice and the screen stays. Otherwise an empty refusal
  // leaves the carnival, and any other text is shown while the screen stays open.
  if (task->jumpSys == ELimitSystemType_None) return Toast(m_carnival->look.noneOpen);
  Text refusal = PubMethod::ChangeSysCheckOpen(task->jumpSys);
  refusal.IsEmpty() ? m_carnival->Exit() : Toast(refusal);
}

// --- The goal of all days.

void UICarnivalPanelScript::showCarnivalReward() {
  // Set first, because update() below fills the goal's countdown only while no day is chosen.
  // Calling it here spares the wait for the next second.
  m_day = -1;
  for (int i = 0; i < m_days.Count(); ++i) m_days[i]->SetChosen(false);
  m_dayPage->SetActive(false);
  m_goalPage->SetActive(true);
  ShowGoal();
  update();
}

void UICarnivalPanelScript::ShowGoal() {
  auto goal = m_carnival->getData();
  if (!goal) return;
  int points = m_carnival->currentPoints, received = m_carnival->getRewardNum;
  // Kept within the bar: 50 of 200 points give 0.25, and 250 of 200 give 1. A goal of 0 points
  // gives 0 rather than a division by zero.
  float done =
      goal->maxPoint > 0 ? std::min(static_cast<float>(points) / static_cast<float>(goal->maxPoint), 1.f) : 0;
  Widgets::SetText(m_goalPage, "Label_TipsTitle", goal->title);
  Widgets::SetText(m_goalPage, "Label_Tips", goal->description);
  // The fraction is cut off, not rounded: 199 of 200 points read 99%, so a goal just short of its
  // end does not read 100%.
  Widgets::SetText(m_goalPage, "Label_Rate", Str(static_cast<int>(done * 100), "%"));
  GetComponentByName<Slider>(m_goalPage, "SpriteProgress")->SetValue(done);
  m_goalRewards.Show(goal->checkItems);

  // Each reward hangs at its part of the bar, with what is to be known of it.
  auto marks = m_goalPage->Find("Con_Triangle");
  // This runs on every refresh, so the old bubbles must go or new ones would pile up on them.
  marks->DestroyChildren();
  int count = goal->checkItems.Count(), reached = m_carnival->GoalsReached();
  for (int i = 0; i < count; ++i) {
    // With 4 rewards, 3 reached and 1 received, index 0 is taken, 1 and 2 are marked as ready, and
    // 3 is locked.
    const char* state = i >= reached ? "Sprite_Lock" : i < received ? "Sprite_Taken" : "Sprite_Mark";
    auto bubble = Instantiate(m_goalPage->Find("Sprite_Bubble"), marks);
    bubble->SetActive(true);
    bubble->SetLocalPosition({goalsApart * static_cast<float>(i), 0, 0});
    // Rewards are spread evenly by count, in whole percents: three of them stand at 33%, 66% and
    // 100%.
    bubble->First<Label>()->SetText(Str(100 * (i + 1) / count, "%"));
    Instantiate(m_goalPage->Find(state), bubble)->SetActive(true);
  }
  // The button and the completion sprite exclude each other. While the button is visible it can
  // still be disabled, until CanGetGoal() allows collecting.
  m_goalPage->Find("Button_GetReward")->SetActive(!m_carnival->hadGetReward);
  m_goalPage->Find("Sprite_Complete")->SetActive(m_carnival->hadGetReward);
  m_goalPage->Find("Button_GetReward")->Get<Button>()->SetEnabled(m_carnival->CanGetGoal());
}
