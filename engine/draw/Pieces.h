// Pieces: what a DrawList consists of, handed piece by piece to whoever draws it.
#pragma once

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/draw/DrawList.h"
#include "engine/draw/Smaller.h"

namespace Pieces {

inline Pixel Faded(Pixel pixel, float alpha) {
  if (alpha != 1) pixel.a = static_cast<std::uint8_t>(pixel.a * alpha);
  return pixel;
}

struct Corner {
  Vec2 at;
  Pixel color;
  Vec2 pixel;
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
  // The same for what lies between pixels, counted from the picture's own edge.
  float BorderAt(float place) const { return first + step * (place - begin - 0.5f) + 0.5f; }

  float begin, end, first, step;
};

// In pixels, which count from the upper left corner.
struct Area {
  int left, top, right, bottom;
  friend bool operator==(const Area&, const Area&) = default;
  // The first whose centre lies behind that.
  int Column(float x) const {
    return static_cast<int>(std::min<float>(std::max<float>(left, x + 0.5f), right));
  }
  int Row(float y) const { return static_cast<int>(std::min<float>(std::max<float>(top, y + 0.5f), bottom)); }
  // Between two edges.
  Area Part(const Edge& across, const Edge& down) const {
    return {Column(across.begin), Row(down.begin), Column(across.end), Row(down.end)};
  }
};

inline bool IsUpright(const Quad& quad) {
  return quad.right.y == 0 && quad.down.x == 0;
}

// Cards know places in 256ths of a pixel. With corners rounded to these, an edge right through the middles of
// a row's pixels leaves the row on the same side whoever draws it.
inline Vec2 OnGrid(Vec2 at) {
  constexpr float coarse = 3 << 14;  // numbers of this size know no smaller parts
  return {at.x + coarse - coarse, at.y + coarse - coarse};
}

// What may be touched by something in that box.
inline Area PartRound(const Rect& box, const Area& clip) {
  return {clip.Column(box.x - 1), clip.Row(box.y - 1), clip.Column(box.Right() + 1), clip.Row(box.Top() + 1)};
}

// Triangles that belong together, as they lie in their list.
struct Body {
  std::span<const Vertex> vertices;
  Picture* picture;
  const Placement& placement;  // of the list
  float alpha;
  Area clip;

  // What it may touch.
  Area GetPart() const {
    constexpr float far = 1e6f;
    float left = far, right = -far, low = far, high = -far;
    for (const Vertex& vertex : vertices) {
      left = std::min(left, vertex.at.x), right = std::max(right, vertex.at.x);
      low = std::min(low, vertex.at.y), high = std::max(high, vertex.at.y);
    }
    left = std::max(left, -far), right = std::min(right, far), low = std::max(low, -far),
    high = std::min(high, far);
    return PartRound(placement.BoxOf({left, low, right - left, high - low}), clip);
  }
};

// For so many pixels of a picture at each of the screen's: how often it is to be halved.
inline int HalvingsFor(float rate) {
  constexpr float most = 1.5f;
  constexpr int smallest = 6;
  int halvings = 0;
  for (; rate > most && halvings < smallest; rate /= 2) ++halvings;
  return halvings;
}

// Hands on pieces of a picture, each with a version of it that is about as large as it is shown.
template <class Hand>
class InSize {
 public:
  InSize(Hand& hand, Picture& picture, const Area& clip) : m_hand(hand), m_picture(picture), m_clip(clip) {}

  void Add(Quad quad) {
    Rect& pixels = quad.pixels;
    Take({HalvingsFor(std::abs(pixels.width) / quad.right.Length()),
          HalvingsFor(std::abs(pixels.height) / quad.down.Length())});
    pixels = {pixels.x * m_scale.x, pixels.y * m_scale.y, pixels.width * m_scale.x,
              pixels.height * m_scale.y};
    m_hand.Add(quad);
  }

  void Add(const Corner& a, const Corner& b, const Corner& c) {
    Vec2 one = b.at - a.at, other = c.at - a.at, onePixel = b.pixel - a.pixel, otherPixel = c.pixel - a.pixel;
    float size = std::abs(one.x * other.y - other.x * one.y);
    m_triangles.push_back({{a, b, c},
                           {HalvingsFor((other * onePixel.x - one * otherPixel.x).Length() / size),
                            HalvingsFor((other * onePixel.y - one * otherPixel.y).Length() / size)},
                           size});
  }
  // Those of a body that is large on the screen go together by their version, as ground leads into the
  // distance. A small one takes that of its largest triangle: each change of pictures costs something.
  void EndBody(const Area& part) {
    constexpr int small = 200;
    if (part.right - part.left < small && part.bottom - part.top < small) TakeFew();
    for (auto first = m_triangles.begin(); first != m_triangles.end();) {
      Halvings halvings = first->halvings;
      Take(halvings);
      auto next = std::stable_partition(
          first, m_triangles.end(), [&](const Triangle& triangle) { return triangle.halvings == halvings; });
      for (; first != next; ++first) {
        for (Corner& corner : first->corners)
          corner.pixel = {corner.pixel.x * m_scale.x, corner.pixel.y * m_scale.y};
        m_hand.Add(first->corners[0], first->corners[1], first->corners[2]);
      }
    }
  }

 private:
  struct Halvings {
    int across, down;
    friend bool operator==(const Halvings&, const Halvings&) = default;
  };
  struct Triangle {
    Corner corners[3];
    Halvings halvings;
    float size;
  };

  // A face bends away from who looks down on it: what is fine enough for its eyes leaves crumbs of its mouth.
  void TakeFew() {
    constexpr float much = 0.25f;  // of the body
    auto largest = std::ranges::max_element(m_triangles, {}, &Triangle::size);
    Halvings fine = largest->halvings, coarse = fine;
    auto isFine = [fine](const Triangle& triangle) {
      return triangle.halvings.across <= fine.across && triangle.halvings.down <= fine.down;
    };
    float whole = 0, bent = 0, size = 0;
    for (const Triangle& triangle : m_triangles) {
      whole += triangle.size;
      if (isFine(triangle)) continue;
      bent += triangle.size;
      if (triangle.size > size) size = triangle.size, coarse = triangle.halvings;
    }
    if (bent < whole * much) coarse = fine;
    for (Triangle& triangle : m_triangles) triangle.halvings = isFine(triangle) ? fine : coarse;
  }

  void Take(const Halvings& halvings) {
    Vec2 scale = {1.f / (1 << halvings.across), 1.f / (1 << halvings.down)};
    if (scale == m_scale) return;
    m_scale = scale;
    m_hand.Take(&Smaller::Find(m_picture, halvings.across, halvings.down), m_clip);
  }

  Hand& m_hand;
  Picture& m_picture;
  Area m_clip;
  Vec2 m_scale;  // of the version that the hand has; none yet
  std::vector<Triangle> m_triangles;
};

template <class Hand>
void Walk(const DrawList& list, const DrawList::Batch& batch, const Placement& placement, float alpha,
          const Rect& clip, Hand& hand) {
  auto near = [](float from, float to, float low, float high) {
    return std::max(from, to) >= low - 1 && std::min(from, to) <= high + 1;
  };
  for (int i = 0; i < batch.count; ++i) {
    const Quad& quad = list.GetQuads()[batch.first + i];
    Vec2 corner = placement * quad.corner, right = placement.Turn(quad.right),
         down = placement.Turn(quad.down), end = corner + right + down;
    Quad placed = {corner, right, down, quad.pixels, Faded(quad.top, alpha), Faded(quad.bottom, alpha)};
    // Not what lies beyond the clip: lists are far longer than what is seen of them.
    bool isNear = near(corner.x, end.x, clip.x, clip.Right()) && near(corner.y, end.y, clip.y, clip.Top());
    if (isNear || !IsUpright(placed)) hand.Add(placed);
  }
}

template <class Hand>
void Walk(const Body& body, Hand& hand) {
  auto corner = [&](const Vertex& vertex) {
    return Corner{OnGrid(body.placement * vertex.at), Faded(vertex.color, body.alpha), vertex.pixel};
  };
  const Vertex *vertex = body.vertices.data(), *end = vertex + body.vertices.size();
  for (; vertex < end; vertex += 3) hand.Add(corner(vertex[0]), corner(vertex[1]), corner(vertex[2]));
}

// Hands on what a list consists of, each piece at its place in the picture. Who says so when a body begins
// doesn't get its triangles.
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
    Area pixels = {round(area.x), round(area.y), round(area.Right()), round(area.Top())};
    Picture* picture = batch.picture.Get();
    Body body = {{}, picture, placement, alpha, pixels};
    if (!batch.isQuads) {
      body.vertices = {&list.GetVertices()[batch.first], static_cast<std::size_t>(batch.count)};
      if (!hand.Begin(body)) continue;
    }
    if (picture && Smaller::AreThereOf(*picture)) {
      InSize inSize(hand, *picture, pixels);
      if (batch.isQuads) {
        Walk(list, batch, placement, alpha, area, inSize);
      } else {
        Walk(body, inSize);
        inSize.EndBody(body.GetPart());
      }
      continue;
    }
    hand.Take(picture, pixels);
    batch.isQuads ? Walk(list, batch, placement, alpha, area, hand) : Walk(body, hand);
  }
}

// In a picture of that size, whose centre is the list's origin; so many pixels for each unit.
template <class Hand>
void Walk(const DrawList& list, int width, int height, Hand& hand, float scale = 1) {
  float right = width, bottom = height;
  Walk(list, {{right / 2, bottom / 2}, {scale, 0}, {0, -scale}}, 1, {0, 0, right, bottom}, hand);
}

}  // namespace Pieces
