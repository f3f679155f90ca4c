#include "game/activities/common/GoalRow.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

GoalRow::GoalRow(Ref<GameObject> row) : m_row(row), m_rewards(row->Find("Con_Item")) {}

void GoalRow::Show(const Text& description, const List<Ref<GameClient::PlayerReward>>& rewards) {
  GetComponentByName<Label>(m_row, "Label_Description")->SetText(description);
  m_rewards.Show(rewards);
}

void GoalRow::ShowPart(const char* name, bool shows) const {
  if (auto part = m_row->Find(name)) part->SetActive(shows);
}

void GoalRow::SetState(ActivityMixRewardState state, const Text& progress, bool canGo) {
  using State = ActivityMixRewardState;
  bool isOpen = state == State::NotComplete;
  ShowPart("Button_Get", state == State::Complete);
  ShowPart("Button_Go", isOpen && canGo);
  ShowPart("Sprite_NotComplete", isOpen && !canGo);
  ShowPart("Sprite_Complete", state == State::Received);
  ShowPart("Label_Progress", isOpen && !progress.IsEmpty());
  if (auto label = GetComponentByName<Label>(m_row, "Label_Progress")) label->SetText(progress);
  if (auto plate = m_row->Get<Sprite>()) plate->SetSpriteName(state == State::Received ? "Row_Off" : "Row");
}

void GoalRow::WhenCollected(Callback<> collect) {
  ChangeBtnMsg(m_row->Find("Button_Get"), {this, [collect](Ref<GameObject>) { collect(); }});
}
void GoalRow::WhenGoing(Callback<> go) {
  ChangeBtnMsg(m_row->Find("Button_Go"), {this, [go](Ref<GameObject>) { go(); }});
}
