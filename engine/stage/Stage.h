// Stage: the picture of the whole screen: what all running cameras see, in the order of their depths, the
// UI's among them. Without a window it costs nothing until somebody asks for a picture.
#pragma once

#include "engine/draw/Screen.h"

class Camera;

namespace Stage {

void ShowOn(const Ref<Screen>& screen);  // from now on, at the end of each frame; once
Ref<Picture> Paint();                    // as it is now
Ref<DrawList> Draw();

// What one camera sees now, into its target texture, even if it is disabled.
void Render(const Ref<Camera>& camera);

}  // namespace Stage
