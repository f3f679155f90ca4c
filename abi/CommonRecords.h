// Records of rewards, costs, properties and boxed values, which every feature uses, shared with the native
// library.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/RecordStructs.h"

#include "abi/records/common.inc"
