// Events of the native library about heroes, the line-up and war souls.
#pragma once

#define EVENTS "game/native/events/HeroEvents.inc"
#include "game/native/events/Declare.h"
