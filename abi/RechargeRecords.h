// Records of recharge offers, the VIP shop and discounts, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
}

#include "engine/base/RecordStructs.h"

#include "abi/records/recharge.inc"
