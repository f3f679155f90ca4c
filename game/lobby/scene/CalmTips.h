// CalmTips: calm dots tell what the player could do, where red ones tell what he can take. Whoever has followed
// one needs it no more: it stays out until its reason has ended once, at most for the day.
#pragma once

#include "engine/base/Text.h"

namespace CalmTips {

// `who` is the button or the person that has the dot; `waits` says whether there is a reason for it. While
// something is there to be taken, too, the dot stays.
bool Shows(const Text& who, bool waits, bool canTake = false);
bool Follow(const Text& who);  // whether it is out now

}  // namespace CalmTips
