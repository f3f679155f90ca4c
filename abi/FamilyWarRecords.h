// Records of the family tower war and the city war, shared with the native library.
#pragma once

#include "abi/FamilyEnums.h"
#include "engine/base/RecordStructs.h"

#include "abi/records/familywar.inc"
