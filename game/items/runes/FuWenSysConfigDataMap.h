// What the native library's rows don't tell of runes: the names of prefixes, and names and icons of suits.
#pragma once

#include "game/config/LocalDataMapBase.h"

ENUM(FuWenPropType, std::uint8_t, Prefix = 1, Suit = 2, TypeMax = 255)

struct FuWenSysConfigData : Shared {
  int id = 0;
  FuWenPropType m_type = FuWenPropType::TypeMax;
  int m_serverID = 0;  // the native library's number of the prefix or suit
  Text m_name;
  Text m_icon, m_icon1;  // of suits: in lists of properties, and on the cells of runes
};

class FuWenSysConfigDataMap : public LocalDataMapBase {
 public:
  using Rows = Map<int, Ref<FuWenSysConfigData>>;

  void SetMapCsv(List<Text> rows) override;
  // None for an unknown one, and while the table isn't loaded.
  static Ref<FuWenSysConfigData> Find(FuWenPropType type, int serverID);
  Rows GetFuwenSuitConfigData() const { return m_suitDataDic; }  // in the order of the file

 private:
  Rows m_prefixDataDic = Rows::New(), m_suitDataDic = Rows::New();
};
