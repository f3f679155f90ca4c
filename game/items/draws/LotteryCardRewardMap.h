// The table of what each draw can bring, for those who want to know before they draw.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/config/LocalDataMapBase.h"
#include "game/items/draws/ShowRewardPanelType.h"

struct LotteryCardRewardData : Shared {
  int id = 0;
  Ref<GameClient::PlayerReward> item;  // its count tells by which draw: ShowRewardPanelType
  Text rare = "";                      // "1" precious, "2" rare
  int unlock_level = 0;
  int activity_id = 0;  // 0 for none
  int last_level = 0;   // of the player, at which it still comes; 0 for any
};

class LotteryCardRewardMap : public LocalDataMapBase {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void SetMapCsv(List<Text> rows) override;

  // The rewards are those of the table itself: to be read only.
  Rewards GetItems(ShowRewardPanelType type) const;  // today's god card comes first
  List<int> GetAllUnlockLevel(ShowRewardPanelType type) const;
  Map<int, Rewards> GetAllUnlockLevelItemByType(ShowRewardPanelType type) const;
  Ref<LotteryCardRewardData> GetRewardData(const Ref<GameClient::PlayerReward>& item,
                                           ShowRewardPanelType type) const;
  Text GetRareById(int id, int type) const;  // an ERewardType: heroes and things share numbers
  Rewards GetDataByType(int type) const;     // 1: all heroes, else all items
  Rewards GetItemsByActivityID(int activityID) const;

 private:
  template <class Test>
  Rewards RewardsThat(Test passes) const;

  List<Ref<LotteryCardRewardData>> m_dataList = List<Ref<LotteryCardRewardData>>::New();
};
