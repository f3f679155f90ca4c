// The buttons of the lobby screen.
#pragma once

#include "engine/base/Enum.h"

// Gives each button a fixed number, stored in 32 bits, from 0 without gaps up to 60. Since every
// value is written out, a name can be moved or taken away without shifting the others. A new
// button takes 61; a number used twice would make two buttons equal wherever they are compared.
ENUM(LobbyBtnType, std::int32_t, BattleTip = 0, BagTip = 1, CardTip = 2, TaskTip = 3, FriendTip = 4,
     ActivityTip = 5, RewardTip = 6, Rune = 7, PlayerSysTip = 8, Upgrade = 9, Mail = 10, OpenToggle = 11,
     OpenActivity = 12, OpenFestiActivity = 13, Lottery = 14, Family = 15, NearBy = 16, ClickPlayer = 17,
     BackToLobby = 18, OnLineReward = 19, FirstCharge = 20, BtnPvP = 21, BtnPvE = 22, FightRank = 23,
     RealTimePvp = 24, TeamPvE = 25, TimeGod = 26, FamilyRobber = 27, FamilyGodBless = 28,
     BtnVipPrivelege = 29, BtnShop = 30, LuckyCat = 31, Indiana = 32, Groupon = 33, RedPacketRebate = 34,
     DropItemRanking = 35, ZeroBtn = 36, Beauty = 37, Farm = 38, BtnPK = 39, BtnSocial = 40, Community = 41,
     Pet = 42, FamilyActiveElement = 43, LotteryBox = 44, GetPlayerPoint = 45, SelectRewardGive = 46,
     Sortition = 47, WelcomeBack = 48, BtnRegressPack = 49, BindAccount = 50, TimeLimitedFishing = 51,
     TimeLimitLogin = 52, RouletteSys = 53, ScratchSys = 54, DropItemsExchange = 55, Lobi = 56, Lobi2 = 57,
     FamBigWarBattle = 58, ChargeSign = 59, FamCrossWar = 60)
