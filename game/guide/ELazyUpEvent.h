// What the player is reminded of.
#pragma once

#include "engine/base/Enum.h"

ENUM(ELazyUpEvent, std::uint8_t, NewCard = 0, CardLevel = 1, CardSkill = 2, CardEquip = 3, CardRank = 4,
     CardStar = 5, LeaderStar = 6, General = 7, Schedule = 8, MineSys = 9, PlayerSoul = 10,
     FieldMapRandonEvent = 11, CardUniqueSkill = 12)
