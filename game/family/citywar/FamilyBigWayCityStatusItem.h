// A row about a town: a text, or icons of what it gives or who lives there.
#pragma once

#include "engine/base/Callback.h"
#include "game/family/citywar/FamilyBigWarSpecialityItem.h"
#include "game/ui/UIBase.h"

class Grid;
struct TownDescInfo;

class FamilyBigWayCityStatusItem : public UIBase {
 public:
  FamilyBigWayCityStatusItem(Ref<GameObject> row, Callback<> callback);

  void Init(const Ref<TownDescInfo>& descInfo);
  void InitWithItems(const Ref<TownDescInfo>& descInfo);
  void InitWithCards(const Ref<TownDescInfo>& descInfo);
  void Destroy() override;

 private:
  void ShowHeading(const Ref<TownDescInfo>& descInfo, const Text& text);
  Ref<FamilyBigWarSpecialityItem> IconAt(int index);
  void LayOut(int icons);

  Ref<Grid> m_grid;
  Callback<> m_callback;  // its size may have changed
  List<Ref<FamilyBigWarSpecialityItem>> m_specialityItemObjs = m_specialityItemObjs.New();
};
