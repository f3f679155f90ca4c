// What fashion, wings and war souls give, and what they wear.
#pragma once

#define CALLBACKS "abi/callbacks/appearance.inc"
#include "clientdll/raise/Declare.h"
