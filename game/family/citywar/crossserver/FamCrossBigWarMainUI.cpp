/*
 * Adjusts the main screen of the city war for the war across servers: it exchanges the labels that
 * name the two wars, lists the towns and offers inspiring for the whole server. That button starts
 * hidden and follows the stage in RefreshStateInfo.
 */
#include "game/family/citywar/crossserver/FamCrossBigWarMainUI.h"

#include "abi/CityWarRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/hall/IFamCrossBigWarSys.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

FamCrossBigWarMainUI::FamCrossBigWarMainUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : FamilyBigWarMainUI(go, callback) {
  VNCommonFunc::AddBtnMsg(m_root, "Btn_InspireAllServer",
                          {this, [this] {
                             if (auto sys = m_callback.As<IFamCrossBigWarSys>())
                               sys->ShowCrossInspireAllServerUI();
                           }});
  // From here the way leads back to the other war.
  auto title = m_root->FindComponent<Label>("Label_Title");
  auto way = m_root->Find("Btn_CrossBigWar")->FindComponent<Label>("Label_Name");
  // The two texts are swapped, so the first has to be kept before it is overwritten.
  Text other = title->GetText();
  title->SetText(way->GetText());
  way->SetText(other);
  for (const char* name : {"Btn_InspireAllServer", "Btn_SettleTop", "Btn_Rank"}) ShowButton(name, false);
}

void FamCrossBigWarMainUI::Destroy() {
  // The items are destroyed before the base takes the screen down. Clearing the list keeps a
  // second call from destroying them again.
  for (auto town : m_scrollItemList) town->Destroy();
  m_scrollItemList.Clear();
  FamilyBigWarMainUI::Destroy();
}

void FamCrossBigWarMainUI::ShowButton(const char* name, bool show) {
  if (auto button = m_root->Find(name)) button->SetActive(show);
  // The grid doesn't close the gap of a hidden button by itself, so it is laid out after each
  // change.
  m_root->FindComponent<Grid>("Grid_BottomBtns")->Reposition();
}

void FamCrossBigWarMainUI::RefreshStateInfo(const Ref<PBroadcastFamWarStage>& stateInfo) {
  FamilyBigWarMainUI::RefreshStateInfo(stateInfo);
  // Inspiring the server is offered during preparation; any other stage hides the button again.
  if (stateInfo) ShowButton("Btn_InspireAllServer", stateInfo->StateId == ToInt(EActState::EBW_Prepare));
}

void FamCrossBigWarMainUI::InitScroll() {
  auto table = m_root->Find("Table_Scroll");
  for (auto [id, town] : Holder()->AllTownSimpleCsvData()) {
    auto item = PubMethod::GetInstanceGObyPath("FamilyBigWar/FamilyBigWarScrollCityItem", table);
    m_scollItems.Add(item);  // they fold away with the list
    // The wrapper needs an owner of its own, as m_scollItems holds just the bare object. Destroy
    // goes through this list.
    m_scrollItemList.Add(New<FamilyBigWarScrollItem>(item, town, m_callback));
  }
  // Laid out once, after the last town is in.
  RePosition();
}
