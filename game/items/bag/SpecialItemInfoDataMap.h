// SpecialItemInfoDataMap: the table of what is no item but won or paid like one: currencies and points, with
// their icon, name and sources.
#pragma once

#include "abi/EnumNames.h"
#include "abi/ItemEnums.h"
#include "game/config/LocalDataMapBase.h"

struct SpecialItemInfo : Shared {
  GameClient::ERewardType RewardType = GameClient::ERewardType_Max;
  GameClient::ECostType CostType = GameClient::ECostType_None;
  Text Atlas, Icon;
  int quality = 0;
  Text Name, Des;
  List<GameClient::ELimitSystemType> dropSysList = List<GameClient::ELimitSystemType>::New();
  Text dropDesc;
};

class SpecialItemInfoDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  // The last row of that type, or none; also while the table isn't loaded.
  static Ref<SpecialItemInfo> Of(GameClient::ERewardType rewardType);
  static Ref<SpecialItemInfo> Of(GameClient::ECostType costType);

 private:
  List<Ref<SpecialItemInfo>> m_dataList = List<Ref<SpecialItemInfo>>::New();
};
