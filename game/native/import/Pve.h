// What the client asks the native library about the expedition, the southern campaign and the famous
// generals.
#pragma once

#define ENTRIES "abi/entries/pve.inc"
#include "game/native/import/Declare.h"
