// What the client asks the native library about the arena, live PVP, the tournament and the mines.
#pragma once

#define ENTRIES "abi/entries/competition.inc"
#include "game/native/import/Declare.h"
