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

// Of a quad, in the order in which one goes round it.
inline std::array<Vertex, 4> CornersOf(const Quad& quad) {
  Vec2 corner = quad.corner;
  const Rect& pixels = quad.pixels;
  return {{{corner, {pixels.x, pixels.y}, quad.top},
           {corner + quad.right, {pixels.Right(), pixels.y}, quad.top},
           {corner + quad.right + quad.down, {pixels.Right(), pixels.Top()}, quad.bottom},
           {corner + quad.down, {pixels.x, pixels.Top()}, quad.bottom}}};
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

// A body as it lies in its list.
struct PlacedBody {
  std::span<const Vertex> corners;
  std::span<const Body::Face> faces, rim;
  Picture* picture;
  const Placement& placement;  // of the list
  float alpha;
  Area clip;
  const Body::Extent& extent;

  Rect GetBox() const { return placement.BoxOf(extent.box); }
  // What it may touch.
  Area GetPart() const { return PartRound(GetBox(), clip); }
  // In the picture, in memory that others have used before.
  std::span<Vertex> PlaceCorners(std::vector<Vertex>& placed) const {
    placed.resize(corners.size());
    Vertex* to = placed.data();
    for (const Vertex& corner : corners)
      *to++ = {OnGrid(placement * corner.at), corner.pixel, Faded(corner.color, alpha)};
    return placed;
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

  // The faces of a body that is large on the screen go together by their version, as ground leads into the
  // distance. A small one takes that of its largest face: each change of pictures costs something.
  void Add(std::span<Vertex> corners, std::span<const Body::Face> faces, const Area& part) {
    constexpr int small = 200;
    for (const Body::Face& face : faces) m_faces.push_back(Measure(corners, face));
    if (part.right - part.left < small && part.bottom - part.top < small) TakeFew();
    std::vector<Body::Face> alike;
    for (auto first = m_faces.begin(); first != m_faces.end();) {
      Halvings halvings = first->halvings;
      Vec2 last = m_scale == Vec2() ? Vec2{1, 1} : m_scale;
      Take(halvings);
      Vec2 change = {m_scale.x / last.x, m_scale.y / last.y};
      for (Vertex& corner : corners) corner.pixel = {corner.pixel.x * change.x, corner.pixel.y * change.y};
      auto next = std::stable_partition(first, m_faces.end(),
                                        [&](const Shown& face) { return face.halvings == halvings; });
      alike.clear();
      for (; first != next; ++first) alike.push_back(first->face);
      m_hand.Add(corners, alike);
    }
  }

 private:
  struct Halvings {
    int across, down;
    friend bool operator==(const Halvings&, const Halvings&) = default;
  };
  struct Shown {
    Body::Face face;
    Halvings halvings;
    float size;
  };

  // By the larger of its halves.
  static Shown Measure(std::span<const Vertex> corners, const Body::Face& face) {
    const Vertex &a = corners[face[0]], &c = corners[face[2]];
    auto sizeWith = [&](const Vertex& b) {
      Vec2 one = b.at - a.at, other = c.at - a.at;
      return std::abs(one.x * other.y - other.x * one.y);
    };
    const Vertex &first = corners[face[1]], &last = corners[face[3]];
    float firstSize = sizeWith(first), lastSize = sizeWith(last);
    const Vertex& b = firstSize < lastSize ? last : first;
    Vec2 one = b.at - a.at, other = c.at - a.at, onePixel = b.pixel - a.pixel, otherPixel = c.pixel - a.pixel;
    float size = std::max(firstSize, lastSize);
    return {face,
            {HalvingsFor((other * onePixel.x - one * otherPixel.x).Length() / size),
             HalvingsFor((other * onePixel.y - one * otherPixel.y).Length() / size)},
            firstSize + lastSize};
  }

  // A face bends away from who looks down on it: what is fine enough for its eyes leaves crumbs of its mouth.
  void TakeFew() {
    constexpr float much = 0.25f;  // of the body
    Halvings fine = std::ranges::max_element(m_faces, {}, &Shown::size)->halvings, coarse = fine;
    auto isFine = [fine](const Shown& face) {
      return face.halvings.across <= fine.across && face.halvings.down <= fine.down;
    };
    float whole = 0, bent = 0, size = 0;
    for (const Shown& face : m_faces) {
      whole += face.size;
      if (isFine(face)) continue;
      bent += face.size;
      if (face.size > size) size = face.size, coarse = face.halvings;
    }
    if (bent < whole * much) coarse = fine;
    for (Shown& face : m_faces) face.halvings = isFine(face) ? fine : coarse;
  }

  void Take(Halvings halvings) {
    // Who mixes neighbours needs two of them.
    while (halvings.across > 0 && m_picture.GetWidth() >> halvings.across < 2) --halvings.across;
    while (halvings.down > 0 && m_picture.GetHeight() >> halvings.down < 2) --halvings.down;
    Vec2 scale = {1.f / (1 << halvings.across), 1.f / (1 << halvings.down)};
    if (scale == m_scale) return;
    m_scale = scale;
    m_hand.Take(&Smaller::Find(m_picture, halvings.across, halvings.down), m_clip);
  }

  Hand& m_hand;
  Picture& m_picture;
  Area m_clip;
  Vec2 m_scale;  // of the version that the hand has; none yet
  std::vector<Shown> m_faces;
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

// Hands on what a list consists of, each piece at its place in the picture. Who says so when a body begins
// doesn't get its faces.
template <class Hand>
void Walk(const DrawList& list, const Placement& placement, float alpha, const Rect& clip, Hand& hand) {
  std::vector<Vertex> placed;  // its own: a picture may only be painted while somebody shows it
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
    auto isInSize = [picture] { return picture && Smaller::AreThereOf(*picture); };
    if (batch.faces) {
      std::span faces(&list.GetFaces()[batch.firstFace], batch.faces);
      PlacedBody body = {{&list.GetCorners()[batch.first], static_cast<std::size_t>(batch.count)},
                         faces,
                         faces.last(batch.rim),
                         picture,
                         placement,
                         alpha,
                         pixels,
                         batch.extent};
      if (!hand.Begin(body)) continue;
      if (isInSize()) {
        InSize(hand, *picture, pixels).Add(body.PlaceCorners(placed), body.faces, body.GetPart());
      } else {
        hand.Take(picture, pixels);
        hand.Add(body.PlaceCorners(placed), body.faces);
      }
    } else if (isInSize()) {
      InSize inSize(hand, *picture, pixels);
      Walk(list, batch, placement, alpha, area, inSize);
    } else {
      hand.Take(picture, pixels);
      Walk(list, batch, placement, alpha, area, hand);
    }
  }
}

// In a picture of that size, whose centre is the list's origin; so many pixels for each unit.
template <class Hand>
void Walk(const DrawList& list, int width, int height, Hand& hand, float scale = 1) {
  float right = width, bottom = height;
  Walk(list, {{right / 2, bottom / 2}, {scale, 0}, {0, -scale}}, 1, {0, 0, right, bottom}, hand);
}

}  // namespace Pieces
