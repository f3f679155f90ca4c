// Rewards in a table: three cells each, for kind, number and count.
#pragma once

#include "abi/CommonRecords.h"
#include "game/config/LocalDataMapBase.h"

Ref<GameClient::PlayerReward> RewardIn(const Cells& cells, int column);
// All that begin from this column on and end before the other one; those without a kind are left out.
List<Ref<GameClient::PlayerReward>> RewardsIn(const Cells& cells, int from, int end);
