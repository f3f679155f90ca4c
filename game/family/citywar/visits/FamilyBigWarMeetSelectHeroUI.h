// Chooses the heroes who go to meet others. Those come first who share a destiny with heroes of the town.
#pragma once

#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyBigWarMeetUI;

class FamilyBigWarMeetSelectHeroItem : public UIBase {
 public:
  explicit FamilyBigWarMeetSelectHeroItem(Ref<GameObject> go);
  void SetDataByCardId(int cardId, bool selected, const List<int>& fateCardIds);
  void ShowSelect(bool show);

  int cardId = 0;
  Callback<int, bool> choose;  // a hero, in or out

 private:
  void ShowFates(const List<int>& fateCardIds);
};

class FamilyBigWarMeetSelectHeroUI : public UIBase {
 public:
  explicit FamilyBigWarMeetSelectHeroUI(Ref<FamilyBigWarMeetUI> parentUI);
  void SetData(const List<int>& cardIDs);

 private:
  void ShowCardsByType(int type);
  void RefreshSelectCardIDs(int cardID, bool up);

  Back<FamilyBigWarMeetUI> m_parentUI;
  CellPool<FamilyBigWarMeetSelectHeroItem> m_selectHeroItems;
  List<int> m_selectCardIDs;  // till they are confirmed
};
