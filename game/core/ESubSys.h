// The feature systems by id. Names are data (music keys, guide steps) and keep their spelling.
#pragma once

#include "engine/base/Enum.h"

// Numbers the systems in one byte, with 255, the highest value that fits, for no system at all.
// SubSysMgr files its systems under these values and answers NONESYS while none is current. The
// numbers are written out and have gaps, such as 15, 17 and 23, so an entry can be added or taken
// out without shifting the others.
ENUM(ESubSys, std::uint8_t, CommonSys = 0, LOGIN = 1, LOBBY = 2, FightFieldMapSys = 3, FIELD = 4, BAG = 5,
     Arena = 6, PREPARE = 7, FORMATION = 8, CARDSBAG = 9, CARDINFO = 10, CREATE_ROLE = 11, STAR = 12,
     DailyTask = 13, Carnival = 14, Shop = 16, ChatSys = 18, LotteryCardSys = 19, Friend = 20,
     ActivityScene = 21, Expedition = 22, MineSys = 24, Divine = 25, RiskActivity = 26, RanklingList = 29,
     MysteryValley = 30, FriendScene = 31, Rune = 32, DailyReward = 33, PlayerSystem = 34, PVPSystem = 35,
     PVPHeroChooseSys = 36, Welfare = 38, ChargeSys = 40, Schedule = 41, Email = 42, PreLoginSys = 43,
     HeroFieldSys = 44, FamilyFeteSys = 45, LotteryBoxSys = 46, RobberHeroChooseSys = 47, Slots = 48,
     PracticedSys = 49, TeamMatchPveSys = 50, General = 51, SwearingPkSys = 52, LuckyCat = 53, Indiana = 54,
     Groupon = 55, RedPacketRebate = 56, CardPreviewSys = 57, Farm = 59, TravelChina = 60, Pet = 61,
     SettingSys = 62, Barbarianbreakout = 63, Sortition = 64, BackflowShop = 65, SummonFriends = 66,
     BindFriend = 67, Conquer = 68, Reborn = 69, FamilyRedPacket = 70, FamilyWar = 71, TimeLimitFishing = 72,
     FashionSys = 73, FamilyBigWarSys = 74, FamCrossWarSys = 75, NONESYS = 255)
