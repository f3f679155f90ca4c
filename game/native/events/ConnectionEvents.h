// Events of the native library about the connection and the login.
#pragma once

#define EVENTS "game/native/events/ConnectionEvents.inc"
#include "game/native/events/Declare.h"
