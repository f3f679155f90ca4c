// The families' tower war: its configuration rows, and the requests. Each request is answered by an event named
// handleFamilyWar... with a result and, when that is 0, one of the records of abi/FamilyWarRecords.h.
#pragma once

#include "engine/base/Map.h"

struct SFamilyWarConf;
struct SFamilyWarTimeConf;
struct SFamilyWarTowerConf;
struct SFamilyWar_BuffConf;
struct SFamilyWar_KillConf;
struct SFamilyWar_LivenessTreasureConf;
struct SFamilyWar_ToplistConf;
struct SFamilyWar_TransConf;

namespace FamilyWarSystem {

// --- Rows; none when there is no such row.
Ref<SFamilyWarConf> getConf();
Ref<SFamilyWarTimeConf> getTimeConf();
Ref<SFamilyWarTowerConf> getFamilyWarTowerConf(int tower_id);
Ref<SFamilyWar_LivenessTreasureConf> getFamilyWar_LivenessTreasureConf(int tPos);  // from 0
int getFamilyWar_LivenessTreasureCount();
Ref<SFamilyWar_ToplistConf> getFamilyWar_ToplistConf(int tRank);
Ref<SFamilyWar_KillConf> getFamilyWar_KillConf(int tRank);
Ref<SFamilyWar_BuffConf> getFamilyWar_BuffConf(int tBuffID, int tBuffLevel);
Ref<SFamilyWar_TransConf> getFamilyWar_TransConf(int tPageID, int tIndex);
int getFamilyWarReliveCost(int relive_count);  // of the next one after so many
int getFamilyWarMaxReliveCount(int player_vip_level);

// --- Requests. A troop is its heroes by their slot, as the sids that getOriginCardSid gives.
using Troop = Map<std::uint8_t, int>;
void sendSyncInfoMessage();
void sendSyncFieldInfoMessage();
void sendGetTowerInfoMessage(int tower_id);
void sendStationTowerMessage(int tower_id, int troop_id, Troop cardSIDs);
void sendAttackTowerMessage(int tower_id, int troop_id, Troop cardSIDs);
void sendGetMyTroopsMessage();
void sendGetMyCardsMessage();
void sendReliveMessage();
void sendGetMyBattleLogsMessage();

}  // namespace FamilyWarSystem
