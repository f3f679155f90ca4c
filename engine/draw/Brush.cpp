/*
 * Paints a draw list into a picture, row by row and eight pixels at once. Paint hands a Brush to
 * Walk. Upright quads go straight to Fill or Stretch; other quads become faces of four corners,
 * which are cut in halves when three corners can't tell what the fourth one has. For a face
 * FindSpans must run first: it leaves the bounds of each row in m_spans, and the loops that fill,
 * shade or map read them from area.top on. ForOpen then names the parts of a row to work on, and
 * lights and places are counted on to where such a part begins.
 */
#include "engine/draw/Brush.h"

#include <algorithm>

using namespace Pieces;

namespace {

// In 65536ths.
int Fixed(float place) {
  // 1.5 becomes 98304: the whole pixel stands in the upper 16 bits, the part behind it in the
  // lower. An int holds places from -32768 to just below 32768 this way.
  return static_cast<int>(place * 65536);
}

struct Neighbours {
  Pixels one, other;
};

// The pixels there, and those that follow them.
Neighbours NeighboursAt(const Word* pixels, Places at) {
  using Pairs = std::uint64_t __attribute__((vector_size(32)));
  using Parts = float __attribute__((vector_size(32)));  // only these are sorted in one step
  // Loads two pixels in one step, so the one behind each place must be readable even when its part
  // turns out to be 0. The pixel itself comes first in memory and ends up in the lower half.
  auto both = [&](int i) { return *reinterpret_cast<const TwoWords*>(pixels + at[i]); };
  // Loaded as 0, 1, 4, 5 and 2, 3, 6, 7, so that each half of the sorted results needs only the
  // same half of both sources.
  auto some = reinterpret_cast<Parts>(Pairs{both(0), both(1), both(4), both(5)});
  auto others = reinterpret_cast<Parts>(Pairs{both(2), both(3), both(6), both(7)});
  return {reinterpret_cast<Pixels>(__builtin_shuffle(some, others, Places{0, 2, 8, 10, 4, 6, 12, 14})),
          reinterpret_cast<Pixels>(__builtin_shuffle(some, others, Places{1, 3, 9, 11, 5, 7, 13, 15}))};
}

// In what is so long.
Places Within(Places places, int length) {
  // With a length of 3 << 16 the last place is 196352: pixel 2, and 255 of 256 parts of the way to
  // pixel 3. So pixel number length >> 16 is still read and has to exist.
  constexpr int rest = 1 << 8;  // there always is another pixel behind it
  places &= places > 0;
  return places < length - rest ? places : Places{} + (length - rest);
}

// How far behind the pixel a place is that is given in 65536ths.
Numbers PartsOf(Places places) {
  // 98304 gives 128, half a pixel. Below 0 it still fits the shift by 16, which rounds down:
  // -16384 is pixel -1 and 192 parts.
  return ForEach(reinterpret_cast<Pixels>(places) >> 8 & 255);
}

// For four corners or channels.
using Four = std::int32_t __attribute__((vector_size(16)));
bool IsAny(Four mask) {
  using Halves = std::uint64_t __attribute__((vector_size(16)));
  auto halves = reinterpret_cast<Halves>(mask);
  return halves[0] | halves[1];
}

// Of a face's four corners: what the next one has.
Light Next(Light corners) {
  return __builtin_shuffle(corners, Four{1, 2, 3, 0});
}

}  // namespace

void Brush::Paint(const DrawList& list, Picture& into, Tiles& tiles) {
  Brush brush(into, tiles);
  tiles.Begin();
  Walk(list, into.GetWidth(), into.GetHeight(), brush);
  // Thrown only after the whole list was walked, and before Finish: whoever catches it has tiles
  // that were begun but not finished.
  if (brush.m_isPending) throw Reader::Pending();
  tiles.Finish();
}

void Brush::Add(const Quad& quad) {
  CountPiece();
  if (IsUpright(quad)) return AddUpright(quad, quad.corner, quad.corner + quad.right + quad.down);
  auto corners = CornersOf(quad);
  // The face only points at these corners, so it has to be drawn before they go out of scope.
  AddFace({&corners[0], &corners[1], &corners[2], &corners[3]});
}

// Alpha is left out: corners that differ only in it still count as even. Needs at least one
// corner.
bool Brush::IsEven(const PlacedBody& body) {
  Pixel first = body.corners[0].color;
  return !body.picture && std::ranges::all_of(body.corners, [first](const Vertex& corner) {
    return corner.color.r == first.r && corner.color.g == first.g && corner.color.b == first.b;
  });
}

// True means that the body is dealt with, also when nothing of it is open. False leaves it undrawn
// for the caller: its box is 100 pixels or more in one direction, or its size is not a number,
// which the negated test below catches as well.
bool Brush::FillSilhouette(const PlacedBody& body) {
  constexpr int most = 100;
  Rect box = body.GetBox();
  if (!(box.width < most && box.height < most)) return false;
  // Rounded outwards, with right and bottom exclusive: from 3.2 to 7.6 is 3 to 8. The silhouette
  // gets this whole area, and its rows are cut to what is seen only when they are taken.
  Area whole = {static_cast<int>(std::floor(box.x)), static_cast<int>(std::floor(box.y)),
                static_cast<int>(box.Right()) + 1, static_cast<int>(box.Top()) + 1};
  Area seen = {std::max(whole.left, body.clip.left), std::max(whole.top, body.clip.top),
               std::min(whole.right, body.clip.right), std::min(whole.bottom, body.clip.bottom)};
  if (!FindOpen(seen)) return true;
  m_silhouette.Begin(whole);
  for (const auto& [from, to, beyondTo, beyondFrom] : body.rim) {
    auto middle = [&](std::uint16_t inner, std::uint16_t outer) {
      // The outline runs half way between the inner and the outer corners of the rim, each moved
      // to its place in the picture.
      return body.placement * ((body.corners[inner].at + body.corners[outer].at) * 0.5f);
    };
    m_silhouette.AddLine(middle(from, beyondFrom), middle(to, beyondTo));
  }
  Pixel ink = Faded(body.corners[body.rim[0][0]].color, body.alpha);
  std::uint32_t alpha = ink.a;
  // Cleared because each pixel gets an alpha of its own below, the covered part times this one.
  // 255 * 255 + 255 is 65280 and leaves 255 after the shift, so full cover stays full, and none
  // stays 0.
  ink.a = 0;
  Pixels color = Even(WordOf(ink));
  m_silhouette.TakeRows([&](int y, int left, int right, const std::uint32_t* parts) {
    if (y < seen.top || y >= seen.bottom) return;
    ForOpen(y, std::max(left, seen.left), std::min(right, seen.right), [&](int begin, int end) {
      const std::uint32_t* part = parts + (begin - left);
      Lay(RowAt(y) + begin, end - begin, [&](Pixels under) {
        Pixels cover = *reinterpret_cast<const Pixels*>(std::exchange(part, part + kAtOnce));
        return Laid(Spread(color | (cover * alpha + 255) >> 8 << 24), under);
      });
    });
  });
  return true;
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
  // Rows are walked towards greater y, so a quad that is given the other way round has its colours
  // swapped to match.
  if (from.y > to.y) std::swap(top, bottom);
  for (; y < end; ++y) {
    Word color = top;
    if (top != bottom) color = Between(top, bottom, static_cast<int>(down.PartAt(y) * 256));
    if (!m_source.rows) {
      Fill(y, left, right, Ink(color));
      continue;
    }
    float row = down.PixelAt(y);
    // The places of the first and the last pixel, not of the end: Stretch divides what lies
    // between them by one step less than there are pixels.
    Stretch(y, left, right, m_source.Inside({across.PixelAt(left), row}),
            m_source.Inside({across.PixelAt(right - 1), row}), color);
  }
}

// Each pixel whose centre is inside. Two faces at one edge share none and leave none out.
void Brush::AddFace(const Face& face) {
  const auto& [a, b, c, d] = face;
  Light ab = {a->at.x, a->at.y, b->at.x, b->at.y}, cd = {c->at.x, c->at.y, d->at.x, d->at.y};
  Light x = __builtin_shuffle(ab, cd, Four{0, 2, 4, 6}), y = __builtin_shuffle(ab, cd, Four{1, 3, 5, 7});
  // For each corner, to which side the outline turns there. Turns to both sides mean a dent or
  // crossed edges, where a row can't be told by one left and one right bound. A triangle repeats
  // its last corner, whose turns are 0.
  Light wayX = Next(x) - x, wayY = Next(y) - y, turns = wayX * Next(wayY) - wayY * Next(wayX);
  if (c != d && IsAny(turns < 0) && IsAny(turns > 0)) return AddHalves(face);
  // Twice the area, from the two diagonals, and its sign tells the direction of the corners:
  // (0,0), (1,0), (1,1), (0,1) give 2. The test below is negated so that it also drops faces whose
  // corners are not numbers.
  float size = (x[2] - x[0]) * (y[3] - y[1]) - (x[3] - x[1]) * (y[2] - y[0]);
  if (!(std::abs(size) > 1e-4f && std::abs(size) < 1e12f)) return;
  Area area = PartAround(ab, cd);
  if (!IsOpen(area)) return;

  bool isEven = a->color == b->color && b->color == c->color && c->color == d->color;
  if (isEven && !m_source.rows) {
    FindSpans(area, x, y, size > 0);
    const Span* span = m_spans.data();
    Ink ink(WordOf(a->color));
    for (int y = area.top; y < area.bottom; ++y, ++span) Fill(y, span->left, span->right, ink);
    return;
  }
  Slopes slopes;
  // The second try starts from d, a and b and checks c. It helps where a, b and c lie almost in
  // one line. A triangle passes the first try, so only faces with four corners are ever halved.
  if (!slopes.Find(face, isEven, m_source.rows) && !slopes.Find({d, a, b, c}, isEven, m_source.rows))
    return AddHalves(face);
  FindSpans(area, x, y, size > 0);
  // The short ways step in whole numbers from row to row and check neither lights nor places for
  // each pixel, so all of this has to be known beforehand.
  bool isSmall = IsSmall(area) && slopes.AreGentle();
  if (m_source.rows)
    return isSmall && IsWithin(face, slopes) ? MapSmall(area, slopes) : MapSpans(area, slopes);
  // The bits of all four are only set together if each alpha is 255.
  bool isOpaque = (a->color.a & b->color.a & c->color.a & d->color.a) == 255;
  isSmall ? ShadeSmall(area, slopes, isOpaque) : ShadeSpans(area, slopes, isOpaque);
}

// Of the clip: whose centres may lie between these corners.
inline Pieces::Area Brush::PartAround(Light ab, Light cd) const {
  constexpr Four others = {2, 3, 0, 1};
  Light low = ab < cd ? ab : cd, high = ab < cd ? cd : ab;
  Light lower = __builtin_shuffle(low, others), higher = __builtin_shuffle(high, others);
  // Both halves of each now hold the same x and y: the least and the greatest of all four corners.
  low = low < lower ? low : lower, high = high < higher ? higher : high;
  // A pixel's centre lies half a pixel behind its number, so adding the half and cutting finds the
  // first centre inside: 2.3 gives 2, whose centre is 2.5, and 2.6 gives 3. As an end, 5.4 gives 5
  // and leaves out the centre at 5.5.
  Light box = __builtin_shuffle(low, high, Four{0, 1, 4, 5}) + 0.5f;
  Light least = {m_clip.left * 1.f, m_clip.top * 1.f, m_clip.left * 1.f, m_clip.top * 1.f};
  Light most = {m_clip.right * 1.f, m_clip.bottom * 1.f, m_clip.right * 1.f, m_clip.bottom * 1.f};
  // Limited before it becomes whole numbers, since a corner far outside might not fit an int. A
  // face beside the clip ends up with an empty area.
  box = least < box ? box : least;
  Four part = __builtin_convertvector(box < most ? box : most, Four);
  return {part[0], part[1], part[2], part[3]};
}

// Each half names its last corner twice. That marks it as a triangle, which is never halved again,
// so this can't go on for ever.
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
  // When a, b and c span less than a tenth of what a, c and d do, small errors in them would grow
  // large at d. It also keeps out a size of 0, by which the slopes are divided.
  if (!isTriangle && std::abs(size) < 0.1f * std::abs(toC.x * toD.y - toD.x * toC.y)) return false;
  auto slope = [&](auto first, auto second, auto third) {
    auto toSecond = second - first, toThird = third - first;
    // Solves for the change per pixel in x and in y that meets all three corners. With a at (0,0),
    // b at (10,0), c at (10,10) and reds of 0, 100 and 200, size is 100 and both changes are 10. A
    // corner d at (0,10) is then expected to have 100.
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
      // Even a value just outside 0 to 255 is refused, since Lights wrap around: -1 would show as
      // 255.
      if (IsAny(there < 0) || IsAny(there > 255) || IsAny(off < -unseen) || IsAny(off > unseen)) return false;
    }
  }
  if (!hasPlaces) return true;
  place = slope(a->pixel, b->pixel, c->pixel);
  Vec2 off = place.At(toD) - d->pixel;
  // A tenth of a picture pixel at the fourth corner is still taken as even.
  return isTriangle || std::abs(off.x) + std::abs(off.y) < 0.1f;
}

bool Brush::Slopes::AreGentle() const {
  // The light is turned into 256ths, where 8000 becomes 2048000. That stays below 4194304, up to
  // which the rounding in Lights works.
  constexpr float steep = 8000, far = 8;  // for each pixel
  Light change = light.across * light.across + light.down * light.down;
  return !IsAny(change > steep * steep) && place.across.Length() + place.down.Length() < far;
}

// At a corner of the face no light is so far from what one sees as it may be at the area's.
Lights Brush::Slopes::LightFrom(const Area& area, const Lights& across, const Lights& down) const {
  // Starts at the pixel that holds the corner and goes to the area's first pixel in whole steps.
  // These may wrap around on the way, and come out right again for the pixels inside the face.
  int x = static_cast<int>(origin.x), y = static_cast<int>(origin.y);
  return Lights(light.At(WayTo(x, y)) + 0.5f) + across * (area.left - x) + down * (area.top - y);
}

void Brush::FindSpans(const Area& area, Light x, Light y, bool isClockwise) {
  Light nextX = Next(x), nextY = Next(y), wayY = nextY - y;
  // Edge i leads from corner i to the next one. A level edge neither rises nor falls, so below it
  // is moved far away on both sides and bounds nothing.
  auto rises = wayY<0, falls = wayY> 0;
  // Each edge is reckoned from its upper end, whichever face it belongs to.
  Light topX = rises ? nextX : x, topY = rises ? nextY : y, none = {};
  // A level edge is divided by 1 instead of 0; its result is not used as a bound.
  Light slope = (nextX - x) / (wayY == 0 ? none + 1 : wayY);
  constexpr float far = 1e30f;  // where an edge of the other side is
  // Clockwise, rising edges bound a row on the left and falling ones on the right; the other way
  // round they change places.
  Light asLeft = (isClockwise ? rises : falls) ? none : none - far;
  Light asRight = (isClockwise ? falls : rises) ? none : none + far;
  // Eight rows at once.
  using Rows = float __attribute__((vector_size(32)));
  // Room for seven more rows, since the last step writes eight even if just one is left. It never
  // shrinks, so small faces need no new memory.
  m_spans.resize(std::max<std::size_t>(m_spans.size(), area.bottom - area.top + 7));
  Rows row = Rows{0.5f, 1.5f, 2.5f, 3.5f, 4.5f, 5.5f, 6.5f, 7.5f} + static_cast<float>(area.top);
  Rows leftmost = Rows{} + static_cast<float>(area.left), rightmost = Rows{} + static_cast<float>(area.right);
  for (Span *span = m_spans.data(), *end = span + (area.bottom - area.top); span < end; span += 8, row += 8) {
    Rows left = leftmost, right = rightmost;
    for (int i = 0; i < 4; ++i) {
      // Where the edge crosses the middle of the row. The half makes the cut below pick the first
      // centre behind it, and a neighbouring face gets the very same number as its end.
      Rows edge = topX[i] + (row - topY[i]) * slope[i] + 0.5f;
      Rows fromLeft = edge + asLeft[i], fromRight = edge + asRight[i];
      left = left < fromLeft ? fromLeft : left;
      right = fromRight < right ? fromRight : right;
    }
    right = right < leftmost ? leftmost : right;
    // A row that misses the face gets equal bounds, never an end before its beginning.
    left = right < left ? right : left;
    auto first = __builtin_convertvector(left, Places), last = __builtin_convertvector(right, Places);
    for (int i = 0; i < 8; ++i) span[i] = {first[i], last[i]};
  }
}

// For all pixels alike, ready to be cut to bytes.
inline Lights Brush::LightAt(const Slope<Light>& light, Vec2 way) const {
  Light here = light.At(way);
  here = m_darkest < here ? here : m_darkest;
  // The half turns the later cut to bytes into rounding: 99.6 becomes 100.1 and shows as 100.
  return Lights((m_brightest < here ? m_brightest : here) + 0.5f);
}

// On a small face all changes by the same steps from row to row.
void Brush::ShadeSmall(const Area& area, const Slopes& slopes, bool isOpaque) {
  // A step is rounded to a 256th and so may be off by a 512th for each pixel. Over 128 pixels that
  // adds up to a quarter of a level at most.
  Lights across(slopes.light.across), down(slopes.light.down), next = across * kAtOnce;
  Lights row = slopes.LightFrom(area, across, down) + across.InOrder();
  const Span* span = m_spans.data();
  for (int y = area.top; y < area.bottom; ++y, ++span, row = row + down) {
    ForOpen(
        y, span->left, span->right, [&](int begin, int end) __attribute__((always_inline)) {
          Shade(RowAt(y) + begin, end - begin, row + across * (begin - area.left), next, isOpaque);
        });
  }
}

void Brush::ShadeSpans(const Area& area, const Slopes& slopes, bool isOpaque) {
  Lights across(slopes.light.across), next = across * kAtOnce;
  const Span* span = m_spans.data();
  for (int y = area.top; y < area.bottom; ++y, ++span) {
    // Starts anew from the exact slopes every kPiece pixels, so rounded steps can't drift far
    // across a wide face.
    for (int left = span->left; left < span->right; left += kPiece) {
      Lights here = LightAt(slopes.light, slopes.WayTo(left, y)) + across.InOrder();
      ForOpen(y, left, std::min(left + kPiece, span->right), [&](int begin, int end) {
        Shade(RowAt(y) + begin, end - begin, here + across * (begin - left), next, isOpaque);
      });
    }
  }
}

inline void Brush::Shade(Word* to, int count, Lights here, const Lights& next, bool isOpaque) {
  // Gives the lights of eight pixels and moves on by eight, so it must be called exactly once for
  // each step, in order.
  auto take = [&] { return std::exchange(here, here + next).Get(); };
  isOpaque ? Lay(to, count, [&](Pixels) { return take().Packed(); })
           : Lay(to, count, [&](Pixels under) { return Mixed(take(), under); });
}

void Brush::Widen(Source& source) {
  // Take reads the pixel to the right and the row below, so a source needs at least two of each.
  // Outermost pixels are repeated: 5 by 1 becomes 5 by 2.
  auto [rows, width, height, runs] = source;
  int wide = std::max(width, 2), high = std::max(height, 2);
  m_widened.clear();
  for (int y = 0; y < high; ++y) {
    for (int x = 0; x < wide; ++x)
      m_widened.push_back(rows[std::min(y, height - 1) * width + std::min(x, width - 1)]);
  }
  // Points into m_widened, which the next call overwrites. The runs are dropped, as they describe
  // the old rows; FindSeen then counts everything as seen.
  source = {reinterpret_cast<const Word*>(m_widened.data()), wide, high, nullptr};
}

void Brush::MapSpans(const Area& area, const Slopes& slopes) {
  const auto& [origin, light, place] = slopes;
  Lights across(light.across);
  // Moved by half a pixel, so that whole numbers mean centres: 3.5 becomes 3.0, pixel 3 alone, and
  // 3.75 becomes 3.25, with a quarter of pixel 4.
  auto placeAt = [&](Vec2 way) { return m_source.Near(place.At(way) - Vec2{0.5f, 0.5f}); };
  const Span* span = m_spans.data();
  for (int y = area.top; y < area.bottom; ++y, ++span) {
    for (int left = span->left, next; left < span->right; left = next) {
      next = std::min(left + kPiece, span->right);
      Vec2 way = slopes.WayTo(left, y);
      Map(y, left, next, placeAt(way), placeAt(way + Vec2{next - 1.f - left, 0}), LightAt(light, way),
          across);
    }
  }
}

void Brush::Fill(int y, int left, int right, const Ink& ink) {
  // Over would put the colour of a clear ink into empty pixels, which then would no longer count
  // as empty.
  if (ink.cover == 0) return;
  ForOpen(y, left, right, [&](int begin, int end) {
    Lay(RowAt(y) + begin, end - begin, [&](Pixels under) { return ink.Over(under); });
  });
}

// From a row of the picture, or between two.
void Brush::Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color) {
  Spread tint(Even(color));
  int row = Fixed(from.y), start = Fixed(from.x),
      step = Fixed((to.x - from.x) / std::max(right - left - 1, 1));
  const Word* pixels = m_source.rows + static_cast<std::ptrdiff_t>(row >> 16) * m_source.width;
  int down = row >> 8 & 255;
  // Pixels can be copied one to one if they start on a whole pixel of a whole row and move by
  // exactly one. A single pixel has no step that matters.
  bool isCopy = !down && !(start & 0xffff) && (step == 0x10000 || right - left == 1);
  // Bounds for what may be read, whatever the rounded steps add up to.
  int lowest = static_cast<int>(std::min(from.x, to.x)),
      highest = static_cast<int>(std::ceil(std::max(from.x, to.x)));
  ForOpen(y, left, right, [&](int begin, int stop) {
    auto seen = m_source.FindSeen(stop - begin, start + step * (begin - left), step, row, 0);
    if (seen.begin >= seen.end) return;
    // The end is set first, as both count from the old beginning.
    stop = begin + seen.end, begin += seen.begin;
    Word* out = RowAt(y) + begin;
    int x = start + step * (begin - left), last = x + step * (stop - 1 - begin);
    // What these pixels are taken from, and the one behind it.
    int first = std::max(std::min(x, last) >> 16, lowest);
    // Places from 2.0 to 4.0 take pixels 2 to 4: the one behind would be 5, but highest stops it
    // at 4, and count is 3.
    int behind = std::min((std::max(x, last) >> 16) + 1, highest), count = behind - first + 1;
    TakeLine(pixels + first, count, down);
    const Word* line = m_line.data();
    // The middle of a frame, or the sky.
    if (std::equal(line + 1, line + count, line)) return Fill(y, begin, stop, Ink(Times(*line, color)));
    if (isCopy) {
      return Lay(out, stop - begin, [&](Pixels under) {
        return Laid(Spread(*reinterpret_cast<const Pixels*>(std::exchange(line, line + kAtOnce))) * tint,
                    under);
      });
    }
    Places next = x - (first << 16) + step * kOrder;
    Lay(out, stop - begin, [&](Pixels under) {
      // Counted from the start of m_line. The last eight may run past the end of the row, and
      // Within keeps them on the line and the copies behind it.
      Places here = Within(std::exchange(next, next + kAtOnce * step), count << 16);
      auto [one, other] = NeighboursAt(line, here >> 16);
      return Laid(Between(Spread(one), Spread(other), PartsOf(here)) * tint, under);
    });
  });
}

// So many pixels, or what lies between them and those below, and the last one as often as one may look there.
void Brush::TakeLine(const Word* pixels, int count, int down) {
  m_line.assign(pixels, pixels + count);
  const Word* below = pixels + m_source.width;
  int i = 0;
  // The row below is only read if a part of it is wanted, so the last row of a picture will do
  // when down is 0. What doesn't fill eight is mixed one by one, to read nothing behind count.
  for (Numbers part = Numbers{} + static_cast<std::uint16_t>(down); down && i + kAtOnce <= count;
       i += kAtOnce) {
    auto& line = *reinterpret_cast<Pixels*>(&m_line[i]);
    line = Between(Spread(line), Spread(*reinterpret_cast<const Pixels*>(below + i)), part).Packed();
  }
  for (; down && i < count; ++i) m_line[i] = Between(m_line[i], below[i], down);
  // Eight more, for loads of eight that begin near the end and for the neighbour of the last
  // pixel. Needs a count of at least 1.
  m_line.resize(count + kAtOnce, m_line.back());
}

inline Spread Source::Take(Places x, Places row) const {
  // Nothing is checked here: x has to lie in columns 0 to width - 2 and row in 0 to height - 2,
  // which Within or IsWithin sees to.
  Places at = (row >> 16) * width + (x >> 16);
  Numbers down = PartsOf(row);
  auto [upper, upperNext] = NeighboursAt(rows, at);
  auto [lower, lowerNext] = NeighboursAt(rows + width, at);
  return Between(Between(Spread(upper), Spread(lower), down),
                 Between(Spread(upperNext), Spread(lowerNext), down), PartsOf(x));
}

// Whether all that is taken for a face lies in the picture, and what follows in its rows as well.
bool Brush::IsWithin(const Face& face, const Slopes& slopes) const {
  Vec2 step = slopes.place.across;
  // Half a pixel for the move to centres, and eight steps for what is loaded past the end of a
  // span. With a width of 64 and a step of 1, corners must lie between 8.5 and 54.5. Places change
  // evenly, so what lies between such corners is inside, too.
  float besideX = 0.5f + kAtOnce * std::abs(step.x), besideY = 0.5f + kAtOnce * std::abs(step.y);
  return std::ranges::all_of(face, [&](const Vertex* corner) {
    Vec2 pixel = corner->pixel;
    return pixel.x > besideX && pixel.x < m_source.width - 1 - besideX && pixel.y > besideY &&
           pixel.y < m_source.height - 1 - besideY;
  });
}

// Pictures of people and trees are clear for the most part, and cost nothing there.
Picture::Run Source::FindSeen(int count, int x, int stepX, int row, int stepRow) const {
  constexpr int few = 12, most = 8;  // pixels and rows: else finding out costs more
  // Answers which of the count pixels may show anything, and all of them when in doubt. The test
  // of stepX also keeps the division below from 0.
  if (!runs || count < few || stepX == 0) return {0, count};
  auto inside = [this](int place) { return std::clamp(place >> 16, 0, height - 2); };
  int last = row + (count - 1) * stepRow;
  // One row more, since each pixel is mixed with the row below its own.
  int upper = inside(std::min(row, last)), lower = inside(std::max(row, last)) + 1;
  if (lower - upper > most) return {0, count};
  // Begins inside out, so that the first run that isn't empty sets both bounds.
  Picture::Run seen = {width, 0};
  for (int i = upper; i <= lower; ++i) {
    if (runs[i].begin == runs[i].end) continue;
    seen = {std::min(seen.begin, runs[i].begin), std::max(seen.end, runs[i].end)};
  }
  if (seen.begin >= seen.end) return {0, 0};
  // Beside the picture its outermost pixels go on.
  constexpr float far = 1e6f;
  auto when = [=](float place) { return (place * 65536 - x) / stepX; };
  // The pixel before a run already takes a part of its first one, hence the 1. With 100 pixels
  // from x = 0 in steps of 1, a width of 64 and a run from 20 to 40, this gives 19 and 40, and 18
  // to 42 with the margins below.
  float first = when(seen.begin > 0 ? seen.begin - 1.f : -far),
        end = when(seen.end < width - 1 ? seen.end : far);
  // A mirrored picture has a negative step and meets the end of the run first.
  if (first > end) std::swap(first, end);
  auto within = [count](float pixel) { return static_cast<int>(std::clamp(pixel, 0.f, count * 1.f)); };
  return {within(first - 1), within(end + 2)};
}

void Brush::MapSmall(const Area& area, const Slopes& slopes) {
  const auto& [origin, light, place] = slopes;
  Vec2 way = slopes.WayTo(area.left, area.top), from = place.At(way) - Vec2{0.5f, 0.5f};
  Lights across(light.across), down(light.down), next = across * kAtOnce;
  Lights row = slopes.LightFrom(area, across, down) + across.InOrder();
  int stepX = Fixed(place.across.x), stepY = Fixed(place.across.y);
  int startX = Fixed(from.x), startY = Fixed(from.y);
  Places besideX = stepX * kOrder, besideY = stepY * kOrder;
  const Span* span = m_spans.data();
  for (int y = area.top; y < area.bottom; ++y, ++span, row = row + down) {
    ForOpen(y, span->left, span->right, [&](int begin, int end) {
      int left = begin - area.left, x = startX + stepX * left, line = startY + stepY * left;
      auto seen = m_source.FindSeen(end - begin, x, stepX, line, stepY);
      // Skipped pixels count as steps, too: places and lights both start at seen.begin, or the
      // picture and its shading would drift apart.
      Places placesX = besideX + (x + stepX * seen.begin), placesY = besideY + (line + stepY * seen.begin);
      Lights here = row + across * (left + seen.begin);
      Lay(RowAt(y) + begin + seen.begin, seen.end - seen.begin, [&](Pixels under) {
        Spread over = m_source.Take(placesX, placesY) * here.Get();
        placesX += kAtOnce * stepX, placesY += kAtOnce * stepY, here = here + next;
        return Laid(over, under);
      });
    });
    // Done for each row, even if none of it was open, since the next one builds on it.
    startX += Fixed(place.down.x), startY += Fixed(place.down.y);
  }
}

// The same where something may lie outside the picture.
void Brush::Map(int y, int left, int right, Vec2 from, Vec2 to, const Lights& light, const Lights& across) {
  float part = 1.f / std::max(right - left - 1, 1);
  int stepX = Fixed((to.x - from.x) * part), stepY = Fixed((to.y - from.y) * part);
  // One pixel less each way, so that Within leaves a neighbour to the right and a row below for
  // Take.
  int width = (m_source.width - 1) << 16, height = (m_source.height - 1) << 16;
  ForOpen(y, left, right, [&](int begin, int end) {
    int x = Fixed(from.x) + stepX * (begin - left), row = Fixed(from.y) + stepY * (begin - left);
    auto seen = m_source.FindSeen(end - begin, x, stepX, row, stepY);
    // x and row were taken at the old beginning, so the places add seen.begin themselves, while
    // the light below counts from the new one.
    begin += seen.begin;
    Places placesX = x + stepX * (kOrder + seen.begin), placesY = row + stepY * (kOrder + seen.begin);
    Lights here = light + across.InOrder() + across * (begin - left), next = across * kAtOnce;
    Lay(RowAt(y) + begin, seen.end - seen.begin, [&](Pixels under) {
      Spread over = m_source.Take(Within(placesX, width), Within(placesY, height)) * here.Get();
      placesX += kAtOnce * stepX, placesY += kAtOnce * stepY, here = here + next;
      return Laid(over, under);
    });
  });
}
