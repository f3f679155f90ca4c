// What the client asks the native library about the artifact, war souls, runes and pets.
#pragma once

#define ENTRIES "abi/entries/growth.inc"
#include "game/native/import/Declare.h"
