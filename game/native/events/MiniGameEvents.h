// Events of the native library about farm, fishing and mini games.
#pragma once

#define EVENTS "game/native/events/MiniGameEvents.inc"
#include "game/native/events/Declare.h"
