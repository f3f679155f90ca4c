#include "engine/stage/Solid.h"

#include <algorithm>
#include <map>
#include <numbers>

namespace {

using Outline = std::vector<Vec2>;  // from the bottom up: how far from the axis, and how high

// Points are shared, and faces go clockwise for who looks at them, against their normals.
void AddFace(SolidShape& shape, std::array<SolidShape::Point, 4> corners) {
  // The first three tell which way it faces, so two that are one come last.
  while (corners[0].at == corners[1].at || corners[1].at == corners[2].at) {
    std::rotate(corners.begin(), corners.begin() + 1, corners.end());
  }
  Vec3 across = Cross(corners[1].at - corners[0].at, corners[2].at - corners[0].at);
  if (Dot(across, corners[0].normal + corners[2].normal) < 0) std::reverse(corners.begin(), corners.end());
  std::array<int, 4> face;
  for (int i = 0; i < 4; ++i) {
    auto known = std::find(shape.points.begin(), shape.points.end(), corners[i]);
    face[i] = static_cast<int>(known - shape.points.begin());
    if (known == shape.points.end()) shape.points.push_back(corners[i]);
  }
  shape.faces.push_back(face);
}

// Turns an outline round the upright axis.
SolidShape Turned(const Outline& outline, bool isSmooth, int sides) {
  SolidShape shape;
  for (std::size_t ring = 0; ring + 1 < outline.size(); ++ring) {
    Vec2 low = outline[ring], high = outline[ring + 1], way = high - low;
    if (way.Length() < 1e-4f) continue;
    auto corner = [&](Vec2 at, int side) {
      float turn = static_cast<float>(side % sides) / sides * 2 * std::numbers::pi_v<float>;
      float c = std::cos(turn), s = std::sin(turn);
      Vec3 point = {at.x * c, at.y, at.x * s}, across = {way.y * c, -way.x, way.y * s};
      return SolidShape::Point{point, (isSmooth ? point : across).Normalised()};
    };
    for (int side = 0; side < sides; ++side) {
      AddFace(shape, {corner(low, side), corner(high, side), corner(high, side + 1), corner(low, side + 1)});
    }
  }
  return shape;
}

SolidShape MakeBox() {
  SolidShape shape;
  for (int axis = 0; axis < 3; ++axis) {
    for (float side : {-0.5f, 0.5f}) {
      auto corner = [&](float u, float v) {
        std::array<float, 3> at{}, normal{};
        at[axis] = side, at[(axis + 1) % 3] = u, at[(axis + 2) % 3] = v;
        normal[axis] = side * 2;
        return SolidShape::Point{{at[0], at[1], at[2]}, {normal[0], normal[1], normal[2]}};
      };
      AddFace(shape, {corner(-0.5f, -0.5f), corner(-0.5f, 0.5f), corner(0.5f, 0.5f), corner(0.5f, -0.5f)});
    }
  }
  return shape;
}

// In pieces, so that light, distance and pictures look right on a large one.
SolidShape MakeSheet(int pieces, bool isLevel) {
  SolidShape shape;
  shape.isFlat = isLevel;
  shape.isOpen = !isLevel;
  auto corner = [&](int x, int y) {
    float a = static_cast<float>(x) / pieces - 0.5f, b = static_cast<float>(y) / pieces - 0.5f;
    return isLevel ? SolidShape::Point{{a, 0, b}, {0, 1, 0}} : SolidShape::Point{{a, b, 0}, {0, 0, -1}};
  };
  for (int x = 0; x < pieces; ++x) {
    for (int y = 0; y < pieces; ++y) {
      AddFace(shape, {corner(x, y), corner(x, y + 1), corner(x + 1, y + 1), corner(x + 1, y)});
    }
  }
  return shape;
}

SolidShape MakeDisc(int sides, float hole = 0) {
  SolidShape shape = Turned({{0.5f, 0}, {hole, 0}}, false, sides);
  shape.isFlat = true;
  return shape;
}

// A quarter of a circle at each end, so many steps each, with a straight part between them.
Outline Rounded(int steps, float endHeight) {
  Outline outline;
  for (int end : {-1, 1}) {
    for (int i = 0; i <= steps; ++i) {
      float turn = static_cast<float>(end < 0 ? i : steps - i) / steps * std::numbers::pi_v<float> / 2;
      outline.push_back({std::sin(turn) / 2, end * (0.5f - endHeight * (1 - std::cos(turn)))});
    }
  }
  return outline;
}

// The upper half of a sphere, twice as high.
SolidShape MakeDome(int sides, int steps) {
  Outline outline = Rounded(steps, 0.5f);
  SolidShape shape = Turned({outline.begin() + steps + 1, outline.end()}, true, sides);
  for (SolidShape::Point& point : shape.points) point.at.y = point.at.y * 2 - 0.5f;
  return shape;
}

// As seen from the front, so that its picture isn't mirrored.
SolidShape MakeMask(int sides, int steps) {
  Outline outline = Rounded(steps, 0.5f);
  SolidShape shape = Turned({outline.begin() + steps + 1, outline.end()}, true, sides);
  for (SolidShape::Point& point : shape.points) {
    for (Vec3* way : {&point.at, &point.normal}) *way = {way->x, -way->z, way->y};
  }
  return shape;
}

SolidShape MakeLimb(int sides, int steps) {
  Outline outline = Rounded(steps, 0.22f);
  for (Vec2& ring : outline) ring.x *= 0.82f + 0.36f * std::max(ring.y, 0.f);
  return Turned(outline, true, sides);
}

// A dome with a floor, whose top lies over the heel.
SolidShape MakeShoe(int sides, int steps) {
  constexpr float heel = -0.25f;
  Outline outline = Rounded(steps, 0.5f);
  outline.erase(outline.begin(), outline.begin() + steps + 1);
  for (Vec2& ring : outline) ring.y = ring.y * 2 - 0.5f;
  outline.insert(outline.begin(), {0, -0.5f});
  SolidShape shape = Turned(outline, true, sides);
  for (SolidShape::Point& point : shape.points) {
    Vec3& at = point.at;
    float reach = at.y > -0.5f ? std::sqrt(std::max(0.25f - (at.y + 0.5f) * (at.y + 0.5f) / 4, 0.f)) * 2 : 1;
    at.z += heel * (1 - reach);
    float toe = std::max(at.z, 0.f);
    at.x *= 1 - 0.5f * toe;
    at.y += 0.8f * toe * toe;
  }
  return shape;
}

// Between the fingers it is dark, from wherever light comes. They can only be told apart from near.
SolidShape MakeFist(int sides, int steps) {
  constexpr float finger = 0.225f, gap = 0.035f;
  if (steps < 3) return Turned(Rounded(steps, 0.3f), true, sides);
  Outline outline = {{0, -0.5f}, {0.38f, -0.5f}, {0.47f, -0.42f}};
  for (int i = -1; i <= 1; ++i) {
    for (float beside : {-gap, 0.f, gap}) outline.push_back({0.5f, i * finger + beside});
  }
  outline.insert(outline.end(), {{0.47f, 0.42f}, {0.38f, 0.5f}, {0, 0.5f}});
  SolidShape shape = Turned(outline, true, sides);
  for (SolidShape::Point& point : shape.points) {
    for (int i = -1; i <= 1; ++i) {
      if (point.at.y == i * finger) point.normal = {};
    }
  }
  return shape;
}

// Flat, with two edges and a ridge between them. Each side of the ridge is even, which makes it look sharp.
struct Section {
  Vec3 back, front;  // the edges
  float thickness;
};
SolidShape MakeEdged(const std::vector<Section>& cuts) {
  SolidShape shape;
  for (std::size_t i = 0; i + 1 < cuts.size(); ++i) {
    const Section &low = cuts[i], &high = cuts[i + 1];
    for (float side : {-0.5f, 0.5f}) {
      auto ridge = [&](const Section& cut) {
        return (cut.back + cut.front) * 0.5f + Vec3{0, 0, side * cut.thickness};
      };
      for (Vec3 Section::*edge : {&Section::back, &Section::front}) {
        Vec3 across = (low.*edge + high.*edge - ridge(low) - ridge(high)) * 0.5f;
        Vec3 normal = Vec3{across.x, across.y, side}.Normalised();
        auto corner = [&](Vec3 at) { return SolidShape::Point{at, normal}; };
        AddFace(shape, {corner(low.*edge), corner(ridge(low)), corner(ridge(high)), corner(high.*edge)});
      }
    }
  }
  return shape;
}

SolidShape MakeBlade() {
  return MakeEdged({{{-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, 1},
                    {{-0.5f, 0.28f, 0}, {0.5f, 0.28f, 0}, 1},
                    {{0, 0.5f, 0}, {0, 0.5f, 0}, 0}});
}

SolidShape MakeCrescent(int steps) {
  std::vector<Section> cuts;
  for (int i = -steps; i <= steps; ++i) {
    float turn = static_cast<float>(i) / steps * std::numbers::pi_v<float> / 2, c = std::cos(turn);
    float height = std::sin(turn) / 2;
    cuts.push_back({{c * 0.4f - 0.5f, height, 0}, {c - 0.5f, height, 0}, c});
  }
  return MakeEdged(cuts);
}

// In one wave, with a slanting end.
SolidShape MakeRibbon(int steps) {
  std::vector<Section> cuts;
  int pieces = steps + 3;
  for (int i = 0; i <= pieces; ++i) {
    float along = static_cast<float>(i) / pieces, turn = along * 5.6f;
    Vec3 middle = {along - 0.5f, 0.32f * std::sin(turn), 0};
    Vec3 across = Vec3{-1.4f * std::cos(turn), 1, 0}.Normalised() * (0.1f + 0.08f * along);
    Vec3 end = i == pieces ? Vec3{0.08f, 0, 0} : Vec3{};
    cuts.push_back({middle - across - end, middle + across, 1});
  }
  return MakeEdged(cuts);
}

SolidShape MakeRock() {
  constexpr int sides = 7;
  SolidShape shape =
      Turned({{0.42f, -0.5f}, {0.5f, -0.16f}, {0.4f, 0.24f}, {0.2f, 0.5f}, {0, 0.5f}}, false, sides);
  for (SolidShape::Point& point : shape.points) {
    float turn = std::atan2(point.at.z, point.at.x);
    float share = 0.88f + 0.12f * std::sin(3 * turn + 5 * point.at.y);
    point.at.x *= share, point.at.z *= share;
  }
  return shape;
}

// Ridges and gullies take turns. Each slope is even, which makes them sharp.
SolidShape MakePeak() {
  constexpr std::array<float, 10> reaches = {0.5f,  0.35f, 0.44f, 0.33f, 0.48f,
                                             0.37f, 0.45f, 0.32f, 0.5f,  0.37f};
  constexpr Vec3 top = {0, 0.5f, 0};
  SolidShape shape;
  auto foot = [&](std::size_t i) {
    float turn = static_cast<float>(i) / reaches.size() * 2 * std::numbers::pi_v<float>, reach = reaches[i];
    return Vec3{std::cos(turn) * reach, -0.5f, std::sin(turn) * reach};
  };
  for (std::size_t i = 0; i < reaches.size(); ++i) {
    Vec3 left = foot(i), right = foot((i + 1) % reaches.size());
    Vec3 normal = Cross(right - top, left - top).Normalised();
    AddFace(shape, {{{left, normal}, {right, normal}, {top, normal}, {top, normal}}});
  }
  return shape;
}

// From the neck over the shoulders to a curved hem, round the back of who wears it. It has no thickness:
// outside and inside have the same corners. Its folds are light and shade, so that no line shows one behind
// another; at the hem they stand out.
SolidShape MakeCape(bool hasFolds) {
  // From one edge to the other; every second piece is a fold, dark towards the hem.
  const std::vector<float> places = hasFolds
                                        ? std::vector{-1.f, -0.66f, -0.5f, -0.12f, 0.02f, 0.42f, 0.58f, 1.f}
                                        : std::vector{-1.f, 0.f, 1.f};
  SolidShape shape;
  for (float side : {-1.f, 1.f}) {
    for (std::size_t i = 0; i + 1 < places.size(); ++i) {
      bool isFold = hasFolds && i % 2 == 1;
      auto corner = [&](std::size_t place, bool isHem) {
        float aside = places[place], round = aside * aside;
        float fold = hasFolds && place % 2 == 1 && isHem ? 0.03f : 0.f;
        float height = isHem ? 0.14f * round * round - 0.5f + fold : 0.5f - 0.14f * round;
        Vec3 at = {aside * (isHem ? 0.5f : 0.3f), height, round * 0.8f - 0.5f + fold * 3};
        Vec3 normal = Vec3{aside * 0.6f, 0, -1}.Normalised() * side;
        return SolidShape::Point{at, isFold && isHem ? Vec3{} : normal};
      };
      AddFace(shape, {corner(i, true), corner(i, false), corner(i + 1, false), corner(i + 1, true)});
    }
  }
  return shape;
}

// As wide and as high as the cube.
void FitUpright(SolidShape& shape) {
  Vec3 low = shape.points.front().at, high = low;
  for (const SolidShape::Point& point : shape.points) {
    low = {std::min(low.x, point.at.x), std::min(low.y, point.at.y), 0};
    high = {std::max(high.x, point.at.x), std::max(high.y, point.at.y), 0};
  }
  for (SolidShape::Point& point : shape.points) {
    point.at.x = (point.at.x - low.x) / (high.x - low.x) - 0.5f;
    point.at.y = (point.at.y - low.y) / (high.y - low.y) - 0.5f;
  }
}

// Along a bow, with an elliptic section: it ends in a point, or in strands, some longer than others. Between
// these it is dark.
SolidShape MakeBent(int sides, int steps, float bend, float thickness, bool isRagged) {
  int rings = steps + 2;
  sides = thickness < 0.1f ? 4 : std::max(sides / 4 * 2 + 2, 6);
  struct Ring {
    float along, width;
  };
  auto ring = [&](int i) {
    float t = static_cast<float>(i) / rings;
    return isRagged ? Ring{t * 0.72f, 0.45f + 0.55f * std::sqrt(t)} : Ring{t, (1 - t) * (1 + 0.5f * t)};
  };
  auto at = [&](Ring of, int side) {
    float turn = static_cast<float>(side % sides) / sides * 2 * std::numbers::pi_v<float>;
    float c = std::cos(turn), s = std::sin(turn), way = of.along * bend;
    Vec3 outwards = {-std::cos(way), std::sin(way), 0};  // from the middle of the bow
    bool isDeep = isRagged && side % 2 == 0 && of.along > 0.2f;
    Vec3 normal = (outwards * c + Vec3{0, 0, s}) * (isDeep ? 0 : 1);
    return SolidShape::Point{outwards * (1 + c * of.width * thickness) + Vec3{0, 0, s * of.width / 2},
                             normal};
  };
  SolidShape shape;
  for (int side = 0; side < sides; ++side) {
    for (int i = 0; i < rings; ++i) {
      AddFace(shape,
              {at(ring(i), side), at(ring(i + 1), side), at(ring(i + 1), side + 1), at(ring(i), side + 1)});
    }
    if (!isRagged) continue;
    Ring last = ring(rings), end = {1, 0.85f};
    auto tip = [&](int of) { return at(of % 2 ? end : last, of); };
    AddFace(shape, {at(last, side), tip(side), tip(side + 1), at(last, side + 1)});
    Vec3 dark = Vec3{std::sin(0.8f * bend), std::cos(0.8f * bend), 0} * 0.01f;  // where the strands lead
    SolidShape::Point inside = {at({0.66f, 0}, 0).at, dark};
    AddFace(shape, {{{tip(side).at, dark}, inside, inside, {tip(side + 1).at, dark}}});
  }
  FitUpright(shape);
  return shape;
}

// Narrow at the hips; towards the hem it swings out, in folds, between which it is dark, as it is below.
SolidShape MakeSkirt(int sides) {
  int folds = sides < 9 ? 4 : sides < 20 ? 6 : 8;
  SolidShape shape;
  auto corner = [&](Vec2 ring, int i) {
    float turn = static_cast<float>(i % (2 * folds)) / folds * std::numbers::pi_v<float>;
    Vec3 outwards = {std::cos(turn), 0, std::sin(turn)};
    bool isDeep = i % 2 == 0 && ring.y < 0;
    float low = 0.5f - ring.y, reach = ring.x + (i % 2 ? 0.04f : -0.04f) * low * low;
    return SolidShape::Point{outwards * reach + Vec3{0, ring.y, 0}, isDeep ? Vec3{} : outwards};
  };
  const Outline outline = {{0.46f, -0.5f}, {0.25f, -0.1f}, {0, 0.5f}};
  const SolidShape::Point inside = {{0, -0.4f, 0}, {0, -0.1f, 0}};  // for who looks up, or at somebody's feet
  for (int i = 0; i < 2 * folds; ++i) {
    AddFace(shape, {{{corner(outline[0], i).at, inside.normal},
                     {corner(outline[0], i + 1).at, inside.normal},
                     inside,
                     inside}});
    for (std::size_t row = 0; row + 1 < outline.size(); ++row) {
      Vec2 low = outline[row], high = outline[row + 1];
      AddFace(shape, {corner(low, i), corner(high, i), corner(high, i + 1), corner(low, i + 1)});
    }
  }
  return shape;
}

// Points that hang down all round, between which it is dark.
SolidShape MakeRuff() {
  constexpr int points = 9;
  SolidShape shape;
  auto corner = [](int i, bool isLow) {
    float turn = static_cast<float>(i % (2 * points)) / points * std::numbers::pi_v<float>;
    Vec3 outwards = {std::cos(turn), 0, std::sin(turn)};
    bool isPoint = i % 2;
    Vec3 low = outwards * (isPoint ? 0.5f : 0.42f) + Vec3{0, isPoint ? -0.5f : -0.05f, 0};
    return SolidShape::Point{isLow ? low : outwards * 0.3f + Vec3{0, 0.5f, 0},
                             isLow && !isPoint ? Vec3{} : outwards};
  };
  for (int i = 0; i < 2 * points; ++i) {
    AddFace(shape, {corner(i, true), corner(i, false), corner(i + 1, false), corner(i + 1, true)});
  }
  return shape;
}

void FindEdges(SolidShape& shape) {
  for (const SolidShape::Point& point : shape.points) {
    auto isThere = [&](const SolidShape::Point& other) { return other.at == point.at; };
    shape.places.push_back(
        static_cast<int>(std::ranges::find_if(shape.points, isThere) - shape.points.begin()));
  }
  std::map<std::pair<int, int>, SolidShape::Edge> edges;
  for (int face = 0; face < static_cast<int>(shape.faces.size()); ++face) {
    for (int i = 0; i < 4; ++i) {
      int from = shape.faces[face][i], to = shape.faces[face][(i + 1) % 4];
      int start = shape.places[from], end = shape.places[to];
      if (start == end) continue;
      // The other face goes the other way.
      if (auto known = edges.find({end, start}); known != edges.end() && known->second.other < 0) {
        known->second.other = face, known->second.beyond = {to, from};
      } else {
        edges[{start, end}] = {face, -1, {from, to}, {}};
      }
    }
  }
  for (const auto& [places, edge] : edges) {
    if (!shape.isFlat || edge.other < 0) shape.edges.push_back(edge);
  }
}

constexpr int kSolids = 27;

std::array<SolidShape, kSolids> MakeAll(int sides, int steps) {
  int pieces = steps > 1 ? steps * 2 : 1;
  std::array<SolidShape, kSolids> all = {
      MakeBox(),
      Turned(Rounded(steps, 0.5f), true, sides),
      Turned(Rounded(steps, 0.22f), true, sides),
      Turned({{0, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {0, 0.5f}}, false, sides),
      Turned({{0, -0.5f}, {0.5f, -0.5f}, {0, 0.5f}}, false, sides),
      MakeDisc(sides * 2),
      MakeSheet(pieces, true),
      MakeSheet(pieces, false),
      MakeDome(sides, steps),
      Turned({{0.5f, -0.5f}, {0.5f, 0.5f}}, false, sides),
      MakeBlade(),
      MakeCrescent(steps + 1),
      MakeRock(),
      MakeDisc(sides * 2, 0.45f),
      MakePeak(),
      MakeMask(sides, steps),
      MakeCape(steps > 1),
      MakeLimb(sides, steps),
      MakeShoe(sides, steps),
      MakeFist(sides, steps),
      MakeBent(sides, steps, 1.5f, 0.25f, false),
      MakeBent(sides, steps, 2.3f, 0.34f, true),
      MakeBent(sides, steps, 0.9f, 0.14f, true),
      MakeBent(sides, steps, 2.1f, 0.08f, false),
      MakeRibbon(steps),
      MakeSkirt(sides),
      MakeRuff()};
  for (SolidShape& shape : all) FindEdges(shape);
  return all;
}

}  // namespace

const SolidShape& SolidShape::Of(Solid solid, float pixels) {
  // So many sides that an edge is hardly a pixel off.
  struct Detail {
    float pixels;
    std::array<SolidShape, kSolids> all;
  };
  static const Detail details[] = {{9, MakeAll(5, 1)},   {32, MakeAll(7, 2)},   {70, MakeAll(9, 2)},
                                   {90, MakeAll(13, 3)}, {150, MakeAll(20, 4)}, {INFINITY, MakeAll(28, 6)}};
  const Detail* detail = details;
  while (pixels > detail->pixels) ++detail;
  std::size_t index = static_cast<std::size_t>(ToInt(solid));
  return detail->all[index < detail->all.size() ? index : 0];
}
