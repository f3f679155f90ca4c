// Icons of rewards that change with the amount, by reward type and display plan: few coins, a heap of them.
#pragma once

#include "abi/ItemEnums.h"
#include "game/config/LocalDataMapBase.h"

struct RewardSpeciallShowData : Shared {
  GameClient::ERewardType RewardType = GameClient::ERewardType_Max;
  Text Plan;
  int MaxCount = 0;
  Text Atlas, Icon;
};

class RewardSpecialShowConfigMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<RewardSpeciallShowData>> GetDataList(GameClient::ERewardType rewardType, Text plan) const;
  // The first row that is meant for so many, else the one for the most; none when the plan has none.
  Ref<RewardSpeciallShowData> GetShowData(GameClient::ERewardType rewardType, Text plan, int count) const;

 private:
  List<Ref<RewardSpeciallShowData>> m_rows = List<Ref<RewardSpeciallShowData>>::New();
};
