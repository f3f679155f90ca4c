// What the secretary knows: topics ("Secretary"), the advice of each ("Secretary_TitleItems"), and tips in
// detail ("Secretary_ListItems"). All come in the order of their files.
#pragma once

#include "abi/ActivityEnums.h"
#include "game/config/LocalDataMapBase.h"

struct SecretaryData : Shared {
  int id = 0;
  Text icon, desc;
  List<int> titleList = List<int>::New();  // of advice
};

struct SecretaryTitleData : Shared {
  int id = 0;
  Text title, icon, desc;
  bool isRecommend = false;
  // Where it leads; to none: it opens its tips.
  GameClient::ELimitSystemType sysType = GameClient::ELimitSystemType_None;
  List<int> itemList = List<int>::New();  // of tips
};

struct SecretaryItemData : Shared {
  int id = 0;
  Text title, desc;
  GameClient::ELimitSystemType sysType = GameClient::ELimitSystemType_None;
  List<int> cardList = List<int>::New();  // heroes that it recommends
};

class SecretaryDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<SecretaryData>> GetSecretaryDataList() const { return m_rows; }

 private:
  List<Ref<SecretaryData>> m_rows = List<Ref<SecretaryData>>::New();
};

class SecretaryTitleDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<SecretaryTitleData> GetTitleDataByID(int id) const { return m_rows.Find(id); }  // the last of that id

 private:
  Map<int, Ref<SecretaryTitleData>> m_rows = Map<int, Ref<SecretaryTitleData>>::New();
};

class SecretaryItemDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<SecretaryItemData> GetTitleDataByID(int id) const { return m_rows.Find(id); }

 private:
  Map<int, Ref<SecretaryItemData>> m_rows = Map<int, Ref<SecretaryItemData>>::New();
};
