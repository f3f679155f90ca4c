#include "engine/draw/Painter.h"

#include <algorithm>

#include "engine/draw/Brush.h"

namespace {

// Pictures that show a list.
struct Shown {
  Back<Picture> picture;
  Ref<DrawList> list;
  std::uint64_t state;  // of its pixels, once they were painted
};
std::vector<Shown> shown;

// Clear pixels take the colour of one beside them: where the picture is shown larger or smaller, their dark
// would be mixed into the edges of what it shows.
void ColourClearEdges(Picture& picture) {
  int width = picture.GetWidth(), height = picture.GetHeight();
  auto* rows = reinterpret_cast<Word*>(picture.Change().data());
  auto takeFrom = [](Word& pixel, Word other) {
    if (!(pixel >> 24) && other >> 24) pixel = other & 0xffffff;
  };
  // Each pixel from the first one on, and what lies so far before it. Few are at an edge, and none of the
  // others is looked at alone.
  auto mix = [&](Word* first, Word* end, int before) {
    auto areClear = [](const Word* pixels) {
      return reinterpret_cast<Pixels>(*reinterpret_cast<const Pixels*>(pixels) >> 24 == Pixels{});
    };
    for (Word* pixel = first; pixel < end;) {
      Word* next = std::min(pixel + kAtOnce, end);
      if (next - pixel == kAtOnce && !IsAny(areClear(pixel) ^ areClear(pixel - before))) pixel = next;
      for (; pixel < next; ++pixel) {
        takeFrom(*pixel, pixel[-before]);
        takeFrom(pixel[-before], *pixel);
      }
    }
  };
  for (int y = 0; y < height; ++y) {
    Word *row = rows + static_cast<std::ptrdiff_t>(y) * width, *end = row + width;
    mix(row + 1, end, 1);
    if (y) mix(row, end, width);
  }
}

Shown* FindShown(const Picture& picture) {
  auto at =
      std::ranges::find_if(shown, [&](const Shown& one) { return one.picture.Get().Raw() == &picture; });
  return at == shown.end() ? nullptr : &*at;
}

}  // namespace

void Painter::Paint(const DrawList& list, Picture& into) {
  Tiles tiles(into);
  for (int tile = 0; tile < TileGrid(into).Count(); ++tile) tiles.Open(tile, 0);
  Brush::Paint(list, into, tiles);
}

void Painter::Show(const Ref<DrawList>& list, const Ref<Picture>& picture) {
  std::erase_if(shown, [&](const Shown& one) { return !one.picture || one.picture.Get() == picture; });
  shown.push_back({picture, list, 0});
  picture->DrawAnew([list, picture = picture.Get()] {
    Paint(*list, *picture);
    ColourClearEdges(*picture);
    if (Shown* one = FindShown(*picture)) one->state = picture->GetState();
  });
}

Ref<DrawList> Painter::GetShown(Picture& picture) {
  Shown* one = FindShown(picture);
  return one && (!one->state || one->state == picture.GetState()) ? one->list : nullptr;
}
