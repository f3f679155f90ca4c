// Events of the native library about fashion, wings and pets.
#pragma once

#define EVENTS "game/native/events/AppearanceEvents.inc"
#include "game/native/events/Declare.h"
