// The tower war of the families.
#pragma once

#define CALLBACKS "abi/callbacks/familywar.inc"
#include "clientdll/raise/Declare.h"
