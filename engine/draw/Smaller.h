// Smaller: versions of a picture for who shows it smaller than it is. Pixels that lie between those of the
// screen would come and go with each step, and thin lines break into crumbs.
#pragma once

#include "engine/draw/Picture.h"

namespace Smaller {

// Not those that are drawn here, in the size in which they are shown.
bool AreThereOf(Picture& picture);
// So many times half as wide, and half as high. Kept for as long as the picture stays as it is.
Picture& Find(Picture& picture, int across, int down);

}  // namespace Smaller
