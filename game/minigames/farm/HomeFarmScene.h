// HomeFarmScene: the scene that the farm and the fishing contest share: going there, and back to the lobby
// and to whatever the player did before.
#pragma once

#include "engine/base/Callback.h"

class FarmSysScene;

namespace HomeFarmScene {

void Enter(Callback<> loaded);
Ref<FarmSysScene> OnCamera();  // none without the scene
void LeaveForLobby();

}  // namespace HomeFarmScene
