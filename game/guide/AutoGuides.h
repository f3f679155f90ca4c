// AutoGuides: the lessons that begin by themselves, once a level or a stage was reached, or a system has
// opened. Each is given once, when the lesson that goes on has ended, and again if it didn't come to its end.
#pragma once

#include "engine/base/Callback.h"
#include "game/guide/AutoGuideOpenConfig.h"

namespace AutoGuides {

constexpr int none = -1, started = 0;
inline int next = none;                     // its first step, while it waits
inline List<int> begun = List<int>::New();  // since the login
inline bool IsWaiting() {
  return next > started;
}

bool HasHappened(int guide);  // or has begun
void MarkHappened(int guide);

// Of those whose system has opened meanwhile the last one is given, or none. The others count as happened.
Ref<AutoGuideInfo> TakeOpened();
// What has opened is told first. False when there is nothing to tell.
bool Announce(const AutoGuideInfo& guide, Callback<bool> closed);

}  // namespace AutoGuides
