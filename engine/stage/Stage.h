// Stage: the picture of the whole screen: what all running cameras see, in the order of their depths, the
// UI's among them. Without a window it costs nothing until somebody looks.
#pragma once

#include "engine/draw/Screen.h"

class Camera;

namespace Stage {

void ShowOn(const Ref<Screen>& screen);  // from then on, at the end of each frame
Ref<DrawList> Draw();                    // now
void Save(const Text& path);             // now, as PNG

// What one camera sees: in UI units, or for a picture of its own in pixels.
Ref<DrawList> Draw(const Ref<Camera>& camera);

}  // namespace Stage
