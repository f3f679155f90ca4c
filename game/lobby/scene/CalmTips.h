// CalmTips: calm dots tell what the player could do, where red ones tell what he can take. Whoever has followed
// one needs it no more: it stays out until its reason has ended once, at most for the day.
#pragma once

#include "engine/base/Text.h"

namespace CalmTips {

// `who` is the button or the person that has the dot; `waits` says whether there is a reason for it.
bool Shows(const Text& who, bool waits);
void Follow(const Text& who);

}  // namespace CalmTips
