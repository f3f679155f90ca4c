// Records of fashion, wings and hero fashion, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
}

#include "engine/base/RecordStructs.h"

#include "abi/records/appearance.inc"
