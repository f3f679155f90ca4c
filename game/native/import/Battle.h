// What the client asks the native library about scenes, stages, units and quests.
#pragma once

#define ENTRIES "abi/entries/battle.inc"
#include "game/native/import/Declare.h"
