// Records of the lottery activities, shared with the native library.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/EnumNames.h"

namespace GameClient {
struct FortuneCatItem;
struct PlayerGodCardActTopItem;
struct SnatchCostItem;
}  // namespace GameClient

#include "engine/base/RecordStructs.h"

#include "abi/records/lottery.inc"
