// Fashion and wings, bought and refined.
#pragma once

#define CALLBACKS "abi/callbacks/fashion.inc"
#include "clientdll/raise/Declare.h"
