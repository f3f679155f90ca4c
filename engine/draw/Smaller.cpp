#include "engine/draw/Smaller.h"

#include <algorithm>
#include <map>
#include <unordered_map>

#include "engine/draw/Blending.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Reader.h"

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

// Eight times at once. Most neighbours are equally opaque, which makes it one step for all their channels.
void TakeMeans(Pixels a, Pixels b, Pixel* out) {
  Pixels differ = a ^ b;
  if (IsAny(differ >> 24)) {
    for (int i = 0; i < kAtOnce; ++i) out[i] = Mean(std::bit_cast<Pixel>(a[i]), std::bit_cast<Pixel>(b[i]));
  } else {
    *reinterpret_cast<Pixels*>(out) = (a | b) - (differ >> 1 & 0x7f7f7f7f);
  }
}

struct Size {
  int width, height;
  Size Halved(int across, int down) const {
    auto half = [](int size, int times) { return ((size - 1) >> times) + 1; };
    return {half(width, across), half(height, down)};
  }
};

// The last of an odd number of pixels stays as it is.
std::vector<Pixel> Halved(const std::vector<Pixel>& rows, Size size, bool isAcross) {
  Size small = size.Halved(isAcross, !isAcross);
  std::vector<Pixel> half(static_cast<std::size_t>(small.width) * small.height);
  Pixel* out = half.data();
  for (int y = 0; y < size.height; y += isAcross ? 1 : 2) {
    const Pixel* one = rows.data() + static_cast<std::ptrdiff_t>(y) * size.width;
    const Pixel* other = isAcross ? one + 1 : y + 1 < size.height ? one + size.width : one;
    int step = isAcross ? 2 : 1, x = 0;
    for (; x + kAtOnce * step <= size.width; x += kAtOnce * step, out += kAtOnce) {
      auto eight = [x](const Pixel* row) { return *reinterpret_cast<const Pixels*>(row + x); };
      Pixels a = eight(one), b = eight(isAcross ? one + kAtOnce : other);
      isAcross ? TakeMeans(__builtin_shuffle(a, b, Pixels{0, 2, 4, 6, 8, 10, 12, 14}),
                           __builtin_shuffle(a, b, Pixels{1, 3, 5, 7, 9, 11, 13, 15}), out)
               : TakeMeans(a, b, out);
    }
    for (; x + step <= size.width; x += step) *out++ = Mean(one[x], other[x]);
    if (isAcross && size.width % 2) *out++ = one[size.width - 1];
  }
  return half;
}

// Nobody looks at a smaller one when the larger is gone.
Ref<Picture> Halved(Picture& larger, int across, int down) {
  Size size = {larger.GetWidth(), larger.GetHeight()}, small = size.Halved(across, down);
  return New<Picture>(small.width, small.height, [=, &larger] {
    const std::vector<Pixel>& all = larger.Rows();
    Reader::TakeTurn(all.size());
    std::vector<Pixel> rows = Halved(all, size, across > 0);
    for (int i = 1; i < across + down; ++i)
      rows = Halved(rows, size.Halved(std::min(i, across), std::max(i - across, 0)), i < across);
    return rows;
  });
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
  // What is small in both ways comes from the first one that is, what is in one way from the next larger one.
  auto larger = [isBoth = across && down, isFirst = across + down == 2](int halvings) {
    return isBoth ? !isFirst : std::max(halvings - 1, 0);
  };
  int wide = larger(across), high = larger(down);
  smaller = Halved(Find(picture, wide, high), across - wide, down - high);
  return *smaller;
}
