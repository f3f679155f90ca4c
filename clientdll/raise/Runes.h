// Runes.
#pragma once

// Names runes.inc, from which Declare.h makes the function references in Raise.
#define CALLBACKS "abi/callbacks/runes.inc"
#include "clientdll/raise/Declare.h"
