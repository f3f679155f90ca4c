#include "engine/stage/SoftEdges.h"

#include <algorithm>

static float Dot(Vec2 a, Vec2 b) {
  return a.x * b.x + a.y * b.y;
}

constexpr std::uint16_t kNone = 0xffff;  // no corner yet

static float Cross(Vec2 a, Vec2 b) {
  return a.x * b.y - a.y * b.x;
}

// How much of a body is left that is so wide: its rim is wider.
static float ShareLeft(float width) {
  return width < 1 ? 2 * width / (1 + width) : 1;
}

// How long and how wide a round body with these axes is.
static Vec2 SizeOf(Vec2 a, Vec2 b, Vec2 c) {
  float half = (Dot(a, a) + Dot(b, b) + Dot(c, c)) / 2;
  float square = Cross(a, b) * Cross(a, b) + Cross(b, c) * Cross(b, c) + Cross(a, c) * Cross(a, c);
  float most = half + std::sqrt(std::max(half * half - square, 0.f));
  return {std::sqrt(most), std::sqrt(square / std::max(most, 1e-9f))};
}

void SoftEdges::Find(const SolidShape& shape, std::vector<Corner>& corners, Vec2 middle,
                     const std::array<Vec2, 3>& axes) {
  Vec2 size = SizeOf(axes[0], shape.isFlat ? Vec2{} : axes[1], axes[2]);
  if (float share = ShareLeft(size.x) * ShareLeft(size.y); share < 1) {
    for (Corner& corner : corners) {
      Pixel& color = corner.vertex.color;
      color.a = static_cast<std::uint8_t>(color.a * share);
    }
  }
  // Large ones fade outside, where nobody sees that they grow: floors and walls lie edge to edge, and nothing
  // may shine through between them.
  m_inside = 0.5f * Clamp01(2 - size.y / 20);
  FindFaces(shape, corners);
  constexpr float thick = 2;
  if (size.y > thick) LeaveOutThinFaces(shape, corners);
  FindOutline(shape, corners);
  MoveInwards(shape, corners, middle);
}

void SoftEdges::Add(const SolidShape& shape, const std::vector<Corner>& corners, Body& into) {
  m_shown.assign(corners.size(), {kNone, kNone});
  auto show = [&into](std::uint16_t& corner, const Vertex& vertex) {
    if (corner == kNone) corner = into.Add(vertex);
    return corner;
  };
  auto cornerOf = [&](int point) { return show(m_shown[point][0], corners[point].vertex); };
  for (std::size_t i = 0; i < shape.faces.size(); ++i) {
    if (m_sizes[i] <= 0) continue;
    const auto& [a, b, c, d] = shape.faces[i];
    into.faces.push_back({cornerOf(a), cornerOf(b), cornerOf(c), cornerOf(d == a ? c : d)});
  }
  for (const SolidShape::Edge& edge : shape.edges) {
    if (edge.other >= 0 && m_sizes[edge.face] > 0 && m_sizes[edge.other] > 0) AddRidge(edge, corners, into);
  }
  for (const Line& line : m_outline) {
    std::array<std::uint16_t, 2> inner, outer;  // at both ends
    for (int end : {0, 1}) {
      int point = line.points[end];
      Vertex vertex = corners[point].vertex;
      std::array<std::uint16_t, 2> mixed = {kNone, kNone}, &shown = line.share > 0 ? mixed : m_shown[point];
      if (line.share > 0)
        vertex.color = Lerp(vertex.color, corners[line.beyond[end]].vertex.color, line.share);
      inner[end] = show(shown[0], vertex);
      vertex.at = m_bends[shape.places[point]].Beyond(1 - m_inside);
      vertex.color.a = 0;
      outer[end] = show(shown[1], vertex);
    }
    into.faces.push_back({inner[0], inner[1], outer[1], outer[0]});
  }
}

void SoftEdges::AddLine(const SolidShape& shape, Pixel color, float width, Body& into) {
  constexpr float below = -1;  // the body's own edge
  Pixel clear = color;
  clear.a = 0;
  float last = width - m_inside;
  bool isSharp = false;
  m_shown.assign(m_bends.size(), {kNone, kNone});
  // The first of three corners there, one further out than the other.
  auto cornersAt = [&](int point) {
    std::uint16_t& first = m_shown[shape.places[point]][0];
    if (first != kNone) return first;
    const Bend& bend = m_bends[shape.places[point]];
    isSharp |= Dot(bend.last, bend.next) < -0.2f;
    first = into.Add({bend.Beyond(below), {}, color});
    into.Add({bend.Beyond(last), {}, color});
    into.Add({bend.Beyond(last + 1), {}, clear});
    return first;
  };
  for (int further : {0, 1}) {
    for (const Line& line : m_outline) {
      int from = cornersAt(line.points[0]) + further, to = cornersAt(line.points[1]) + further;
      auto corner = [](int index) { return static_cast<std::uint16_t>(index); };
      into.faces.push_back({corner(from), corner(to), corner(to + 1), corner(from + 1)});
    }
  }
  // Points are cut, which only their faces show.
  if (color.a == 255 && !isSharp) into.rim = static_cast<int>(m_outline.size());
}

void SoftEdges::FindFaces(const SolidShape& shape, const std::vector<Corner>& corners) {
  m_sizes.clear();
  for (const auto& [a, b, c, d] : shape.faces) {
    auto at = [&](int point) { return corners[point].vertex.at; };
    float size = Cross(at(d) - at(b), at(c) - at(a));
    m_sizes.push_back(d == c || d == a ? size : size / 2);
  }
  m_shares.assign(m_sizes.size(), 0);
}

// With its corners moved inwards, a face that is thinner than that would lie on the next one. It still
// colours the rim, so that it comes and goes by and by.
void SoftEdges::LeaveOutThinFaces(const SolidShape& shape, const std::vector<Corner>& corners) {
  for (const SolidShape::Edge& edge : shape.edges) {
    bool isSeen = m_sizes[edge.face] > 0;
    if (edge.other < 0 || isSeen == (m_sizes[edge.other] > 0)) continue;
    int face = isSeen ? edge.face : edge.other;
    Vec2 way = corners[edge.points[1]].vertex.at - corners[edge.points[0]].vertex.at;
    float thinnest = m_inside * way.Length();
    if (m_sizes[face] < thinnest) m_shares[face] = m_sizes[face] / thinnest;
  }
  for (std::size_t i = 0; i < m_sizes.size(); ++i) {
    if (m_shares[i] > 0) m_sizes[i] = 0;
  }
}

void SoftEdges::FindOutline(const SolidShape& shape, const std::vector<Corner>& corners) {
  m_outline.clear();
  m_bends.assign(corners.size(), {});
  for (const SolidShape::Edge& edge : shape.edges) {
    bool isSeen = m_sizes[edge.face] > 0, isOtherSeen = edge.other >= 0 && m_sizes[edge.other] > 0;
    if (isSeen == isOtherSeen) continue;
    Line line = {edge.points, edge.beyond, edge.other < 0 ? 0 : m_shares[edge.other]};
    if (isOtherSeen) {
      line = {{edge.beyond[1], edge.beyond[0]}, {edge.points[1], edge.points[0]}, m_shares[edge.face]};
    }
    m_outline.push_back(line);
    auto [from, to] = line.points;
    Vec2 way = corners[to].vertex.at - corners[from].vertex.at;
    float length = way.Length();
    if (length < 0.01f) continue;
    Vec2 inwards = Vec2{way.y, -way.x} * (1 / length);
    m_bends[shape.places[from]].next = m_bends[shape.places[to]].last = inwards;
  }
}

// So far from both edges at a corner, of which the ways inwards are given.
static Vec2 Inside(Vec2 last, Vec2 next, float fromLast, float fromNext, float most) {
  float turn = Cross(last, next);
  if (std::abs(turn) < 0.3f && Dot(last, next) > 0) return (last + next) * ((fromLast + fromNext) / 4);
  Vec2 way = Vec2{fromLast * next.y - fromNext * last.y, fromNext * last.x - fromLast * next.x};
  float length = way.Length();  // before it is divided by the turn
  if (length == 0) return {};
  return length > most * std::abs(turn) ? way * (std::copysign(most, turn) / length) : way * (1 / turn);
}

void SoftEdges::MoveInwards(const SolidShape& shape, std::vector<Corner>& corners, Vec2 middle) {
  constexpr float mostInside = 4, mostOutside = 1.6f;  // at a point, for each pixel
  for (std::size_t i = 0; i < corners.size(); ++i) {
    Vec2& at = corners[i].vertex.at;
    Bend& bend = m_bends[shape.places[i]];
    if (shape.places[i] == static_cast<int>(i)) {
      bend.at = at;
      Vec2 last = bend.last, next = bend.next;
      if (last == Vec2{}) last = next;
      if (next == Vec2{}) next = last;
      if (last == Vec2{}) continue;
      // Not quite to the middle, unless the body bends away from there.
      auto room = [&](Vec2 inwards) {
        float most = Dot(middle - at, inwards) * 0.95f;
        return most > 0 ? std::min(m_inside, most) : m_inside;
      };
      bend.shift = Inside(last, next, room(last), room(next), mostInside * m_inside);
      bend.outwards = Inside(last, next, 1, 1, mostOutside) * -1;
    }
    at = at + bend.shift;
  }
}

// Half a pixel of each face, or half of what one sees of it.
void SoftEdges::AddRidge(const SolidShape::Edge& edge, const std::vector<Corner>& corners, Body& into) const {
  constexpr int alike = 24;
  if (edge.points == edge.beyond) return;
  auto differ = [&](int i) {
    Pixel a = corners[edge.points[i]].vertex.color, b = corners[edge.beyond[i]].vertex.color;
    return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > alike;
  };
  if (!differ(0) && !differ(1)) return;
  Vec2 way = corners[edge.points[1]].vertex.at - corners[edge.points[0]].vertex.at;
  float length = way.Length();
  if (length < 1) return;
  Vec2 across = Vec2{way.y, -way.x} * (1 / length);
  auto beside = [&](int point, int face, float side) {
    Vertex vertex = corners[point].vertex;
    vertex.at = vertex.at + across * (side * std::min(0.5f, m_sizes[face] / length / 2));
    return vertex;
  };
  into.Add(beside(edge.points[0], edge.face, 1), beside(edge.points[1], edge.face, 1),
           beside(edge.beyond[1], edge.other, -1), beside(edge.beyond[0], edge.other, -1));
}
