// Mines, and activities that came later.
#pragma once

#define CALLBACKS "abi/callbacks/mine.inc"
#include "clientdll/raise/Declare.h"
