// What the client asks the native library about teams, team dungeons, friends and rankings.
#pragma once

#define ENTRIES "abi/entries/social.inc"
#include "game/native/import/Declare.h"
