// Counts seconds of real time down, for a task of the screen:
//
//   panel->StartTask({this, [=, this] {
//     return TellSeconds(seconds, [=, this](int left) { left ? label->SetText(Str(left)) : Close(); });
//   }});
#pragma once

#include <functional>

#include "engine/scene/Task.h"

// Tells what is left with each frame, at first at once; 0 comes last, and never while the task is being
// started.
Task TellSeconds(int seconds, std::function<void(int left)> tell);
