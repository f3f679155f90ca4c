// Records of friends, chat, mail, rankings, teams and team dungeons, shared with the native library.
#pragma once

#include "engine/base/RecordStructs.h"

#include "abi/records/social.inc"
