/*
 * Builds the panels for joining, taking apart and recasting, and shows runes, results and effects
 * in them. They decide nothing about the runes: presses go to the handler or to the callback given
 * at construction, and the owner answers through methods such as SetData and ShowResult. An effect
 * that is switched on stays on until the owner calls the method that ends it, so those calls
 * belong in pairs.
 */
#include "game/items/runes/workshop/FuwenFunctionPanels.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "game/items/runes/IFuWenHandler.h"
#include "game/items/runes/workshop/FuwenRecastResultUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::AddBtnMsg;

FuwenFunctionPanel::FuwenFunctionPanel(const char* tree, const Ref<GameObject>& parent)
    : m_ui(PubMethod::GetInstanceGObyPath(Str("FuWenSys/FuwenFunctionUI/", tree), parent)) {}

// What a result still had to show is over with the page.
void FuwenFunctionPanel::SetActive(bool active) {
  // Stopped on showing as well as on hiding, so a page starts with no timer of its own running.
  m_timerID.Stop();
  m_ui->SetActive(active);
}
void FuwenFunctionPanel::Destroy() {
  m_ui->Destroy();
}

// --- Joining runes.

FuwenFunctionSynthsisUI::FuwenFunctionSynthsisUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> handler,
                                                 Callback<> synthesise)
    : FuwenFunctionPanel("Synthesis", parent), m_fuwenSynth(New<FuWenSynthItemUI>(m_ui->Find("SynthFuWen"))) {
  // Names count from 1, but children and the handler count from 0: for i = 0 the place is "Synth1"
  // and the press reports 0.
  for (int i = 0; i < FuWenSysDataMgr::m_multiSynthCount; ++i) {
    m_inputs.Add(New<FuWenSynthItemUI>(m_ui->Find(Str("Synth", i + 1).View())));
    AddBtnMsg(m_ui->Find("Colldier")->Child(i), {this, [=] { handler->FuWenSelect(i); }});
  }
  AddBtnMsg(m_ui, "Button_Synth", {this, [=] { synthesise(); }});
}

// Clears the last result before showing the new choice. ShowResult switches on one of its two
// signs and leaves the other alone, so this has to run between two results.
void FuwenFunctionSynthsisUI::SetSelectFuwenData(const List<Ref<FuWenSysItemData>>& runes) {
  m_ui->Find("SynthResult")->SetActive(false);
  m_ui->Find("Faile")->SetActive(false);
  m_fuwenSynth->Show(nullptr);
  Widgets::Show(m_ui, "Label_MaxLevelTips1", runes.Count() < m_inputs.Count());  // "choose four"
  for (int i = 0; i < m_inputs.Count(); ++i) {
    // With 6 runes for four places, each place shows the sign for many. With 4 each shows its own,
    // and with 2 the last two places stay empty.
    if (runes.Count() > m_inputs.Count()) {
      m_inputs[i]->ShowMany();
    } else {
      m_inputs[i]->Show(i < runes.Count() ? runes[i] : nullptr);
    }
  }
}

void FuwenFunctionSynthsisUI::PlayAnim() {
  m_ui->Find("FXU_HeCheng")->SetActive(true);
}
void FuwenFunctionSynthsisUI::ShowResult(const Ref<FuWenSysItemData>& rune) {
  // The effect ends here, as this panel has no EndAnim.
  m_ui->Find("FXU_HeCheng")->SetActive(false);
  m_ui->Find(rune ? "SynthResult" : "Faile")->SetActive(true);
  m_fuwenSynth->Show(rune);
}

// --- Taking runes apart.

FuwenFunctionDecomposeUI::FuwenFunctionDecomposeUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> handler,
                                                   Callback<> decompose)
    : FuwenFunctionPanel("Decompose", parent),
      m_fuwenDecompose(New<FuWenSynthItemUI>(m_ui->Find("DecomposeFuWen"))) {
  AddBtnMsg(m_ui, "Button_Decompose", {this, [=] { decompose(); }});
  AddBtnMsg(m_ui, "ContainerCollider", {this, [=] { handler->OnFuwenPlayTween(); }});
}

void FuwenFunctionDecomposeUI::SetData(const Ref<FuWenSysItemData>& rune, bool areMany) {
  // The sign for many goes before a single rune, so the rune may be null then. The tip shows only
  // when there is neither.
  areMany ? m_fuwenDecompose->ShowMany() : m_fuwenDecompose->Show(rune);
  Widgets::Show(m_ui, "Label_MaxLevelTips1", !rune && !areMany);  // "choose one"
}

void FuwenFunctionDecomposeUI::PlayAnim() {
  m_ui->Find("FXU_FenJie")->SetActive(true);
  // The clip is optional; without a player the effect runs alone.
  if (auto clips = m_ui->Find("DecomposeFuWen")->Get<ClipPlayer>()) clips->Play();
}
void FuwenFunctionDecomposeUI::EndAnim() {
  m_ui->Find("FXU_FenJie")->SetActive(false);
}

// --- Recasting a rune.

FuwenFunctionRecastUI::FuwenFunctionRecastUI(const Ref<GameObject>& parent, Ref<IFuWenHandler> handler,
                                             Callback<> recast)
    : FuwenFunctionPanel("Recast", parent),
      m_recast(recast),
      m_fuwenRecast(New<FuWenSynthItemUI>(m_ui->Find("RecastFuWen"))) {
  auto press = [this] {
    // The effect doubles as the sign of a recast under way: presses are ignored while it is
    // active, so the button stays dead until EndAnim is called.
    if (!m_ui->Find("FXU_FuWenChongZhu")->IsActive()) m_recast();
  };
  AddBtnMsg(m_ui, "Button_Recast", {this, press});
  AddBtnMsg(m_ui, "ContainerCollider", {this, [=] { handler->OnFuwenPlayTween(); }});
}

void FuwenFunctionRecastUI::SetData(const Ref<FuWenSysItemData>& rune, Text costValue) {
  m_fuwenRecast->Show(rune);
  // Without a rune the id is 0, so RuneID never gives that of an earlier one.
  m_runeID = rune ? rune->m_fuWenID : 0;
  SetCostValue(costValue);
}
void FuwenFunctionRecastUI::SetCostValue(Text costValue) {
  Widgets::SetText(m_ui, "Label_CostValue", costValue);
}

void FuwenFunctionRecastUI::PlayerAnim() {
  m_ui->Find("FXU_FuWenChongZhu")->SetActive(true);
}
void FuwenFunctionRecastUI::EndAnim() {
  m_ui->Find("FXU_FuWenChongZhu")->SetActive(false);
}

// The workshop is found two steps up, so the panel must keep that depth in the tree. The window
// gets m_recast itself, not the guarded press of the button.
Ref<FuwenRecastResultUI> FuwenFunctionRecastUI::ResultUI() {
  // A window over the whole workshop, in whose middle this panel doesn't stand.
  Ref<GameObject> workshop = m_ui->Parent()->Parent();
  // A closed window still leaves its Ref behind, so a null check alone would hand out one that is
  // gone.
  if (!m_resultUI || !m_resultUI->IsThere()) m_resultUI = New<FuwenRecastResultUI>(workshop, m_recast);
  return m_resultUI;
}
// Asks without making a window, unlike ResultUI.
bool FuwenFunctionRecastUI::IsResultShown() const {
  return m_resultUI && m_resultUI->IsThere();
}
