/*
 * Lists items and previews the one selected. A selection makes a round trip: Select reports the id
 * to the handler, which answers with SetSelect to store the id, mark the cell and fill in the
 * texts. The select button only tells the handler to go ahead, and ItemID says with which item.
 */
#include "game/items/runes/workshop/FuWenItemUI.h"

#include "engine/ui/Label.h"
#include "game/guide/GuideSys.h"
#include "game/items/runes/IFuWenHandler.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::AddBtnMsg;

FuWenItemUI::FuWenItemUI(Ref<IFuWenHandler> callBack)
    : m_ui(PubMethod::OnScreen("FuWenSys/FunWenItemUI")),
      m_callBack(callBack),
      m_items(New<RuneCells>(m_ui->Find("ScrollView"), 5,
                             Callback<Ref<FuWenSysItemData>>{this, &FuWenItemUI::Select})),
      m_preview(New<FuWenSysItemUI>(m_ui->Find("PreviewItem"))) {
  AddBtnMsg(m_ui, "Button_Close", {this, [this] {
                                     SetActive(false);
                                     GuideSys::ExcuteNextGuide();
                                   }});
  AddBtnMsg(m_ui, "Button_Background", {this, [this] { SetActive(false); }});
  AddBtnMsg(m_ui, "Button_Select", {this, [this] {
                                      if (m_items->Shown().Count()) m_callBack->OnClickSelectItemBtn();
                                    }});
}

void FuWenItemUI::SetActive(bool active) {
  m_ui->SetActive(active);
  // A hidden panel has no selection: ItemID gives 0 until SetSelect is called again.
  if (!active) m_itemID = 0;
}

void FuWenItemUI::SetBagData(List<Ref<FuWenSysItemData>> itemList) {
  m_ui->SetActive(true);
  m_ui->Find("NoItemInfo")->SetActive(!itemList.Count());
  m_ui->Find("SelectFuwenInfo")->SetActive(itemList.Count() > 0);
  m_items->Show(itemList);
  // Selecting the first item gives the select button something to work on at once. It follows Show
  // because SetSelect marks a cell among those shown.
  if (itemList.Count()) Select(itemList[0]);
  GuideSys::ExcuteNextGuide();
}

// The id is not stored here, so if the handler doesn't answer, the earlier one stays.
void FuWenItemUI::Select(Ref<FuWenSysItemData> item) {
  m_callBack->OnSelectItem(item->m_fuWenID);
  m_preview->SetData(item, false, false, false);
}

void FuWenItemUI::SetSelect(int itemID, Text itemName, Text quality, Text des) {
  m_itemID = itemID;
  m_items->Select(itemID);
  const std::pair<const char*, Text> texts[] = {
      {"Label_Name", itemName}, {"Label_Quality", quality}, {"Label_Des", des}};
  for (auto& [name, text] : texts) {
    Widgets::SetText(m_ui->Find("SelectFuwenInfo"), name, text);
  }
}
