// The arena, the expedition, rankings and live PVP.
#pragma once

#define CALLBACKS "abi/callbacks/competition.inc"
#include "clientdll/raise/Declare.h"
