// FamilyGiftDataMap: the table "FamilyGiftDataMap": what the family offers, as the rows of two of the hall's
// pages.
#pragma once

#include "game/config/LocalDataMapBase.h"

ENUM(FamilyGiftType, std::uint8_t, Fete = 1, WareHouse = 2, Shop = 3, Slots = 4, GodBless = 5, GodRobber = 6,
     WenDou = 7, Salary = 8, Donate = 9, South = 10, FamilyRedPacket = 11, FamilyWar = 12, CityWar = 13, CrossWar = 14,
     MaxType = 255)
ENUM(FamilyGiftBtnType, std::uint8_t, Open = 0, Goto = 1, TypeMax = 255)

struct FamilyGiftData : Shared {
  enum Page { Functions = 1, Activities = 2 };

  int id = 0;
  FamilyGiftType m_giftType = FamilyGiftType::MaxType;  // one below the id
  Text m_icon, m_name, m_content;
  int m_showBtn = 0;  // 1 for a button
  FamilyGiftBtnType m_type = FamilyGiftBtnType::Open;
  Text m_btnName;
  Text m_npcName;  // who offers it in the family's hall
  int m_toggleType = 0;
  Text m_grayTips;  // why there is nothing now
};

class FamilyGiftDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  static List<Ref<FamilyGiftData>> RowsOf(FamilyGiftData::Page page);  // in the order of the file

 private:
  List<Ref<FamilyGiftData>> m_rows = List<Ref<FamilyGiftData>>::New();
};
