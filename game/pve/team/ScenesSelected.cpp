/*
 * Builds the list of places a team can go to, each unfolding to the range of levels that fits the
 * player. ScenesSelected serves two screens: Show, for the goal panel, makes the range button at
 * once, while JoinTeamShou, for joining, leaves that to the unfolding. FindRange picks the range,
 * BtnLevelSelect hands it to the screen it was made for, and GoalButtons keeps the chosen place's
 * buttons marked. In the join screen, folding a place removes its range button and calls
 * ShowAllTeams.
 */
#include "game/pve/team/ScenesSelected.h"

#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/native/Client.h"
#include "game/native/config/SocialData.h"
#include "game/pve/team/SetUpGoalPanel.h"
#include "game/pve/team/TeamDataMap.h"
#include "game/pve/team/joinTeamSysUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

// --- What is chosen.

void GoalButtons::Add(int goal, Ref<GameObject> button) {
  m_buttons.emplace_back(goal, button);
  // Marks them all again with the choice made before, so a button added late gets the right look.
  Mark(m_chosen);
}

void GoalButtons::Mark(int goal) {
  m_chosen = goal;
  // Some were folded again, or belonged to a closed screen.
  std::erase_if(m_buttons, [](const auto& one) { return !one.second; });
  for (const auto& [id, button] : m_buttons)
    button->Get<Sprite>()->SetSpriteName(id == goal ? "tab1_1" : "Btn_Quiet");
}

// --- A range of levels.

BtnLevelSelect::BtnLevelSelect(Ref<GameObject> go) : m_gameObject(go) {
  AddBtnMsg(go, {this, &BtnLevelSelect::buttonClick});
}

void BtnLevelSelect::SetRange(int scene, int min, int max) {
  m_sceneId = scene;
  m_minLevel = min;
  m_maxLevel = max;
  for (const char* label : {"Label1", "Label2"})
    Widgets::SetText(m_gameObject, label, Lang(3200, {min, max}));  // "Lv.{0} to {1}"
}
void BtnLevelSelect::Show(int scenedId, int minLv, int maxLV, Ref<SetUpGoalPanel> goal) {
  SetRange(scenedId, minLv, maxLV);
  this->m_goal = goal;
}
void BtnLevelSelect::JoinShow(int scenedId, int minLv, int maxLV, Ref<joinTeamSysUI> sysui) {
  SetRange(scenedId, minLv, maxLV);
  this->m_sysUI = sysui;
}

void BtnLevelSelect::buttonClick(Ref<GameObject>) {
  // Show sets the one screen and JoinShow the other; the one left null is passed over.
  if (m_goal) m_goal->SetScenesIdAndLv(m_sceneId, m_minLevel, m_maxLevel);
  if (!m_sysUI) return;
  m_sysUI->scenesId = m_sceneId;
  m_sysUI->setLevelLimit(m_minLevel, m_maxLevel);
  m_sysUI->SetScenesId();
}

// --- A place.

ScenesSelected::ScenesSelected(Ref<GameObject> go)
    : m_gameObject(go), m_table(go->Find("Table")), m_arrow(go->Find("Sprite")) {
  AddBtnMsg(go, {this, &ScenesSelected::buttonClick});
}

void ScenesSelected::SetData(const Ref<TeamData>& place) {
  m_data = place;
  Widgets::SetText(m_gameObject, "Label1", place->scenesName.Trim());
}

void ScenesSelected::Show(Ref<TeamData> place, Ref<SetUpGoalPanel> goal) {
  SetData(place);
  Range range = FindRange();
  // Without a fitting range the place keeps its title, but gets no range button and isn't added to
  // the choices.
  if (!range.max) return;
  auto button = MakeTeamObject("BtnLevelSelect", m_table);
  New<BtnLevelSelect>(button)->Show(m_data->scenesID, range.min, range.max, goal);
  for (const auto& choice : {m_gameObject, button}) goal->choices.Add(m_data->scenesID, choice);
  goal->SetLimits(m_data->scenesID, range.min, range.max);
  m_table->Get<Layout>()->Reposition();
}

void ScenesSelected::JoinTeamShou(Ref<TeamData> place, Ref<joinTeamSysUI> screen) {
  SetData(place);
  m_sysUI = screen;
  m_tog = screen->Btn_AllActivity->Get<Toggle>();
  screen->choices.Add(m_data->scenesID, m_gameObject);
  if (screen->unfolded == m_data->scenesID) buttonClick(nullptr);  // as the player has left it
}

// Each bound that the player's level is below is told of as lacking.
ScenesSelected::Range ScenesSelected::FindRange() const {
  auto cell = GameClient::getTeamMatchCell(m_data->scenesID);
  auto player = GameClient::game_client_->player_;
  if (!cell || !player) return {};
  int level = player->player_level_, least = cell->min_lev_;
  int previous = 0;  // the bound before, which may be an empty slot
  // The bounds are upper ends, included in their range, and 0 is an empty slot. With a least level
  // of 20 and bounds 30 and 50, level 25 gets 20 to 30 from the first bound and level 35 gets 31
  // to 50. Level 60 falls through to the empty range, whose max of 0 the callers test.
  for (std::size_t i = 0; i < cell->lev_.size(); previous = cell->lev_[i++]) {
    int bound = cell->lev_[i];
    if (bound == 0) continue;
    if (level < least) {
      Toast(m_sysUI ? Lang(3198, {Str(m_data->scenesName, least)})  // "{0} is the level needed (a place's..."
                    : Str(m_data->scenesName, Lang(3199, {least})));  // "needs Lv.{0}"
      continue;
    }
    if (cell->lev_[0] >= level) return {least, cell->lev_[0]};
    if (i > 0 && previous < level && bound >= level) return {previous + 1, bound};
  }
  return {};
}

void ScenesSelected::Unfold(bool unfolds) {
  // Outlives this row: JoinTeamShou opens the place again by it when the list is rebuilt. 0 stands
  // for none.
  if (m_sysUI) m_sysUI->unfolded = unfolds ? m_data->scenesID : 0;
  m_table->SetActive(unfolds);
  m_arrow->SetLocalEuler({0, 0, unfolds ? 0.f : 180.f});
  m_table->Get<Layout>()->Reposition();  // first: the places below go by its size
  m_gameObject->Parent()->Get<Layout>()->Reposition();
}

void ScenesSelected::ShowTeamsAnywhere() {
  // Only JoinTeamShou sets the toggle, so in the goal panel folding just hides the range button.
  if (!m_tog) return;
  m_tog->SetValue(true);
  m_sysUI->ShowAllTeams();
  // The range button is made anew at the next unfolding; GoalButtons drops the dead one the next
  // time it marks.
  m_table->DestroyChildren();
}

void ScenesSelected::buttonClick(Ref<GameObject>) {
  m_isUnfolded = !m_isUnfolded;
  if (m_isUnfolded && m_sysUI) {
    Range range = FindRange();
    if (!range.max) return;
    auto button = MakeTeamObject("BtnLevelSelect", m_table);
    New<BtnLevelSelect>(button)->JoinShow(m_data->scenesID, range.min, range.max, m_sysUI);
    m_sysUI->choices.Add(m_data->scenesID, button);
  }
  if (!m_isUnfolded) ShowTeamsAnywhere();
  Unfold(m_isUnfolded);
}
