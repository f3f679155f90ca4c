/*
 * Builds the return screen from the player's tasks: grouped by main_type_ they make the tabs, and
 * within a tab, by second_type_, its pages. ChooseTab fills the pages and goes on to ChoosePage,
 * which calls ShowPage to draw a task list, a privilege's panel or the ladder. Tabs and pages keep
 * the records they were built with, but states are read through Now, so news from the server shows
 * without a rebuild.
 */
#include "game/activities/returning/UIRegressPackPanelScript.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/activities/returning/BackflowShopSys.h"
#include "game/activities/returning/BindFriendSys.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/activities/returning/UIRegressPackBestPayScript.h"
#include "game/core/Changes.h"
#include "game/core/SystemMessage.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/ui/CommonSys.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr const char* folder = "RegressionPack/";
using Ladder = UIRegressPackBestPayScript;
enum ERegressPackItemType { Banner, Post };                            // showTyp
enum PostKind { LvBuDiaoChan = 5, DoubleDrop, HalfPrice, GoldQuest };  // second_type_

Ref<GameObject> Template(const char* part) {
  return PubMethod::Template(Str(folder, part));
}

// The player's tasks, with equal numbers side by side, in the order in which each first comes.
template <class Number>
List<RegressTasks> GroupsOf(const RegressTasks& tasks, Number number) {
  auto groups = Map<int, RegressTasks>::New();
  for (const Ref<SBackflowData>& task : tasks) groups.At((*task).*number).Add(task);
  return groups.Values();
}

Ref<SBackflowData> Now(const Ref<SBackflowData>& task) {  // the server may have sent it anew
  return getBackflowDataByGuid(task->guid_);
}

}  // namespace

// --- A tab.

void RegressTab::Show(const Text& title, const RegressTasks& tasks, Callback<> chosen) {
  // Kept before Refresh runs, since the red dot is worked out from them.
  m_tasks = tasks;
  Widgets::SetText(m_tab, "Label_Title", title);
  ChangeBtnMsg(m_tab, {this, [chosen](Ref<GameObject>) { chosen(); }}, Trigger::OnClick,
               AudioType::TabChange);
  Refresh();
}
void RegressTab::Refresh() {
  bool waits = m_tasks.FindIndex([](auto& task) { return Now(task)->state_ == RewardState::Reached; }) >= 0;
  m_tab->Find("Sprite_RedPoint")->SetActive(waits);
}
void RegressTab::SetChosen(bool chosen) {
  // The chosen tab can't be pressed again; a second ChooseTab would jump back to the first page.
  m_tab->Get<Button>()->SetEnabled(!chosen);
  m_tab->Find("Sprite_Select")->SetActive(chosen);
}

// --- The screen.

UIRegressPackPanelScript::UIRegressPackPanelScript(Back<RegressPackSysManager> owner)
    : m_owner(owner),
      m_root(PubMethod::GetInstanceGobyPrefab(Template("RegressPackPanel"),
                                              VornCore::GetInstance()->GetUICameraGO())),
      m_content(PubMethod::GetInstanceGobyPrefab(Template("RegressPackItemPanel"),
                                                 m_root->Find("Con_SecondPanel"))),
      m_tabs(m_root->Find("ScrollView_MainButton")->Find("Grid"), Template("RegressPackMainButton")),
      m_pages(m_content->Find("ScrollView_Buttons")->Find("Grid"), Template("RegressPackSecondButton")),
      m_rows(m_content->Find("ScrollView_Items")->Find("Grid"), Template("RegressPackItem")) {
  AddBtnMsg(m_root, "Button_Close", {this, [this] { m_owner->Exit(); }});
  BindHelp(m_root, "Button_Tips", "backflow");
  AddBtnMsg(m_root, "Button_Score", {this, [](Ref<GameObject>) { BackflowShopSys::GetIns()->OpenUI(); }});
  AddBtnMsg(m_root, "Button_Friend", {this, [](Ref<GameObject>) { BindFriendSys::GetIns()->OpenUI(); }});
  m_root->Find("Button_Friend")->SetActive(false);
  int index = 0;
  m_tabs.Show(GroupsOf(RegressPackSysManager::Tasks(), &SBackflowData::main_type_),
              [&](RegressTab& tab, const RegressTasks& tasks) {
                // The inner callback copies index, so each tab keeps its own number while the
                // count goes on.
                tab.Show(tasks[0]->mainTypeTitle, tasks, {this, [this, index] { ChooseTab(index); }});
                ++index;
              });
  // Read out first, because ChooseTab ends in ChoosePage(0), which overwrites m_page. A remembered
  // tab 4 with three tabs left becomes 2, the last one; a remembered page that the tab doesn't
  // have leaves the first page chosen.
  const int page = m_page;
  if (m_tabs.Count()) ChooseTab(std::min<int>(m_tab, m_tabs.Count() - 1));
  if (page < m_pages.Count()) ChoosePage(page);
  Follow(m_root, {this, &UIRegressPackPanelScript::Refresh});
  m_second = TimerHelper::SetRepeatTimer({this, &UIRegressPackPanelScript::ShowTime}, 1);
}

void UIRegressPackPanelScript::Destroy() {
  std::exchange(m_root, nullptr)->Destroy();
}

void UIRegressPackPanelScript::ShowTime() {
  Widgets::SetText(m_root, "Label_Countdown", PubMethod::TimeLeft(RegressPackSysManager::partyOverTime()));
}

// Tabs and pages aren't regrouped here: the task list is read once, in the constructor, so an
// entry of a new type gets its tab when the screen is next built.
void UIRegressPackPanelScript::Refresh() {
  Widgets::SetText(m_root, "Label_Score", Str(game_client_->player_->backflow_credit_));
  for (int i = 0; i < m_tabs.Count(); ++i) m_tabs[i]->Refresh();
  for (int i = 0; i < m_pages.Count(); ++i) m_pages[i]->Refresh();
  if (m_pages.Count()) ShowPage();
}

void UIRegressPackPanelScript::ChooseTab(int index) {
  m_tab = index;
  for (int i = 0; i < m_tabs.Count(); ++i) m_tabs[i]->SetChosen(i == index);
  int page = 0;
  m_pages.Show(GroupsOf(m_tabs[index]->Tasks(), &SBackflowData::second_type_),
               [&](RegressTab& tab, const RegressTasks& tasks) {
                 tab.Show(tasks[0]->scecondTypeTitle, tasks, {this, [this, page] { ChoosePage(page); }});
                 ++page;
               });
  // By now page has counted the pages; a single one needs no buttons.
  m_content->Find("ScrollView_Buttons")->SetActive(page > 1);
  ChoosePage(0);
}
void UIRegressPackPanelScript::ChoosePage(int index) {
  // Set before ShowPage, which takes the page from m_page. See gets the current record, for its
  // state decides whether the server is told.
  m_page = index;
  for (int i = 0; i < m_pages.Count(); ++i) m_pages[i]->SetChosen(i == index);
  ShowPage();
  See(Now(m_pages[index]->Tasks()[0]));
}

void UIRegressPackPanelScript::ShowPage() {
  // The sorting below works on a copy: the first task of the kept list speaks for the whole page,
  // here and in ChoosePage, and has to stay first.
  auto tasks = m_pages[m_page]->Tasks().Copy();
  bool isLadder = tasks[0]->main_type_ == ReturnNews::Ladder, isTasks = tasks[0]->showTyp == Banner;
  m_content->Find("ScrollView_Items")->SetActive(isTasks);
  // Both panels are switched before the early returns below, so the one being left is hidden
  // whichever way this goes.
  if (m_privilege) m_privilege->SetActive(!isTasks && !isLadder);
  if (m_ladder) m_ladder->Root()->SetActive(isLadder);
  if (isLadder) {
    if (!m_ladder) {
      m_ladder = New<UIRegressPackBestPayScript>(
          PubMethod::GetInstanceGobyPrefab(Template("BestPayPostPanel"), m_content),
          Callback<>{this, [this] { GoTo(ELimitSystemType_Charge); }});
    }
    return m_ladder->Refresh();
  }
  if (!isTasks) return ShowPrivilege(Now(tasks[0]));
  auto place = [](const Ref<SBackflowData>& task) {
    // Reached tasks come first, then open ones, then the rest: Taken, Open, Reached is shown as
    // Reached, Open, Taken.
    int state = Now(task)->state_;
    return state == RewardState::Reached ? 0 : state == RewardState::Open ? 1 : 2;
  };
  tasks.Sort([&](auto& one, auto& other) { return place(one) - place(other); });
  m_rows.Update(tasks, [this](GoalRow& row, const Ref<SBackflowData>& task) { ShowTask(row, Now(task)); });
}

// --- Tasks.

void UIRegressPackPanelScript::ShowTask(GoalRow& row, const Ref<SBackflowData>& task) {
  row.Show(task->content, task->rewards_);
  // A state other than Reached or Taken is drawn as Open. Progress is written when showProgress is
  // above 0.
  row.SetState(task->state_ == RewardState::Reached ? RewardState::Reached
               : task->state_ == RewardState::Taken ? RewardState::Taken
                                                    : RewardState::Open,
               task->showProgress > 0 ? PubMethod::ASlashB(task->complete_value_, task->need_value_) : "",
               task->jumpSys != 0);
  row.WhenCollected(
      {this, [id = task->guid_] { VornCore::HandleGMCmd(Str("commerceAct_singleoperate 57 0 ", id)); }});
  row.WhenGoing({this, [this, system = task->jumpSys] { Go(system); }});
}

void UIRegressPackPanelScript::Go(int system) {
  if (system == ELimitSystemType_Slot && !IsInFamily()) return Toast(2910);  // "Join a family first"
  GoTo(system);
}
void UIRegressPackPanelScript::GoTo(int system) {
  // The call both asks and opens: without a refusal this screen leaves, otherwise the player stays
  // on it and reads the reason.
  Text refusal = PubMethod::ChangeSysCheckOpen(static_cast<ELimitSystemType>(system));
  refusal.IsEmpty() ? m_owner->Exit() : Toast(refusal);
}

// --- Privileges. The server hears once of each that has been seen.

void UIRegressPackPanelScript::See(const Ref<SBackflowData>& task) {
  if (task->main_type_ == ReturnNews::Ladder || task->showTyp == Banner) return;
  // Leaving Reached forgets the guid, so a privilege that is reached again is reported again. The
  // insertion succeeds for a new guid only, which keeps repeated visits quiet.
  if (task->state_ != RewardState::Reached) {
    m_seen.erase(task->guid_);
  } else if (m_seen.insert(task->guid_).second) {
    VornCore::HandleGMCmd(Str("commerceAct_singleoperate 57 2 ", task->guid_));
  }
}

void UIRegressPackPanelScript::ShowPrivilege(const Ref<SBackflowData>& privilege) {
  constexpr const char* posts[] = {"LvBuDiaoChanPostPanel", "DoubleDropPostPanel", "HalfPricePostPanel",
                                   "GoldQuestPostPanel"};
  int kind = privilege->second_type_;
  // The panel stays as long as the kind does, so a refresh doesn't rebuild it. A kind out of range
  // still removes the old panel and puts none in its place.
  if (std::exchange(m_shownKind, kind) == kind) return;
  if (m_privilege) std::exchange(m_privilege, nullptr)->Destroy();
  if (kind < LvBuDiaoChan || kind > GoldQuest) return;
  // Kinds start at 5, so 6 picks posts[1], DoubleDropPostPanel. The names have to follow the order
  // of PostKind.
  m_privilege = PubMethod::GetInstanceGobyPrefab(Template(posts[kind - LvBuDiaoChan]), m_content);
  AddBtnMsg(m_privilege, "Button_Go", {this, [=, this](Ref<GameObject>) { UsePrivilege(kind); }});
}

void UIRegressPackPanelScript::UsePrivilege(int kind) {
  switch (kind) {
    case LvBuDiaoChan:
      // GoTo has no family check of its own, so it is made here, with another text than in Go.
      return IsInFamily() ? GoTo(ELimitSystemType_Slot) : Toast(2912);  // "Join a family first"
    case DoubleDrop:
      // This way doesn't pass through GoTo, so the screen is left by hand before the message is
      // sent.
      m_owner->Exit();
      return SendSystemMessage("LobbyOnPveEnterBtn");
    case HalfPrice:  // its price is halved there
      return CommonSys::GetInstance()->OfferPlayPoint({});
    case GoldQuest:
      return GoTo(ELimitSystemType_LotteryBox);
  }
}
