// God cards, and fashion and wings that arrive all together.
#pragma once

#define CALLBACKS "abi/callbacks/arrays.inc"
#include "clientdll/raise/Declare.h"
