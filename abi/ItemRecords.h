// Records of items, shops and chests, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
struct SEquipEffectData;
struct SItemMaterialData;
}  // namespace GameClient

#include "abi/EnumNames.h"
#include "engine/base/RecordStructs.h"

#include "abi/records/item.inc"
