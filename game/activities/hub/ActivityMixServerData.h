// ActivityMixServerData: how far the player is with one entry of an activity.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"

ENUM(ActivityMixRewardState, std::int32_t, NotComplete = 0, Complete = 1, Received = 2)

struct ActivityMixServerData : Shared {
  int id = 0, progress = 0;
  ActivityMixRewardState state = ActivityMixRewardState::NotComplete;
};

struct ActivitySportsServerData : ActivityMixServerData {
  int currNum = 0, MaxNum = 0;
};
