// The families' tower war: its configuration rows, and the requests. Each request is answered by an event
// named handleFamilyWar... with a result and, when that is 0, the records of abi/FamilyWarRecords.h.
#pragma once

#include "engine/base/Map.h"

namespace GameClient {
struct SFamilyWarConf;
struct SFamilyWarTimeConf;
struct SFamilyWarTowerConf;
struct SFamilyWar_BuffConf;
struct SFamilyWar_KillConf;
struct SFamilyWar_LivenessTreasureConf;
struct SFamilyWar_ToplistConf;
struct SFamilyWar_TransConf;
}  // namespace GameClient

namespace FamilyWarSystem {

// --- Rows; none when there is no such row.
Ref<GameClient::SFamilyWarConf> getConf();
Ref<GameClient::SFamilyWarTimeConf> getTimeConf();
Ref<GameClient::SFamilyWarTowerConf> getFamilyWarTowerConf(int tower_id);
Ref<GameClient::SFamilyWar_LivenessTreasureConf> getFamilyWar_LivenessTreasureConf(int tPos);  // from 0
int getFamilyWar_LivenessTreasureCount();
Ref<GameClient::SFamilyWar_ToplistConf> getFamilyWar_ToplistConf(int tRank);
Ref<GameClient::SFamilyWar_KillConf> getFamilyWar_KillConf(int tRank);
Ref<GameClient::SFamilyWar_BuffConf> getFamilyWar_BuffConf(int tBuffID, int tBuffLevel);
Ref<GameClient::SFamilyWar_TransConf> getFamilyWar_TransConf(int tPageID, int tIndex);
int getFamilyWarReliveCost(int relive_count);  // of the next one after so many
int getFamilyWarMaxReliveCount(int player_vip_level);

// --- Requests. Troops are heroes by their slot, as sids that getOriginCardSid gave.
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
