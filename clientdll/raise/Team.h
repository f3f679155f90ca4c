// Teams.
#pragma once

// Has Declare.h declare the callbacks of team.inc, each taking client_id first.
#define CALLBACKS "abi/callbacks/team.inc"
#include "clientdll/raise/Declare.h"
