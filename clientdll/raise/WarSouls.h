// War souls as they arrive.
#pragma once

#define CALLBACKS "abi/callbacks/warsouls.inc"
#include "clientdll/raise/Declare.h"
