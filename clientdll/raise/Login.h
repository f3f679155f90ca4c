// The connection, the login and the player record.
#pragma once

#define CALLBACKS "abi/callbacks/login.inc"
#include "clientdll/raise/Declare.h"
