/*
 * Draws the vault screen and forwards its clicks to ActivitySceneSys, which decides what they do.
 * SetActivityScenePanel has to come first: it gives the tabs their scene numbers and keeps the
 * last open stage, on which PlayScenePanelTween and ToLastStage depend. The drop dialog is part of
 * the same prefab and is filled on request.
 */
#include "game/pve/vaults/ActivitySceneSysUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenPosition.h"
#include "game/pve/preparation/BossIntroduceDialogMgr.h"
#include "game/pve/vaults/ActivitySceneSys.h"
#include "game/pve/vaults/ActivitySceneSysDropDialog.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

namespace {

void ShowText(const Ref<GameObject>& root, const char* name, const Text& text, bool show = true) {
  auto label = root->FindComponent<Label>(name);
  label->SetText(text);
  label->Owner()->SetActive(show);
}

}  // namespace

ActivityBossInfo::ActivityBossInfo(Ref<GameObject> tab, Ref<ActivitySceneSys> callBack)
    : m_bossInfo(tab), m_tweenPos(tab->Get<TweenPosition>()) {
  // Keeps the tab still until PlayTween switches the tween on.
  m_tweenPos->SetEnabled(false);
  AddBtnMsg(tab, {this, [=, this] { callBack->OnClickScene(m_sceneID); }});
}

// An empty m_openTime means open. The name has two labels in different positions: one is shown
// together with the opening text, the other alone when the tab is open.
void ActivityBossInfo::SetActivityBossData(const ActivityBossData& data) {
  m_sceneID = data.m_sceneID;
  Widgets::SetSprite(m_bossInfo, "Texture_BossTex", data.spriteName, data.atlas);
  bool isOpen = data.m_openTime.IsEmpty();
  ShowText(m_bossInfo, "Label_BossName", data.m_bossName, !isOpen);
  ShowText(m_bossInfo, "Label_OpenTime", data.m_openTime, !isOpen);
  ShowText(m_bossInfo, "BossNameOpenedPosition", data.m_bossName, isOpen);
}

void ActivityBossInfo::PlayTween(int currentSceneID) {
  bool isChosen = m_sceneID == currentSceneID;
  m_tweenPos->SetEnabled(true);
  // The chosen tab plays with false and the others with true, so the pose that stands out lies in
  // the false direction of the tween.
  m_tweenPos->Play(!isChosen);
  m_bossInfo->FindComponent<Sprite>("Sprite_TabBg")->SetSpriteName(isChosen ? "Raised_Chosen" : "Raised");
}

ActivitySceneSysUI::ActivitySceneSysUI(Ref<ActivitySceneSys> callBack)
    : UIBase("ActivitySceneSysPrefab/ActivitySceneSys"),
      m_dropDialog(New<ActivitySceneSysDropDialog>(m_root->Find("DropDialog"))) {
  m_activityFieldsList = MysteryFieldInfoUI::AllIn(m_root->Find("Grid"),
                                                   {this, [=](int field) { callBack->OnClickField(field); }});
  // The number of tabs is set by the prefab, not by the data.
  for (const auto& tab : m_root->Find("ActivityBossTypes")->Children())
    m_activityBossList.Add(New<ActivityBossInfo>(tab, callBack));
  AddBtnMsg(m_root, "Button_Back", {this, [=] { callBack->OnBackBtn(); }});
  AddBtnMsg(m_root, "Button_Info", {this, [=] { callBack->OnInfoBtn(); }});
  for (const char* button : {"Button_BossInfo", "Button_BossInfo2"})
    AddBtnMsg(m_root, button, {this, [] { BossIntroduceDialogMgr::GetInstance()->Show(); }});
}

void ActivitySceneSysUI::SetActivityScenePanel(const List<MysterySceneFieldData>& fields,
                                               const List<ActivityBossData>& bosses, Text openDes,
                                               Text remainCount) {
  m_lastStage = MysteryFieldInfoUI::Show(m_activityFieldsList, fields);
  // The shorter list sets the limit; tabs without data keep what they had.
  for (int i = 0; i < std::min(bosses.Count(), m_activityBossList.Count()); ++i)
    m_activityBossList[i]->SetActivityBossData(bosses[i]);
  ShowText(m_root, "Label_OpenDes", openDes);
  // The background gives way to the opening text, so one of the two is seen at a time.
  m_root->Find("Sprite_Background")->SetActive(openDes.IsEmpty());
  ShowText(m_root, "RemainFightCount", remainCount);
}

void ActivitySceneSysUI::ToLastStage() {
  auto view = m_root->FindComponent<ScrollView>("ActivityScenes");
  // Back to the start first, so the move to the stage does not depend on how far the list was
  // scrolled for the former scene.
  view->ResetPosition();
  view->ShowSpecialOne(m_lastStage);
}

void ActivitySceneSysUI::PlayScenePanelTween(int currentSceneID) {
  for (const auto& boss : m_activityBossList) boss->PlayTween(currentSceneID);
}

void ActivitySceneSysUI::ShowDialog(const List<ActivitySceneSysDropInfoData>& drops) {
  m_dropDialog->ShowDialog(drops);
}
