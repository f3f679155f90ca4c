// Packages for the first days after a character was made.
#pragma once

#include "engine/base/List.h"

namespace GameClient {
struct PlayerReward;
}

struct DailyRewardItemData : Shared {
  int day = 0;
  int recivd = 0;  // 1: the player has had it
  List<Ref<GameClient::PlayerReward>> rewards = List<Ref<GameClient::PlayerReward>>::New();
};

namespace DailyRewardDialog {

inline List<Ref<DailyRewardItemData>> GetDatas() {
  return NotBuilt("DailyRewardDialog::GetDatas");
}

}  // namespace DailyRewardDialog
