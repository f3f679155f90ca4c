#include "engine/draw/Painter.h"

#include <algorithm>
#include <array>
#include <bit>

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

// In 256ths. Since nothing is lost between the channels, steps may be below 0.
Channels In256ths(Light light) {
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

class Brush {
 public:
  Brush(Word* rows, int width) : m_rows(rows), m_width(width) {}

  void Paint(const DrawList& list, const Placement& placement, float alpha, const Rect& clip);

 private:
  void Paint(const Quad& quad, const Placement& placement, float alpha);
  void PaintUpright(const Quad& quad, Vec2 from, Vec2 to, float alpha);
  void PaintTriangle(const Corner& a, const Corner& b, const Corner& c);

  // What lies between two columns of a row.
  void Fill(int y, int left, int right, Word color);
  void Shade(int y, int left, int right, Channels light, Channels step);
  void Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color);
  void Map(int y, int left, int right, Vec2 from, Vec2 to, Channels light, Channels step);

  Word* RowAt(int y) { return m_rows + static_cast<std::ptrdiff_t>(y) * m_width; }

  Word* m_rows;
  int m_width;
  Area m_clip;
  Source m_source;  // without rows: colours alone
  std::vector<Channels> m_line;
};

void Brush::Paint(const DrawList& list, const Placement& placement, float alpha, const Rect& clip) {
  for (const DrawList::Batch& batch : list.GetBatches()) {
    Rect area = batch.clip < 0 ? clip : clip.Common(placement.BoxOf(list.GetClip(batch.clip)));
    if (!(area.width > 0 && area.height > 0)) continue;
    if (batch.part) {
      Paint(*batch.part, placement * batch.placement, alpha * batch.alpha, area);
      continue;
    }
    auto round = [](float x) { return static_cast<int>(std::round(x)); };
    m_clip = {round(area.x), round(area.y), round(area.Right()), round(area.Top())};
    m_source = {};
    if (Picture* picture = batch.picture.Get())
      m_source = {reinterpret_cast<const Word*>(picture->Rows().data()), picture->GetWidth(),
                  picture->GetHeight()};
    if (batch.isQuads) {
      for (int i = 0; i < batch.count; ++i) Paint(list.GetQuads()[batch.first + i], placement, alpha);
      continue;
    }
    auto corner = [&](const Vertex& vertex) {
      return Corner{placement * vertex.at, Faded(vertex.color, alpha), vertex.pixel};
    };
    const Vertex *vertex = &list.GetVertices()[batch.first], *end = vertex + batch.count;
    for (; vertex < end; vertex += 3) PaintTriangle(corner(vertex[0]), corner(vertex[1]), corner(vertex[2]));
  }
}

void Brush::Paint(const Quad& quad, const Placement& placement, float alpha) {
  Vec2 corner = placement * quad.corner, right = placement.Turn(quad.right), down = placement.Turn(quad.down);
  if (right.y == 0 && down.x == 0) return PaintUpright(quad, corner, corner + right + down, alpha);
  const Rect& pixels = quad.pixels;
  Pixel top = Faded(quad.top, alpha), bottom = Faded(quad.bottom, alpha);
  Corner a = {corner, top, {pixels.x, pixels.y}}, b = {corner + right, top, {pixels.Right(), pixels.y}},
         c = {corner + right + down, bottom, {pixels.Right(), pixels.Top()}},
         d = {corner + down, bottom, {pixels.x, pixels.Top()}};
  PaintTriangle(a, b, c);
  PaintTriangle(a, c, d);
}

// These lie on whole pixels, so that letters and thin frames stay sharp, and take nothing from beside their
// piece of the picture.
void Brush::PaintUpright(const Quad& quad, Vec2 from, Vec2 to, float alpha) {
  Edge across(from.x, to.x, quad.pixels.x, quad.pixels.width);
  Edge down(from.y, to.y, quad.pixels.y, quad.pixels.height);
  if (!across.IsSane() || !down.IsSane()) return;
  int left = m_clip.Column(across.begin), right = m_clip.Column(across.end);
  if (left >= right) return;
  Word top = WordOf(Faded(quad.top, alpha)), bottom = WordOf(Faded(quad.bottom, alpha));
  if (from.y > to.y) std::swap(top, bottom);
  for (int y = m_clip.Row(down.begin), end = m_clip.Row(down.end); y < end; ++y) {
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
void Brush::PaintTriangle(const Corner& a, const Corner& b, const Corner& c) {
  const Corner *top = &a, *middle = &b, *low = &c;
  if (middle->at.y < top->at.y) std::swap(middle, top);
  if (low->at.y < middle->at.y) std::swap(low, middle);
  if (middle->at.y < top->at.y) std::swap(middle, top);
  int y = m_clip.Row(top->at.y), end = m_clip.Row(low->at.y);
  Vec2 toMiddle = middle->at - top->at, toLow = low->at - top->at, toLast = low->at - middle->at;
  float size = toMiddle.x * toLow.y - toLow.x * toMiddle.y;
  if (y >= end || !(std::abs(size) > 1e-4f && std::abs(size) < 1e12f)) return;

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
  Channels step = In256ths(lightAcross);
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
  if (left >= right || alpha == 0) return;
  Word *to = RowAt(y) + left, *end = RowAt(y) + right;
  // Four pixels at once: each number holds two channels.
  using Block = std::uint16_t __attribute__((vector_size(16), aligned(4), may_alias));
  std::uint32_t opaque = color | 0xff000000;
  Block over = std::bit_cast<Block>(std::array{opaque, opaque, opaque, opaque});
  std::uint16_t cover = alpha + (alpha >> 7), keep = 256 - cover;
  Block low = (over & 255) * cover + 128, high = (over >> 8) * cover + 128;
  for (; end - to >= 4; to += 4) {
    Block& under = reinterpret_cast<Block&>(*to);
    under = alpha == 255 ? over : ((under & 255) * keep + low) >> 8 | (((under >> 8) * keep + high) & 0xff00);
  }
  for (; to < end; ++to) Lay(color, *to);
}

void Brush::Shade(int y, int left, int right, Channels light, Channels step) {
  for (Word *to = RowAt(y) + left, *end = RowAt(y) + right; to < end; ++to, light += step)
    Lay(Packed(light >> 8 & kBytes), *to);
}

// From a row of the picture, or between two.
void Brush::Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color) {
  Word *out = RowAt(y) + left, *end = RowAt(y) + right;
  bool isPlain = color == 0xffffffff;
  auto lay = [&](Word pixel) {
    if (pixel >> 24) Lay(isPlain ? pixel : Times(pixel, color), *out);
  };
  int row = Fixed(from.y), x = Fixed(from.x), step = Fixed((to.x - from.x) / std::max(right - left - 1, 1));
  const Word* pixels = m_source.rows + static_cast<std::ptrdiff_t>(row >> 16) * m_source.width;
  unsigned down = row >> 8 & 255;
  if (!down && !(x & 0xffff) && (step == 0x10000 || right - left == 1)) {
    for (const Word* pixel = pixels + (x >> 16); out < end; ++out, ++pixel) lay(*pixel);
    return;
  }
  int first = static_cast<int>(std::min(from.x, to.x)), last = static_cast<int>(std::max(from.x, to.x));
  m_line.resize(last - first + 2);
  for (int i = first; i <= last; ++i)
    m_line[i - first] =
        down ? Between(Spread(pixels[i]), Spread(pixels[i + m_source.width]), down) : Spread(pixels[i]);
  m_line.back() = m_line[last - first];
  // The middle of a frame, or the sky.
  if (std::equal(m_line.begin() + 1, m_line.end(), m_line.begin()))
    return Fill(y, left, right, Times(Packed(m_line[0]), color));
  for (x -= first << 16; out < end; ++out, x += step)
    lay(Packed(Between(m_line[x >> 16], m_line[(x >> 16) + 1], x >> 8 & 255)));
}

void Brush::Map(int y, int left, int right, Vec2 from, Vec2 to, Channels light, Channels step) {
  float part = 1.f / std::max(right - left - 1, 1);
  int x = Fixed(from.x), stepX = Fixed((to.x - from.x) * part);
  int row = Fixed(from.y), stepY = Fixed((to.y - from.y) * part);
  for (Word *out = RowAt(y) + left, *end = RowAt(y) + right; out < end;
       ++out, x += stepX, row += stepY, light += step) {
    const Word* pixel = m_source.rows + static_cast<std::ptrdiff_t>(row >> 16) * m_source.width + (x >> 16);
    int next = (x >> 16) + 1 < m_source.width, below = (row >> 16) + 1 < m_source.height ? m_source.width : 0;
    Channels upper = Between(Spread(pixel[0]), Spread(pixel[next]), x >> 8 & 255);
    Channels lower = Between(Spread(pixel[below]), Spread(pixel[below + next]), x >> 8 & 255);
    Lay(Times(Packed(Between(upper, lower, row >> 8 & 255)), Packed(light >> 8 & kBytes)), *out);
  }
}

}  // namespace

void Painter::Paint(const DrawList& list, Picture& into) {
  int width = into.GetWidth(), height = into.GetHeight();
  std::vector<Pixel>& rows = into.Rows();
  std::fill(rows.begin(), rows.end(), Pixel());
  Brush(reinterpret_cast<Word*>(rows.data()), width)
      .Paint(list, {{width / 2.f, height / 2.f}, {1, 0}, {0, -1}}, 1, {0, 0, width * 1.f, height * 1.f});
}

void Painter::Show(const Ref<DrawList>& list, const Ref<Picture>& picture) {
  picture->DrawAnew([list, picture = picture.Get()] { Paint(*list, *picture); });
}
