// Records of the family and its red packets, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
}

#include "engine/base/RecordStructs.h"

#include "abi/records/family.inc"
