// Events of the native library about scenes and battles.
#pragma once

struct GameClientUnit;

#define EVENTS "game/native/events/BattleEvents.inc"
#include "game/native/events/Declare.h"
