// Records of the expedition, the southern campaign and the famous generals, shared with the native library.
#pragma once

#include "engine/base/RecordStructs.h"

#include "abi/records/pve.inc"
