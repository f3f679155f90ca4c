// Sides, seats and attach points of a battle. Their names are data: objects of models and scenes are called
// after them.
#pragma once

#include "engine/base/Enum.h"
#include "game/battle/effects/EffectAttachPoint.h"

// On which side a hero fights.
ENUM(TEAM_IDX, std::int32_t, OPPONENT_TEAM = 0, MY_TEAM = 1, NO_TEAM = 2)

// The seats of a side's formation.
ENUM(POSITION_IDX, std::int32_t, FRONT1 = 1, FRONT2 = 2, FRONT3 = 3, FRONT4 = 4, FRONT5 = 5, FRONT6 = 6,
     MID1 = 11, MID2 = 12, MID3 = 13, MID4 = 14, MID5 = 15, MID6 = 16, BACK1 = 21, BACK2 = 22, BACK3 = 23,
     BACK4 = 24, BACK5 = 25, BACK6 = 26, Count = 27)

// The numbers of a hero that the client keeps, by the native library's names.
ENUM(BattleHeroPropertyType, std::int32_t, angry_ = 0, hp_ = 1, hp_max_ = 2, control_flag_ = 3,
     army_type_ = 4, level_ = 5)
