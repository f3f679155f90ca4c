/*
 * Fills a row with a goal, its rewards and its state. The constructor remembers where the tree has
 * placed the movable parts, and later calls compute positions from these and not from the current
 * ones, so a row can be filled again and again without drifting. SetState decides which button or
 * mark is seen and passes the progress on to ShowProgress, which also shifts the parts below it.
 */
#include "game/activities/common/GoalRow.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

GoalRow::GoalRow(Ref<GameObject> row, Names names)
    : m_row(row),
      m_names(names),
      m_rewards(row->Find(names.rewards)),
      m_place(row->Find(names.rewards)->LocalPosition()) {
  for (const char* name : {"Button_Go", "Sprite_NotComplete"}) {
    if (auto part = row->Find(name)) m_belowProgress.emplace_back(part, part->LocalPosition());
  }
}

void GoalRow::Show(const Text& description, const List<Ref<GameClient::PlayerReward>>& rewards) {
  Widgets::SetText(m_row, m_names.description, description);
  m_rewards.Show(rewards);
}

// Does nothing in a tree without "Con_Needed"; a tree that has it needs "Sprite_Arrow" too. Two
// things take 2 * 89 = 178, so the rewards start at 178 + 74 = 252 from their old place and the
// arrow stands at 178 - 7.5 = 170.5. With an empty list the arrow is hidden and the rewards return
// to their old place.
void GoalRow::ShowNeeded(const List<Ref<ItemNormalData>>& things) {
  auto place = m_row->Find("Con_Needed");
  if (!place) return;
  constexpr float apart = 89, arrow = 74;
  // Things() is null until the first Show, so the icons are made once and then used again.
  if (!m_needed.Things()) m_needed = RewardIcons(place);
  m_needed.Show(things);
  float width = apart * static_cast<float>(things.Count());
  ShowPart("Sprite_Arrow", things.Count());
  m_row->Find("Sprite_Arrow")->SetLocalPosition(m_place + Vec3{width - (apart - arrow) / 2, 0, 0});
  m_row->Find(m_names.rewards)->SetLocalPosition(m_place + Vec3{things.Count() ? width + arrow : 0, 0, 0});
}

void GoalRow::ShowPart(const char* name, bool shows) const {
  if (auto part = m_row->Find(name)) part->SetActive(shows);
}

// Reached, Taken and the two forms of Open exclude each other, so at most one of the four parts is
// shown. Progress given with a state other than Open is dropped; to show it there, call
// ShowProgress after this.
void GoalRow::SetState(RewardState::Code state, const Text& progress, bool canGo) {
  using State = RewardState::Code;
  bool isOpen = state == State::Open;
  ShowPart("Button_Get", state == State::Reached);
  ShowPart("Button_Go", isOpen && canGo);
  ShowPart("Sprite_NotComplete", isOpen && !canGo);
  ShowPart("Sprite_Complete", state == State::Taken);
  ShowProgress(isOpen ? progress : "");
  if (auto plate = m_row->Get<Sprite>()) plate->SetSpriteName(state == State::Taken ? "Row_Off" : "Row");
}

void GoalRow::ShowProgress(const Text& progress) {
  ShowPart(m_names.progress, !progress.IsEmpty());
  Widgets::SetText(m_row, m_names.progress, progress);
  // Without progress the parts move to the height 0 of their parent, into the room that it leaves;
  // with progress they go back to their remembered height.
  for (const auto& [part, place] : m_belowProgress)
    part->SetLocalPosition({place.x, progress.IsEmpty() ? 0 : place.y, 0});
}

void GoalRow::WhenCollected(Callback<> collect) {
  ChangeBtnMsg(m_row->Find("Button_Get"), {this, [collect](Ref<GameObject>) { collect(); }});
}
void GoalRow::WhenGoing(Callback<> go) {
  ChangeBtnMsg(m_row->Find("Button_Go"), {this, [go](Ref<GameObject>) { go(); }});
}
