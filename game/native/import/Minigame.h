// What the client asks the native library about the farm, fishing and small games.
#pragma once

#define ENTRIES "abi/entries/minigame.inc"
#include "game/native/import/Declare.h"
