// The treasure chests as their screen knows them, and the table of what lies on show before them.
#pragma once

#include "abi/ItemEnums.h"
#include "abi/RecordNames.h"
#include "game/config/LocalDataMapBase.h"

class Atlas;

struct LotteryBoxItemData : Shared {
  int id = 0;
  Text title, icon;
  int costValue = 0, cost10Value = 0;  // in diamonds, for one and for ten
  GameClient::ERewardType costKeyType = GameClient::ERewardType_Max;
  int costKeyValue = 0;  // keys for one
  int limitTimes = 0;    // a day; below 1 there is no limit
  GameClient::ETreasureChestKeyType useKeyType = GameClient::ETreasureChestKeyType_None;
  bool useFreeCd = false;  // one is free now and then
};

namespace LotteryBoxItemDataMap {

Ref<LotteryBoxItemData> GetDataById(int id);
List<Ref<LotteryBoxItemData>> GetDataList();  // in the order of the screen
bool IsLowerForReturning();                   // who was long away gets ten of the second chest for less, once

}  // namespace LotteryBoxItemDataMap

struct LotteryBoxConfigData : Shared {
  List<Ref<GameClient::PlayerReward>> items = List<Ref<GameClient::PlayerReward>>::New();
};

class LotteryBoxConfigDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<LotteryBoxConfigData> GetData() const { return m_dataList.Count() ? m_dataList[0] : nullptr; }

 private:
  List<Ref<LotteryBoxConfigData>> m_dataList = List<Ref<LotteryBoxConfigData>>::New();
};

// What changes of a chest on the screen; parts that are none or "" stay as they are.
struct LotteryBoxItemRefreshData : Shared {
  Ref<Atlas> cost1Atlas, cost10Atlas;
  Text cost1Icon = "", cost1Str = "", cost10Icon = "", cost10Str = "";
  Text currentTimes = "", description = "";
  float discount = 1;
};
