// Records of the farm, fishing, mini games and the home, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
struct SFarmPetData_Adapter;
}  // namespace GameClient

#include "abi/EnumNames.h"
#include "engine/base/RecordStructs.h"

#include "abi/records/minigame.inc"
