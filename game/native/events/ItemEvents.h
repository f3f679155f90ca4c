// Events of the native library about items, equipment, runes, mail and shops.
#pragma once

#define EVENTS "game/native/events/ItemEvents.inc"
#include "game/native/events/Declare.h"
