// What the client asks the native library about the family, its message board and red packets.
#pragma once

#define ENTRIES "abi/entries/family.inc"
#include "game/native/import/Declare.h"
