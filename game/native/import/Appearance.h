// What the client asks the native library about fashion and wings.
#pragma once

#define ENTRIES "abi/entries/appearance.inc"
#include "game/native/import/Declare.h"
