// The cross-server tournament.
#pragma once

#define CALLBACKS "abi/callbacks/conquer.inc"
#include "clientdll/raise/Declare.h"
