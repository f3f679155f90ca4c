// What a button does while it is held.
#pragma once

#include "game/core/TimerHelper.h"

namespace TimerHelper {

// Once at the touch, and again at each interval from half a second on, until killed.
int SetHeldTimer(TimerFunctionDelegate func, float interval);

}  // namespace TimerHelper
