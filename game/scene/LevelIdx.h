// The levels in which the player's avatar walks about, by the numbers of their scenes.
#pragma once

#include "engine/base/Enum.h"

ENUM(LevelIdx, std::int32_t, LOBBY = 2, LOBBY_NIGHT = 3, FAMILY = 4, FAMILY_NIGHT = 5, TypeMax = 2147483647)
