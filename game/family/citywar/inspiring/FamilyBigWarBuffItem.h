// One way to inspire the family's team in a town: how far that has come, what it gives, and two ways to buy
// more of it.
#pragma once

#include "abi/EnumNames.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class FamilyBigWarBuffItem : public UIBase {
 public:
  FamilyBigWarBuffItem(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  virtual void InitUI(int inspireIdx);
  virtual void RefreshData(int exp);

 protected:
  using Row = Ref<GameClient::CityInspireDataEx>;

  virtual void BuyBuff(EfamilyBigWarBuyBuff buyType);
  void ShowLook(int inspireIdx, const FamilyBigWarDataHelper::InspireItemInfo& look, int advancedText);
  bool ShowLevel(const Row& row, int level, int exp);  // false for no row
  void ShowCost(EfamilyBigWarBuyBuff buyType);

  Ref<IFamilyBigWarSys> m_callback;
  int m_inspireIdx = 0;

 private:
  struct Price {
    GameClient::ECostType type;
    int count;
  };
  Price PriceOf(EfamilyBigWarBuyBuff buyType) const;
  bool IsHighest() const;
  void OnBuy(EfamilyBigWarBuyBuff buyType);
  bool CheckBuyBuff(EfamilyBigWarBuyBuff buyType) const;
  void ShowEffects(int exp);
  void ShowCosts();

  Row m_curInspireData;  // none: nothing can be bought yet
  int m_realLevel = 0;
};
