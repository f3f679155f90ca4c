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

SetUpGoalPanel::SetUpGoalPanel(Ref<GameObject> go) : gameObject(go) {
  for (const char* stepper : {"minLvJia", "minLvJian", "maxLvJia", "maxLvJian"})
    AddBtnMsg(go, stepper, {this, &SetUpGoalPanel::LevelLimit});
  AddBtnMsg(go, "Btn_Back", {this, [this](Ref<GameObject>) { OnDestroy(); }});
  AddBtnMsg(go, "Btn_AllActivity", {this, [this](Ref<GameObject>) { SetScenesIdAndLv(0, 0, 0); }});
  AddBtnMsg(go, "IsAutomatch", {this, &SetUpGoalPanel::OnAutomatch});
  AddBtnMsg(go, "Btn_ok", {this, &SetUpGoalPanel::OnOk});
  go->SetActive(false);
  choices.Add(0, go->Find("Btn_AllActivity"));
  SetLabelName();
}

void SetUpGoalPanel::SetLabelName() {
  SetCaptions(gameObject, {{"Btn_ok", 3171}});
  SetTexts(gameObject, {{"FirstLabel", 3172},
                        {"SecondLabel", 3173},
                        {"ThirdLabel", 3174},
                        {"FourthLabel", 3175},
                        {"FixthLabel", 3176},
                        {"SixthLabel", 3177},
                        {"MinLv", 3178},
                        {"MaxLv", 3179},
                        {"limit", 3180},
                        {"time", 3181}});
}

void SetUpGoalPanel::Show() {
  gameObject->SetActive(true);
  auto team = TeamSysMgr::GetInstance();
  SetScenesIdAndLv(team->sceneID, team->minLv, team->maxLv);
  auto goals = VNLocalDataManager::GetLocalDataMap<TeamDataMap>();
  if (!goals) return;
  auto buttons = gameObject->Find("BtnsTable");
  buttons->DestroyChildren();
  for (int id = 1; id <= goals->GetCount(); ++id) {
    auto button = New<ScenesSelected>(MakeTeamObject("Btn_Scenes", buttons));
    if (auto goal = goals->GetDataByID(id)) button->Show(goal, Ref<SetUpGoalPanel>(this));
  }
  buttons->Get<Layout>()->Reposition();
}

void SetUpGoalPanel::LevelLimitLabelShow() {
  constexpr int none = 2101;
  bool isLimited = maxLv > 0;  // any goal isn't
  Widgets::SetText(gameObject, "minLabel", isLimited ? Str(minLv) : Lang(none));
  Widgets::SetText(gameObject, "maxLabel", isLimited ? Str(maxLv) : Lang(none));
  for (const char* part :
       {"minLvJia", "minLvJian", "FourthLabel", "maxLvJia", "maxLvJian", "FixthLabel", "limit", "Label_Limit"})
    Widgets::Show(gameObject, part, isLimited);
}

void SetUpGoalPanel::SetScenesIdAndLv(int scenesId, int min, int max) {
  sceneId = scenesId;
  minLv = minLvLimit = min;
  maxLv = maxLvLimit = max;
  choices.Mark(sceneId);
  LevelLimitLabelShow();
}

void SetUpGoalPanel::SetLimits(int scenesId, int min, int max) {
  if (scenesId != sceneId) return;
  minLvLimit = std::min(min, minLv);
  maxLvLimit = std::max(max, maxLv);
}

void SetUpGoalPanel::LevelLimit(Ref<GameObject> button) {
  const Text& name = button->Name();
  if (name == "minLvJia") {
    minLv < maxLv ? void(++minLv) : Toast(3183);
  } else if (name == "minLvJian") {
    minLv > minLvLimit ? void(--minLv) : Toast(3184);
  } else if (name == "maxLvJia") {
    maxLv < maxLvLimit ? void(++maxLv) : Toast(3185);
  } else {
    maxLv > minLv ? void(--maxLv) : Toast(3186);
  }
  LevelLimitLabelShow();
}

void SetUpGoalPanel::OnAutomatch(Ref<GameObject> button) {
  button->Find("Sprite")->SetActive(++isSelected % 2 != 0);
}

void SetUpGoalPanel::OnOk(Ref<GameObject>) {
  if (sceneId == 0) return Toast(3182);
  int searches = isSelected % 2;
  TeamSysMgr::GetInstance()->ChangeAutomatch(searches != 0);
  VornCore::HandleGMCmd(Str("team_auto_match 1 ", searches, " ", sceneId, " ", minLv, " ", maxLv));
  OnDestroy();
}

void SetUpGoalPanel::OnDestroy() {
  Destroy(gameObject);
}
