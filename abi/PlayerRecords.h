// Records of the player's account and what goes with its level, shared with the native library.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/RecordStructs.h"

#include "abi/records/player.inc"
