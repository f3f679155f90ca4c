// Sides, seats and attach points of a battle. Their names are data: objects of models and scenes are called
// after them.
#pragma once

#include "engine/base/Enum.h"

// On which side a hero fights.
ENUM(TEAM_IDX, std::int32_t, OPPONENT_TEAM = 0, MY_TEAM = 1, NO_TEAM = 2)

// The seats of a side's formation.
ENUM(POSITION_IDX, std::int32_t, FRONT1 = 1, FRONT2 = 2, FRONT3 = 3, FRONT4 = 4, FRONT5 = 5, FRONT6 = 6,
     MID1 = 11, MID2 = 12, MID3 = 13, MID4 = 14, MID5 = 15, MID6 = 16, BACK1 = 21, BACK2 = 22, BACK3 = 23,
     BACK4 = 24, BACK5 = 25, BACK6 = 26, Count = 27)

// Where effects, numbers and the camera hang on a hero's model: objects of these names.
ENUM(EffectAttachPoint, std::int32_t, FX_POINT0 = 0, FX_POINT1 = 1, FX_POINT2 = 2, FX_POINT3 = 3,
     FX_POINT4 = 4, FX_POINT5 = 5, FX_POINT6 = 6, FX_POINT7 = 7, FX_POINT8 = 8, FX_POINT9 = 9,
     FX_POINT10 = 10, FX_POINT11 = 11, FX_POINT12 = 12, FX_Hand_L = 13, FX_Hand_R = 14, FX_Head = 15,
     FX_Hit = 16, FX_Position = 17, POSITION_BEATEN = 18, FX_Hit_Boss = 19, POSITION_BEATEN_BOSS = 20,
     HEAD = 21, CameraBone = 22, POSITION_BLOOD = 23, COUNT = 24)

// The numbers of a hero that the client keeps, by the native library's names.
ENUM(BattleHeroPropertyType, std::int32_t, angry_ = 0, hp_ = 1, hp_max_ = 2, control_flag_ = 3,
     army_type_ = 4, level_ = 5)
