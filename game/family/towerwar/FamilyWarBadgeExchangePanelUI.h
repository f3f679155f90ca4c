// What badges are exchanged for.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

// These types are only named through Ref in this header, so declaring them is enough and their own
// headers stay out of it.
class FamilyWarSys;
class ItemNormalUI;
struct ItemNormalData;

struct FamilyWarBadgeExchangeData : Shared {
  explicit FamilyWarBadgeExchangeData(const Ref<SFamilyWar_TransConf>& row);
  bool Enough() const;  // the player has what it costs

  // The TempID of the configuration row, or 0 if there was none. Rows report their position in the
  // list instead, so the receiver has to get from one to the other.
  int guid = 0;
  Ref<GameClient::PlayerReward> costItem, gainItem;
};

class FamilyWarBadgeExchangeItemUI : public UIBase {
 public:
  explicit FamilyWarBadgeExchangeItemUI(Ref<GameObject> row);
  void Bind(int index, const Ref<FamilyWarSys>& callback);
  void SetData(const Ref<ItemNormalData>& cost, const Ref<ItemNormalData>& gain);
  void SetBtnEnable(bool enable);  // it can be touched all the same

 private:
  Ref<ItemNormalUI> m_item1, m_item2;
};

class FamilyWarBadgeExchangePanelUI : public UIBase {
 public:
  FamilyWarBadgeExchangePanelUI(Ref<GameObject> root, Ref<FamilyWarSys> callback);
  void SetExchangeList(const List<Ref<FamilyWarBadgeExchangeData>>& list, bool reposition);
  void SetBottom(const Ref<ItemNormalData>& first, const Ref<ItemNormalData>& second);  // none hides one

 private:
  // Kept because every fill of the list binds the rows to it anew.
  Ref<FamilyWarSys> m_callback;
  Ref<ItemNormalUI> m_item1, m_item2;
  CellPool<FamilyWarBadgeExchangeItemUI> m_rows;
};
