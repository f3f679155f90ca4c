// Equipment.
#pragma once

// Declares the callbacks of equip.inc; Declare.h needs CALLBACKS set before it.
#define CALLBACKS "abi/callbacks/equip.inc"
#include "clientdll/raise/Declare.h"
