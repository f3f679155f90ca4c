// Inspiring the family's team in a town, or all families of the server, in the war across servers.
#pragma once

#include "game/family/citywar/inspiring/FamilyBigWarBuffUI.h"

// One way to inspire, with both purchases offered for it whatever its index. The base leaves the
// normal one out for its last index.
class FamCrossBigWarInspireItem : public FamilyBigWarBuffItem {
 public:
  // Town items leave isForAll out; the derived class passes true.
  FamCrossBigWarInspireItem(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback, bool isForAll = false);
  void InitUI(int inspireIdx) override;
  void RefreshData(int exp) override;

 private:
  // Picks the config for the whole server instead of a town, both for the description and for the
  // level in RefreshData.
  bool m_isForAll;
};

class FamCrossBigWarInspireAllServerItem : public FamCrossBigWarInspireItem {
 public:
  FamCrossBigWarInspireAllServerItem(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
      : FamCrossBigWarInspireItem(go, callback, true) {}
  void InitUI(int inspireIdx) override;

 protected:
  // Runs after the base has checked level and price, so it just sends.
  void BuyBuff(EfamilyBigWarBuyBuff buyType) override;
};

class FamCrossBigWarInspireUI : public FamilyBigWarBuffUI {
 public:
  FamCrossBigWarInspireUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  using FamilyBigWarBuffUI::RefreshWeekRank;
  // An overload, not an override. The using line above keeps the base's version visible, which
  // this declaration would otherwise hide.
  void RefreshWeekRank(const Ref<PFamCrossWar_InspireRankList>& inspireRank);

 protected:
  Ref<FamilyBigWarBuffItem> MakeItem(Ref<GameObject> go) override;
};

class FamCrossBigWarInspireAllServerUI : public FamCrossBigWarInspireUI {
 public:
  FamCrossBigWarInspireAllServerUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);

 protected:
  Ref<FamilyBigWarBuffItem> MakeItem(Ref<GameObject> go) override;
  void OnHelp() override;
};
