// What the client asks the native library about the tower war and the city war.
#pragma once

#define ENTRIES "abi/entries/familywar.inc"
#include "game/native/import/Declare.h"
