// Events of the native library about activities and welfare.
#pragma once

#include <cstdint>

enum class EActConfigUpdateType : std::int32_t;
struct CarnivalServerData;
struct FestiCarnivalServerData;

#define EVENTS "game/native/events/ActivityEvents.inc"
#include "game/native/events/Declare.h"
