// Currencies, levels and other numbers of the player.
#pragma once

#define CALLBACKS "abi/callbacks/player.inc"
#include "clientdll/raise/Declare.h"
