/*
 * Lets the leader choose a goal and a range of levels, and sends both in one command when Btn_ok
 * is pressed. Show takes the present goal from TeamSysMgr and makes a button for each place of
 * TeamDataMap; choosing a goal goes through SetScenesIdAndLv, and the four steppers then move the
 * levels within the limits. The choice stays in this panel until OnOk, so leaving by Btn_Back
 * sends nothing.
 */
#include "game/pve/team/SetUpGoalPanel.h"

#include "engine/ui/Layout.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/pve/team/TeamDataMap.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

SetUpGoalPanel::SetUpGoalPanel(Ref<GameObject> go) : m_gameObject(go) {
  for (const char* stepper : {"minLvJia", "minLvJian", "maxLvJia", "maxLvJian"})
    AddBtnMsg(go, stepper, {this, &SetUpGoalPanel::LevelLimit});
  AddBtnMsg(go, "Btn_Back", {this, [this](Ref<GameObject>) { OnDestroy(); }});
  AddBtnMsg(go, "Btn_AllActivity", {this, [this](Ref<GameObject>) { SetScenesIdAndLv(0, 0, 0); }});
  AddBtnMsg(go, "IsAutomatch", {this, &SetUpGoalPanel::OnAutomatch});
  AddBtnMsg(go, "Btn_ok", {this, &SetUpGoalPanel::OnOk});
  go->SetActive(false);
  choices.Add(0, go->Find("Btn_AllActivity"));
}

void SetUpGoalPanel::Show() {
  m_gameObject->SetActive(true);
  auto team = TeamSysMgr::GetInstance();
  // The goal is set before the buttons are made, since SetLimits ignores every place but the
  // chosen one.
  SetScenesIdAndLv(team->sceneID, team->minLv, team->maxLv);
  auto goals = VNLocalDataManager::GetLocalDataMap<TeamDataMap>();
  if (!goals) return;
  auto buttons = m_gameObject->Find("BtnsTable");
  buttons->DestroyChildren();
  for (int id = 1; id <= goals->GetCount(); ++id) {
    auto button = New<ScenesSelected>(MakeTeamObject("Btn_Scenes", buttons));
    if (auto goal = goals->GetDataByID(id)) button->Show(goal, Ref<SetUpGoalPanel>(this));
  }
  buttons->Get<Layout>()->Reposition();
}

void SetUpGoalPanel::LevelLimitLabelShow() {
  constexpr int none = 2101;
  // A maximum of 0, as Btn_AllActivity sets it, hides the steppers and puts a text in place of
  // both numbers.
  bool isLimited = m_maxLevel > 0;  // any goal isn't
  Widgets::SetText(m_gameObject, "minLabel", isLimited ? Str(m_minLevel) : Lang(none));
  Widgets::SetText(m_gameObject, "maxLabel", isLimited ? Str(m_maxLevel) : Lang(none));
  for (const char* part : {"minLvJia", "minLvJian", "FourthLabel", "maxLvJia", "maxLvJian", "FixthLabel",
                           "limit", "Label_Limit"})
    Widgets::Show(m_gameObject, part, isLimited);
}

// The limits start as the chosen range itself: after 30 to 50 the steppers can only narrow it,
// until SetLimits widens the limits.
void SetUpGoalPanel::SetScenesIdAndLv(int scenesId, int min, int max) {
  m_sceneId = scenesId;
  m_minLevel = m_minLvLimit = min;
  m_maxLevel = m_maxLvLimit = max;
  choices.Mark(m_sceneId);
  LevelLimitLabelShow();
}

// The limits never cut off the present levels: with m_minLevel at 20, a min of 30 leaves the lower
// limit at 20.
void SetUpGoalPanel::SetLimits(int scenesId, int min, int max) {
  if (scenesId != m_sceneId) return;
  m_minLvLimit = std::min(min, m_minLevel);
  m_maxLvLimit = std::max(max, m_maxLevel);
}

// The two levels may meet but not cross, so at 40 to 40 both minLvJia and maxLvJian only show
// their toast.
void SetUpGoalPanel::LevelLimit(Ref<GameObject> button) {
  const Text& name = button->Name();
  if (name == "minLvJia") {
    m_minLevel < m_maxLevel ? void(++m_minLevel) : Toast(3183);  // "The lowest level can't pass the highest"
  } else if (name == "minLvJian") {
    m_minLevel > m_minLvLimit ? void(--m_minLevel) : Toast(3184);  // "It can't go lower"
  } else if (name == "maxLvJia") {
    m_maxLevel < m_maxLvLimit ? void(++m_maxLevel) : Toast(3185);  // "It can't go higher"
  } else {
    m_maxLevel > m_minLevel ? void(--m_maxLevel) : Toast(3186);  // "The highest level can't go below the..."
  }
  LevelLimitLabelShow();
}

void SetUpGoalPanel::OnAutomatch(Ref<GameObject> button) {
  m_searches = !m_searches;
  button->Find("Sprite")->SetActive(m_searches);
}

void SetUpGoalPanel::OnOk(Ref<GameObject>) {
  if (m_sceneId == 0) return Toast(3182);  // "Choose a goal first"
  TeamSysMgr::GetInstance()->ChangeAutomatch(m_searches);
  // With the search on, scene 5 and levels 30 to 50 this sends "team_auto_match 1 1 5 30 50".
  VornCore::HandleGMCmd(
      Str("team_auto_match 1 ", m_searches ? 1 : 0, " ", m_sceneId, " ", m_minLevel, " ", m_maxLevel));
  OnDestroy();
}

void SetUpGoalPanel::OnDestroy() {
  Destroy(m_gameObject);
}
