// What a player has achieved of late: by the quest's number what it was called, and how much it asked for.
#pragma once

#include "engine/base/Map.h"
#include "engine/base/Text.h"

struct AchievementRecentFinish : Shared {
  Text userName;
  Map<Text, std::pair<Text, int>> finished = Map<Text, std::pair<Text, int>>::New();
};
