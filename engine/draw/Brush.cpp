#include "engine/draw/Brush.h"

#include <algorithm>

using namespace Pieces;

namespace {

// In 65536ths.
int Fixed(float place) {
  return static_cast<int>(place * 65536);
}

// What the next corner has.
Light Next(Light corners) {
  return __builtin_shuffle(corners, FourNumbers{1, 2, 3, 0});
}

bool IsAny(FourNumbers mask) {
  auto halves = reinterpret_cast<TwoPixels>(mask);
  return halves[0] | halves[1];
}

}  // namespace

void Brush::Paint(const DrawList& list, Picture& into, Tiles& tiles) {
  Brush brush(into, tiles);
  tiles.Begin();
  Walk(list, into.GetWidth(), into.GetHeight(), brush);
  if (brush.m_isPending) throw Reader::Pending();
  tiles.Finish();
}

void Brush::Add(const Quad& quad) {
  CountPiece();
  if (IsUpright(quad)) return AddUpright(quad, quad.corner, quad.corner + quad.right + quad.down);
  auto corners = CornersOf(quad);
  AddFace({&corners[0], &corners[1], &corners[2], &corners[3]});
}

// These lie on whole pixels, so that letters and thin frames stay sharp, and take nothing from beside their
// piece of the picture.
void Brush::AddUpright(const Quad& quad, Vec2 from, Vec2 to) {
  Edge across(from.x, to.x, quad.pixels.x, quad.pixels.width);
  Edge down(from.y, to.y, quad.pixels.y, quad.pixels.height);
  if (!across.IsSane() || !down.IsSane()) return;
  auto [left, y, right, end] = m_clip.Part(across, down);
  if (left >= right || y >= end || !IsOpen({left, y, right, end})) return;
  Word top = WordOf(quad.top), bottom = WordOf(quad.bottom);
  if (from.y > to.y) std::swap(top, bottom);
  for (; y < end; ++y) {
    Word color = top;
    if (top != bottom)
      color = Packed(Between(Spread(top), Spread(bottom), static_cast<unsigned>(down.PartAt(y) * 256)));
    if (!m_source.rows) {
      Fill(y, left, right, Ink(color));
      continue;
    }
    float row = down.PixelAt(y);
    Stretch(y, left, right, m_source.Inside({across.PixelAt(left), row}),
            m_source.Inside({across.PixelAt(right - 1), row}), color);
  }
}

// Each pixel whose centre is inside. Two faces at one edge share none and leave none out.
void Brush::AddFace(const Face& face) {
  const auto& [a, b, c, d] = face;
  Light x = {a->at.x, b->at.x, c->at.x, d->at.x}, y = {a->at.y, b->at.y, c->at.y, d->at.y};
  Light wayX = Next(x) - x, wayY = Next(y) - y, turns = wayX * Next(wayY) - wayY * Next(wayX);
  if (c != d && IsAny(turns < 0) && IsAny(turns > 0)) return AddHalves(face);
  float size = (x[2] - x[0]) * (y[3] - y[1]) - (x[3] - x[1]) * (y[2] - y[0]);
  if (!(std::abs(size) > 1e-4f && std::abs(size) < 1e12f)) return;
  Area area = {m_clip.Column(std::min(std::min(x[0], x[1]), std::min(x[2], x[3]))),
               m_clip.Row(std::min(std::min(y[0], y[1]), std::min(y[2], y[3]))),
               m_clip.Column(std::max(std::max(x[0], x[1]), std::max(x[2], x[3]))),
               m_clip.Row(std::max(std::max(y[0], y[1]), std::max(y[2], y[3])))};
  if (!IsOpen(area)) return;

  bool isEven = a->color == b->color && b->color == c->color && c->color == d->color;
  if (isEven && !m_source.rows) {
    FindSpans(area, x, y, size > 0);
    const Span* span = m_spans.data();
    if (IsSmall(area) && a->color.a == 255) {
      Word* row = RowAt(area.top);
      for (int y = area.top; y < area.bottom; ++y, ++span, row += m_width)
        LayEven(row + span->left, span->right - span->left, FourPixels{} + WordOf(a->color));
      return;
    }
    Ink ink(WordOf(a->color));
    for (int y = area.top; y < area.bottom; ++y, ++span) Fill(y, span->left, span->right, ink);
    return;
  }
  Slopes slopes;
  if (!slopes.Find(face, isEven, m_source.rows) && !slopes.Find({d, a, b, c}, isEven, m_source.rows))
    return AddHalves(face);
  FindSpans(area, x, y, size > 0);
  if (m_source.rows)
    return IsSmall(area) && IsWithin(face, slopes) ? MapSmall(area, slopes) : MapSpans(area, slopes);
  ShadeSpans(area, slopes, (a->color.a & b->color.a & c->color.a & d->color.a) == 255);
}

void Brush::AddHalves(const Face& face) {
  const auto& [a, b, c, d] = face;
  AddFace({a, b, c, c});
  AddFace({a, c, d, d});
}

// By three of its corners. Answers whether they tell what the fourth one has, too.
bool Brush::Slopes::Find(const Face& face, bool isEven, bool hasPlaces) {
  const auto& [a, b, c, d] = face;
  Vec2 toB = b->at - a->at, toC = c->at - a->at, toD = d->at - a->at;
  float size = toB.x * toC.y - toC.x * toB.y;
  bool isTriangle = c == d;
  if (!isTriangle && std::abs(size) < 0.1f * std::abs(toC.x * toD.y - toD.x * toC.y)) return false;
  auto slope = [&](auto first, auto second, auto third) {
    auto toSecond = second - first, toThird = third - first;
    return Slope<decltype(first)>{first, (toSecond * toC.y - toThird * toB.y) * (1 / size),
                                  (toThird * toB.x - toSecond * toC.x) * (1 / size)};
  };
  origin = a->at;
  light = {LightOf(a->color)};
  if (!isEven) {
    light = slope(light.first, LightOf(b->color), LightOf(c->color));
    if (!isTriangle) {
      constexpr float unseen = 8;
      Light there = light.At(toD), off = there - LightOf(d->color);
      if (IsAny(there < 0) || IsAny(there > 255) || IsAny(off < -unseen) || IsAny(off > unseen)) return false;
    }
  }
  if (!hasPlaces) return true;
  place = slope(a->pixel, b->pixel, c->pixel);
  Vec2 off = place.At(toD) - d->pixel;
  return isTriangle || std::abs(off.x) + std::abs(off.y) < 0.1f;
}

void Brush::FindSpans(const Area& area, Light x, Light y, bool isClockwise) {
  Light nextX = Next(x), nextY = Next(y), wayY = nextY - y;
  auto rises = wayY<0, falls = wayY> 0;
  // Each edge is reckoned from its upper end, whichever face it belongs to.
  Light topX = rises ? nextX : x, topY = rises ? nextY : y, none = {};
  Light slope = (nextX - x) / (wayY == 0 ? none + 1 : wayY);
  constexpr float far = 1e30f;  // where an edge of the other side is
  Light asLeft = (isClockwise ? rises : falls) ? none : none - far;
  Light asRight = (isClockwise ? falls : rises) ? none : none + far;
  Light leftmost = none + static_cast<float>(area.left), rightmost = none + static_cast<float>(area.right);
  // Four rows at once.
  m_spans.resize(std::max<std::size_t>(m_spans.size(), area.bottom - area.top + 3));
  Light row = Light{0.5f, 1.5f, 2.5f, 3.5f} + static_cast<float>(area.top);
  for (Span *span = m_spans.data(), *end = span + (area.bottom - area.top); span < end; span += 4, row += 4) {
    Light left = leftmost, right = rightmost;
    for (int i = 0; i < 4; ++i) {
      Light edge = topX[i] + (row - topY[i]) * slope[i] + 0.5f;
      Light fromLeft = edge + asLeft[i], fromRight = edge + asRight[i];
      left = left < fromLeft ? fromLeft : left;
      right = fromRight < right ? fromRight : right;
    }
    right = right < leftmost ? leftmost : right;
    left = right < left ? right : left;
    auto first = __builtin_convertvector(left, FourNumbers),
         last = __builtin_convertvector(right, FourNumbers);
    for (int i = 0; i < 4; ++i) span[i] = {first[i], last[i]};
  }
}

// For two pixels, ready to be cut to bytes.
inline TwoPixels Brush::LightAt(const Slope<Light>& light, Vec2 way) const {
  Light here = light.At(way);
  here = m_darkest < here ? here : m_darkest;
  return In256ths(m_brightest < here ? m_brightest : here) + kHalf;
}

void Brush::ShadeSpans(const Area& area, const Slopes& slopes, bool isOpaque) {
  const auto& [origin, light, place] = slopes;
  Channels step = StepIn256ths(light.across);
  const Span* span = m_spans.data();
  if (IsSmall(area)) {
    Word* row = RowAt(area.top);
    TwoPixels second = {0, step}, two = {step * 2, step * 2};
    for (int y = area.top; y < area.bottom; ++y, ++span, row += m_width) {
      Vec2 way = Vec2{span->left + 0.5f, y + 0.5f} - origin;
      TwoPixels here = LightAt(light, way) + second;
      isOpaque ? LayOpaque(row + span->left, span->right - span->left, here, two)
               : LayClear(row + span->left, span->right - span->left, here, two);
    }
    return;
  }
  for (int y = area.top; y < area.bottom; ++y, ++span) {
    for (int left = span->left; left < span->right; left += kPiece) {
      Vec2 way = Vec2{left + 0.5f, y + 0.5f} - origin;
      Shade(y, left, std::min(left + kPiece, span->right), LightAt(light, way), step, isOpaque);
    }
  }
}

void Brush::Widen(Source& source) {
  auto [rows, width, height, runs] = source;
  int wide = std::max(width, 2), high = std::max(height, 2);
  m_widened.clear();
  for (int y = 0; y < high; ++y) {
    for (int x = 0; x < wide; ++x)
      m_widened.push_back(rows[std::min(y, height - 1) * width + std::min(x, width - 1)]);
  }
  source = {reinterpret_cast<const Word*>(m_widened.data()), wide, high, nullptr};
}

void Brush::MapSpans(const Area& area, const Slopes& slopes) {
  const auto& [origin, light, place] = slopes;
  Channels step = StepIn256ths(light.across);
  auto placeAt = [&](Vec2 way) { return m_source.Near(place.At(way) - Vec2{0.5f, 0.5f}); };
  const Span* span = m_spans.data();
  for (int y = area.top; y < area.bottom; ++y, ++span) {
    for (int left = span->left, next; left < span->right; left = next) {
      next = std::min(left + kPiece, span->right);
      Vec2 way = Vec2{left + 0.5f, y + 0.5f} - origin;
      Vec2 from = placeAt(way), to = placeAt(way + Vec2{next - 1.f - left, 0});
      Channels here = LightAt(light, way)[0];
      // Before a level camera ground and walls lie in rows, which cost less.
      bool isRow = step == 0 && std::abs(to.y - from.y) < 0.02f && m_source.Inside(from) == from &&
                   m_source.Inside(to) == to;
      isRow ? Stretch(y, left, next, from, to, Packed(here >> 8 & kBytes))
            : Map(y, left, next, from, to, here, step);
    }
  }
}

void Brush::Fill(int y, int left, int right, const Ink& ink) {
  if (ink.cover == 0) return;
  ForOpen(y, left, right, [&](int begin, int stop) {
    Word *to = RowAt(y) + begin, *end = RowAt(y) + stop;
    for (; end - to >= 4; to += 4) ink.LayFour(to);
    for (; to < end; ++to) Lay(ink.color, *to);
  });
}

void Brush::Shade(int y, int left, int right, TwoPixels light, Channels step, bool isOpaque) {
  ForOpen(y, left, right, [&](int begin, int end) {
    TwoPixels here = light + step * (begin - left);
    Word *to = RowAt(y) + begin, *stop = RowAt(y) + end;
    if (isOpaque && HasRoomBelow(y + 1))
      return LayOpaque(to, end - begin, here + TwoPixels{0, step}, TwoPixels{} + step * 2);
    TwoPixels next = here + TwoPixels{0, step}, two = TwoPixels{} + step * 2;
    auto pair = [](TwoPixels pixels) { return reinterpret_cast<Pair>(pixels) >> 8; };
    for (; stop - to >= 4; to += 4, next += two * 2) LayFour({pair(next), pair(next + two)}, to);
    for (Channels pixel = next[0]; to < stop; ++to, pixel += step) Lay(Packed(pixel >> 8 & kBytes), *to);
  });
}

// From a row of the picture, or between two.
void Brush::Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color) {
  auto lay = [&](Word pixel, Word& out) {
    if (pixel >> 24) Lay(Times(pixel, color), out);
  };
  auto tint = reinterpret_cast<Pair>(TwoPixels{} + Spread(color));
  int row = Fixed(from.y), start = Fixed(from.x),
      step = Fixed((to.x - from.x) / std::max(right - left - 1, 1));
  const Word* pixels = m_source.rows + static_cast<std::ptrdiff_t>(row >> 16) * m_source.width;
  unsigned down = row >> 8 & 255;
  bool isCopy = !down && !(start & 0xffff) && (step == 0x10000 || right - left == 1);
  int lowest = static_cast<int>(std::min(from.x, to.x)),
      highest = static_cast<int>(std::ceil(std::max(from.x, to.x)));
  ForOpen(y, left, right, [&](int begin, int stop) {
    auto seen = m_source.FindSeen(stop - begin, start + step * (begin - left), step, row, 0);
    if (seen.begin >= seen.end) return;
    stop = begin + seen.end, begin += seen.begin;
    Word *out = RowAt(y) + begin, *end = RowAt(y) + stop;
    int x = start + step * (begin - left), last = x + step * (stop - 1 - begin);
    if (isCopy) {
      const Word* pixel = pixels + (x >> 16);
      for (; end - out >= 4; out += 4, pixel += 4) LayFour(Times(SpreadFour(pixel), tint), out);
      for (; out < end; ++out, ++pixel) lay(*pixel, *out);
      return;
    }
    // What these pixels are taken from, and the one behind it.
    int first = std::max(std::min(x, last) >> 16, lowest);
    int behind = std::min((std::max(x, last) >> 16) + 1, highest);
    TakeLine(pixels + first, behind - first + 1, down);
    // The middle of a frame, or the sky.
    if (std::equal(m_line.begin() + 1, m_line.end(), m_line.begin()))
      return Fill(y, begin, stop, Ink(Times(Packed(m_line[0]), color)));
    x -= first << 16;
    // Where two neighbours lie between pixels of the line.
    auto partsOf = [](int one, int other) {
      constexpr Channels all = 0x0001000100010001;
      return reinterpret_cast<Pair>(TwoPixels{(one & 0xffff) * all, (other & 0xffff) * all});
    };
    auto two = [&](int x, Pair parts) {
      auto one = *reinterpret_cast<const Pair*>(&m_line[x >> 16]),
           other = *reinterpret_cast<const Pair*>(&m_line[(x + step) >> 16]);
      return Between(__builtin_shuffle(one, other, Pair{0, 1, 2, 3, 8, 9, 10, 11}),
                     __builtin_shuffle(one, other, Pair{4, 5, 6, 7, 12, 13, 14, 15}), parts >> 8);
    };
    Pair parts = partsOf(x, x + step), further = partsOf(2 * step, 2 * step);
    for (; end - out >= 4; out += 4, x += 4 * step, parts += 2 * further)
      LayFour(Times({two(x, parts), two(x + 2 * step, parts + further)}, tint), out);
    for (; out < end; ++out, x += step)
      lay(Packed(Between(m_line[x >> 16], m_line[(x >> 16) + 1], x >> 8 & 255)), *out);
  });
}

// So many pixels, or what lies between them and those below, and the last one once more.
void Brush::TakeLine(const Word* pixels, int count, unsigned down) {
  m_line.resize(count + 1);
  int i = 0;
  for (Pair part = Pair{} + static_cast<std::uint16_t>(down); i + 4 <= count; i += 4) {
    auto [first, second] = SpreadFour(pixels + i);
    if (down) {
      FourSpread below = SpreadFour(pixels + i + m_source.width);
      first = Between(first, below.first, part), second = Between(second, below.second, part);
    }
    *reinterpret_cast<Pair*>(&m_line[i]) = first;
    *reinterpret_cast<Pair*>(&m_line[i + 2]) = second;
  }
  for (; i < count; ++i)
    m_line[i] =
        down ? Between(Spread(pixels[i]), Spread(pixels[i + m_source.width]), down) : Spread(pixels[i]);
  m_line[count] = m_line[count - 1];
}

// Four pixels, each from between four of the picture. Places are given in 65536ths.
inline FourSpread Source::Take(FourNumbers x, FourNumbers row, TwoPixels light, TwoPixels step) const {
  auto partsOf = [](FourNumbers places) {
    FourPixels parts = reinterpret_cast<FourPixels>(places) >> 8 & 255;
    return parts | parts << 16;
  };
  FourPixels across = partsOf(x), down = partsOf(row);
  // A pixel of the picture and the one beside it, each mixed with the one below.
  auto column = [&](int i) {
    auto both = [](const Word* pixels) { return *reinterpret_cast<const TwoWords*>(pixels); };
    const Word* pixel = rows + static_cast<std::ptrdiff_t>(row[i] >> 16) * width + (x[i] >> 16);
    auto [upper, lower] = SpreadFour(reinterpret_cast<Bytes>(TwoPixels{both(pixel), both(pixel + width)}));
    return Between(upper, lower, reinterpret_cast<Pair>(FourPixels{} + down[i]));
  };
  auto two = [](Pair one, Pair other, FourPixels parts, TwoPixels light) {
    Pair pixels = Between(__builtin_shuffle(one, other, Pair{0, 1, 2, 3, 8, 9, 10, 11}),
                          __builtin_shuffle(one, other, Pair{4, 5, 6, 7, 12, 13, 14, 15}),
                          reinterpret_cast<Pair>(parts));
    return (pixels * (reinterpret_cast<Pair>(light) >> 8) + 255) >> 8;
  };
  return {two(column(0), column(1), __builtin_shuffle(across, FourPixels{0, 0, 1, 1}), light),
          two(column(2), column(3), __builtin_shuffle(across, FourPixels{2, 2, 3, 3}), light + step)};
}

// Whether all that is taken for a face lies in the picture, and what follows in its rows as well.
bool Brush::IsWithin(const Face& face, const Slopes& slopes) const {
  Vec2 step = slopes.place.across;
  float besideX = 0.5f + 4 * std::abs(step.x), besideY = 0.5f + 4 * std::abs(step.y);
  return std::ranges::all_of(face, [&](const Vertex* corner) {
    Vec2 pixel = corner->pixel;
    return pixel.x > besideX && pixel.x < m_source.width - 1 - besideX && pixel.y > besideY &&
           pixel.y < m_source.height - 1 - besideY;
  });
}

// Pictures of people and trees are clear for the most part, and cost nothing there.
Picture::Run Source::FindSeen(int count, int x, int stepX, int row, int stepRow) const {
  constexpr int few = 12, most = 8;  // pixels and rows: else finding out costs more
  if (!runs || count < few || stepX == 0) return {0, count};
  auto inside = [this](int place) { return std::clamp(place >> 16, 0, height - 2); };
  int last = row + (count - 1) * stepRow;
  int upper = inside(std::min(row, last)), lower = inside(std::max(row, last)) + 1;
  if (lower - upper > most) return {0, count};
  Picture::Run seen = {width, 0};
  for (int i = upper; i <= lower; ++i) {
    if (runs[i].begin == runs[i].end) continue;
    seen = {std::min(seen.begin, runs[i].begin), std::max(seen.end, runs[i].end)};
  }
  if (seen.begin >= seen.end) return {0, 0};
  // Beside the picture its outermost pixels go on.
  constexpr float far = 1e6f;
  auto when = [=](float place) { return (place * 65536 - x) / stepX; };
  float first = when(seen.begin > 0 ? seen.begin - 1.f : -far),
        end = when(seen.end < width - 1 ? seen.end : far);
  if (first > end) std::swap(first, end);
  auto within = [count](float pixel) { return static_cast<int>(std::clamp(pixel, 0.f, count * 1.f)); };
  return {within(first - 1) & ~3, within(end + 2)};
}

void Brush::MapSmall(const Area& area, const Slopes& slopes) {
  const auto& [origin, light, place] = slopes;
  constexpr FourNumbers order = {0, 1, 2, 3};
  Channels step = StepIn256ths(light.across);
  TwoPixels second = {0, step}, two = {step * 2, step * 2};
  int stepX = Fixed(place.across.x), stepY = Fixed(place.across.y);
  FourNumbers besideX = stepX * order, besideY = stepY * order;
  const Span* span = m_spans.data();
  Word* row = RowAt(area.top);
  for (int y = area.top; y < area.bottom; ++y, ++span, row += m_width) {
    Vec2 way = Vec2{span->left + 0.5f, y + 0.5f} - origin, from = place.At(way) - Vec2{0.5f, 0.5f};
    auto [begin, end] =
        m_source.FindSeen(span->right - span->left, Fixed(from.x), stepX, Fixed(from.y), stepY);
    FourNumbers x = besideX + (Fixed(from.x) + begin * stepX),
                line = besideY + (Fixed(from.y) + begin * stepY);
    TwoPixels here = LightAt(light, way) + second + two * static_cast<Channels>(begin / 2);
    int count = end - begin;
    for (Word* to = row + span->left + begin; count > 0; to += 4, count -= 4) {
      LaySome(m_source.Take(x, line, here, two), to, count);
      x += 4 * stepX, line += 4 * stepY, here += two * 2;
    }
  }
}

// The same where something may lie outside the picture.
void Brush::Map(int y, int left, int right, Vec2 from, Vec2 to, Channels light, Channels step) {
  float part = 1.f / std::max(right - left - 1, 1);
  int stepX = Fixed((to.x - from.x) * part), stepY = Fixed((to.y - from.y) * part);
  constexpr int rest = 1 << 8;  // there always is another pixel behind it
  int mostX = ((m_source.width - 1) << 16) - rest, mostRow = ((m_source.height - 1) << 16) - rest;
  ForOpen(y, left, right, [&](int begin, int end) {
    auto seen = m_source.FindSeen(end - begin, Fixed(from.x) + stepX * (begin - left), stepX,
                                  Fixed(from.y) + stepY * (begin - left), stepY);
    end = begin + seen.end, begin += seen.begin;
    constexpr FourNumbers order = {0, 1, 2, 3};
    FourNumbers nextX = Fixed(from.x) + stepX * (begin - left + order),
                nextRow = Fixed(from.y) + stepY * (begin - left + order);
    TwoPixels here = TwoPixels{0, step} + (light + step * (begin - left)), two = {step * 2, step * 2};
    auto take = [&] {
      auto within = [](FourNumbers place, int most) {
        place &= place > 0;
        return place < most ? place : FourNumbers{} + most;
      };
      return m_source.Take(within(nextX, mostX), within(nextRow, mostRow), here, two);
    };
    Word *out = RowAt(y) + begin, *stop = RowAt(y) + end;
    for (; stop - out >= 4; out += 4, nextX += 4 * stepX, nextRow += 4 * stepY, here += 4 * step)
      LayFour(take(), out);
    if (out == stop) return;
    Word rest[4] = {};
    std::copy(out, stop, rest);
    LayFour(take(), rest);
    std::copy_n(rest, stop - out, out);
  });
}
