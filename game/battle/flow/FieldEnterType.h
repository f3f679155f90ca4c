// How a battle is entered; it selects the rules of the line-up.
#pragma once

#include "engine/base/Enum.h"

ENUM(FieldEnterType, std::uint8_t, Scene = 0, JJC = 1, JJC_Defend = 2, Mine = 3, Mine_Defend = 4,
     Expedition = 5, RewardArmy = 6, PeakedRing_Defend = 7, PeakedRing = 8, MysteryValley = 9, PVP_Ai = 10,
     PVP_Player = 11, HeroField = 12, ActivityScene = 13, FamilyRobber = 14, TeamPvE = 15,
     FamilyGodBless = 16, PK = 17, BarbarianbreakoutTeam = 18, FamilyWar = 19, FamilyBigWar = 20,
     MaxValue = 255)
