// Welfare, carnivals, consumption and rankings.
#pragma once

#define CALLBACKS "abi/callbacks/welfare.inc"
#include "clientdll/raise/Declare.h"
