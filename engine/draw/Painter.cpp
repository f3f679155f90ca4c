#include "engine/draw/Painter.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstring>

namespace {

// Red, green, blue and alpha, each 0 to 255.
using Light = float __attribute__((vector_size(16)));

Light LightOf(Pixel pixel) {
  return Light{pixel.r * 1.f, pixel.g * 1.f, pixel.b * 1.f, pixel.a * 1.f};
}

Pixel Faded(Pixel pixel, float alpha) {
  pixel.a = static_cast<std::uint8_t>(pixel.a * alpha);
  return pixel;
}

// A pixel as one number, alpha highest.
using Word = std::uint32_t __attribute__((may_alias));
static_assert(std::endian::native == std::endian::little);

Word WordOf(Pixel pixel) {
  return std::bit_cast<std::uint32_t>(pixel);
}

// The four channels, each with room for a product, so that one operation does for all of them.
using Channels = std::uint64_t;
constexpr Channels kBytes = 0x00ff00ff00ff00ff, kHalf = 0x0080008000800080;

Channels Spread(Word word) {
  Channels channels = word;
  channels = (channels | channels << 16) & 0x0000ffff0000ffff;
  return (channels | channels << 8) & kBytes;
}

Word Packed(Channels channels) {
  channels = (channels | channels >> 8) & 0x0000ffff0000ffff;
  return static_cast<std::uint32_t>(channels | channels >> 16);
}

// The part of b: 0 to 256.
Channels Between(Channels a, Channels b, unsigned part) {
  return (a * (256 - part) + b * part + kHalf) >> 8 & kBytes;
}

// In 256ths.
Channels In256ths(Light light) {
  using Numbers = std::int32_t __attribute__((vector_size(16)));
  using Four = std::uint16_t __attribute__((vector_size(8)));
  return std::bit_cast<Channels>(
      __builtin_convertvector(__builtin_convertvector(light * 256, Numbers), Four));
}

// The same for steps, which may be below 0, since nothing is lost between the channels.
Channels StepIn256ths(Light light) {
  auto channel = [&](int i) {
    return static_cast<Channels>(static_cast<std::int64_t>(light[i] * 256)) << 16 * i;
  };
  return channel(0) + channel(1) + channel(2) + channel(3);
}

inline Word Times(Word a, Word b) {
  auto channel = [&](int at) { return ((a >> at & 255) * (b >> at & 255) + 255) >> 8 << at; };
  return channel(0) | channel(8) | channel(16) | channel(24);
}

inline void Lay(Word over, Word& under) {
  unsigned alpha = over >> 24;
  if (alpha == 255) {
    under = over;
  } else if (alpha > 0) {
    under = Packed(Between(Spread(under), Spread(over | 0xff000000), alpha + (alpha >> 7)));
  }
}

// Where a picture's pixels are taken from. Places count from the centre of the first one.
struct Source {
  const Word* rows = nullptr;
  int width = 0, height = 0;

  Vec2 Inside(Vec2 place) const {
    return {std::min(std::max(0.f, place.x), width - 1.f), std::min(std::max(0.f, place.y), height - 1.f)};
  }
};

// In 65536ths.
int Fixed(float place) {
  return static_cast<int>(place * 65536);
}

struct Corner {
  Vec2 at;
  Pixel color;
  Vec2 pixel;
};

// In pixels, which count from the upper left corner.
struct Area {
  int left, top, right, bottom;
  // The first whose centre lies behind that.
  int Column(float x) const {
    return static_cast<int>(std::min<float>(std::max<float>(left, x + 0.5f), right));
  }
  int Row(float y) const { return static_cast<int>(std::min<float>(std::max<float>(top, y + 0.5f), bottom)); }
};

// Along one edge of an upright quad: which pixels it covers, and where they come from.
struct Edge {
  Edge(float from, float to, float pixel, float length) : begin(std::round(from)), end(std::round(to)) {
    if (begin > end) std::swap(begin, end), pixel += length, length = -length;
    float least = std::min(pixel, pixel + length),
          most = std::max(least, std::max(pixel, pixel + length) - 1);
    float half = length / (end - begin) / 2;
    first = Clamp(pixel + half - 0.5f, least, most);
    float last = Clamp(pixel + length - half - 0.5f, least, most);
    step = (last - first) / std::max(end - begin - 1, 1.f);
  }
  bool IsSane() const { return end - begin > 0 && end - begin < 1e6f; }
  float PartAt(int place) const { return (place - begin) / std::max(end - begin - 1, 1.f); }
  float PixelAt(int place) const { return first + step * (place - begin); }

  float begin, end, first, step;
};

// Hands on what a list consists of, each piece at its place in the picture.
template <class Hand>
void Walk(const DrawList& list, const Placement& placement, float alpha, const Rect& clip, Hand& hand) {
  for (const DrawList::Batch& batch : list.GetBatches()) {
    Rect area = batch.clip < 0 ? clip : clip.Common(placement.BoxOf(list.GetClip(batch.clip)));
    if (!(area.width > 0 && area.height > 0)) continue;
    if (batch.part) {
      Walk(*batch.part, placement * batch.placement, alpha * batch.alpha, area, hand);
      continue;
    }
    auto round = [](float x) { return static_cast<int>(std::round(x)); };
    hand.Take(batch.picture.Get(), {round(area.x), round(area.y), round(area.Right()), round(area.Top())});
    if (batch.isQuads) {
      for (int i = 0; i < batch.count; ++i) {
        const Quad& quad = list.GetQuads()[batch.first + i];
        hand.Add(Quad{placement * quad.corner, placement.Turn(quad.right), placement.Turn(quad.down),
                      quad.pixels, Faded(quad.top, alpha), Faded(quad.bottom, alpha)});
      }
      continue;
    }
    auto corner = [&](const Vertex& vertex) {
      return Corner{placement * vertex.at, Faded(vertex.color, alpha), vertex.pixel};
    };
    const Vertex *vertex = &list.GetVertices()[batch.first], *end = vertex + batch.count;
    for (; vertex < end; vertex += 3) hand.Add(corner(vertex[0]), corner(vertex[1]), corner(vertex[2]));
  }
}

template <class Hand>
void Walk(const DrawList& list, const Picture& into, Hand& hand) {
  float width = into.GetWidth(), height = into.GetHeight();
  Walk(list, {{width / 2, height / 2}, {1, 0}, {0, -1}}, 1, {0, 0, width, height}, hand);
}

// The tiles that a picture is painted in.
class Tiles {
 public:
  static constexpr int kWidth = 32, kHeight = 16;
  struct Run {
    int begin, end;  // columns of pixels
  };

  explicit Tiles(const Picture& picture)
      : m_size{picture.GetWidth() * 1.f, picture.GetHeight() * 1.f},
        m_columns((picture.GetWidth() + kWidth - 1) / kWidth),
        m_rows((picture.GetHeight() + kHeight - 1) / kHeight),
        m_runs(m_rows) {}

  int Count() const { return m_columns * m_rows; }
  int Columns() const { return m_columns; }

  void OpenAll() {
    for (auto& runs : m_runs) runs = {{0, static_cast<int>(m_size.x)}};
  }
  void Open(int tile) {
    int begin = tile % m_columns * kWidth, end = std::min(begin + kWidth, static_cast<int>(m_size.x));
    auto& runs = m_runs[tile / m_columns];
    if (!runs.empty() && runs.back().end == begin) {
      runs.back().end = end;
    } else {
      runs.push_back({begin, end});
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
    bool isSome = false, isAll = true;
    for (int row = area.top / kHeight; row * kHeight < area.bottom; ++row) {
      bool isWhole = false;
      for (const Run& run : m_runs[row]) {
        if (run.begin < area.right && area.left < run.end) isSome = true;
        if (run.begin <= area.left && area.right <= run.end) isWhole = true;
      }
      if (!isWhole) isAll = false;
      if (isSome && !isAll) return Some;
    }
    return isSome ? All : None;
  }
  std::vector<Rect> GetOpen() const {
    std::vector<Rect> open;
    for (int row = 0; row < m_rows; ++row) {
      float top = row * kHeight * 1.f, height = std::min(kHeight * 1.f, m_size.y - top);
      for (const Run& run : m_runs[row])
        open.push_back({run.begin * 1.f, top, run.end - run.begin * 1.f, height});
    }
    return open;
  }

 private:
  Vec2 m_size;
  int m_columns, m_rows;
  std::vector<std::vector<Run>> m_runs;  // for each row of tiles
};

class Brush {
 public:
  Brush(Picture& picture, const Tiles& tiles)
      : m_rows(reinterpret_cast<Word*>(picture.Change().data())),
        m_width(picture.GetWidth()),
        m_tiles(tiles) {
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
  void Add(const Corner& a, const Corner& b, const Corner& c);

 private:
  void AddUpright(const Quad& quad, Vec2 from, Vec2 to);

  // What lies between two columns of a row.
  void Fill(int y, int left, int right, Word color);
  void Shade(int y, int left, int right, Channels light, Channels step);
  void Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color);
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
  Word* RowAt(int y) { return m_rows + static_cast<std::ptrdiff_t>(y) * m_width; }

  Word* m_rows;
  int m_width;
  const Tiles& m_tiles;
  bool m_isAllOpen = false;  // where it paints now
  Area m_clip;
  Source m_source;  // without rows: colours alone
  std::vector<Channels> m_line;
};

void Brush::Add(const Quad& quad) {
  Vec2 corner = quad.corner, right = quad.right, down = quad.down;
  if (right.y == 0 && down.x == 0) return AddUpright(quad, corner, corner + right + down);
  const Rect& pixels = quad.pixels;
  Corner a = {corner, quad.top, {pixels.x, pixels.y}},
         b = {corner + right, quad.top, {pixels.Right(), pixels.y}},
         c = {corner + right + down, quad.bottom, {pixels.Right(), pixels.Top()}},
         d = {corner + down, quad.bottom, {pixels.x, pixels.Top()}};
  Add(a, b, c);
  Add(a, c, d);
}

// These lie on whole pixels, so that letters and thin frames stay sharp, and take nothing from beside their
// piece of the picture.
void Brush::AddUpright(const Quad& quad, Vec2 from, Vec2 to) {
  Edge across(from.x, to.x, quad.pixels.x, quad.pixels.width);
  Edge down(from.y, to.y, quad.pixels.y, quad.pixels.height);
  if (!across.IsSane() || !down.IsSane()) return;
  int left = m_clip.Column(across.begin), right = m_clip.Column(across.end);
  int y = m_clip.Row(down.begin), end = m_clip.Row(down.end);
  if (left >= right || y >= end || !Begin({left, y, right, end})) return;
  Word top = WordOf(quad.top), bottom = WordOf(quad.bottom);
  if (from.y > to.y) std::swap(top, bottom);
  for (; y < end; ++y) {
    Word color = top;
    if (top != bottom)
      color = Packed(Between(Spread(top), Spread(bottom), static_cast<unsigned>(down.PartAt(y) * 256)));
    if (!m_source.rows) {
      Fill(y, left, right, color);
      continue;
    }
    float row = down.PixelAt(y);
    Stretch(y, left, right, m_source.Inside({across.PixelAt(left), row}),
            m_source.Inside({across.PixelAt(right - 1), row}), color);
  }
}

// Each pixel whose centre is inside. Two triangles at one edge share none and leave none out.
void Brush::Add(const Corner& a, const Corner& b, const Corner& c) {
  const Corner *top = &a, *middle = &b, *low = &c;
  if (middle->at.y < top->at.y) std::swap(middle, top);
  if (low->at.y < middle->at.y) std::swap(low, middle);
  if (middle->at.y < top->at.y) std::swap(middle, top);
  int y = m_clip.Row(top->at.y), end = m_clip.Row(low->at.y);
  Vec2 toMiddle = middle->at - top->at, toLow = low->at - top->at, toLast = low->at - middle->at;
  float size = toMiddle.x * toLow.y - toLow.x * toMiddle.y;
  if (y >= end || !(std::abs(size) > 1e-4f && std::abs(size) < 1e12f)) return;
  auto [leftmost, rightmost] = std::minmax({a.at.x, b.at.x, c.at.x});
  if (!Begin({m_clip.Column(leftmost), y, m_clip.Column(rightmost), end})) return;

  // How much light and place change from pixel to pixel.
  auto across = [&](auto a, auto b) { return (a * toLow.y - b * toMiddle.y) * (1 / size); };
  auto down = [&](auto a, auto b) { return (b * toMiddle.x - a * toLow.x) * (1 / size); };
  bool isEven = a.color == b.color && b.color == c.color;
  Light light = LightOf(top->color), lightAcross = {}, lightDown = {};
  if (!isEven) {
    Light middleLight = LightOf(middle->color) - light, lowLight = LightOf(low->color) - light;
    lightAcross = across(middleLight, lowLight), lightDown = down(middleLight, lowLight);
  }
  Vec2 placeAcross, placeDown;
  if (m_source.rows) {
    Vec2 middlePlace = middle->pixel - top->pixel, lowPlace = low->pixel - top->pixel;
    placeAcross = across(middlePlace, lowPlace), placeDown = down(middlePlace, lowPlace);
  }
  Channels step = StepIn256ths(lightAcross);
  auto lightAt = [&](Vec2 way) {
    Light here = light + lightAcross * way.x + lightDown * way.y;
    here = here > 0.f ? here : Light{};
    return In256ths(here < 255.f ? here : Light{255, 255, 255, 255}) + kHalf;
  };
  auto placeAt = [&](Vec2 way) {
    return m_source.Inside(top->pixel + placeAcross * way.x + placeDown * way.y - Vec2{0.5f, 0.5f});
  };

  float slope = toLow.x / toLow.y, upper = toMiddle.x / toMiddle.y, lower = toLast.x / toLast.y;
  for (; y < end; ++y) {
    float at = y + 0.5f, one = top->at.x + (at - top->at.y) * slope;
    float other =
        at < middle->at.y ? top->at.x + (at - top->at.y) * upper : middle->at.x + (at - middle->at.y) * lower;
    int left = m_clip.Column(std::min(one, other)), right = m_clip.Column(std::max(one, other));
    if (left >= right) continue;
    if (isEven && !m_source.rows) {
      Fill(y, left, right, WordOf(a.color));
      continue;
    }
    // In pieces, since the steps within a row are rounded.
    for (int next; left < right; left = next) {
      next = std::min(left + 128, right);
      Vec2 way = Vec2{left + 0.5f, at} - top->at;
      if (m_source.rows) {
        Map(y, left, next, placeAt(way), placeAt(way + Vec2{next - 1.f - left, 0}), lightAt(way), step);
      } else {
        Shade(y, left, next, lightAt(way), step);
      }
    }
  }
}

void Brush::Fill(int y, int left, int right, Word color) {
  unsigned alpha = color >> 24;
  if (alpha == 0) return;
  // Four pixels at once: each number holds two channels.
  using Block = std::uint16_t __attribute__((vector_size(16), aligned(4), may_alias));
  std::uint32_t opaque = color | 0xff000000;
  Block over = std::bit_cast<Block>(std::array{opaque, opaque, opaque, opaque});
  std::uint16_t cover = alpha + (alpha >> 7), keep = 256 - cover;
  Block low = (over & 255) * cover + 128, high = (over >> 8) * cover + 128;
  ForOpen(y, left, right, [&](int begin, int stop) {
    Word *to = RowAt(y) + begin, *end = RowAt(y) + stop;
    for (; end - to >= 4; to += 4) {
      Block& under = reinterpret_cast<Block&>(*to);
      under =
          alpha == 255 ? over : ((under & 255) * keep + low) >> 8 | (((under >> 8) * keep + high) & 0xff00);
    }
    for (; to < end; ++to) Lay(color, *to);
  });
}

void Brush::Shade(int y, int left, int right, Channels light, Channels step) {
  ForOpen(y, left, right, [&](int begin, int end) {
    Channels here = light + step * (begin - left);
    for (Word* to = RowAt(y) + begin; to < RowAt(y) + end; ++to, here += step)
      Lay(Packed(here >> 8 & kBytes), *to);
  });
}

// From a row of the picture, or between two.
void Brush::Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color) {
  bool isPlain = color == 0xffffffff;
  auto lay = [&](Word pixel, Word& out) {
    if (pixel >> 24) Lay(isPlain ? pixel : Times(pixel, color), out);
  };
  int row = Fixed(from.y), start = Fixed(from.x),
      step = Fixed((to.x - from.x) / std::max(right - left - 1, 1));
  const Word* pixels = m_source.rows + static_cast<std::ptrdiff_t>(row >> 16) * m_source.width;
  unsigned down = row >> 8 & 255;
  bool isCopy = !down && !(start & 0xffff) && (step == 0x10000 || right - left == 1);
  int lowest = static_cast<int>(std::min(from.x, to.x)), highest = static_cast<int>(std::max(from.x, to.x));
  ForOpen(y, left, right, [&](int begin, int stop) {
    Word *out = RowAt(y) + begin, *end = RowAt(y) + stop;
    int x = start + step * (begin - left), last = x + step * (stop - 1 - begin);
    if (isCopy) {
      for (const Word* pixel = pixels + (x >> 16); out < end; ++out, ++pixel) lay(*pixel, *out);
      return;
    }
    // What these pixels are taken from, and the one behind it.
    int first = std::max(std::min(x, last) >> 16, lowest);
    int behind = std::min((std::max(x, last) >> 16) + 1, highest);
    m_line.resize(behind - first + 2);
    for (int i = first; i <= behind; ++i)
      m_line[i - first] =
          down ? Between(Spread(pixels[i]), Spread(pixels[i + m_source.width]), down) : Spread(pixels[i]);
    m_line.back() = m_line[behind - first];
    // The middle of a frame, or the sky.
    if (std::equal(m_line.begin() + 1, m_line.end(), m_line.begin()))
      return Fill(y, begin, stop, Times(Packed(m_line[0]), color));
    for (x -= first << 16; out < end; ++out, x += step)
      lay(Packed(Between(m_line[x >> 16], m_line[(x >> 16) + 1], x >> 8 & 255)), *out);
  });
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
  explicit Digester(const Tiles& tiles) : m_columns(tiles.Columns()), m_digests(tiles.Count()) {}

  void Take(Picture* picture, const Area& clip) {
    m_clip = clip;
    m_batch = Mixed(Mixed(picture ? picture->GetState() : 0, clip.left, clip.top), clip.right, clip.bottom);
  }
  void Add(const Quad& quad) {
    Vec2 far = quad.corner + quad.right + quad.down, b = quad.corner + quad.right,
         d = quad.corner + quad.down;
    Enter(quad, std::minmax({quad.corner.x, b.x, far.x, d.x}), std::minmax({quad.corner.y, b.y, far.y, d.y}));
  }
  void Add(const Corner& a, const Corner& b, const Corner& c) {
    Enter(std::array{a, b, c}, std::minmax({a.at.x, b.at.x, c.at.x}), std::minmax({a.at.y, b.at.y, c.at.y}));
  }
  const std::vector<std::uint64_t>& GetDigests() const { return m_digests; }

 private:
  static std::uint64_t Mixed(std::uint64_t digest, std::uint64_t with) {
    digest = (digest ^ with) * 0x9e3779b97f4a7c15;
    return digest ^ digest >> 32;
  }
  static std::uint64_t Mixed(std::uint64_t digest, int a, int b) {
    return Mixed(digest, static_cast<std::uint64_t>(static_cast<std::uint32_t>(a)) << 32 |
                             static_cast<std::uint32_t>(b));
  }

  // Everything that its pixels depend on, into all tiles that it may touch.
  template <class Piece>
  void Enter(const Piece& piece, std::pair<float, float> across, std::pair<float, float> down) {
    int left = m_clip.Column(across.first - 1), right = m_clip.Column(across.second + 1);
    int top = m_clip.Row(down.first - 1), bottom = m_clip.Row(down.second + 1);
    if (left >= right || top >= bottom) return;
    std::array<std::uint32_t, sizeof(Piece) / sizeof(std::uint32_t)> words;
    std::memcpy(words.data(), &piece, sizeof piece);
    std::uint64_t digest = m_batch;
    for (std::size_t i = 0; i + 1 < words.size(); i += 2)
      digest = Mixed(digest, static_cast<std::uint64_t>(words[i]) << 32 | words[i + 1]);
    if (words.size() % 2) digest = Mixed(digest, words.back());
    for (int row = top / Tiles::kHeight; row * Tiles::kHeight < bottom; ++row) {
      for (int column = left / Tiles::kWidth; column * Tiles::kWidth < right; ++column) {
        std::uint64_t& tile = m_digests[row * m_columns + column];
        tile = Mixed(tile, digest);
      }
    }
  }

  int m_columns;
  std::vector<std::uint64_t> m_digests;
  Area m_clip;
  std::uint64_t m_batch = 0;
};

}  // namespace

void Painter::Paint(const DrawList& list, Picture& into) {
  Tiles tiles(into);
  tiles.OpenAll();
  Brush brush(into, tiles);
  Walk(list, into, brush);
}

void Painter::Show(const Ref<DrawList>& list, const Ref<Picture>& picture) {
  picture->DrawAnew([list, picture = picture.Get()] { Paint(*list, *picture); });
}

const std::vector<Rect>& Repainter::Paint(const DrawList& list, Picture& into) {
  Tiles tiles(into);
  Digester digester(tiles);
  Walk(list, into, digester);
  const std::vector<std::uint64_t>& digests = digester.GetDigests();
  bool isAsLeft = m_state == into.GetState() && m_digests.size() == digests.size();
  for (int tile = 0; tile < tiles.Count(); ++tile) {
    if (!isAsLeft || m_digests[tile] != digests[tile]) tiles.Open(tile);
  }
  m_digests = digests;
  m_painted = tiles.GetOpen();
  if (!m_painted.empty()) {
    Brush brush(into, tiles);
    Walk(list, into, brush);
  }
  m_state = into.GetState();
  return m_painted;
}
