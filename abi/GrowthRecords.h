// Records of the artifact, war souls, runes and pets, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
struct SAttriPair;
struct SCostItem;
struct WeaponQualityAttr;
struct WeaponTalentAttrLevel;
}  // namespace GameClient

#include "engine/base/RecordStructs.h"

#include "abi/records/growth.inc"
