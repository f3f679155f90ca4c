// Pieces: what a DrawList consists of, handed piece by piece to whoever draws it.
#pragma once

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/draw/DrawList.h"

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
  const Placement& placement;  // of the list
  float alpha;

  // What it may touch.
  Area PartOf(const Area& clip) const {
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
    hand.Take(batch.picture.Get(), {round(area.x), round(area.y), round(area.Right()), round(area.Top())});
    if (batch.isQuads) {
      auto near = [](float from, float to, float low, float high) {
        return std::max(from, to) >= low - 1 && std::min(from, to) <= high + 1;
      };
      for (int i = 0; i < batch.count; ++i) {
        const Quad& quad = list.GetQuads()[batch.first + i];
        Vec2 corner = placement * quad.corner, right = placement.Turn(quad.right),
             down = placement.Turn(quad.down), end = corner + right + down;
        Quad placed = {corner, right, down, quad.pixels, Faded(quad.top, alpha), Faded(quad.bottom, alpha)};
        // Not what lies beyond the clip: lists are far longer than what is seen of them.
        bool isNear =
            near(corner.x, end.x, area.x, area.Right()) && near(corner.y, end.y, area.y, area.Top());
        if (isNear || !IsUpright(placed)) hand.Add(placed);
      }
      continue;
    }
    Body body = {{&list.GetVertices()[batch.first], static_cast<std::size_t>(batch.count)}, placement, alpha};
    if (!hand.Begin(body)) continue;
    auto corner = [&](const Vertex& vertex) {
      return Corner{OnGrid(placement * vertex.at), Faded(vertex.color, alpha), vertex.pixel};
    };
    const Vertex *vertex = body.vertices.data(), *end = vertex + batch.count;
    for (; vertex < end; vertex += 3) hand.Add(corner(vertex[0]), corner(vertex[1]), corner(vertex[2]));
  }
}

// In a picture of that size, whose centre is the list's origin; so many pixels for each unit.
template <class Hand>
void Walk(const DrawList& list, int width, int height, Hand& hand, float scale = 1) {
  float right = width, bottom = height;
  Walk(list, {{right / 2, bottom / 2}, {scale, 0}, {0, -scale}}, 1, {0, 0, right, bottom}, hand);
}

}  // namespace Pieces
