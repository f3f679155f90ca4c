// FamilyTypes: what a family's hall offers, and the pages of its window.
#pragma once

#include "engine/base/Enum.h"

ENUM(FamilyFuncType, std::int32_t, Chamber = 0, Warehouse = 1, WorkShop = 2, Beastiary = 3, Shop = 4,
     ClothesShop = 5, Soldier = 6, Exit = 8, GetSalary = 9, FeteSys = 10, GodBless = 11, GodRobber = 12,
     Slots = 13, Welfare = 14, WenDou = 15, Donate = 16, South = 17, RedPacketCoin = 18,
     RedPacketDiamond = 19, redPacketArtifact = 20, FamilyWar = 21, Max = 22)

ENUM(FalimyChamberFuncType, std::uint8_t, FamilyInfo = 0, MemberInfo = 1, GiftInfo = 2, ActivityInfo = 3,
     UpLevel = 4, TypeMax = 255)

// The posts; a smaller value is a higher one.
ENUM(MemberLevel, std::uint8_t, NoFamily = 0, RankLeader = 1, RankAssist = 2, RankElder = 3, RankElite = 4,
     RankBase = 5, RankBaseBase = 6)

// By what lists of members are sorted.
ENUM(FamilyInfoSortType, std::uint8_t, MemberName = 0, Level = 1, Rank = 2, Weekend = 3, Now = 4, Histroy = 5,
     ApplyTime = 6, LastLogin = 7)
