// Timers in seconds of game time, each known by its id. They outlive screens and scenes: who starts one kills
// it. Killing an unknown id, or what a refused request answered, does nothing, also from inside the timer's
// own action.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Text.h"

using TimerFunctionDelegate = Callback<>;

namespace TimerHelper {

// Once after so many seconds; ignoreTimeScale takes the time scale of this moment out of the wait.
// 2147483647 when there is no function or the time is not above 0.
int SetTimer(TimerFunctionDelegate func, float fTime, bool ignoreTimeScale, Text timerType = "");
int SetTimer(TimerFunctionDelegate func, float fTime, Text timerType = "");

// First almost at once, after 0.01 seconds, then at each interval, until killed. -1 when refused.
int SetRepeatTimer(TimerFunctionDelegate func, float fTime, bool ignoreTimeScale, Text timerType = "");
int SetRepeatTimer(TimerFunctionDelegate func, float fTime, Text timerType = "");

void KillTimer(int timerID);

}  // namespace TimerHelper
