// Events of the native library about arena, duels, mines, teams and the tournament.
#pragma once

#include "game/native/events/EventList.h"

struct ChallegeCardInfo;
class ConquerFormation;
class ConquerorInfo;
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
struct SConquerLogInfo;
struct SConquerShopInfo;
struct SMineMiner_Pack;
struct SMineRobbedLog_Pack;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/CompetitionEvents.inc"
}
