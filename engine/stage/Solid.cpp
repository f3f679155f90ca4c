#include "engine/stage/Solid.h"

#include <algorithm>
#include <array>
#include <numbers>

namespace {

using Outline = std::vector<Vec2>;  // from the bottom up: how far from the axis, and how high

// Turns an outline round the upright axis.
SolidFaces Turned(const Outline& outline, bool isSmooth, int sides = 12) {
  SolidFaces solid;
  for (std::size_t ring = 0; ring + 1 < outline.size(); ++ring) {
    Vec2 low = outline[ring], high = outline[ring + 1], way = high - low;
    for (int side = 0; side < sides; ++side) {
      std::vector<int> face;
      auto add = [&](Vec2 at, int corner) {
        float turn = static_cast<float>(corner) / sides * 2 * std::numbers::pi_v<float>;
        float c = std::cos(turn), s = std::sin(turn);
        Vec3 point = {at.x * c, at.y, at.x * s}, across = {way.y * c, -way.x, way.y * s};
        face.push_back(static_cast<int>(solid.points.size()));
        solid.points.push_back(point);
        solid.normals.push_back((isSmooth ? point : across).Normalised());
      };
      add(low, side);
      if (high.x > 0) add(high, side);
      if (high.x > 0) add(high, side + 1);
      if (high.x <= 0) add(high, side);
      if (low.x > 0) add(low, side + 1);
      solid.faces.push_back(std::move(face));
    }
  }
  return solid;
}

SolidFaces MakeBox() {
  SolidFaces solid;
  for (int axis = 0; axis < 3; ++axis) {
    for (float side : {-0.5f, 0.5f}) {
      std::vector<int> face;
      for (auto [u, v] : {std::pair{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}}) {
        std::array<float, 3> point{}, normal{};
        point[axis] = side, normal[axis] = side * 2;
        point[(axis + 1) % 3] = side > 0 ? v : u;
        point[(axis + 2) % 3] = side > 0 ? u : v;
        face.push_back(static_cast<int>(solid.points.size()));
        solid.points.push_back({point[0], point[1], point[2]});
        solid.normals.push_back({normal[0], normal[1], normal[2]});
      }
      solid.faces.push_back(face);
    }
  }
  return solid;
}

// In pieces, so that light, distance and pictures look right on a large one.
SolidFaces MakeSheet(int pieces, bool isLevel) {
  SolidFaces solid;
  solid.isFlat = isLevel;
  solid.isOpen = !isLevel;
  for (int x = 0; x < pieces; ++x) {
    for (int y = 0; y < pieces; ++y) {
      std::vector<int> face;
      for (auto [u, v] : {std::pair{x, y}, {x, y + 1}, {x + 1, y + 1}, {x + 1, y}}) {
        float a = static_cast<float>(u) / pieces - 0.5f, b = static_cast<float>(v) / pieces - 0.5f;
        face.push_back(static_cast<int>(solid.points.size()));
        solid.points.push_back(isLevel ? Vec3{a, 0, b} : Vec3{a, b, 0});
        solid.normals.push_back(isLevel ? Vec3{0, 1, 0} : Vec3{0, 0, -1});
      }
      solid.faces.push_back(face);
    }
  }
  return solid;
}

SolidFaces MakeDisc() {
  SolidFaces solid = Turned({{0.5f, 0}, {0, 0}}, false, 32);
  solid.isFlat = true;
  solid.normals.assign(solid.points.size(), {0, 1, 0});
  return solid;
}

// Faces go clockwise for who looks at them, against their normals.
SolidFaces Outward(SolidFaces solid) {
  for (std::vector<int>& face : solid.faces) {
    Vec3 a = solid.points[face[0]], normal;
    for (int corner : face) normal += solid.normals[corner];
    Vec3 across = Cross(solid.points[face[1]] - a, solid.points[face[2]] - a);
    if (Dot(across, normal) < 0) std::reverse(face.begin(), face.end());
  }
  return solid;
}

}  // namespace

const SolidFaces& FacesOf(Solid solid) {
  static const std::array<SolidFaces, 8> all = {
      Outward(MakeBox()),
      Outward(Turned({{0, -0.5f}, {0.25f, -0.433f}, {0.433f, -0.25f}, {0.5f, 0}, {0.433f, 0.25f}, {0.25f, 0.433f}, {0, 0.5f}}, true)),
      Outward(Turned({{0, -0.5f}, {0.35f, -0.44f}, {0.5f, -0.3f}, {0.5f, 0.3f}, {0.35f, 0.44f}, {0, 0.5f}},
                     true)),
      Outward(Turned({{0, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {0, 0.5f}}, false)),
      Outward(Turned({{0, -0.5f}, {0.5f, -0.5f}, {0, 0.5f}}, false)),
      Outward(MakeDisc()),
      Outward(MakeSheet(12, true)),
      Outward(MakeSheet(1, false))};
  int index = ToInt(solid);
  return all[index >= 0 && index < static_cast<int>(all.size()) ? index : 0];
}
