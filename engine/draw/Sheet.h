// Sheet: lays many small pictures side by side into few large ones, so that most of a screen, letters, frames
// and icons alike, is drawn in one go.
#pragma once

#include "engine/draw/Image.h"

namespace Sheet {

// How many pixels a unit has in what is drawn from now on. A screen sets it to its own.
float GetSharpness();
void SetSharpness(float sharpness);

// A copy of the picture, whose pixels were drawn in the present sharpness. It keeps its place for good.
Image Add(const Picture& picture, Vec2 border = {});

}  // namespace Sheet
