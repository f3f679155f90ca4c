// The developer's platform SDK as far as a machine without it can play it: accounts that live on this
// machine, a shop that asks no money, one notice and no newer version. The game calls it through the
// AndroidBridge.
#pragma once

#include <functional>

#include "engine/base/Text.h"

namespace PlatformSdk {

inline constexpr char className[] = "com.threekingdoms.platform.GameSdk";

// Who hands over what was bought; without it every purchase fails.
using Deliver = std::function<void(const Text& product, const Text& server, const Text& order)>;
void SetDelivery(Deliver deliver);

// News for whoever has played before.
void SetNotice(const Text& title, const Text& content);

}  // namespace PlatformSdk
