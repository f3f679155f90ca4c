// FarmOpening: whether a place of the farm is open: "" when it is, else why not, and in how many days it will
// be.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Text.h"

Text WhyClosed(GameClient::ELimitSystemType place, bool checkSpecialOpen);
