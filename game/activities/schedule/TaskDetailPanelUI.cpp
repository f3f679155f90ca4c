/*
 * Fills one reusable panel with the details of a quest and reports its buttons through the event
 * call given at construction. Show keeps the row, because the buttons take the quest id from it
 * when touched; it must run before they can be used. Closing is only reported: the panel stays
 * visible until its owner calls HideUI.
 */
#include "game/activities/schedule/TaskDetailPanelUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using Event = ScheduleDialogEventType;

// Members are initialised in the order of their declaration, so m_panel must stay declared before
// m_titlePlace and m_rewards, which are read from it.
TaskDetailPanelUI::TaskDetailPanelUI(Ref<GameObject> parent, ScheduleEventCall onDetailEvent)
    : m_onDetailEvent(onDetailEvent),
      m_panel(PubMethod::GetInstanceGObyPath("ScheduleDialog/ScheduleDetaliPanel", parent)),
      m_titlePlace(m_panel->Find("Label_Title")->LocalPosition()),
      m_rewards(m_panel->Find("RewardsGrid")) {
  for (const char* name : {"Btn_Close", "Btn_CloseBg"}) {
    AddBtnMsg(m_panel, name,
              {this, [this](Ref<GameObject>) { m_onDetailEvent(Event::CloseDetail, nullptr); }});
  }
  AddBtnMsg(m_panel, "Btn_GO",
            {this, [this](Ref<GameObject>) { m_onDetailEvent(Event::GoToClick, m_row->TaskId); }});
  AddBtnMsg(m_panel, "Btn_GetReward", {this, &TaskDetailPanelUI::OnGetReward});
}

void TaskDetailPanelUI::Show(Ref<TaskDetailData> data) {
  constexpr Vec3 withoutCount{0, -20, 0};
  m_panel->SetActive(true);
  m_row = data->row;
  Widgets::SetSprite(m_panel, "Sprite_TaskIcon", m_row->TaskIcon, data->TaskAtlas);

  bool counts = !m_row->TaskCount.IsEmpty();
  // Without a count the title's y is 20 less. The shift starts from the place stored at
  // construction, so it doesn't add up: a title at 50 goes to 30 however often Show runs, and back
  // to 50 with a count.
  m_panel->Find("Label_Title")->SetLocalPosition(counts ? m_titlePlace : m_titlePlace + withoutCount);
  m_panel->Find("Label_TaskCountPre")->SetActive(counts);
  m_panel->Find("Label_TaskCount")->SetActive(counts);
  Widgets::SetText(m_panel, "Label_Title", m_row->TitleContent);
  Widgets::SetText(m_panel, "Label_TaskCount", m_row->TaskCount);
  // "All day", "to"
  Widgets::SetText(
      m_panel, "Label_Time",
      data->StartTime.IsEmpty() ? Lang(2985) : Str("[32ffd1]", data->StartTime, Lang(2986), data->EndTime));
  Widgets::SetText(m_panel, "Label_LevelLimit", Str(data->LimitLevel));
  // One number label serves both kinds of limit; vipLimit changes only the caption beside it.
  Widgets::SetText(m_panel, "Label_LevelLimitDes", Lang(data->vipLimit ? 10012 : 2978));
  Widgets::SetText(m_panel, "Label_Exp", Str(m_row->exp));
  Widgets::SetText(m_panel, "Label_TaskContent", data->TaskContent);
  Widgets::SetText(m_panel, "Label_ActPoint", Str(m_row->ActPoint, Lang(2987)));  // "Activity points..."
  m_panel->Find("ActPoint")->SetActive(m_row->ActPoint > 0);
  m_panel->Find("Exp")->SetActive(m_row->exp > 0);
  // Comes after ActPoint and Exp are switched, so the grid is laid out by what is visible now.
  m_panel->FindComponent<Grid>("Gains")->Reposition();
  m_rewards.Show(data->RewardList);
  m_panel->Find("Btn_GO")->SetActive(data->showGoBtn);
  // Follows the state of the row, while Btn_GO follows a flag of its own in the data.
  m_panel->Find("Btn_GetReward")->SetActive(m_row->TaskState == EScheduleBoxState::CanGetReward);
}

// The id is copied at the touch, since Show may replace m_row before the claim runs.
void TaskDetailPanelUI::OnGetReward(Ref<GameObject>) {
  ClaimExperience(m_row->exp > 0, 2974,
                  {this, [this, id = m_row->TaskId] { m_onDetailEvent(Event::GetRewardClick, id); }});
}
