#include "game/native/model/FamilyWarSystem.h"

#include "abi/FamilyWarRecords.h"
#include "game/native/Client.h"
#include "game/native/import/FamilyWar.h"

using GameClient::setCommand;

namespace {

void SendTroop(const char* verb, int tower_id, int troop_id, const FamilyWarSystem::Troop& cardSIDs) {
  Text line = Str(verb, " ", tower_id, " ", troop_id, " ", cardSIDs.Count());
  for (auto [slot, sid] : cardSIDs) line = Str(line, " ", slot, " ", sid);
  setCommand(line);
}

}  // namespace

namespace FamilyWarSystem {

Ref<SFamilyWarConf> getConf() {
  return CopyNative<SFamilyWarConf>(ClientImport::getFamilyWarConf());
}
Ref<SFamilyWarTimeConf> getTimeConf() {
  return CopyNative<SFamilyWarTimeConf>(ClientImport::getFamilyWarTimeConf(GameClient::game_client_->local_client_id_));
}
Ref<SFamilyWarTowerConf> getFamilyWarTowerConf(int tower_id) {
  return CopyNative<SFamilyWarTowerConf>(ClientImport::getFamilyWarTowerConf(tower_id));
}
Ref<SFamilyWar_LivenessTreasureConf> getFamilyWar_LivenessTreasureConf(int tPos) {
  return CopyNative<SFamilyWar_LivenessTreasureConf>(ClientImport::getFamilyWar_LivenessTreasureConf(tPos));
}
Ref<SFamilyWar_ToplistConf> getFamilyWar_ToplistConf(int tRank) {
  return CopyNative<SFamilyWar_ToplistConf>(ClientImport::getFamilyWar_ToplistConf(tRank));
}
Ref<SFamilyWar_KillConf> getFamilyWar_KillConf(int tRank) {
  return CopyNative<SFamilyWar_KillConf>(ClientImport::getFamilyWar_KillConf(tRank));
}
Ref<SFamilyWar_BuffConf> getFamilyWar_BuffConf(int tBuffID, int tBuffLevel) {
  return CopyNative<SFamilyWar_BuffConf>(ClientImport::getFamilyWar_BuffConf(tBuffID, tBuffLevel));
}
Ref<SFamilyWar_TransConf> getFamilyWar_TransConf(int tPageID, int tIndex) {
  return CopyNative<SFamilyWar_TransConf>(ClientImport::getFamilyWar_TransConf(tPageID, tIndex));
}
int getFamilyWar_LivenessTreasureCount() {
  return ClientImport::getFamilyWar_LivenessTreasureCount();
}
int getFamilyWarReliveCost(int relive_count) {
  return ClientImport::getFamilyWarReliveCost(relive_count);
}
int getFamilyWarMaxReliveCount(int player_vip_level) {
  return ClientImport::getFamilyWarMaxReliveCount(player_vip_level);
}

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
