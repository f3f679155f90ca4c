// The reward for a new best rank in the arena, until it has been shown.
#pragma once

#include "engine/base/Ref.h"

struct ChallegeMaxReward;

struct ClientCacher : Shared {
  Ref<ChallegeMaxReward> challege_reward_;
};
