// Enumerations that many features share.
#pragma once

#include "engine/base/Enum.h"

namespace VNEnum {

// Gives fixed 32-bit numbers to choices about players, map fights and the card game of swearing.
// The numbers are written out and not always dense: PlayerStateEnum has no 2, and both FightField
// enumerations begin at 1, so a zeroed value names none of their members. These two agree on 1 and
// 2 for Normal and Elite.
ENUM(PlayerSceneEnum, std::int32_t, None = 0, LobbyPlayer = 1, FamilyPlayer = 2, MinePlayer = 3,
     PvpPlayer = 4, Friend = 5, Chat = 6, TeamPve = 7, RankingList = 8, Max = 9)
ENUM(PlayerStateEnum, std::int32_t, InScene = 0, InFight = 1, InFamily = 3)
ENUM(OpreatePlayerEnum, std::int32_t, ClickScenePlayer = 0, ClickListPlayer = 1, RefreshList = 2)
ENUM(PlayerFunctionEnum, std::int32_t, NONE = 0, PrivateChat = 1, ADDFriend = 2, FamilyInvite = 3,
     JoinFamily = 4, DeleteFriend = 5, LookLineup = 6, InvitePK = 7, BlackList = 8)
ENUM(FightFieldMapType, std::int32_t, Normal = 1, Elite = 2)
ENUM(FightFieldType, std::int32_t, Normal = 1, Elite = 2, BOSS = 3, BigElite = 4)
ENUM(SwearingCardType, std::int32_t, NormalCard = 0, SkillCard = 1)
ENUM(RealSwearingCardType, std::int32_t, Reason = 0, Season = 1, Story = 2, Ignore = 3, Shout = 4,
     Sophism = 5, Calm = 6, Angry = 7)
ENUM(SwearingPKResult, std::int32_t, Win = 0, Lose = 1, Tie = 2)
ENUM(PlayerHeadBoxType, std::int32_t, headBox = 0, levelBox = 1, vipBox = 2)

}  // namespace VNEnum
