// The towns of a region in the list of all towns: a heading that folds them out, of which one is open at a
// time.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/IFamilyBigWarSys.h"

class Grid;

class FamilyBigWarScrollItem : public Shared {
 public:
  FamilyBigWarScrollItem(Ref<GameObject> root, Ref<FamBigWarTownSimpleCsvData> csvCity,
                         Ref<IFamilyBigWarSys> callback);
  void Enable(bool show) {
    if (m_root) m_root->SetActive(show);
  }
  void Destroy() { m_root = nullptr, m_csvCity = nullptr; }

 private:
  Ref<FamBigWarTownSimpleCsvData> m_csvCity;
  Ref<GameObject> m_root;
};

class FamilyBigWarScrollStateItem : public Shared {
 public:
  using Towns = Map<int, Ref<FamBigWarTownSimpleCsvData>>;

  FamilyBigWarScrollStateItem(Ref<GameObject> header, Towns csvCity, Ref<IFamilyBigWarSys> callback,
                              Callback<> resetCallBack, Callback<Text> hideStates, Text stateName);
  void ShowCities(bool forceHide);  // folds them out, or in
  void Destroy();

  Text m_stateName;

 private:
  void Reposition();

  Ref<Grid> m_grid;
  Callback<> m_resetCallBack;  // its place has changed
  Callback<Text> m_hideStates;
  List<Ref<FamilyBigWarScrollItem>> m_cities = m_cities.New();
  bool m_show = false;
};
