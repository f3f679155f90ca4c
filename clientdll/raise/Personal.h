// Personal information.
#pragma once

// Declares the callbacks of personal.inc in Raise; Declare.h undefines CALLBACKS afterwards.
#define CALLBACKS "abi/callbacks/personal.inc"
#include "clientdll/raise/Declare.h"
