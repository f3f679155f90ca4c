// Records of heroes, their skills and their equipment, shared with the native library.
#pragma once

namespace GameClient {
struct SAttriPair;
struct SCostEntity;
struct SCostItem;
struct SPropEntity;
struct SStarPropEntity;
}  // namespace GameClient

#include "engine/base/RecordStructs.h"

#include "abi/records/hero.inc"
