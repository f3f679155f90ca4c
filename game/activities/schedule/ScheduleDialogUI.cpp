#include "game/activities/schedule/ScheduleDialogUI.h"

#include "engine/ui/DragScroll.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenRotation.h"
#include "game/activities/TaskRewardsPanel.h"
#include "game/activities/schedule/TaskDetailPanel.h"
#include "game/core/VornCore.h"
#include "game/pve/prepare/FullExpReminder.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using State = EScheduleBoxState;

namespace {

constexpr struct {
  const char *toggle, *hint;
  ScheduleDialogType type;
  int name;
} tabs[] = {{"Toggle_DailyTask", "Sprite_TaskHint", ScheduleDialogType::DailyTask, 2962},
            {"Toggle_TimeLimit", "Sprite_TimeLimitHint", ScheduleDialogType::TimeLimit, 2963},
            {"Toggle_Soon", nullptr, ScheduleDialogType::Soon, 2964}};

}  // namespace

void ClaimExperience(bool givesAny, int question, Callback<> claim) {
  givesAny ? RemindOfFullExp(question, claim) : claim();
}

// --- A row.

ScheduleBoxUI::ScheduleBoxUI(Ref<GameObject> row) : m_row(row) {
  AddBtnMsg(row, {this, [this](Ref<GameObject>) { m_callback->OnDetail(m_data); }});
  AddBtnMsg(row, "Btn_GO", {this, [this](Ref<GameObject>) { m_callback->OnGoTo(m_data->TaskId); }});
  AddBtnMsg(row, "Btn_ReGetReward",
            {this, [this](Ref<GameObject>) { m_callback->OnReGetReward(m_data->TaskId); }});
  AddBtnMsg(row, "Btn_GetReward", {this, [this](Ref<GameObject>) {
                                     ClaimExperience(m_data->exp > 0, 2973,
                                                     {this, [callback = m_callback, id = m_data->TaskId] {
                                                        callback->OnGetReward(id);
                                                      }});
                                   }});
  GetComponentByName<Label>(row->Find("ActPoint"), "Label")->SetText(Str(Lang(2987), "  "));
  GetComponentByName<Label>(row->Find("Exp"), "Label")->SetText(Str(Lang(2988), "  "));
}

void ScheduleBoxUI::SetText(const char* label, const Text& text) {
  GetComponentByName<Label>(m_row, label)->SetText(text);
}

void ScheduleBoxUI::Show(Ref<ScheduleBoxData> data, IScheduleCallBack* callback) {
  m_data = data;
  m_callback = callback;
  State state = data->TaskState;
  auto icon = GetComponentByName<Sprite>(m_row, "Sprite_TaskIcon");
  icon->SetAtlas(data->TaskAtlas);
  icon->SetSpriteName(data->TaskIcon);
  SetText("Label_TitleContent", data->TitleContent);
  SetText("Label_TaskCount", data->TaskCount);
  SetText("Label_Limit", data->LimitContent);
  SetText("Label_ActPoint", Str(data->ActPoint));
  SetText("Label_Cost", Str(data->cost));
  SetText("Label_Exp", Str(data->exp));
  Show("Btn_GetReward", state == State::CanGetReward);
  Show("Btn_GO", state == State::ChangeSys);
  Show("Btn_ReGetReward", state == State::ReGetReward);
  Show("Sprite_Complete", state == State::Complete);
  Show("Label_Limit", state == State::Soon || state == State::Default);
  Show("Label_TaskCount", state != State::CanGetReward && state != State::Complete);
  Show("Exp", data->exp > 0);
  if (auto shine = m_row->Find("Btn_GetReward")->First<TweenRotation>()) shine->ResetToBeginning();
  if (auto plate = m_row->Get<Sprite>()) plate->SetSpriteName(state == State::Complete ? "Row_Off" : "Row");
}

// --- The screen.

ScheduleDialogUI::ScheduleDialogUI(IScheduleCallBack* callback)
    : m_callback(callback),
      m_root(PubMethod::GetInstanceGObyPath("ScheduleDialog/ScheduleDialog",
                                            VornCore::GetIntance()->GetUICameraGO())),
      m_rows(m_root->Find("Panel_TaskList"), PubMethod::Template("ScheduleDialog/ScheduleBox")) {
  for (auto& tab : tabs) {
    auto toggle = m_root->Find(tab.toggle);
    AddBtnMsg(toggle, {this, [this, type = tab.type](Ref<GameObject>) { m_callback->OnTab(type); }},
              Trigger::OnClick, AudioType::TabChange);
    SetTexts(toggle, {{"Label_Name", tab.name}});
  }
  AddBtnMsg(m_root, "Button_Back", {this, [this](Ref<GameObject>) { m_callback->OnBack(); }});
  AddBtnMsg(m_root, "Btn_GetAll", {this, &ScheduleDialogUI::OnGetAll}, Trigger::OnClick,
            AudioType::TabChange);
  EnbleGetAll(false);
  auto chests = m_root->Find("Gifts");
  for (int i = 0; i < chests->ChildCount(); ++i) {
    auto chest = New<RewardChest>(chests->Child(i));
    chest->WhenTouched({this, [this, i] { m_callback->OnChest(i); }});
    m_chests.Add(chest);
  }
  SetTexts(m_root, {{"Label_RefreshTime", 2966},
                    {"Label_1001", 2967},
                    {"Label_1002", 2968},
                    {"Label_1003", 2969},
                    {"Label_1004", 2970},
                    {"Label_1005", 2971}});
  SetTexts(m_root->Find("Btn_GetAll"), {{"Label_GO", 2965}});
}
ScheduleDialogUI::~ScheduleDialogUI() = default;

void ScheduleDialogUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void ScheduleDialogUI::ShowTab(ScheduleDialogType type) {
  for (auto& tab : tabs) {
    if (tab.type == type) GetComponentByName<Toggle>(m_root, tab.toggle)->SetValue(true);
  }
}

void ScheduleDialogUI::ShowHints(bool daily, bool timeLimited) {
  m_root->Find(tabs[0].hint)->SetActive(daily);
  m_root->Find(tabs[1].hint)->SetActive(timeLimited);
}

void ScheduleDialogUI::ShowRows(const List<Ref<ScheduleBoxData>>& rows) {
  constexpr int fitting = 6;
  m_givesExperience = false;
  m_rows.Show(rows, [&](ScheduleBoxUI& box, const Ref<ScheduleBoxData>& row) {
    box.Show(row, m_callback);
    for (auto drag : box.Object()->All<DragScroll>()) drag->SetEnabled(rows.Count() > fitting);
    m_givesExperience |= row->TaskState == State::CanGetReward && row->exp > 0;
  });
  m_root->Find("Label_Nothing")->SetActive(rows.Count() == 0);
}

Ref<GameObject> ScheduleDialogUI::BringIntoView(int index) {
  if (index < 0 || index >= m_rows.Count()) return nullptr;
  auto row = m_rows[index]->Object();
  m_root->Find("Panel_TaskList")->Get<ScrollView>()->ShowSpecialOne(row);
  return row;
}

void ScheduleDialogUI::ShowPoints(int points, int most, const List<RewardChest::State>& chests) {
  GetComponentByName<Label>(m_root, "Label_CurActPoint")->SetText(Str(points));
  auto bar = m_root->FindComponent<Slider>("Progress_ActPoint");
  bar->SetValue(most < 1 ? 0 : static_cast<float>(points) / static_cast<float>(most));
  for (int i = 0; i < std::min(chests.Count(), m_chests.Count()); ++i) m_chests[i]->SetState(chests[i]);
}

void ScheduleDialogUI::EnbleGetAll(bool enable) {
  if (auto button = m_root->Find("Btn_GetAll")) button->SetActive(enable);
}

void ScheduleDialogUI::OnGetAll(Ref<GameObject>) {
  ClaimExperience(m_givesExperience, 2972, {this, [this] { m_callback->OnGetAll(); }});
}

// --- Its windows.

void ScheduleDialogUI::ShowTaskDetail(Ref<TaskDetailData> data) {
  if (!m_detail) m_detail = New<TaskDetailPanel>(m_root, m_callback);
  m_detail->Show(data);
}
void ScheduleDialogUI::HideTaskDetail() {
  if (m_detail) m_detail->HideUI();
}
void ScheduleDialogUI::PreviewActPointReward(Ref<TaskRewardsPanelData> data) {
  if (!m_preview) m_preview = New<TaskRewardsPanel>(m_root);
  m_preview->ShowTaskRewardsPanel(data);
}
