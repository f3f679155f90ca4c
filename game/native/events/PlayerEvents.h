// Events of the native library about the player: currencies, growth, quests, account.
#pragma once

#define EVENTS "game/native/events/PlayerEvents.inc"
#include "game/native/events/Declare.h"
