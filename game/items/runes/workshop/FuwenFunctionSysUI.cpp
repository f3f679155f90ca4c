/*
 * Builds the workshop's screen from one template and switches it between four functions. The
 * constructor makes the parts and leaves the screen hidden; Show then brings up the panel of one
 * function and picks between two layouts. ShowRunes and SetInfo fill the list and the chosen rune,
 * which are seen in the layout with a list. Clicks leave through the handler or the callbacks in
 * Reports.
 */
#include "game/items/runes/workshop/FuwenFunctionSysUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/items/runes/FuWenPropsListUI.h"
#include "game/items/runes/RuneCells.h"
#include "game/items/runes/filters/FuwenFiltrateToggleUI.h"
#include "game/items/runes/workshop/FuwenFunctionQualityUI.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::AddBtnMsg;

static const Theme::Names workshopLooks{{"buttonback", "Arrow_Back"}, {"buttonclose", "Btn_Close"}};

FuwenFunctionSysUI::FuwenFunctionSysUI(Ref<IFuWenHandler> handler, Reports reports)
    : m_ui(PubMethod::OnScreen("FuWenSys/FuwenFunctionUI/FuWenFunctionMainUI")),
      m_handle(handler),
      m_infoItem(New<FuWenSysItemUI>(m_ui->Find("FuwenInfo")->Find("FuWenFuncItem"))),
      m_infoProps(New<FuWenPropsListUI>(m_ui->Find("FuwenInfo")->Find("SelectFuwenInfo"), false)) {
  Ref<GameObject> centre = m_ui->Find("FuwenCenterInfo");
  Bag = New<RuneCells>(m_ui->Find("FuwenBagInfo")->Find("ScrollView"), 0, reports.selected);
  Qualities = New<FuwenFunctionQualityUI>(m_ui->Find("FuwenQualitySelect"), reports.qualityChanged);
  Filtrate =
      New<FuwenFiltrateToggleUI>(m_ui->Find("FuwenFiltrateSelect"),
                                 FuwenFiltrateToggleUI::Chosen{handler, &IFuWenHandler::StartFiltrate});
  SynthsisUI = New<FuwenFunctionSynthsisUI>(centre, handler, reports.synthesise);
  DecomposeUI = New<FuwenFunctionDecomposeUI>(centre, handler, reports.decompose);
  RecastUI = New<FuwenFunctionRecastUI>(centre, handler, reports.recast);
  StrengthUI = New<FuwenFunctionStrengthUI>(centre, handler);
  // The callback is copied into the lambda, since reports ends with the constructor.
  AddBtnMsg(m_ui, "Button_Back", {this, [left = reports.left] { left(); }});
  AddBtnMsg(m_ui, "Button_Return", {this, [this] { m_handle->CancelFiltrate(); }});
  AddBtnMsg(m_ui, "Button_Filtrate", {this, [this] { m_handle->ShowFiltrate(); }});
  // Must stay last: it switches the four panels, so they have to exist.
  Hide();
}

void FuwenFunctionSysUI::Show(EFuwenFuncType funcType) {
  using enum EFuwenFuncType;
  // Indexed by the number of funcType, so the order has to follow the enumerators' values.
  constexpr const char* titles[] = {"符文合成", "符文分解", "符文強化", "刻み直し"};
  m_ui->SetActive(true);
  // Both boards get the title, as SetAlterUIActive shows one or the other.
  for (const char* frame : {"SpriteMainBoard", "Sprite_bg"})
    Widgets::SetText(m_ui->Find(frame), "Label_Title", titles[ToInt(funcType)]);
  SynthsisUI->SetActive(funcType == Synthesis);
  DecomposeUI->SetActive(funcType == Decompose);
  StrengthUI->SetActive(funcType == Strengthen);
  RecastUI->SetActive(funcType == Recast);
  // Not tied to Recast, so that a change to another function ends the animation too.
  RecastUI->EndAnim();
  // Strengthen and Recast deal with a single rune: hasList is false, the bag goes and Sprite_bg
  // comes.
  bool hasList = funcType == Synthesis || funcType == Decompose;
  Qualities->SetUIActive(hasList, funcType == Decompose);
  SetAlterUIActive(hasList);
}

void FuwenFunctionSysUI::Hide() {
  SynthsisUI->SetActive(false);
  DecomposeUI->SetActive(false);
  RecastUI->SetActive(false);
  StrengthUI->SetActive(false);
  m_ui->SetActive(false);
}

void FuwenFunctionSysUI::SetAlterUIActive(bool show) {
  for (const char* part : {"FuwenBagInfo", "FuwenInfo", "FuwenFiltrateSelect", "SpriteMainBoard"}) {
    m_ui->Find(part)->SetActive(show);
  }
  m_ui->Find("Sprite_bg")->SetActive(!show);
  m_ui->Find("FuwenCenterInfo")->SetLocalPosition(show ? Vec3{-250, 0, 0} : Vec3{186.5f, 22, 0});
  Ref<GameObject> back = m_ui->Find("Button_Back");
  back->SetLocalPosition(show ? Vec3{-600, 332, 0} : Vec3{434, 276, 0});
  // Both names are also keys in workshopLooks, so a new name has to go in there as well.
  back->FindComponent<Sprite>("Background")->SetSpriteName(show ? "buttonback" : "buttonclose");
}

void FuwenFunctionSysUI::ShowRunes(const List<Ref<FuWenSysItemData>>& runes) {
  Bag->Show(runes);
  m_ui->Find("NoRunes")->SetActive(!runes.Count());
}

void FuwenFunctionSysUI::SetInfo(const Ref<FuWenSysItemData>& rune) {
  m_infoItem->SetData(rune, true, false, false);
  m_infoProps->SetActive(static_cast<bool>(rune));
  m_infoProps->SetData(rune);
  m_ui->Find("FuwenInfo")->Find("FuWenFuncItem")->SetActive(static_cast<bool>(rune));
}

void FuwenFunctionSysUI::Destroy() {
  // The panels go first, while the root they were built under still exists.
  SynthsisUI->Destroy();
  DecomposeUI->Destroy();
  RecastUI->Destroy();
  StrengthUI->Destroy();
  m_ui->Destroy();
}
