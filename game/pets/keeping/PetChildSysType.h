// The views of the pets' system: two lists, and four pages about one pet.
#pragma once

#include "engine/base/Enum.h"

ENUM(PetChildSysType, std::int32_t, BagList = 0, BagFragment = 1, InfoBase = 2, InfoStrengthen = 3,
     InfoStarUp = 4, InfoAwakening = 5)
