// FamilyBulidMgrData: what the pages of the family's buildings show, and whether the player may raise one of
// them now.
#pragma once

#include "abi/FamilyEnums.h"
#include "game/config/LocalDataMapBase.h"
#include "game/family/hall/FamilyTypes.h"

using BuildDef = GameClient::Family_Build_Def;

// The table "FamilyBulidWelfare": up to four lines of what a building gives at a level.
struct FamilyBulidWelfareItem : Shared {
  int id = 0;  // a FamilyFuncType
  int level = 0;
  Text des1, des2, des3, des4;
};

class FamilyBulidWelfareMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  static List<Text> LinesOf(FamilyFuncType building, int level);

 private:
  List<Ref<FamilyBulidWelfareItem>> m_rows = List<Ref<FamilyBulidWelfareItem>>::New();
};

// What the family has of both its currencies, beside the room in its store.
struct FamilyStock {
  float m_coinHave = 0, m_hufuHave = 0;  // 0 to 1
  Text m_curCoin = "", m_curHufu = "";
  void Read(int familyLevel);
};

// A page, and on that of the hall the hall itself.
struct FamilyBulidMgrData : Shared, FamilyStock {
  explicit FamilyBulidMgrData(FamilyFuncType type);
  static BuildDef GetBuildDefIndex(FamilyFuncType type);

  FamilyFuncType m_type;
  Text m_des = "";  // what it does
  bool m_open = false, m_canLevelUp = false, m_showBtn = false;
  bool m_isFull = false;  // at the highest level
  int m_costCoin = 0, m_costStone = 0;
  Text m_coinCost = "", m_hufuCost = "";
  List<Text> m_upLevWelfareList = List<Text>::New();

 private:
  void ReadHall(int level, int limitLevel);
};

// Another building.
struct WorkShopItemData : Shared, FamilyStock {
  explicit WorkShopItemData(FamilyFuncType elementType);

  FamilyFuncType m_giftType;
  BuildDef m_defType = GameClient::enum_family_build_max;
  Text m_icon = "", m_des = "", m_power = "";  // the last: why it can't be raised
  int m_curLev = 0, m_curFamilyLev = 0, m_activate = 0;
  int m_costCoin = 0, m_costHuf = 0;
  List<Text> m_upLevWelfareList = List<Text>::New();
  Text m_nextGain = "";  // what the next level brings
  bool m_isFull = false, m_isUpLev = false;
  bool m_chamberLevUp = true;  // the player's post allows it
  bool m_coinRed = false, m_hufuRed = false, m_redActive = false;

 private:
  void CheckLevelUp(int coin, int stone);
};
