// Events of the native library about the family and its wars.
#pragma once

#define EVENTS "game/native/events/FamilyEvents.inc"
#include "game/native/events/Declare.h"
