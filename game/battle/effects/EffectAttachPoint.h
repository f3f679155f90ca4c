// Where effects hang on a model. The names are those of the model's objects.
#pragma once

#include "engine/base/Enum.h"

ENUM(EffectAttachPoint, std::int32_t, FX_POINT0 = 0, FX_POINT1 = 1, FX_POINT2 = 2, FX_POINT3 = 3,
     FX_POINT4 = 4, FX_POINT5 = 5, FX_POINT6 = 6, FX_POINT7 = 7, FX_POINT8 = 8, FX_POINT9 = 9,
     FX_POINT10 = 10, FX_POINT11 = 11, FX_POINT12 = 12, FX_Hand_L = 13, FX_Hand_R = 14, FX_Head = 15,
     FX_Hit = 16, FX_Position = 17, POSITION_BEATEN = 18, FX_Hit_Boss = 19, POSITION_BEATEN_BOSS = 20,
     HEAD = 21, CameraBone = 22, POSITION_BLOOD = 23, COUNT = 24)
