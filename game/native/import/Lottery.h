// What the client asks the native library about the lottery activities.
#pragma once

#define ENTRIES "abi/entries/lottery.inc"
#include "game/native/import/Declare.h"
