// Events of the native library about arena, duels, mines, teams and the tournament.
#pragma once

#include "game/native/events/EventList.h"

struct ChallegeCardInfo;
struct ConquerFormation;
struct ConquerorInfo;
struct SConquerLogInfo;
struct SConquerShopInfo;
namespace GameClient {
struct BuyCoinReward;
struct DivinationReward;
struct Dungeon_Stats;
struct KTeamInfo_Pack;
struct KTeamPartner_Pack;
struct Locate_PlayerInfo_Pack;
struct PlayerReward;
struct SArena;
struct SArenaAiInfo;
struct SCardDisplayInfo;
struct SChallegeEverydayState;
struct SChallegeInfo;
struct SChallegeLog;
struct SMineMiner_Pack;
struct SMineRobbedLog_Pack;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/CompetitionEvents.inc"
}
