// What the client asks the native library about items, shops and chests.
#pragma once

#define ENTRIES "abi/entries/item.inc"
#include "game/native/import/Declare.h"
