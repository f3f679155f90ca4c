// What a row of a contest asks for and gives.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace GameClient {
// Holds the plain data of one contest row, with a lookup by type and id beside it. Rewards are
// held through Ref, so a declaration of PlayerReward is enough here.
struct PlayerReward;
}

struct SportsItemData : Shared {
  int id = 0;
  Text description;
  GameClient::ActivityType activityType = GameClient::ActivityType(0);
  int completeValue = 0, targetValue = 0;
  bool showProgress = false, showButton = false;
  // Made with the record, as items is, so a fresh one has empty lists to add to.
  List<GameClient::ELimitSystemType> jumpSys = List<GameClient::ELimitSystemType>::New();
  List<Ref<GameClient::PlayerReward>> items = List<Ref<GameClient::PlayerReward>>::New();
};

namespace CompetitiveActivityRewardItemsDataMap {

inline Ref<SportsItemData> getDataById(int /*type*/, int /*id*/) {
  return NotBuilt("CompetitiveActivityRewardItemsDataMap::getDataById");
}

}  // namespace CompetitiveActivityRewardItemsDataMap
