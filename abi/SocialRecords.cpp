#include "abi/SocialRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/social.inc"

namespace GameClient {

// Who is online comes first, then who was seen last, then the higher level.
int SPlayerFriendInfo::CompareTo(const Ref<SPlayerFriendInfo>& other) const {
  if (online_ > 1 || other->online_ > 1) return 0;
  if (online_ != other->online_) return online_ ? -1 : 1;
  if (last_time_ != other->last_time_) return last_time_ > other->last_time_ ? -1 : 1;
  return level_ > other->level_ ? -1 : 1;
}

}  // namespace GameClient
