// Sheet: lays many small pictures side by side into few large ones, so that most of a screen, letters, frames
// and icons alike, is drawn in one go.
#pragma once

#include <functional>

#include "engine/draw/Image.h"

namespace Sheet {

// How many pixels a unit has in what is drawn from now on. A screen sets it to its own.
inline float sharpness = 1;

// Room for a picture of that many pixels. It is drawn when somebody looks; the place stays for good.
Image Add(int width, int height, std::function<Ref<Picture>()> draw);

}  // namespace Sheet
