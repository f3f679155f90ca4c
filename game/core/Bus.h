// The core's event bus, for who sends by it; none without a core.
#pragma once

#include "game/core/GameEventMgr.h"

Ref<GameEventMgr> Bus();
