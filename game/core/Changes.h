// Changes: an open screen shows how things are. Whatever the native library tells counts as a change; a
// screen, a window or a part of one that follows is filled at once, and again in the next frame after each
// change:
//
//   void CardsBagSys::EnterSys(double time, Ref<ChangeSysPara> para) {
//     ...
//     Follow(m_root, {this, &CardsBagSys::Fill});
//   }
//
// Fill() may run at any time while the root is shown, so it keeps the page and the choice, starts no effect,
// leads nowhere and asks the server for nothing. Lists stay where they are by themselves. While something is
// still being shown that it would give away (Suspense), it waits. It ends with the root, which follows in one
// way: the last that was named.
#pragma once

#include "engine/base/Callback.h"

class GameObject;

void Follow(const Ref<GameObject>& root, const Callback<>& fill);

namespace Changes {

void Tell();  // also by a feature whose own data changed without the server
int Count();  // so far: who looks from time to time compares

bool AreBeingShown();  // a screen is being filled right now

}  // namespace Changes
