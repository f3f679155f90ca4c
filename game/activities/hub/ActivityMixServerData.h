// ActivityMixServerData: how far the player is with one entry of an activity.
#pragma once

#include "abi/ActivityResults.h"
#include "engine/base/Ref.h"

struct ActivityMixServerData : Shared {
  int id = 0, progress = 0;
  RewardState::Code state = RewardState::Open;
};

struct ActivitySportsServerData : ActivityMixServerData {
  int currNum = 0, MaxNum = 0;
};
