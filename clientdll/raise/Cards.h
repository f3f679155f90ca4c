// Results of fields, cards and what they wear.
#pragma once

#define CALLBACKS "abi/callbacks/cards.inc"
#include "clientdll/raise/Declare.h"
