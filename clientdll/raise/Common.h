// Messages of all kinds, the message board and the city war.
#pragma once

#define CALLBACKS "abi/callbacks/common.inc"
#include "clientdll/raise/Declare.h"
