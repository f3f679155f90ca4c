// Team dungeons.
#pragma once

// Turns each callback of dungeon.inc into an extern function reference in Raise.
#define CALLBACKS "abi/callbacks/dungeon.inc"
#include "clientdll/raise/Declare.h"
