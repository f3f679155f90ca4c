// What the client asks the native library about the player's level, VIP, titles and open systems.
#pragma once

#define ENTRIES "abi/entries/player.inc"
#include "game/native/import/Declare.h"
