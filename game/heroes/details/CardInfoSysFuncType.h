// The pages of the hero information.
#pragma once

#include "engine/base/Enum.h"

ENUM(CardInfoSysFuncType, std::uint8_t, PropCase = 1, SkillCase = 2, StarCase = 3, DestinyCase = 4,
     EquipCase = 5, AwakeCase = 6, UniqueSkillCase = 7, MaxValue = 255)
