// Records of the families' city war and of the ranking lists, which travel as JSON texts.
#pragma once

#include "engine/base/RecordStructs.h"

#include "abi/records/citywar.inc"
