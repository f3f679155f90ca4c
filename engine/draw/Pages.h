// Pages: the large pictures of a Sheet, for who shows them. More is drawn on them all the time.
#pragma once

#include <vector>

#include "engine/draw/Picture.h"

namespace Sheet {

// Paints letters and looks that nobody has seen yet for about so long, one of them in any case, and answers
// whether all are ready. Who doesn't call it paints the rest when he looks.
bool Prepare(double seconds);

bool IsPage(const Picture& picture);

// Where something was drawn, beside what is shown of the page, so that its state stays: who keeps a copy
// takes these parts. In pixels from the upper left corner, the latest last; none for other pictures.
const std::vector<Rect>& GetDrawn(Picture& page);

}  // namespace Sheet
