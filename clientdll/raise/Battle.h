// Scenes, fields, rounds, skills and units.
#pragma once

#define CALLBACKS "abi/callbacks/battle.inc"
#include "clientdll/raise/Declare.h"
