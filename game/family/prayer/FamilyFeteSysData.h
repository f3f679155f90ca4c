// FamilyFeteSysData: how the family's prayer stands for the player, and the lines of the table
// "FamilyFeteConfigMap": what the sage says, and how the log tells of a prayer.
#pragma once

#include "abi/RecordNames.h"
#include "game/config/LocalDataMapBase.h"

ENUM(FamilyFeteErrorType, std::uint8_t, NoRank = 0, NoOpenCount = 1, NoFamilyMoney = 2, NoFeteCount = 3,
     NoContr = 4, None = 255)
ENUM(FeteSysCntType, std::int32_t, Log = 1, Talk = 2)

struct FamilyFeteConfigData : Shared {
  int id = 0;
  FeteSysCntType m_type = FeteSysCntType::Log;
  Text m_content;
};

class FamilyFeteConfigMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  static Text GetStrContent(FeteSysCntType type);  // one of them by chance; "" when there is none

 private:
  List<Ref<FamilyFeteConfigData>> m_rows = List<Ref<FamilyFeteConfigData>>::New();
};

struct FamilyFeteSysData : Shared {
  explicit FamilyFeteSysData(const GameClient::FamilyPray_Active& pray);

  Text m_title = "", m_unitTitle = "", m_emptyTips = "";
  int m_contr = 0, m_curContr = 0;  // the price, and what the player has
  bool m_canFete = false;
  FamilyFeteErrorType m_type = FamilyFeteErrorType::None;
};
