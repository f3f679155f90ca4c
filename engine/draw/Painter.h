// Painter: makes pixels of a list, on any machine the same ones.
#pragma once

#include "engine/draw/DrawList.h"

namespace Painter {

// On a clear ground: one unit is one pixel, the origin lies in the centre.
void Paint(const DrawList& list, Picture& into);
// The same when somebody looks at the picture, with the list as it is by then.
void Show(const Ref<DrawList>& list, const Ref<Picture>& picture);
// For who draws that list himself, and needn't look at the pixels: none once somebody has changed them.
Ref<DrawList> GetShown(Picture& picture);

}  // namespace Painter
