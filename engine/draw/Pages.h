// Pages: the large pictures of a Sheet. More is drawn on them all the time, beside what is shown of them, so
// that their state stays: who keeps a copy takes these parts.
#pragma once

#include <vector>

#include "engine/draw/Picture.h"

namespace Sheet {

// In pixels from the upper left corner, the latest last. None for other pictures.
const std::vector<Rect>& GetDrawn(Picture& page);

}  // namespace Sheet
