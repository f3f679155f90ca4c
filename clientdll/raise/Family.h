// The family.
#pragma once

#define CALLBACKS "abi/callbacks/family.inc"
#include "clientdll/raise/Declare.h"
