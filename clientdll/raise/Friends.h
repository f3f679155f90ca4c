// Friends, generals and the farm.
#pragma once

#define CALLBACKS "abi/callbacks/friends.inc"
#include "clientdll/raise/Declare.h"
