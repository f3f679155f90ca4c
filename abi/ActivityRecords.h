// Records of activities, welfare and returning players, shared with the native library.
#pragma once

namespace GameClient {
struct ActData;
struct GatherItemInfo;
struct PlayerReward;
}  // namespace GameClient

#include "engine/base/RecordStructs.h"

#include "abi/records/activity.inc"
