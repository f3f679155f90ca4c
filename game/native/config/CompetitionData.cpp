/*
 * Fetches rewards and fight records of the competitions from the native library. The list getters
 * hand it a zeroed array of fixed size to fill with row addresses, then turn these into records
 * with Copies. Calls about the player's own state also pass Me(). The two single-record getters
 * treat a zero id as no record.
 */
#include "game/native/config/CompetitionData.h"

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Competition.h"

namespace GameClient {

#include "game/native/config/CompetitionData.inc"

Ref<SChallegeMaxSortReward> getChallegeMaxSortRewardGuidByIndex(int index) {
  int guid = ClientImport::getChallegeMaxSortRewardGuidByIndex(index);
  // A guid of 0 means that no reward has this index, so the row is not looked up.
  return guid ? getChallegeMaxSortRewardByGuid(guid) : nullptr;
}

List<Ref<SChallegeMaxSortReward>> getChallegeMaxSortRewardAll() {
  std::array<Address, 100> slots{};
  // The call fills slots while the arguments of Copies are being worked out, so Copies has to see
  // the array itself and not an earlier copy of it.
  return Copies<SChallegeMaxSortReward>(slots, ClientImport::getChallegeMaxSortRewardAll(slots));
}

List<Ref<SChallegeEverydayReward>> getChallegeEverydayRewardAll() {
  std::array<Address, 100> slots{};
  return Copies<SChallegeEverydayReward>(slots, ClientImport::getChallegeEverydayRewardAll(slots));
}

List<Ref<PlayerReward>> showHuLaoExReward(std::uint8_t type) {
  std::array<Address, 10> slots{};
  ClientImport::showHuLaoExReward(Me(), type, slots);
  // No count is taken from the call, so all 10 slots are handed on; those it didn't fill are still
  // 0.
  return Copies<PlayerReward>(slots, 10);
}

List<Ref<SPvpRecord>> getPvpFightRecord() {
  std::array<Address, 50> slots{};
  return Copies<SPvpRecord>(slots, ClientImport::getPvpFightRecord(Me(), slots));
}

List<Ref<SPvpRollRecord>> getNowMatchPvpRollRecord() {
  std::array<Address, 10> slots{};
  return Copies<SPvpRollRecord>(slots, ClientImport::getNowMatchPvpRollRecord(Me(), slots));
}

Ref<Locate_PlayerInfo_Pack> getPvpTargetData() {
  auto target = CopyNative<Locate_PlayerInfo_Pack>(ClientImport::getPvpTargetData(Me()));
  // A record may come back with the id 0, which stands for no target.
  return target && target->id_ ? target : nullptr;
}

}  // namespace GameClient
