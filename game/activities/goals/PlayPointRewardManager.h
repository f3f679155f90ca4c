// The welfare page of rewards for the stamina that was spent.
#pragma once

#include "abi/ActivityEnums.h"
#include "game/activities/hub/GoalPage.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/TheOne.h"

// One line of the table. AwardList starts as an empty list of its own, so it can be walked before
// it is filled.
struct PlayPointItemData : Shared {
  int id = 0;
  GameClient::ActivityType Type = GameClient::ActivityType_Null;
  Text Desc, JumpSys;
  List<Ref<GameClient::PlayerReward>> AwardList = List<Ref<GameClient::PlayerReward>>::New();
};

class PlayPointItemDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // Emptied and refilled by SetMapCsv, in the order of the file's lines.
  List<Ref<PlayPointItemData>> ItemDataList = List<Ref<PlayPointItemData>>::New();
};

class PlayPointRewardManager : public GoalPage, public Single<PlayPointRewardManager> {
 public:
  PlayPointRewardManager();

 private:
  List<Row> Rows() override;
  // Handles news of one entry, whether refused, newly taken or merely further on.
  void HandlePlayPointItemRefresh(Ref<GameClient::SActivityReward> entry);
};
