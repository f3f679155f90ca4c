// Items, quests, mail, shops, lotteries, chests and practice.
#pragma once

#define CALLBACKS "abi/callbacks/items.inc"
#include "clientdll/raise/Declare.h"
