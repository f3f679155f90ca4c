// What the client asks the native library about activities, carnivals and welfare.
#pragma once

#define ENTRIES "abi/entries/activity.inc"
#include "game/native/import/Declare.h"
