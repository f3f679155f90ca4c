/*
 * Shows a rune beside its recast outcome and sends the player's choice as a recastRuneSelect
 * command. Each Show fills both sides, counts the outcome and ends the wait. Button_Recast starts
 * a wait and calls the owner back; until Show or ReCastBtnEnable ends it, neither keeping nor
 * recasting works. Keep and Decline destroy the window's root, which the owner can ask about
 * through IsThere.
 */
#include "game/items/runes/workshop/FuwenRecastResultUI.h"

#include "engine/ui/Label.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/items/runes/FuWenPropsListUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using VNCommonFunc::AddBtnMsg;

FuwenRecastResultUI::FuwenRecastResultUI(const Ref<GameObject>& parent, Callback<> recast)
    : m_ui(PubMethod::GetInstanceGObyPath("FuWenSys/FuwenFunctionUI/FuwenRecastResult", parent)),
      m_original(SideOf("OriginalRune")),
      m_recast(SideOf("RecastRune")) {
  AddBtnMsg(m_ui, "Button_Select", {this, [this] { Keep(); }});
  AddBtnMsg(m_ui, "Button_Back", {this, [this] { Leave(); }});
  AddBtnMsg(m_ui, "Button_Recast", {this, [=, this] {
                                      if (m_recastBtnDisable) return;
                                      // Set before the callback: were an outcome shown at once
                                      // within it, a later Wait(true) would undo Show's
                                      // Wait(false) and leave the buttons dead.
                                      Wait(true);
                                      recast();
                                    }});
}

// Runs in the constructor's initialiser list, so m_ui has to be declared ahead of the two sides.
FuwenRecastResultUI::Side FuwenRecastResultUI::SideOf(const char* name) const {
  Ref<GameObject> side = m_ui->Find(name);
  return {New<FuWenSysItemUI>(side->Find("FuWenFuncItem")),
          New<FuWenPropsListUI>(side->Find("SelectFuwenInfo"), false)};
}

void FuwenRecastResultUI::Fill(const Side& side, const Ref<FuWenSysItemData>& rune) {
  side.item->SetData(rune, false, false, false);
  side.props->SetData(rune);
}

void FuwenRecastResultUI::Show(const Ref<FuWenSysItemData>& original, const Ref<FuWenSysItemData>& recast,
                               Text costVal) {
  m_runeID = original->m_fuWenID;
  Fill(m_original, original);
  Fill(m_recast, recast);
  ++m_outcomes;
  SetCostValue(costVal);
  Wait(false);
}

void FuwenRecastResultUI::Wait(bool waits) {
  m_recastBtnDisable = waits;
  LookUsable(m_ui->Find("Button_Select"), !waits);
}

void FuwenRecastResultUI::SetCostValue(Text costVal) {
  Widgets::SetText(m_ui, "Label_CostValue", costVal);
}

void FuwenRecastResultUI::ShowAgainEffect() {
  // The first effect gives way to the second, which is switched off and on so that it starts over
  // when it is already showing.
  m_ui->Find("FXU_RecastEffect")->SetActive(false);
  auto again = m_ui->Find("FXU_RecastEffect_again");
  again->SetActive(false);
  again->SetActive(true);
}

void FuwenRecastResultUI::Keep() {
  if (m_recastBtnDisable) return;
  VornCore::HandleGMCmd(Str("recastRuneSelect ", m_runeID, " 1"));
  m_ui->Destroy();
  GuideSys::ExcuteNextGuide();
}

// Asks first, unless the player wants to be asked no more. A yes isn't meant for an outcome that came only
// under the question.
void FuwenRecastResultUI::Leave() {
  constexpr const char* asksNoMore = "ShowFuwenDialog";
  if (Seen::Has(asksNoMore)) return Decline();
  auto answer = [this, seen = m_outcomes](DialogEventType button, Value) {
    if (button != DialogEventType::RightBtn) return;
    // Noted before the comparison, so the wish holds even if this yes comes too late.
    if (PublicDialogSys::GetInstance()->GetTextToggleValue()) Seen::Note(asksNoMore);
    // Say the question was opened at outcome 1 and a recast brings outcome 2 meanwhile: 1 differs
    // from 2, so nothing is declined and the window stays.
    if (seen == m_outcomes) Decline();
  };
  // "Go back without the new properties?"
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(1388), {this, answer}, TextDialogType::TwoBtn, 100,
                                                 false, false, false, true);
}

// Else the outcome would be offered again. One that is still on its way shows itself.
void FuwenRecastResultUI::Decline() {
  if (!m_recastBtnDisable) VornCore::HandleGMCmd(Str("recastRuneSelect ", m_runeID, " 0"));
  m_ui->Destroy();
}
