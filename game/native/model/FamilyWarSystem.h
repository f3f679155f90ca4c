// The families' tower war: its rows (RowWords.h tells how their list reads), and the
// requests. Each request is answered by an event named
// handleFamilyWar... with a result and, when that is 0, one of the records of abi/FamilyWarRecords.h.
#pragma once

#include "abi/Types.h"
#include "game/native/config/RowWords.h"

namespace FamilyWarSystem {

#include "game/native/model/FamilyWarRows.inc"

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
