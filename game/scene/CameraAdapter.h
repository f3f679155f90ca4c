// Switches the effects of a scene's camera as the player's settings say.
#pragma once

namespace CameraAdapter {

void ChangeCameraEffectEvent();  // tells the cameras that the setting has changed

}  // namespace CameraAdapter
