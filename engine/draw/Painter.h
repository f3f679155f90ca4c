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

// Paints the same picture again and again, with the same pixels as Painter, but only those of its tiles that
// something else lies in than the last time.
class Repainter {
 public:
  // What it painted, in pixels from the upper left corner.
  const std::vector<Rect>& Paint(const DrawList& list, Picture& into);

 private:
  std::vector<std::uint64_t> m_digests;  // of what lies in each tile
  std::uint64_t m_state = 0;             // of the picture, as it was left
  std::vector<Rect> m_painted;
};
