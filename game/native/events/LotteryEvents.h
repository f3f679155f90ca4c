// Events of the native library about draws and lots.
#pragma once

#define EVENTS "game/native/events/LotteryEvents.inc"
#include "game/native/events/Declare.h"
