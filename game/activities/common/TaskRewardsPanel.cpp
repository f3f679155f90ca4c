/*
 * Fills a window that is built once, hidden, and then shown and hidden again as needed. Both ways
 * of showing it write their texts first and centre the points line last, because its width depends
 * on them.
 */
#include "game/activities/common/TaskRewardsPanel.h"

#include "engine/ui/Anchor.h"
#include "engine/ui/Label.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

TaskRewardsPanel::TaskRewardsPanel(Ref<GameObject> parent)
    : m_root(PubMethod::GetInstanceGObyPath("ScheduleDialog/ScheduleRewardsPanel", parent)),
      m_rewards(m_root->Find("RewardsList")) {
  for (const char* name : {"Btn_Close", "BlackMask"}) {
    AddBtnMsg(m_root, name, {this, [this](Ref<GameObject>) { Hide(); }});
  }
  m_root->SetActive(false);
}

void TaskRewardsPanel::ShowTaskRewardsPanel(Ref<TaskRewardsPanelData> data) {
  m_root->SetActive(true);
  Widgets::SetText(m_root, "Label_ActPoint", Str(data->actPoint, Lang(2993)));  // "points (behind a number)"
  m_rewards.Show(data->rewards);
  CentrePoints();
}

void TaskRewardsPanel::ShowTaskRewardsPanel(Ref<TaskRewardsPanelData> data, Text title, Text condition) {
  // This shows the window and the rewards; the lines below then replace its points text and hide
  // both children of the label, which belong to a number.
  ShowTaskRewardsPanel(data);
  Widgets::SetText(m_root, "Title", title);
  auto points = m_root->Find("Label_ActPoint");
  points->Get<Label>()->SetText(condition);
  for (int i : {0, 1}) points->Child(i)->SetActive(false);
  CentrePoints();
}

// With what stands before and behind them.
void TaskRewardsPanel::CentrePoints() {
  auto points = m_root->Find("Label_ActPoint");
  // The anchors come first, so that the bounds are measured with both children beside the new
  // text. A line from -40 to 100 has its middle at 30 and moves 30 to the left.
  for (int i : {0, 1}) points->Child(i)->Get<Anchor>()->Update();
  Bounds line = Widget::BoundsOf(points, m_root);
  points->SetLocalPosition(points->LocalPosition() - Vec3{(line.min.x + line.max.x) / 2, 0, 0});
}

bool TaskRewardsPanel::IsShown() const {
  return m_root && m_root->IsActive();
}
void TaskRewardsPanel::Hide() {
  if (m_root) m_root->SetActive(false);
}
void TaskRewardsPanel::Destroy() {
  // The reference is emptied before the object goes, so a later Hide, IsShown or Destroy finds
  // none and does nothing.
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}
