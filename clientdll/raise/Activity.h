// Chests, travel, wishes, pets and other activities.
#pragma once

#define CALLBACKS "abi/callbacks/activity.inc"
#include "clientdll/raise/Declare.h"
