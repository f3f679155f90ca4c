// Events of the native library about VIP levels, charges and paid offers.
#pragma once

#define EVENTS "game/native/events/RechargeEvents.inc"
#include "game/native/events/Declare.h"
