#include "engine/stage/ScenePicture.h"

#include <algorithm>

// The light comes from behind the viewer's left shoulder, so that everything reads well from every side.
ScenePicture::ScenePicture(const View& view)
    : m_view(view), m_light((view.up * 0.8f - view.right * 0.45f - view.forward * 0.6f).Normalised()) {}

Color ScenePicture::Light(Color color, Vec3 normal, float distance) const {
  float light = 0.62f + 0.48f * std::max(Dot(normal, m_light), 0.f) + 0.08f * normal.y;
  Color lit = {std::min(color.r * light, 1.f), std::min(color.g * light, 1.f), std::min(color.b * light, 1.f),
               color.a};
  // Far things fade into the air.
  constexpr Color air = {0.78f, 0.86f, 0.93f, 1};
  float haze = m_view.orthographic ? 0 : Clamp01((distance - 40) / 400) * 0.8f;
  return Lerp(lit, {air.r, air.g, air.b, color.a}, haze);
}

// Cut off at the near plane.
void ScenePicture::AddFace(const std::vector<Corner>& corners) {
  static std::vector<Corner> kept;
  kept.clear();
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Corner &a = corners[i], &b = corners[(i + 1) % corners.size()];
    if (a.at.z >= m_view.near) kept.push_back(a);
    if ((a.at.z >= m_view.near) == (b.at.z >= m_view.near)) continue;
    float part = (m_view.near - a.at.z) / (b.at.z - a.at.z);
    kept.push_back(
        {a.at + (b.at - a.at) * part, a.pixel + (b.pixel - a.pixel) * part, Lerp(a.color, b.color, part)});
  }
  for (std::size_t i = 2; i < kept.size(); ++i) {
    for (std::size_t corner : {std::size_t(0), i - 1, i}) {
      m_vertices.push_back({m_view.ToPixels(kept[corner].at), kept[corner].pixel, Pixel(kept[corner].color)});
    }
  }
}

void ScenePicture::Add(Solid solid, const Pose& pose, Color color, const Ref<Picture>& picture) {
  const SolidFaces& shape = FacesOf(solid);
  Vec3 centre = m_view.ToCamera(pose.position);
  float radius = pose.size.Length() / 2;
  if (centre.z + radius < m_view.near || centre.z - radius > m_view.far || color.a <= 0) return;

  Vec3 x = pose.rotation * Vec3{1, 0, 0}, y = pose.rotation * Vec3{0, 1, 0},
       z = pose.rotation * Vec3{0, 0, 1};
  int first = static_cast<int>(m_vertices.size());
  Vec2 pixels = picture ? Vec2{picture->GetWidth() * 1.f, picture->GetHeight() * 1.f} : Vec2();
  static std::vector<Corner> corners;
  for (const std::vector<int>& face : shape.faces) {
    corners.clear();
    Vec3 towards;
    for (int corner : face) {
      Vec3 p = shape.points[corner], n = shape.normals[corner];
      Vec3 world =
          pose.position + x * (p.x * pose.size.x) + y * (p.y * pose.size.y) + z * (p.z * pose.size.z);
      Vec3 seen = m_view.ToCamera(world), normal = x * n.x + y * n.y + z * n.z;
      corners.push_back({seen,
                         {(p.x + 0.5f) * pixels.x, (0.5f - (shape.isFlat ? p.z : p.y)) * pixels.y},
                         Light(color, normal, seen.z)});
    }
    Vec3 a = corners[0].at, across = Cross(corners[1].at - a, corners[2].at - a);
    bool isBack = m_view.orthographic ? across.z > 0 : Dot(across, a) > 0;
    if (isBack && !shape.isOpen) continue;
    AddFace(corners);
  }
  int count = static_cast<int>(m_vertices.size()) - first;
  if (!count) return;
  // What stands before a long wall may be further away than the wall's middle.
  float depth = radius > 2 ? centre.z + radius : centre.z;
  m_items.push_back({shape.isFlat, shape.isFlat ? -pose.position.y : depth, first, count, picture, nullptr, {}});
}

void ScenePicture::AddSpot(Vec3 centre, float size, Color color) {
  Vec3 at = m_view.ToCamera(centre);
  if (at.z < m_view.near || at.z > m_view.far) return;
  Vec2 middle = m_view.ToPixels(at);
  float radius = size / 2 * m_view.ScaleAt(at.z);
  Pixel inner(color), outer(Color{color.r, color.g, color.b, 0});
  int first = static_cast<int>(m_vertices.size());
  constexpr int sides = 8;
  for (int i = 0; i < sides; ++i) {
    m_vertices.push_back({middle, {}, inner});
    for (int corner : {i, i + 1}) {
      float turn = corner * 6.2831853f / sides;
      m_vertices.push_back({middle + Vec2{std::cos(turn), std::sin(turn)} * radius, {}, outer});
    }
  }
  m_items.push_back({false, at.z, first, sides * 3, nullptr, nullptr, {}});
}

void ScenePicture::Add(const Ref<DrawList>& sign, Vec3 centre, float scale) {
  Vec3 at = m_view.ToCamera(centre);
  if (at.z < m_view.near || at.z > m_view.far) return;
  float size = scale * m_view.ScaleAt(at.z);
  m_items.push_back({false, at.z, 0, 0, nullptr, sign, {m_view.ToPixels(at), {size, 0}, {0, size}}});
}

void ScenePicture::AddBand(const Vec3 (&corners)[4], const Color (&colors)[4]) {
  std::vector<Corner> seen;
  float farthest = 0;
  for (int i = 0; i < 4; ++i) {
    seen.push_back({m_view.ToCamera(corners[i]), {}, colors[i]});
    farthest = std::max(farthest, seen[i].at.z);
  }
  int first = static_cast<int>(m_vertices.size());
  AddFace(seen);
  int count = static_cast<int>(m_vertices.size()) - first;
  if (count) m_items.push_back({false, farthest, first, count, nullptr, nullptr, {}});
}

void ScenePicture::DrawInto(DrawList& list, const Placement& placement) const {
  std::vector<const Item*> order;
  for (const Item& item : m_items) order.push_back(&item);
  std::stable_sort(order.begin(), order.end(), [](const Item* a, const Item* b) {
    return a->isGround != b->isGround ? a->isGround : a->depth > b->depth;
  });
  for (const Item* item : order) {
    list.SetPlacement(item->sign ? placement * item->placement : placement);
    if (item->sign) {
      list.Add(item->sign);
    } else {
      auto first = m_vertices.begin() + item->first;
      list.AddTriangles({first, first + item->count}, item->picture);
    }
  }
}
