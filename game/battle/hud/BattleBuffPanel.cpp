/*
 * Lists the states of one unit in a window that grows with its rows, with health on request.
 * Refresh fills the texts and rows and then decides through Show whether there is anything to see.
 * Show lays out the table, fits the window to it and scrolls back to the start. StandBeside only
 * moves the window sideways and can be called apart from that.
 */
#include "game/battle/hud/BattleBuffPanel.h"

#include <algorithm>

#include "abi/HeroRecords.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "game/core/Changes.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

void FillRow(const Ref<GameObject>& row, const Ref<BuffStateData>& state) {
  const Color helps = {133 / 255.f, 216 / 255.f, 1, 1}, harms = {1, 58 / 255.f, 104 / 255.f, 1};
  row->FindComponent<Sprite>("BuffIcon")->SetSpriteName(state->m_strIcon);
  Widgets::SetText(row, "BuffName", state->m_strName);
  auto rounds = row->FindComponent<Label>("BuffTime");
  // A state with no rounds to count shows no time at all.
  rounds->Owner()->SetActive(state->m_nRound >= 1);
  rounds->SetText(Lang(1165, {state->m_nRound}));  // "{0} turns left"
  auto description = row->FindComponent<Label>("BuffDescript");
  description->SetText(state->m_strDesc);
  // Only the value 1 gets the harmful colour; any other counts as helpful.
  description->SetColor(state->m_isDebuff == 1 ? harms : helps);
}

}  // namespace

BattleBuffPanel::BattleBuffPanel(Ref<GameObject> buffPanel)
    : m_buffPanel(buffPanel), m_list(buffPanel->Find("BuffList")) {
  VNCommonFunc::AddBtnMsg(m_buffPanel, "Black", {this, [this] { Show(false); }});
  Show(false);
}

void BattleBuffPanel::Follow(const Callback<>& fill) {
  ::Follow(m_buffPanel, fill);
}

void BattleBuffPanel::Refresh(Ref<SkillBuffData> buff, List<Ref<BuffStateData>> states, bool showHp,
                              Text name, Text element) {
  // Without data the window closes and keeps its old contents unseen.
  if (!buff) return Show(false);
  Widgets::SetText(m_buffPanel, "Label_Name", name);
  m_buffPanel->FindComponent<Sprite>("Sprite_Element")->SetSpriteName(element);
  m_buffPanel->Find("HeroProperty")->SetActive(showHp);
  Widgets::SetText(m_buffPanel, "Label_Hp", Str(buff->m_nCurHP, "/", buff->m_nMaxHP));

  bool hasRows = false;
  int count = states ? states.Count() : 0;
  // Rows are only ever added, and kept for the next unit. If one can't be made, the states that
  // have a row are still shown.
  while (m_buffs.Count() < count) {
    auto row = PubMethod::GetInstanceGObyPath("FieldSys/BuffItem", m_list);
    if (!row) break;
    m_buffs.Add(row);
  }
  for (int i = 0; i < m_buffs.Count(); ++i) {
    // An empty entry hides its row, as do places past the end of the list.
    bool isFilled = i < count && states[i];
    m_buffs[i]->SetActive(isFilled);
    if (isFilled) FillRow(m_buffs[i], states[i]);
    hasRows |= isFilled;
  }
  Widgets::Show(m_buffPanel, "NoStates", !hasRows);
  // Without rows the window opens only for the health, so that is the only time NoStates can be
  // seen.
  Show(hasRows || showHp);
}

void BattleBuffPanel::Show(bool show) {
  if (!m_buffPanel) return;
  m_buffPanel->SetActive(show);
  if (!show) return;
  // The order matters: ReSize measures the rows, so the table must have placed them, and scrolling
  // back needs the final window.
  m_list->Get<Table>()->Reposition();
  ReSize();
  m_list->Get<ScrollView>()->ResetPosition();
}

// At his right while there is room, and never on the order of turns.
void BattleBuffPanel::StandBeside(float x) {
  constexpr float away = 255, leftmost = -36, rightmost = 424, atHisLeftFrom = 200;
  // 100 gives 355 and 400 gives 145; 190 would give 445 and is held at 424, 200 would give -55 and
  // is held at -36.
  float place = x < atHisLeftFrom ? x + away : x - away;
  m_buffPanel->SetLocalPosition({std::clamp(place, leftmost, rightmost), 0, 0});
}

// The window is as high as its rows, within limits; more of them scroll.
void BattleBuffPanel::ReSize() {
  constexpr int width = 420, least = 70, most = 250, around = 10;
  int rows = static_cast<int>(m_list->Get<ScrollView>()->GetContentBounds().Size().y);
  // Rows of 120 give a height of 130, rows of 20 the least, 70, and rows of 400 the most, 250.
  int height = std::clamp(rows + around, least, most);
  m_buffPanel->FindComponent<Sprite>("Sprite_WinBg")->SetHeight(height);
  // The window hangs down from its top edge, so its middle lies half its height below zero.
  Vec2 middle = {0, static_cast<float>(-height) / 2};
  m_list->Get<Panel>()->SetClipSize({width, static_cast<float>(height - 10)});
  m_list->Get<Panel>()->SetClipCentre(middle);
  if (auto drag = m_buffPanel->FindComponent<BoxCollider2D>("DragCollider")) {
    drag->SetSize({width, static_cast<float>(height)});
    drag->SetOffset(middle);
  }
}
