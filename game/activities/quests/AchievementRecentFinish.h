// What the player has achieved of late.
#pragma once

#include "engine/base/Map.h"
#include "engine/base/Text.h"

struct AchievementRecentFinish : Shared {
  Text userName;
  Map<Text, std::pair<Text, int>> finished = Map<Text, std::pair<Text, int>>::New();
};
