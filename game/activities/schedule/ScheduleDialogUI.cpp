/*
 * Fills the schedule's rows, chests and point bar from data handed in, and turns touches into
 * events with a payload: a quest id, a chest index, the row itself or null. The screen passes its
 * own event call on to the rows and the detail panel, so their touches reach the same receiver.
 * Claims that give experience go through ClaimExperience first. The detail and preview windows are
 * made when first needed and then kept for the next time.
 */
#include "game/activities/schedule/ScheduleDialogUI.h"

#include "abi/ItemEnums.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenRotation.h"
#include "game/activities/common/TaskRewardsPanel.h"
#include "game/activities/schedule/TaskDetailPanelUI.h"
#include "game/core/VornCore.h"
#include "game/pve/preparation/FullExpReminder.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using State = EScheduleBoxState;
using Event = ScheduleDialogEventType;

namespace {

constexpr int HOLDCOUNT = 6;  // rows that fit

// Order matters: ShowScheduleBox takes the hints of the first two entries by position, as tabs[0]
// and tabs[1]. The third has a null hint, which must not be given to Find.
constexpr struct {
  const char *toggle, *hint;
  ScheduleDialogType type;
  Event event;
} tabs[] = {
    {"Toggle_DailyTask", "Sprite_TaskHint", ScheduleDialogType::DailyTask, Event::DailyTaskToggle},
    {"Toggle_TimeLimit", "Sprite_TimeLimitHint", ScheduleDialogType::TimeLimit, Event::TimeLimitToggle},
    {"Toggle_Soon", nullptr, ScheduleDialogType::Soon, Event::SoonToggle}};

}  // namespace

// Without experience to gain, the claim runs at once. Otherwise question and claim are handed to
// RemindOfFullExp. The question differs by place: 2973 for a row, 2972 for claiming all, 2974 in
// the detail panel.
void ClaimExperience(bool givesAny, int question, Callback<> claim) {
  givesAny ? RemindOfFullExp(question, claim) : claim();
}

// --- A row.

SchedulekBoxUI::SchedulekBoxUI(Ref<GameObject> row) : m_row(row) {
  // The handlers are bound once but read m_data when touched, so after another SetData the same
  // buttons act on the new quest. SetData must have run before the first touch.
  AddBtnMsg(row, {this, [this](Ref<GameObject>) { m_uiEventCall(Event::TaskDetail, m_data); }});
  AddBtnMsg(row, "Btn_GO",
            {this, [this](Ref<GameObject>) { m_uiEventCall(Event::GoToClick, m_data->TaskId); }});
  AddBtnMsg(row, "Btn_ReGetReward",
            {this, [this](Ref<GameObject>) { m_uiEventCall(Event::ReGetRewardClick, m_data->TaskId); }});
  // Call and quest id are copied at the touch, because the claim may run later. If the row shows
  // another quest by then, the id still names the one that was touched.
  AddBtnMsg(row, "Btn_GetReward", {this, [this](Ref<GameObject>) {
                                     ClaimExperience(m_data->exp > 0, 2973,
                                                     {this, [call = m_uiEventCall, id = m_data->TaskId] {
                                                        call(Event::GetRewardClick, id);
                                                      }});
                                   }});
}

// Sets each part on or off every time, so nothing of a former quest stays visible. A quest in
// CanGetReward, for example, shows Btn_GetReward and hides Btn_GO, Btn_ReGetReward,
// Sprite_Complete, the limit and the count.
void SchedulekBoxUI::SetData(Ref<ScheduleBoxData> data, ScheduleEventCall uiEventCall) {
  m_data = data;
  m_uiEventCall = uiEventCall;
  State state = data->TaskState;
  Widgets::SetSprite(m_row, "Sprite_TaskIcon", data->TaskIcon, data->TaskAtlas);
  Widgets::SetText(m_row, "Label_TitleContent", data->TitleContent);
  Widgets::SetText(m_row, "Label_TaskCount", data->TaskCount);
  Widgets::SetText(m_row, "Label_Limit", data->LimitContent);
  Widgets::SetText(m_row, "Label_ActPoint", Str(data->ActPoint));
  Widgets::SetPrice(m_row, "Label_Cost", GameClient::ECostType_Money, data->cost);
  Widgets::SetText(m_row, "Label_Exp", Str(data->exp));
  Widgets::SetText(m_row, "Label_Stamina", Str(data->stamina));
  Show("Btn_GetReward", state == State::CanGetReward);
  Show("Btn_GO", state == State::ChangeSys);
  Show("Btn_ReGetReward", state == State::ReGetReward);
  Show("Sprite_Complete", state == State::Complete);
  // Soon and Default have neither a button nor the completed mark, so the limit text takes their
  // place.
  Show("Label_Limit", state == State::Soon || state == State::Default);
  Show("Label_TaskCount", state != State::CanGetReward && state != State::Complete);
  Show("Exp", data->exp > 0);
  Show("ActPoint", data->ActPoint > 0);
  Show("Stamina", data->stamina > 0);
  // Rewinds the button's rotation on every filling, so a refilled row doesn't go on from where the
  // last one stood. A button without a TweenRotation is left alone.
  if (auto shine = m_row->Find("Btn_GetReward")->First<TweenRotation>()) shine->ResetToBeginning();
  if (auto plate = m_row->Get<Sprite>()) plate->SetSpriteName(state == State::Complete ? "Row_Off" : "Row");
}

void SchedulekBoxUI::EnableDrag(bool enable) {
  for (auto drag : m_row->All<DragScroll>()) drag->SetEnabled(enable);
}

// --- The screen.

ScheduleDialogUI::ScheduleDialogUI(ScheduleEventCall uiEventCall)
    : m_uiEventCall(uiEventCall),
      m_root(PubMethod::OnScreen("ScheduleDialog/ScheduleDialog")),
      m_rows(m_root->Find("Panel_TaskList"), PubMethod::Template("ScheduleDialog/ScheduleBox")) {
  for (auto& tab : tabs) {
    AddBtnMsg(m_root, tab.toggle,
              {this, [this, event = tab.event](Ref<GameObject>) { m_uiEventCall(event, nullptr); }},
              Trigger::OnClick, AudioType::TabChange);
  }
  AddBtnMsg(m_root, "Button_Back", {this, [this](Ref<GameObject>) { m_uiEventCall(Event::Back, nullptr); }});
  AddBtnMsg(m_root, "Btn_GetAll", {this, &ScheduleDialogUI::OnGetAll}, Trigger::OnClick,
            AudioType::TabChange);
  EnbleGetAll(false, false);
  auto chests = m_root->Find("Gifts");
  // Each closure copies its own i, so the third child reports 2. ShowActPointPanel uses the same
  // index for giftStates, so the children of Gifts must stand in the order of those states.
  for (int i = 0; i < chests->ChildCount(); ++i) {
    auto chest = New<RewardChest>(chests->Child(i));
    chest->WhenTouched({this, [this, i] { m_uiEventCall(Event::GiftClick, i); }});
    m_chests.Add(chest);
  }
}

// Empties m_root before destroying the object, so a second call does nothing. The other methods
// use m_root unchecked and must not be called afterwards.
void ScheduleDialogUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

// Switches on the toggle of the given tab; nothing here switches the others off.
void ScheduleDialogUI::SetCheckState(ScheduleDialogType type) {
  for (auto& tab : tabs) {
    if (tab.type == type) GetComponentByName<Toggle>(m_root, tab.toggle)->SetValue(true);
  }
}

void ScheduleDialogUI::ShowScheduleBox(const List<Ref<ScheduleBoxData>>& rows, bool dailyTaskHint,
                                       bool timeLimitHint) {
  m_root->Find(tabs[0].hint)->SetActive(dailyTaskHint);
  m_root->Find(tabs[1].hint)->SetActive(timeLimitHint);
  m_rows.Show(rows, [&](SchedulekBoxUI& box, const Ref<ScheduleBoxData>& row) {
    box.SetData(row, m_uiEventCall);
    // Six rows leave dragging off, seven turn it on. Each row is told either way, so one that was
    // disabled for a short list can be dragged again in a longer one.
    box.EnableDrag(rows.Count() > HOLDCOUNT);
  });
  m_root->Find("Label_Nothing")->SetActive(rows.Count() == 0);
}

// The index counts the rows of the last ShowScheduleBox, so that must come first. With 4 rows, 0
// to 3 are valid; -1 or 4 scrolls nothing and gives null.
Ref<GameObject> ScheduleDialogUI::BringIntoView(int index) {
  if (index < 0 || index >= m_rows.Count()) return nullptr;
  auto row = m_rows[index]->Object();
  m_root->Find("Panel_TaskList")->Get<ScrollView>()->ShowSpecialOne(row);
  return row;
}

void ScheduleDialogUI::ShowActPointPanel(Ref<ActPointPanelData> data) {
  auto points = static_cast<float>(data->curActPoint), most = static_cast<float>(data->maxActPoint);
  Widgets::SetText(m_root, "Label_CurActPoint", Str(data->curActPoint));
  // Both values are floats by now, so 45 of 100 gives 0.45 where whole numbers would give 0. A
  // maximum below 1 gives an empty bar instead of a division by zero.
  m_root->FindComponent<Slider>("Progress_ActPoint")->SetValue(most < 1 ? 0 : points / most);
  // The smaller count limits the loop. With 5 chests and 4 states, the fifth chest keeps the state
  // it had.
  int chests = std::min(data->giftStates.Count(), m_chests.Count());
  for (int i = 0; i < chests; ++i) m_chests[i]->SetState(data->giftStates[i]);
}

// The flag is kept for the touch that comes later, when OnGetAll decides by it whether to ask. It
// must therefore be passed anew whenever the claimable quests change.
void ScheduleDialogUI::EnbleGetAll(bool enable, bool givesExperience) {
  m_givesExperience = givesExperience;
  if (auto button = m_root->Find("Btn_GetAll")) button->SetActive(enable);
}

void ScheduleDialogUI::OnGetAll(Ref<GameObject>) {
  ClaimExperience(m_givesExperience, 2972, {this, [this] { m_uiEventCall(Event::GetAll, nullptr); }});
}

// --- Its windows.

void ScheduleDialogUI::ShowTaskDetail(Ref<TaskDetailData> data) {
  // Made under m_root at the first opening; later calls only fill it again.
  if (!m_detail) m_detail = New<TaskDetailPanelUI>(m_root, m_uiEventCall);
  m_detail->Show(data);
}
void ScheduleDialogUI::HideTaskDetail() {
  if (m_detail) m_detail->HideUI();
}
bool ScheduleDialogUI::IsPreviewing() const {
  // False both before the first preview, when there is no panel yet, and after the panel was
  // hidden.
  return m_preview && m_preview->IsShown();
}
void ScheduleDialogUI::PreviewActPointReward(Ref<TaskRewardsPanelData> data) {
  if (!m_preview) m_preview = New<TaskRewardsPanel>(m_root);
  m_preview->ShowTaskRewardsPanel(data);
}
