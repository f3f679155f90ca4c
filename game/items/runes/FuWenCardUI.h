// A hero with the six runes that it wears, as lists of heroes show it.
#pragma once

#include "engine/base/Callback.h"
#include "game/items/runes/FuWenSysItemUI.h"

class NormalCardHeadUI;
struct NormalCardHeadData;

struct FuWenCardData : Shared {
  explicit FuWenCardData(int cardID);

  int m_cardID;
  Ref<NormalCardHeadData> m_cardData;
  List<Ref<FuWenSysItemData>> m_equips = List<Ref<FuWenSysItemData>>::New(runeSlots);  // by slot
};

// The six cells "Equip0" to "Equip5" below the object.
List<Ref<FuWenSysItemUI>> GetRuneCells(const Ref<GameObject>& parent, const char* name);
// Each shows what the hero wears in its slot, and whether that is open. Empty ones stay.
void ShowWornRunes(const List<Ref<FuWenSysItemUI>>& cells, const FuWenCardData& hero, bool enableCollider);

class FuWenCardUI : public Shared {
 public:
  FuWenCardUI(Ref<GameObject> go, Callback<int> callBack);  // gets the hero's number
  void SetData(const Ref<FuWenCardData>& data);  // none hides it
  void ChangeBgColor(bool change) { m_card->Find("Sprite_Selected")->SetActive(change); }
  int CardID() const { return m_cardID; }

 private:
  Ref<GameObject> m_card;
  Ref<NormalCardHeadUI> m_head;
  List<Ref<FuWenSysItemUI>> m_equips;
  int m_cardID = 0;
};
