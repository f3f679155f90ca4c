/*
 * Gathers the terms for filtering runes and passes them to m_start in one call when the player
 * presses the start button. Suit and order are kept in members that the labels mirror, while the
 * properties and the choice about worn runes are read from their toggles. Changes lead to
 * OfferReset, which works out afresh whether anything differs from the defaults that Show
 * restores.
 */
#include "game/items/runes/filters/FuWenFiltrateUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/config/VNLocalDataManager.h"
#include "game/items/runes/FuWenSysConfigDataMap.h"
#include "game/items/runes/filters/FuWenFiltrateTypeUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using VNCommonFunc::AddBtnMsg;

namespace {

// The texts are numbered like the types: type 2 reads text 1360. A type of 4 would run into 1362,
// the text for all sets.
Text SortName(int type) {
  return Lang(1358 + type);  // "Standard order"
}

// In the order of the table; the first entry stands for all.
List<std::pair<int, Text>> Suits() {
  List<std::pair<int, Text>> suits = {{0, Lang(1362)}};  // "All sets"
  // Without the table the entry for all is still there, so the wheel is not empty.
  if (auto table = VNLocalDataManager::GetLocalDataMap<FuWenSysConfigDataMap>()) {
    for (auto [id, row] : table->GetFuwenSuitConfigData()) suits.Add({id, row->m_name});
  }
  return suits;
}

}  // namespace

FuWenFiltrateUI::FuWenFiltrateUI(Start start)
    : m_ui(PubMethod::OnScreen("FuWenSys/FuWenFiltrateUI")), m_start(start) {
  m_props = New<FuWenPropFiltrates>(m_ui->Find("ScrollView"), Callback<>{this, &FuWenFiltrateUI::OfferReset});
  m_ui->FindComponent<Toggle>("Equip0")->changes.Add({this, &FuWenFiltrateUI::OfferReset});
  AddBtnMsg(m_ui, "Equip0", {});
  AddBtnMsg(m_ui, "Button_Close", {this, [this] { Hide(); }});
  AddBtnMsg(m_ui, "Button_Background", {this, [this] { Hide(); }});
  AddBtnMsg(m_ui, "Button_IncludeSuit", {this, [this] { ShowIncludeSuitBtn(); }});
  AddBtnMsg(m_ui, "Button_Sort", {this, [this] { ShowSortFuWenBtn(); }});
  AddBtnMsg(m_ui, "Button_Reset", {this, [this] { Show(); }});
  auto begin = [this] {
    // Only Equip0 is read; Equip1 shows its opposite.
    bool includesWorn = m_ui->FindComponent<Toggle>("Equip0")->GetValue();
    Hide();
    m_start(m_props->Chosen(), m_sortType, m_suitID, includesWorn);
  };
  AddBtnMsg(m_ui, "Button_StartFiltrate", {this, begin});
}

void FuWenFiltrateUI::Show() {
  m_ui->SetActive(true);
  // Resetting the properties tells nobody, so it comes before the setters, whose calls to
  // OfferReset then count no properties.
  m_props->Reset();
  SetSortLabel(EFuWenSortType::Normal);
  SetSuitLabel(0);
  SetEquiped(true);
}

void FuWenFiltrateUI::OfferReset() {
  // One departure is enough: with no property, the normal order and suit 0, switching Equip0 off
  // alone makes the button usable.
  bool isChanged = m_props->Chosen().Count() || m_sortType != EFuWenSortType::Normal || m_suitID ||
                   !m_ui->FindComponent<Toggle>("Equip0")->GetValue();
  SetUsable(m_ui->Find("Button_Reset"), isChanged, "Btn_Cancel");
}

void FuWenFiltrateUI::Destroy() {
  if (m_typeUI) m_typeUI->Destroy();
  m_ui->Destroy();
}

void FuWenFiltrateUI::SetSortLabel(EFuWenSortType type) {
  m_sortType = type;
  Widgets::SetText(m_ui, "Label_SortLabel", SortName(ToInt(type)));
  OfferReset();
}

void FuWenFiltrateUI::SetSuitLabel(int suitID) {
  m_suitID = suitID;
  auto suit = Suits().Find([=](auto& suit) { return suit.first == suitID; });
  Widgets::SetText(m_ui, "Label_IncludeSuit", suit.second);
  OfferReset();
}

void FuWenFiltrateUI::SetEquiped(bool included) {
  m_ui->FindComponent<Toggle>("Equip0")->SetValue(included);
  m_ui->FindComponent<Toggle>("Equip1")->SetValue(!included);
}

void FuWenFiltrateUI::ShowIncludeSuitBtn() {
  auto names = List<Text>::New();
  for (auto [id, name] : Suits()) names.Add(name);
  // The list is built again here and must come out in the same order as the names above. Index 0
  // gives suit 0, which stands for all.
  auto chosen = [this](int index) { SetSuitLabel(Suits()[index].first); };
  m_typeUI = New<FuWenFiltrateTypeUI>(Lang(1365), names, Callback<int>{this, chosen});  // "Set"
}

void FuWenFiltrateUI::ShowSortFuWenBtn() {
  auto names = List<Text>::New();
  for (int type = 0; type <= ToInt(EFuWenSortType::QualityLowToHight); ++type) names.Add(SortName(type));
  // The index can be cast straight to the type because the loop above starts at 0 and skips no
  // type.
  auto chosen = [this](int index) { SetSortLabel(static_cast<EFuWenSortType>(index)); };
  m_typeUI = New<FuWenFiltrateTypeUI>(Lang(1366), names, Callback<int>{this, chosen});  // "Order"
}
