/*
 * Connects the widgets of the line-up screen with the system behind it. Clicks go out through
 * m_callBack, and what is to be shown comes back in through the setters, which pass slots to
 * FormationPanel and heroes to HeroPanel. Some parts exist only on some screens, so the skip
 * button, the team toggles and the enemy row are checked before use. Tips and the countdown share
 * one label, and Uninitiate ends the object's use.
 */
#include "game/battle/formation/FormationSysUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Toggle.h"
#include "game/battle/formation/FormationInfo.h"
#include "game/battle/formation/FormationPanel.h"
#include "game/battle/formation/FormationSysPredefine.h"
#include "game/battle/formation/HeroPanel.h"
#include "game/family/citywar/FamilyBigWarTeamUI.h"
#include "game/ui/Say.h"
#include "game/ui/TellSeconds.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using VNCommonFunc::AddBtnMsg;

FormationSysUI::FormationSysUI(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack)
    : m_formationSysUI(screen),
      m_callBack(callBack),
      m_formationPanel(New<FormationPanel>(screen, callBack)),
      m_heroPanel(New<HeroPanel>(screen, callBack)),
      m_expeditionTips(screen->FindComponent<Label>("Label_Tips")),
      m_skipHeroOpBtn(screen->Find("Btn_SkipHeroOp")),
      m_BarbarianTeamGo(screen->Find("BarbarianTeamGo")) {
  BindTeams();
  AddBtnMsg(screen, FormationSysPredefine::m_backBtn, {this, [this] { m_callBack->BackToLastSys(); }});
  AddBtnMsg(screen, FormationSysPredefine::m_fightBtn, {this, [this] { m_callBack->StartBattle(); }});
  if (m_skipHeroOpBtn) AddBtnMsg(m_skipHeroOpBtn, {this, [this] { m_callBack->OnSkipOpClick(); }});
  AddBtnMsg(screen, "Sprite_PanelBg", {this, [this] { m_callBack->ClickCancel(); }});
  // Both buttons end in the same operation: true places heroes, false takes them off.
  AddBtnMsg(screen, "Button_UpDown", {this, [this] { m_callBack->OnUpDownClick(true); }});
  AddBtnMsg(screen, "Button_TakeOff", {this, [this] { m_callBack->OnUpDownClick(false); }});
}

// Team numbers are sent from 1, by the order of the toggles among their parent's children, while
// ShowTeams takes an index from 0: the second toggle sends 2 and is shown as chosen by 1.
void FormationSysUI::BindTeams() {
  if (!m_BarbarianTeamGo) return;
  auto toggles = m_BarbarianTeamGo->Find("toggles")->Children();
  for (int i = 0; i < toggles.Count(); ++i)
    AddBtnMsg(toggles[i], {this, [this, i] { m_callBack->OnBarbarianTeamClick(i + 1); }});
  AddBtnMsg(m_BarbarianTeamGo, "PlotGo", {this, [this] { m_callBack->OnShowPlotPanel(); }});
}

void FormationSysUI::OnlyStores() {
  Widgets::SetText(m_formationSysUI->Find(FormationSysPredefine::m_fightBtn), "Label", Lang(447));  // "Done"
}

// The screen, not the list, sets how many boxes there are: the loop ends at the first missing
// name. With five boxes and three enemies, Enemy0 to Enemy2 are filled and the other two get null
// data; enemies beyond the last box are not shown.
void FormationSysUI::ShowEnemies(const List<Ref<FormationInfo>>& enemies) {
  auto row = m_formationSysUI->Find("Enemies");
  if (!row) return;
  row->SetActive(enemies.Count() > 0);
  for (int i = 0; auto box = row->Find(Str("Enemy", i)); ++i) {
    auto head = New<NormalCardHeadUI>(box);
    head->SetData(i < enemies.Count() ? enemies[i]->m_cardData : nullptr, false);
    if (i < enemies.Count()) Widgets::SetSprite(box, "Sprite_Element", enemies[i]->m_elementSpriteName);
  }
}

// The countdown is stopped first, since its finishCall must not run on a screen that is being
// taken down. The panels let go of their rows before the screen object goes, and the cleared
// m_formationSysUI makes a second call return at once.
void FormationSysUI::Uninitiate() {
  if (!m_formationSysUI) return;
  m_formationSysUI->Get<Panel>()->StopAllTasks();
  m_formationPanel->Destory();
  m_heroPanel->Destory();
  if (m_famBigWarTeamUI) m_famBigWarTeamUI->Destroy();
  m_famBigWarTeamUI = nullptr;
  m_callBack = nullptr;
  m_formationSysUI->Destroy();
  m_formationSysUI = nullptr;
}

void FormationSysUI::SetFormationPanelInfo(List<Ref<FormationHeroInfoData>> dataList, int fightNum) {
  m_formationPanel->SetFormationPanelInfo(dataList, fightNum);
}
void FormationSysUI::SetHeroPanelInfo(List<Ref<FormationHeroInfoData>> dataList, bool resetPosition,
                                      int index, Callback<int> reposFinishCall) {
  m_heroPanel->SetCardInfo(dataList, resetPosition, index, reposFinishCall);
}
void FormationSysUI::SetSelectBtns(Text name) {
  m_heroPanel->SetSelectBtns(name);
}
void FormationSysUI::SetHeroSkipCheckState(bool isCheck) {
  if (m_skipHeroOpBtn) m_skipHeroOpBtn->Find(FormationSysPredefine::m_check)->SetActive(isCheck);
}
void FormationSysUI::EnableSkipHeroOpBtn(bool enable) {
  if (m_skipHeroOpBtn) m_skipHeroOpBtn->SetActive(enable);
}
void FormationSysUI::ShowTeams(int chosen) {
  if (!m_BarbarianTeamGo) return;
  m_BarbarianTeamGo->SetActive(true);
  m_BarbarianTeamGo->Find("toggles")->Children()[chosen]->Get<Toggle>()->SetValue(true);
  Widgets::Show(m_formationSysUI, "Label_Title", false);  // the teams stand there
}

// An empty text also gives the list the room of the tip. While a countdown runs, its next call
// writes over a text set here.
void FormationSysUI::ShowTips(Text tipsStr) {
  m_expeditionTips->SetText(tipsStr);
  m_heroPanel->AdjustScrollView(!tipsStr.IsEmpty());
}

void FormationSysUI::ShowRemainTime(int remainTime, Callback<> finishCall) {
  auto panel = m_formationSysUI->Get<Panel>();
  // Stops every task of this panel, so an earlier countdown can neither write to the label nor
  // call its finishCall later.
  panel->StopAllTasks();
  m_heroPanel->AdjustScrollView(true);
  auto tell = [tips = m_expeditionTips, finishCall](int left) {
    // At 0 the finishCall runs in place of a text, so the label keeps the last one it was given.
    left ? tips->SetText(Lang(1287, {left})) : finishCall();  // "{0} seconds left"
  };
  panel->StartTask({this, [=] { return TellSeconds(remainTime, tell); }});
}

void FormationSysUI::ShowFamBigWarTeamGO(int townID) {
  // Built on the first request; later ones only hand it another town. Until then
  // GetBigWarSelectTownID answers -1.
  if (!m_famBigWarTeamUI) m_famBigWarTeamUI = New<FamilyBigWarTeamUI>(m_formationSysUI, m_callBack);
  m_famBigWarTeamUI->SetData(townID);
}
int FormationSysUI::GetBigWarSelectTownID() const {
  return m_famBigWarTeamUI ? m_famBigWarTeamUI->GetCurSelectTownID() : -1;
}

Ref<BoxCollider2D> FormationSysUI::GetSpecialBoxCollider(int index, Text btnName) const {
  return m_heroPanel->GetSpecialBoxCollider(index, btnName);
}
