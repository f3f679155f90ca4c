/*
 * Draws the inventory and reports touches without deciding anything itself. Buttons are told apart
 * by their object names, which ButtonEvents turns into events for the owner's callback; a touched
 * cell reports the id of its stack. The owner answers by calling SetData for the list and
 * SetLeftPanelData or HideLeftPanel for the details. Cells are made as needed and then kept, so
 * each SetData fills them anew and hides the surplus.
 */
#include "game/items/bag/BagSystemUI.h"

#include "engine/base/Map.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TakesKey.h"
#include "engine/ui/Toggle.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

namespace {

// The order must be that of BagSysType, because the constructor picks the first tab by that enum's
// number: 2 is Props and gives Toggle_BagOfItem.
constexpr const char* tabs[] = {"Toggle_BagOfAll", "Toggle_BagOfEquipment", "Toggle_BagOfItem",
                                "Toggle_BagOfHeroFragment", "Toggle_BagOfItemFragment"};
bool IsTab(const Text& name) {
  return std::find(std::begin(tabs), std::end(tabs), name) != std::end(tabs);
}

const Map<Text, BagSysEventType>& ButtonEvents() {
  // Built at the first call and kept. The keys must equal the names of the objects in the screen,
  // as both the wiring and the clicks go by them.
  static const Map<Text, BagSysEventType> m_btnToTypeDic = {
      {"Btn_Sale", BagSysEventType::LeftBtnOne}, {"Btn_Detail", BagSysEventType::LeftBtnTwo},
      {tabs[0], BagSysEventType::AllItem},       {tabs[1], BagSysEventType::Equip},
      {tabs[2], BagSysEventType::Props},         {tabs[3], BagSysEventType::CardDebris},
      {tabs[4], BagSysEventType::Debris},        {"Button_Back", BagSysEventType::Back}};
  return m_btnToTypeDic;
}

}  // namespace

// --- A cell.

BagItemBox::BagItemBox(Ref<GameObject> boxGO) : m_boxGO(boxGO), m_itemNormalBox(New<ItemNormalUI>(boxGO)) {}

void BagItemBox::SetData(Ref<BagItemBoxData> boxData) {
  // Remembered because a cell is reused for other stacks; a touch reports whatever id was set
  // last.
  m_itemId = boxData->ItemNormalData->ItemId;
  // The cell may have been hidden while the list was shorter.
  m_boxGO->SetActive(true);
  m_itemNormalBox->Show(boxData->ItemNormalData);
  m_boxGO->Find("Sprite_DebrisEnough")->SetActive(boxData->IsDebrisEnough);
}

void BagItemBox::SetChecked(bool checked) {
  m_boxGO->Get<Toggle>()->SetValue(checked);
}

// --- The details.

BagLeftPanel::BagLeftPanel(Ref<GameObject> parentGO) {
  Ref<GameObject> anchor = parentGO->Find("Anchor_Left");
  m_panelGO = anchor->Find("Panel_ItemInfo");
  m_nothingGO = anchor->Find("NoChosen");
  m_content1Bg = GetComponentByName<Sprite>(anchor, "Sprite_BoxBg");
  // Taken before any text is shown. Every later height is reckoned from it, so the background does
  // not grow from one item to the next.
  m_content1Default = m_content1Bg->GetHeight();
  m_itemNormalUI = New<ItemNormalUI>(m_panelGO);
}

void BagLeftPanel::HideUI() {
  m_nothingGO->SetActive(true);
  m_panelGO->SetActive(false);
  m_content1Bg->Owner()->SetActive(false);
}

void BagLeftPanel::SetData(Ref<BagLeftPanelData> panelData) {
  m_nothingGO->SetActive(false);
  m_panelGO->SetActive(true);
  m_content1Bg->Owner()->SetActive(true);
  m_itemNormalUI->Show(panelData->ItemNormalData);
  Widgets::SetText(m_panelGO, "Label_UseLevel", panelData->UseLevel);
  Ref<Label> text = GetComponentByName<Label>(m_panelGO, "Label_InfoCotent");
  text->SetText(panelData->Cotent1);
  // The text must be set before its height is read. With a default of 40 and a text 60 high the
  // background becomes 100; for the next item with a text of 20 it becomes 60.
  m_content1Bg->SetHeight(m_content1Default + text->GetHeight());
  Widgets::SetText(m_panelGO, "Label_DecripContent", panelData->Cotent2);
  // Comes after the background has its new height and the label its text, so the label is placed
  // by the final sizes.
  GetComponentByName<Label>(m_panelGO, "Label_DecripContent")->UpdateAnchors();
  Widgets::SetText(m_panelGO, "Label_SalePrice", Str(panelData->SalePrice));
  // A price of 0 means the item cannot be sold, and the button is shown accordingly.
  SetUsable(m_panelGO->Find("Btn_Sale"), panelData->SalePrice > 0, "Btn_Quiet");
  Widgets::SetText(m_panelGO, "Label_LeftBtnTwo", panelData->LeftBtn2Name);
  // Enter works only for a stack the player touched. After one is used up and the next takes its
  // place, another press does not use that one by mistake.
  m_panelGO->Find("Btn_Detail")->Get<TakesEnter>()->SetEnabled(panelData->IsChosen);
}

// --- The screen.

BagSystemUI::BagSystemUI(Ref<GameObject> sysGO, Ref<GameObject> boxPrefab, int tab,
                         Callback<BagSysEventType, Value> uiEventCall)
    : m_sysGO(sysGO), m_itemBoxPrefab(boxPrefab), m_uiEventCall(uiEventCall) {
  m_itemListPanel = m_sysGO->Find("Panel_ItemList");
  m_scrollView = m_itemListPanel->Get<ScrollView>();
  m_table = m_itemListPanel->Get<Grid>();
  m_leftPanel = New<BagLeftPanel>(m_sysGO);
  for (auto [name, event] : ButtonEvents()) {
    AddBtnMsg(m_sysGO, name, {this, &BagSystemUI::OnNormalClick}, Trigger::OnClick,
              IsTab(name) ? AudioType::TabChange : AudioType::BtnClick);
  }
  // Feigns a touch so that the marks of the tabs are set. It runs the owner's callback from inside
  // the constructor, so it stays last, when the members are filled.
  OnNormalClick(m_sysGO->Find(tabs[tab]));
}

void BagSystemUI::OnNormalClick(Ref<GameObject> btnGO) {
  Text name = btnGO->Name();
  if (IsTab(name)) {
    for (const char* tab : tabs) {
      Ref<GameObject> button = m_sysGO->Find(tab);
      // A tab has one picture for on and one for off; exactly one tab gets the first, the others
      // the second.
      button->Find("Checkmark")->SetActive(name == tab);
      button->Find("BackGround")->SetActive(name != tab);
    }
  }
  if (ButtonEvents().Contains(name)) m_uiEventCall(ButtonEvents()[name], Value());
}

void BagSystemUI::OnItemBoxClick(Ref<GameObject> btnGO) {
  // The place in the list is not used: the touched object is looked up, and its cell gives the id
  // it holds at that moment.
  for (auto box : m_itemBoxList) {
    if (box->BoxGO() == btnGO) return m_uiEventCall(BagSysEventType::BagItem, box->ItemId());
  }
}

void BagSystemUI::AddBox() {
  auto box = InstantiatePrefab(m_itemBoxPrefab, m_itemListPanel);
  box->SetName(Str(m_itemBoxList.Count()));
  AddBtnMsg(box, {this, &BagSystemUI::OnItemBoxClick});
  m_itemBoxList.Add(New<BagItemBox>(box));
}

void BagSystemUI::SetData(int curSelectId, bool showFragmentHint, bool showzGiftPropsHint,
                          List<Ref<BagItemBoxData>> dataList) {
  m_sysGO->Find("Sprite_ItemFragment")->SetActive(showFragmentHint);
  m_sysGO->Find("Sprite_Props")->SetActive(showzGiftPropsHint);
  m_sysGO->Find("NoItems")->SetActive(!dataList.Count());
  Ref<BagItemBox> chosen;
  for (int i = 0; i < dataList.Count(); ++i) {
    // The index rises by one, so at most one cell is lacking here and one AddBox is enough.
    if (i == m_itemBoxList.Count()) AddBox();
    Ref<BagItemBox> box = m_itemBoxList[i];
    box->SetData(dataList[i]);
    box->SetChecked(false);
    // The first cell stands in until the wanted id turns up. For ids 4, 8, 9 and a wanted 8 the
    // second is taken; for an unknown id it stays with the first.
    if (!chosen || box->ItemId() == curSelectId) chosen = box;
  }
  // With 12 cells and 9 stacks, cells 9 to 11 are hidden and kept for a longer list.
  for (int i = dataList.Count(); i < m_itemBoxList.Count(); ++i) m_itemBoxList[i]->HideUI();
  // All were unchecked in the loop, so just this one ends up checked.
  if (chosen) chosen->SetChecked(true);
  // Cells have been shown and hidden by now, so the grid is laid out first and the scrolling
  // corrected to fit it. The list is not sent back to its start; that is left to ToStart.
  m_table->Reposition();
  m_scrollView->StayInside();
}

void BagSystemUI::ToStart() {
  m_scrollView->ResetPosition();
}
