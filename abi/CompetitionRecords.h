// Records of the cross-server tournament, the arena, live PVP and the mines, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
}  // namespace GameClient
struct SconquerRankList;

#include "abi/EnumNames.h"
#include "engine/base/RecordStructs.h"

#include "abi/records/competition.inc"
