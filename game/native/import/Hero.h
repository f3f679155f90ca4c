// What the client asks the native library about heroes, their skills and their equipment.
#pragma once

#define ENTRIES "abi/entries/hero.inc"
#include "game/native/import/Declare.h"
