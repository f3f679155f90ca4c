// What hangs on the screen, below the camera of the UI, belongs to the account that it was shown to. It ends
// with that account's login, whoever made it; only what is kept stays, since it tells of no account.
#pragma once

#include "engine/scene/GameObject.h"

namespace Windows {

Ref<GameObject> Keep(Ref<GameObject> window);  // the same one
void EndAll();

}  // namespace Windows
