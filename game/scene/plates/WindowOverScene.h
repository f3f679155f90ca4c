// IsWindowOverScene: whether a window, a question or a whole screen lies over the scene.
#pragma once

bool IsWindowOverScene();
