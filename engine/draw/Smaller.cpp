#include "engine/draw/Smaller.h"

#include <map>
#include <unordered_map>

#include "engine/draw/Pages.h"
#include "engine/draw/Painter.h"

namespace {

struct Versions {
  Back<Picture> picture;  // which may be gone, and another one lie at its place
  std::uint64_t state = 0;
  std::map<std::pair<int, int>, Ref<Picture>> smaller;  // by how often they are halved
};
std::unordered_map<const Picture*, Versions> known;

// The mean of both. Clear pixels have no say in the colour.
Pixel Mean(Pixel a, Pixel b) {
  if (a.a == b.a) return {(a.r + b.r + 1) / 2, (a.g + b.g + 1) / 2, (a.b + b.b + 1) / 2, a.a};
  int sum = a.a + b.a;
  auto part = [&](int one, int other) { return (one * a.a + other * b.a + sum / 2) / sum; };
  return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b), (sum + 1) / 2};
}

// The last of an odd number of pixels stays as it is.
Ref<Picture> Halved(Picture& picture, bool isAcross) {
  int width = picture.GetWidth(), height = picture.GetHeight();
  auto half = New<Picture>(isAcross ? (width + 1) / 2 : width, isAcross ? height : (height + 1) / 2);
  const Pixel* rows = picture.Rows().data();
  Pixel* out = half->Change().data();
  for (int y = 0; y < height; y += isAcross ? 1 : 2) {
    const Pixel* one = rows + static_cast<std::ptrdiff_t>(y) * width;
    const Pixel* other = isAcross ? one + 1 : y + 1 < height ? one + width : one;
    int step = isAcross ? 2 : 1;
    for (int x = 0; x + step <= width; x += step) *out++ = Mean(one[x], other[x]);
    if (isAcross && width % 2) *out++ = one[width - 1];
  }
  return half;
}

}  // namespace

bool Smaller::AreThereOf(Picture& picture) {
  return !Sheet::IsPage(picture) && !Painter::GetShown(picture);
}

Picture& Smaller::Find(Picture& picture, int across, int down) {
  if (across == 0 && down == 0) return picture;
  Versions& versions = known[&picture];
  std::uint64_t state = picture.GetState();
  if (!versions.picture || versions.state != state) {
    versions = {&picture, state, {}};
    std::erase_if(known, [](const auto& one) { return !one.second.picture; });
  }
  Ref<Picture>& smaller = versions.smaller[{across, down}];
  if (smaller) return *smaller;
  // What is small in both ways comes from the first one that is.
  int done = across > 0 && down > 0 && across + down > 2;
  smaller = done ? &Find(picture, 1, 1) : &picture;
  for (int i = done; i < across; ++i) smaller = Halved(*smaller, true);
  for (int i = done; i < down; ++i) smaller = Halved(*smaller, false);
  return *smaller;
}
