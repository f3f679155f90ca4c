/*
 * Writes each request of the tower war as one line of text and hands it to setCommand. The two
 * requests that carry a troop share SendTroop; the others are a bare command word, followed by the
 * tower's id where one is needed.
 */
#include "game/native/model/FamilyWarSystem.h"

#include "abi/FamilyWarRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/FamilyWar.h"

using GameClient::setCommand;

namespace {

void SendTroop(const char* verb, int tower_id, int troop_id, const FamilyWarSystem::Troop& cardSIDs) {
  // The count tells how many pairs of slot and sid follow: tower 4, troop 2 and hero 1044 in slot
  // 11 end in "4 2 1 11 1044". An empty troop ends with the count 0.
  Text line = Str(verb, " ", tower_id, " ", troop_id, " ", cardSIDs.Count());
  for (auto [slot, sid] : cardSIDs) line = Str(line, " ", slot, " ", sid);
  setCommand(line);
}

}  // namespace

namespace FamilyWarSystem {

using GameClient::Me;
#include "game/native/model/FamilyWarRows.inc"

void sendSyncInfoMessage() {
  setCommand("familyWarSyncInfo");
}
void sendSyncFieldInfoMessage() {
  setCommand("familyWarSyncFieldInfo");
}
void sendGetTowerInfoMessage(int tower_id) {
  setCommand(Str("familyWarGetTowerInfo ", tower_id));
}
void sendStationTowerMessage(int tower_id, int troop_id, Troop cardSIDs) {
  SendTroop("familyWarStationTower", tower_id, troop_id, cardSIDs);
}
void sendAttackTowerMessage(int tower_id, int troop_id, Troop cardSIDs) {
  SendTroop("familyWarAttackTower", tower_id, troop_id, cardSIDs);
}
void sendGetMyTroopsMessage() {
  setCommand("familyWarGetMyTroops");
}
void sendGetMyCardsMessage() {
  setCommand("familyWarGetMyCards");
}
void sendReliveMessage() {
  setCommand("familyWarRelive");
}
void sendGetMyBattleLogsMessage() {
  setCommand("familyWarGetMyBattleLogs");
}

}  // namespace FamilyWarSystem
