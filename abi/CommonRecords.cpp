/*
 * Builds the tables of the common records from common.inc and makes rewards out of plain numbers.
 */
#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/common.inc"

// The type is cut to 8 bits, so 256 would become 0; the count becomes a float, which holds each
// whole number exactly only up to 16777216.
Ref<GameClient::PlayerReward> GameClient::PlayerReward::Of(int type, int id, double count) {
  auto reward = New<PlayerReward>();
  reward->reward_type_ = static_cast<std::uint8_t>(type);
  reward->reward_id_ = id;
  reward->reward_count_ = static_cast<float>(count);
  return reward;
}
