/*
 * Builds one region's heading and its town entries from the map of all towns, and folds them in
 * and out. A touch on the heading first tells the owner which region was touched, then toggles its
 * own entries; a touch on an entry passes the town's map name to the war system.
 */
#include "game/family/citywar/FamilyBigWarScrollStateItem.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

FamilyBigWarScrollItem::FamilyBigWarScrollItem(Ref<GameObject> root, Ref<FamBigWarTownSimpleCsvData> csvCity,
                                               Ref<IFamilyBigWarSys> callback)
    : m_csvCity(csvCity), m_root(root) {
  Widgets::SetText(root, "Label_CityName", csvCity->townName);
  AddBtnMsg(root, {this, [=] {
                     if (callback && !csvCity->scenePosName.IsEmpty())
                       callback->OnChooseTown(csvCity->scenePosName);
                   }});
}

FamilyBigWarScrollStateItem::FamilyBigWarScrollStateItem(Ref<GameObject> header, Towns csvCity,
                                                         Ref<IFamilyBigWarSys> callback,
                                                         Callback<> resetCallBack, Callback<Text> hideStates,
                                                         Text stateName) {
  // If anything is missing the item stays empty: no grid, no touch handler and no towns.
  if (!csvCity || stateName.IsNone() || !hideStates || !resetCallBack || !callback || !header) return;
  m_stateName = stateName;
  m_resetCallBack = resetCallBack;
  m_hideStates = hideStates;
  m_grid = header->Get<Grid>();
  Widgets::SetText(header, "Label_StateName", stateName);
  AddBtnMsg(header, {this, [this] {
                       m_hideStates(m_stateName);
                       ShowCities(false);
                     }});
  for (auto [id, town] : csvCity) {
    if (!(town->zhouName == stateName)) continue;
    auto entry = PubMethod::GetInstanceGObyPath("FamilyBigWar/FamilyBigWarScrollCityItem", header);
    if (!entry) continue;
    m_cities.Add(New<FamilyBigWarScrollItem>(entry, town, callback));
    // Entries begin hidden, to match m_show, which begins false.
    m_cities.Last()->Enable(false);
  }
  if (m_grid) m_grid->Reposition();
}

void FamilyBigWarScrollStateItem::ShowCities(bool forceHide) {
  // A closed region opens at a touch and closes at the next; forceHide gives false from either
  // state.
  m_show = !forceHide && !m_show;
  for (auto town : m_cities) town->Enable(m_show);
  Reposition();
  // The item is a parameter, not a capture: a coroutine copies its parameters into its own frame,
  // while captures would die with the lambda during the wait.
  auto layOut = [](Ref<FamilyBigWarScrollStateItem> item) -> Task {
    co_await Seconds(0.05);
    item->Reposition();
  };
  Ref<FamilyBigWarScrollStateItem> me = this;
  VornCore::GetInstance()->StartMyCoroutine({this, [=] { return layOut(me); }});
}

void FamilyBigWarScrollStateItem::Reposition() {
  if (m_grid) m_grid->Reposition();
  m_resetCallBack();
}

void FamilyBigWarScrollStateItem::Destroy() {
  m_resetCallBack = nullptr, m_hideStates = nullptr;
  for (auto town : m_cities) town->Destroy();
  m_cities.Clear();
  m_grid = nullptr;
}
