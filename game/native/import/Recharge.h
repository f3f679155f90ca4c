// What the client asks the native library about recharge offers, the VIP shop and discounts.
#pragma once

#define ENTRIES "abi/entries/recharge.inc"
#include "game/native/import/Declare.h"
