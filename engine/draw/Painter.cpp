#include "engine/draw/Painter.h"

#include <algorithm>
#include <array>
#include <bit>
#include <limits>

#include "engine/draw/Blending.h"
#include "engine/draw/Pieces.h"

using namespace Pieces;

namespace {

// Where a picture's pixels are taken from. Places count from the centre of the first one.
struct Source {
  const Word* rows = nullptr;
  int width = 0, height = 0;

  Vec2 Inside(Vec2 place) const {
    return {std::min(std::max(0.f, place.x), width - 1.f), std::min(std::max(0.f, place.y), height - 1.f)};
  }
};

// Whether nothing shines through a part of it, in pixels from the upper left corner.
bool IsOpaque(Picture& picture, const Rect& part) {
  auto within = [](float place, int size) {
    return static_cast<int>(std::min(std::max(0.f, place), size * 1.f));
  };
  int width = picture.GetWidth(), height = picture.GetHeight();
  int left = within(std::min(part.x, part.Right()), width),
      top = within(std::min(part.y, part.Top()), height);
  int right = within(std::ceil(std::max(part.x, part.Right())), width);
  int bottom = within(std::ceil(std::max(part.y, part.Top())), height);
  auto* rows = reinterpret_cast<const Word*>(picture.Rows().data());
  for (int y = top; y < bottom; ++y) {
    Word common = ~0u;
    for (int x = left; x < right; ++x) common &= rows[y * width + x];
    if (common >> 24 != 255) return false;
  }
  return left < right && top < bottom;
}

// In 65536ths.
int Fixed(float place) {
  return static_cast<int>(place * 65536);
}

// The tiles that a picture is painted in.
class Tiles {
 public:
  static constexpr int kWidth = 32, kHeight = 16;

  explicit Tiles(const Picture& picture)
      : m_width(picture.GetWidth()),
        m_height(picture.GetHeight()),
        m_columns((m_width + kWidth - 1) / kWidth),
        m_rows((m_height + kHeight - 1) / kHeight),
        m_runs(m_rows),
        m_counts((m_columns + 1) * (m_rows + 1)),
        m_first(Count()) {}

  int Count() const { return m_columns * m_rows; }
  int Columns() const { return m_columns; }
  // Each tile is open from one piece of the list on, or never.
  static constexpr int kNever = std::numeric_limits<int>::max();
  void SetFirst(int tile, int piece) { m_first[tile] = piece; }

  void OpenFor(int piece) {
    if (piece < m_next) return;
    m_next = kNever;
    for (int row = 0, tile = 0; row < m_rows; ++row) {
      auto& runs = m_runs[row];
      runs.clear();
      for (int column = 0, count = 0; column < m_columns; ++column, ++tile) {
        if (m_first[tile] > piece) {
          m_next = std::min(m_next, m_first[tile]);
        } else {
          int begin = column * kWidth, end = std::min(begin + kWidth, m_width);
          if (runs.empty() || runs.back().end != begin) runs.push_back({begin, begin});
          runs.back().end = end;
          ++count;
        }
        CountBefore(row + 1, column + 1) = CountBefore(row, column + 1) + count;
      }
    }
  }

  // Calls use(begin, end) for what is open of a row's part.
  template <class Use>
  void ForOpen(int y, int left, int right, Use use) const {
    for (const Run& run : m_runs[y / kHeight]) {
      int begin = std::max(left, run.begin), end = std::min(right, run.end);
      if (begin < end) use(begin, end);
    }
  }
  enum Part { None, Some, All };
  Part HowMuchIsOpen(const Area& area) const {
    if (area.left >= area.right || area.top >= area.bottom) return None;
    int left = area.left / kWidth, right = (area.right - 1) / kWidth + 1;
    int top = area.top / kHeight, bottom = (area.bottom - 1) / kHeight + 1;
    int open = CountBefore(bottom, right) - CountBefore(bottom, left) - CountBefore(top, right) +
               CountBefore(top, left);
    return open == 0 ? None : open == (right - left) * (bottom - top) ? All : Some;
  }
  // Calls use(tile) for those that lie in the area whole.
  template <class Use>
  void ForWhole(const Area& area, Use use) const {
    int right = area.right == m_width ? m_columns : area.right / kWidth;
    int bottom = area.bottom == m_height ? m_rows : area.bottom / kHeight;
    for (int row = (area.top + kHeight - 1) / kHeight; row < bottom; ++row) {
      for (int column = (area.left + kWidth - 1) / kWidth; column < right; ++column)
        use(row * m_columns + column);
    }
  }
  std::vector<Rect> GetOpen() const {
    std::vector<Rect> open;
    for (int row = 0; row < m_rows; ++row) {
      float top = row * kHeight * 1.f, height = std::min(kHeight * 1.f, m_height - top);
      for (const Run& run : m_runs[row])
        open.push_back({run.begin * 1.f, top, run.end - run.begin * 1.f, height});
    }
    return open;
  }

 private:
  struct Run {
    int begin, end;  // columns of pixels
  };
  // How many are open above a row and left of a column.
  int& CountBefore(int row, int column) { return m_counts[row * (m_columns + 1) + column]; }
  int CountBefore(int row, int column) const { return m_counts[row * (m_columns + 1) + column]; }

  int m_width, m_height, m_columns, m_rows;
  std::vector<std::vector<Run>> m_runs;  // for each row of tiles
  std::vector<int> m_counts;
  std::vector<int> m_first;
  int m_next = 0;  // the piece that opens more
};

// How something changes from pixel to pixel, counted from one place on.
template <class Value>
struct Slope {
  Value first{}, across{}, down{};
  Value At(Vec2 way) const { return first + across * way.x + down * way.y; }
};

// Longer rows are shaded in pieces, since the steps within a row are rounded.
constexpr int kPiece = 128;

class Brush {
 public:
  Brush(Picture& picture, Tiles& tiles)
      : m_rows(reinterpret_cast<Word*>(picture.Change().data())),
        m_width(picture.GetWidth()),
        m_height(picture.GetHeight()),
        m_tiles(tiles) {
    m_tiles.OpenFor(m_piece);
    for (int y = 0; y < picture.GetHeight(); ++y)
      m_tiles.ForOpen(y, 0, m_width,
                      [&](int left, int right) { std::fill(RowAt(y) + left, RowAt(y) + right, 0); });
  }

  void Take(Picture* picture, const Area& clip) {
    m_clip = clip;
    m_source = {};
    if (picture)
      m_source = {reinterpret_cast<const Word*>(picture->Rows().data()), picture->GetWidth(),
                  picture->GetHeight()};
  }
  void Add(const Quad& quad);
  void Add(const Corner& a, const Corner& b, const Corner& c) {
    ++m_piece;
    AddTriangle(a, b, c);
  }

 private:
  void AddUpright(const Quad& quad, Vec2 from, Vec2 to);
  void AddTriangle(const Corner& a, const Corner& b, const Corner& c);
  // Where the rows of a triangle begin and end.
  void FindSpans(const Area& area, Vec2 top, Vec2 middle, Vec2 low);
  void ShadeSpans(const Area& area, Vec2 origin, const Slope<Light>& light, bool isOpaque);
  void MapSpans(const Area& area, Vec2 origin, const Slope<Light>& light, const Slope<Vec2>& place);
  TwoPixels LightAt(const Slope<Light>& light, Vec2 way) const;

  // What lies between two columns of a row.
  void Fill(int y, int left, int right, const Ink& ink);
  void Shade(int y, int left, int right, TwoPixels light, Channels step, bool isOpaque);
  void Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color);
  void TakeLine(const Word* pixels, int count, unsigned down);
  void Map(int y, int left, int right, Vec2 from, Vec2 to, Channels light, Channels step);

  // Answers whether anything is painted there.
  bool Begin(const Area& area) {
    Tiles::Part open = m_tiles.HowMuchIsOpen(area);
    m_isAllOpen = open == Tiles::All;
    return open != Tiles::None;
  }
  template <class Use>
  void ForOpen(int y, int left, int right, Use use) {
    if (!m_isAllOpen) return m_tiles.ForOpen(y, left, right, use);
    if (left < right) use(left, right);
  }
  // Most of a scene: bodies of small triangles.
  bool IsSmall(const Area& area) const {
    return m_isAllOpen && area.right - area.left <= kPiece && HasRoomBelow(area.bottom);
  }
  // For whoever paints four pixels at once.
  bool HasRoomBelow(int bottom) const { return (m_height - bottom) * m_width >= 4; }
  Word* RowAt(int y) { return m_rows + static_cast<std::ptrdiff_t>(y) * m_width; }

  Word* m_rows;
  int m_width, m_height;
  Tiles& m_tiles;
  int m_piece = 0;           // how many there were
  bool m_isAllOpen = false;  // where it paints now
  Area m_clip;
  Source m_source;  // without rows: colours alone
  std::vector<Channels> m_line;
  struct Span {
    int left, right;
  };
  std::vector<Span> m_spans;
  // What a light can be. With constants in their place compilers find slower ways to compare.
  Light m_darkest = {}, m_brightest = {255, 255, 255, 255};
};

void Brush::Add(const Quad& quad) {
  m_tiles.OpenFor(++m_piece);
  Vec2 corner = quad.corner, right = quad.right, down = quad.down;
  if (IsUpright(quad)) return AddUpright(quad, corner, corner + right + down);
  const Rect& pixels = quad.pixels;
  Corner a = {corner, quad.top, {pixels.x, pixels.y}},
         b = {corner + right, quad.top, {pixels.Right(), pixels.y}},
         c = {corner + right + down, quad.bottom, {pixels.Right(), pixels.Top()}},
         d = {corner + down, quad.bottom, {pixels.x, pixels.Top()}};
  AddTriangle(a, b, c);
  AddTriangle(a, c, d);
}

// These lie on whole pixels, so that letters and thin frames stay sharp, and take nothing from beside their
// piece of the picture.
void Brush::AddUpright(const Quad& quad, Vec2 from, Vec2 to) {
  Edge across(from.x, to.x, quad.pixels.x, quad.pixels.width);
  Edge down(from.y, to.y, quad.pixels.y, quad.pixels.height);
  if (!across.IsSane() || !down.IsSane()) return;
  auto [left, y, right, end] = m_clip.Part(across, down);
  if (left >= right || y >= end || !Begin({left, y, right, end})) return;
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

// Each pixel whose centre is inside. Two triangles at one edge share none and leave none out.
void Brush::AddTriangle(const Corner& a, const Corner& b, const Corner& c) {
  const Corner *top = &a, *middle = &b, *low = &c;
  if (middle->at.y < top->at.y) std::swap(middle, top);
  if (low->at.y < middle->at.y) std::swap(low, middle);
  if (middle->at.y < top->at.y) std::swap(middle, top);
  Vec2 toMiddle = middle->at - top->at, toLow = low->at - top->at;
  float size = toMiddle.x * toLow.y - toLow.x * toMiddle.y;
  if (!(std::abs(size) > 1e-4f && std::abs(size) < 1e12f)) return;
  auto [leftmost, rightmost] = std::minmax({a.at.x, b.at.x, c.at.x});
  Area area = {m_clip.Column(leftmost), m_clip.Row(top->at.y), m_clip.Column(rightmost),
               m_clip.Row(low->at.y)};
  if (!Begin(area)) return;
  FindSpans(area, top->at, middle->at, low->at);

  bool isEven = a.color == b.color && b.color == c.color;
  if (isEven && !m_source.rows) {
    const Span* span = m_spans.data();
    if (IsSmall(area) && a.color.a == 255) {
      Word* row = RowAt(area.top);
      for (int y = area.top; y < area.bottom; ++y, ++span, row += m_width)
        LayEven(row + span->left, span->right - span->left, FourPixels{} + WordOf(a.color));
      return;
    }
    Ink ink(WordOf(a.color));
    for (int y = area.top; y < area.bottom; ++y, ++span) Fill(y, span->left, span->right, ink);
    return;
  }
  auto slope = [&](auto first, auto middle, auto low) {
    auto toMiddleValue = middle - first, toLowValue = low - first;
    return Slope<decltype(first)>{first, (toMiddleValue * toLow.y - toLowValue * toMiddle.y) * (1 / size),
                                  (toLowValue * toMiddle.x - toMiddleValue * toLow.x) * (1 / size)};
  };
  Slope<Light> light = {LightOf(top->color)};
  if (!isEven) light = slope(light.first, LightOf(middle->color), LightOf(low->color));
  if (m_source.rows) return MapSpans(area, top->at, light, slope(top->pixel, middle->pixel, low->pixel));
  ShadeSpans(area, top->at, light, (a.color.a & b.color.a & c.color.a) == 255);
}

void Brush::FindSpans(const Area& area, Vec2 top, Vec2 middle, Vec2 low) {
  Vec2 toMiddle = middle - top, toLow = low - top, toLast = low - middle;
  float slope = toLow.x / toLow.y, upper = toMiddle.x / toMiddle.y, lower = toLast.x / toLast.y;
  Light leftmost = Light{} + static_cast<float>(area.left),
        rightmost = Light{} + static_cast<float>(area.right);
  auto column = [&](Light x) {
    x += 0.5f;
    x = leftmost < x ? x : leftmost;
    return __builtin_convertvector(rightmost < x ? rightmost : x, FourNumbers);
  };
  // Four rows at once.
  m_spans.resize(std::max<std::size_t>(m_spans.size(), area.bottom - area.top + 3));
  Light y = Light{0.5f, 1.5f, 2.5f, 3.5f} + static_cast<float>(area.top);
  for (Span *span = m_spans.data(), *end = span + (area.bottom - area.top); span < end; span += 4, y += 4) {
    Light one = top.x + (y - top.y) * slope;
    Light other = y <= middle.y ? top.x + (y - top.y) * upper : middle.x + (y - middle.y) * lower;
    FourNumbers left = column(other < one ? other : one), right = column(one < other ? other : one);
    for (int i = 0; i < 4; ++i) span[i] = {left[i], right[i]};
  }
}

// For two pixels, ready to be cut to bytes.
inline TwoPixels Brush::LightAt(const Slope<Light>& light, Vec2 way) const {
  Light here = light.At(way);
  here = m_darkest < here ? here : m_darkest;
  return In256ths(m_brightest < here ? m_brightest : here) + kHalf;
}

void Brush::ShadeSpans(const Area& area, Vec2 origin, const Slope<Light>& light, bool isOpaque) {
  Channels step = StepIn256ths(light.across);
  const Span* span = m_spans.data();
  if (isOpaque && IsSmall(area)) {
    Word* row = RowAt(area.top);
    TwoPixels second = {0, step}, two = {step * 2, step * 2};
    for (int y = area.top; y < area.bottom; ++y, ++span, row += m_width) {
      Vec2 way = Vec2{span->left + 0.5f, y + 0.5f} - origin;
      LayOpaque(row + span->left, span->right - span->left, LightAt(light, way) + second, two);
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

void Brush::MapSpans(const Area& area, Vec2 origin, const Slope<Light>& light, const Slope<Vec2>& place) {
  Channels step = StepIn256ths(light.across);
  auto placeAt = [&](Vec2 way) { return m_source.Inside(place.At(way) - Vec2{0.5f, 0.5f}); };
  const Span* span = m_spans.data();
  for (int y = area.top; y < area.bottom; ++y, ++span) {
    for (int left = span->left, next; left < span->right; left = next) {
      next = std::min(left + kPiece, span->right);
      Vec2 way = Vec2{left + 0.5f, y + 0.5f} - origin;
      Map(y, left, next, placeAt(way), placeAt(way + Vec2{next - 1.f - left, 0}), LightAt(light, way)[0],
          step);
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

void Brush::Map(int y, int left, int right, Vec2 from, Vec2 to, Channels light, Channels step) {
  float part = 1.f / std::max(right - left - 1, 1);
  int startX = Fixed(from.x), stepX = Fixed((to.x - from.x) * part);
  int startY = Fixed(from.y), stepY = Fixed((to.y - from.y) * part);
  ForOpen(y, left, right, [&](int begin, int end) {
    int x = startX + stepX * (begin - left), row = startY + stepY * (begin - left);
    Channels here = light + step * (begin - left);
    for (Word* out = RowAt(y) + begin; out < RowAt(y) + end; ++out, x += stepX, row += stepY, here += step) {
      const Word* pixel = m_source.rows + static_cast<std::ptrdiff_t>(row >> 16) * m_source.width + (x >> 16);
      int next = (x >> 16) + 1 < m_source.width,
          below = (row >> 16) + 1 < m_source.height ? m_source.width : 0;
      Channels upper = Between(Spread(pixel[0]), Spread(pixel[next]), x >> 8 & 255);
      Channels lower = Between(Spread(pixel[below]), Spread(pixel[below + next]), x >> 8 & 255);
      Lay(Times(Packed(Between(upper, lower, row >> 8 & 255)), Packed(here >> 8 & kBytes)), *out);
    }
  });
}

// Tells for each tile what lies in it, and in which order.
class Digester {
 public:
  explicit Digester(Tiles& tiles) : m_tiles(tiles), m_columns(tiles.Columns()), m_digests(tiles.Count()) {}

  void Take(Picture* picture, const Area& clip) {
    m_clip = clip;
    m_picture = picture;
    m_batch = Mixed(Mixed(picture ? picture->GetState() : 0, clip.left, clip.top), clip.right, clip.bottom);
  }
  void Add(const Quad& quad) {
    ++m_piece;
    if (IsUpright(quad)) Cover(quad);
    Vec2 a = quad.corner, b = a + quad.right, c = b + quad.down, d = a + quad.down;
    const Rect& pixels = quad.pixels;
    Enter(std::minmax({a.x, b.x, c.x, d.x}), std::minmax({a.y, b.y, c.y, d.y}), quad.corner, quad.right,
          quad.down, Vec2{pixels.x, pixels.y}, Vec2{pixels.width, pixels.height},
          std::array{quad.top, quad.bottom});
  }
  void Add(const Corner& a, const Corner& b, const Corner& c) {
    ++m_piece;
    Enter(std::minmax({a.at.x, b.at.x, c.at.x}), std::minmax({a.at.y, b.at.y, c.at.y}), a.at, b.at, c.at,
          a.pixel, b.pixel, c.pixel, std::array{a.color, b.color}, std::array{c.color, Pixel()});
  }
  const std::vector<std::uint64_t>& GetDigests() const { return m_digests; }

 private:
  static constexpr std::uint64_t kKey = 0x9e3779b97f4a7c15;
  static std::uint64_t Mixed(std::uint64_t digest, std::uint64_t with) {
    digest = (digest ^ with) * kKey;
    return digest ^ digest >> 32;
  }
  static std::uint64_t Mixed(std::uint64_t digest, int a, int b) {
    return Mixed(digest, static_cast<std::uint64_t>(static_cast<std::uint32_t>(a)) << 32 |
                             static_cast<std::uint32_t>(b));
  }

  // What lies below an opaque piece isn't painted, whatever it does.
  void Cover(const Quad& quad) {
    if (quad.top.a != 255 || quad.bottom.a != 255) return;
    if (std::abs(quad.right.x) < Tiles::kWidth || std::abs(quad.down.y) < Tiles::kHeight) return;
    Vec2 to = quad.corner + quad.right + quad.down;
    Edge across(quad.corner.x, to.x, 0, 0), down(quad.corner.y, to.y, 0, 0);
    if (!across.IsSane() || !down.IsSane() || (m_picture && !IsOpaque(*m_picture, quad.pixels))) return;
    m_tiles.ForWhole(m_clip.Part(across, down), [this](int tile) {
      m_tiles.SetFirst(tile, m_piece);
      m_digests[tile] = 0;
    });
  }

  // Everything that a piece's pixels depend on, into all tiles that it may touch.
  template <class... Parts>
  void Enter(std::pair<float, float> across, std::pair<float, float> down, const Parts&... parts) {
    int left = m_clip.Column(across.first - 1), right = m_clip.Column(across.second + 1);
    int top = m_clip.Row(down.first - 1), bottom = m_clip.Row(down.second + 1);
    if (left >= right || top >= bottom) return;
    // None of them waits for the one before.
    std::uint64_t digest = m_batch, key = 0;
    ((digest += Mixed(std::bit_cast<std::uint64_t>(parts), key += kKey)), ...);
    digest = Mixed(digest, 0);
    for (int row = top / Tiles::kHeight; row * Tiles::kHeight < bottom; ++row) {
      for (int column = left / Tiles::kWidth; column * Tiles::kWidth < right; ++column) {
        std::uint64_t& tile = m_digests[row * m_columns + column];
        tile = Mixed(tile, digest);
      }
    }
  }

  Tiles& m_tiles;
  int m_columns;
  std::vector<std::uint64_t> m_digests;
  int m_piece = 0;  // how many there were
  Area m_clip;
  Picture* m_picture = nullptr;
  std::uint64_t m_batch = 0;
};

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
    constexpr int atOnce = 16;
    auto areClear = [](const Word* pixels) {
      return *reinterpret_cast<const FourPixels*>(pixels) >> 24 == FourPixels{};
    };
    for (Word* pixel = first; pixel < end;) {
      Word* next = std::min(pixel + atOnce, end);
      if (next - pixel == atOnce) {
        TwoPixels differ = {};
        for (Word* four = pixel; four < next; four += 4)
          differ |= reinterpret_cast<TwoPixels>(areClear(four) ^ areClear(four - before));
        if (!(differ[0] | differ[1])) pixel = next;
      }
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
  Brush brush(into, tiles);
  Walk(list, into.GetWidth(), into.GetHeight(), brush);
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

const std::vector<Rect>& Repainter::Paint(const DrawList& list, Picture& into) {
  Tiles tiles(into);
  Digester digester(tiles);
  Walk(list, into.GetWidth(), into.GetHeight(), digester);
  const std::vector<std::uint64_t>& digests = digester.GetDigests();
  bool isAsLeft = m_state == into.GetState() && m_digests.size() == digests.size();
  bool isSame = isAsLeft && m_digests == digests;
  for (int tile = 0; tile < tiles.Count(); ++tile) {
    if (isAsLeft && m_digests[tile] == digests[tile]) tiles.SetFirst(tile, Tiles::kNever);
  }
  m_digests = digests;
  if (!isSame) {
    Brush brush(into, tiles);
    Walk(list, into.GetWidth(), into.GetHeight(), brush);
  }
  m_painted = tiles.GetOpen();
  m_state = into.GetState();
  return m_painted;
}
