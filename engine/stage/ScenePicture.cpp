#include "engine/stage/ScenePicture.h"

#include <algorithm>
#include <tuple>

#include "engine/draw/Material.h"

// The light comes from behind the viewer's left shoulder, so that everything reads well from every side.
void ScenePicture::Begin(const View& view) {
  m_view = view;
  m_light = (view.up * 0.8f - view.right * 0.45f - view.forward * 0.6f).Normalised();
  m_mirrored = (m_light - view.forward).Normalised();
  m_isPlain = Material::IsSwitchedOn("Role_Low");
  m_isGlossy = !m_isPlain && !Material::IsSwitchedOn("Role_Middle");
  m_isOutlined = false;
  m_vertices.clear();
  m_items.clear();
}

namespace {

// How one body shows the light: warm where it falls, cool in the shade, with a small spot where it is
// mirrored. Far things fade into the air.
struct Surface {
  Color shade, sun;
  Vec3 light, mirrored, above;  // ways, as the body sees them
  float gloss;
  bool isGround;

  Pixel At(Vec3 normal, float haze) const {
    constexpr Color air = {0.78f, 0.86f, 0.93f, 1};
    float lit = isGround
                    ? 0.96f
                    : Clamp01(0.16f + 0.86f * std::max(Dot(normal, light), 0.f) + 0.12f * Dot(normal, above));
    float shine = 0;
    if (gloss > 0) {
      shine = std::max(Dot(normal, mirrored), 0.f);
      for (int i = 0; i < 4; ++i) shine *= shine;
      shine *= gloss;
    }
    auto part = [&](float dark, float bright, float far) {
      float own = dark + (bright - dark) * lit;
      own += (1 - own) * shine;
      return own + (far - own) * haze;
    };
    return Color{part(shade.r, sun.r, air.r), part(shade.g, sun.g, air.g), part(shade.b, sun.b, air.b),
                 sun.a};
  }
};

}  // namespace

void ScenePicture::Add(Solid solid, const Pose& pose, Color color, const Ref<Picture>& picture) {
  Vec3 centre = m_view.ToCamera(pose.position);
  float radius = pose.size.Length() / 2;
  if (color.a <= 0 || !m_view.CanShow(centre, radius)) return;
  bool isNear = centre.z - radius < m_view.near;
  // What is half clear is light as well, or a shadow.
  bool isEven = pose.isLight || color.a < 1;
  m_hasEvenFaces = m_isPlain || isEven;
  float seenSize = 2 * radius * m_view.ScaleAt(std::max(centre.z, m_view.near));
  if (m_hasEvenFaces) seenSize /= 2;
  if (isEven && !picture && (solid == Solid::Plane || solid == Solid::Card)) seenSize = 1;  // one piece
  const SolidShape& shape = SolidShape::Of(solid, seenSize);

  Vec3 x = pose.rotation * Vec3{1, 0, 0}, y = pose.rotation * Vec3{0, 1, 0},
       z = pose.rotation * Vec3{0, 0, 1};
  auto toBody = [&](Vec3 way) { return Vec3{Dot(x, way), Dot(y, way), Dot(z, way)}; };
  Surface surface = {color * Color{0.66f, 0.57f, 0.6f, 1},
                     color * Color{1.06f, 1.01f, 0.94f, 1},
                     toBody(m_light),
                     toBody(m_mirrored),
                     {x.y, y.y, z.y},
                     m_isGlossy ? pose.gloss : 0,
                     shape.isFlat && y.y > 0.99f};
  // The body's axes as the camera sees them.
  std::array<Vec3, 3> axes = {m_view.Turn(x) * pose.size.x, m_view.Turn(y) * pose.size.y,
                              m_view.Turn(z) * pose.size.z};
  Vec2 pixels = picture ? Vec2{picture->GetWidth() * 1.f, picture->GetHeight() * 1.f} : Vec2();
  float scale = std::max(m_view.far / 1000, 1.f);  // of the scene: who sees farther sees larger things
  bool isFar = !m_view.orthographic && centre.z + radius > 40 * scale;
  m_corners.resize(shape.points.size());
  Corner* corner = m_corners.data();
  for (const SolidShape::Point& point : shape.points) {
    Vec3 p = point.at, seen = centre + axes[0] * p.x + axes[1] * p.y + axes[2] * p.z;
    float haze = isFar ? Clamp01((seen.z / scale - 40) / 400) * 0.8f : 0;
    *corner++ = {seen,
                 {isNear ? Vec2() : m_view.ToPixels(seen),
                  {(p.x + 0.5f) * pixels.x, (0.5f - (shape.isFlat ? p.z : p.y)) * pixels.y},
                  isEven ? Pixel(color) : surface.At(point.normal, haze)}};
  }
  int first = static_cast<int>(m_vertices.size()), count = AddFaces(shape, isNear);
  if (!count) return;
  // What stands before a long wall may be further away than the wall's middle.
  float depth = (radius > 2 * scale ? centre.z + radius : centre.z) + pose.behind;
  m_items.push_back(
      {surface.isGround, surface.isGround ? -pose.position.y : depth, first, count, picture, nullptr, {}});
  if (m_isOutlined && color.a >= 1 && !isNear) AddOutline(shape, centre, axes, depth);
}

// The same body in black, a little larger and behind all that belongs to the figure, so that only its edge
// remains.
void ScenePicture::AddOutline(const SolidShape& shape, Vec3 centre, const std::array<Vec3, 3>& axes,
                              float depth) {
  constexpr float pixels = 1.6f, behind = 0.5f;
  float width = 2 * pixels / m_view.ScaleAt(centre.z);
  std::array<Vec3, 3> grown = axes;
  for (Vec3& axis : grown) axis = axis * (1 + width / std::max(axis.Length(), 1e-4f));
  for (std::size_t i = 0; i < shape.points.size(); ++i) {
    Vec3 p = shape.points[i].at, seen = centre + grown[0] * p.x + grown[1] * p.y + grown[2] * p.z;
    m_corners[i] = {seen, {m_view.ToPixels(seen), {}, Pixel(32, 20, 18)}};
  }
  int first = static_cast<int>(m_vertices.size()), count = AddFaces(shape, false);
  m_items.push_back({false, depth + behind, first, count, nullptr, nullptr, {}});
}

int ScenePicture::AddFaces(const SolidShape& shape, bool isNear) {
  std::size_t first = m_vertices.size();
  for (const std::array<int, 4>& face : shape.faces) AddFace(face, isNear, shape.isOpen);
  return static_cast<int>(m_vertices.size() - first);
}

void ScenePicture::AddFace(const std::array<int, 4>& face, bool isNear, bool isOpen) {
  const Corner &a = m_corners[face[0]], &b = m_corners[face[1]], &c = m_corners[face[2]],
               &d = m_corners[face[3]];
  if (!isOpen) {
    Vec3 across = Cross(b.seen - a.seen, c.seen - a.seen);
    if (m_view.orthographic ? across.z > 0 : Dot(across, a.seen) > 0) return;
  }
  if (isNear) return AddClipped({&a, &b, &c, &d});
  bool isTriangle = face[3] == face[2] || face[3] == face[0];
  Vertex corners[] = {a.vertex, b.vertex, c.vertex, a.vertex, c.vertex, d.vertex};
  if (m_hasEvenFaces) {
    for (Vertex& corner : corners) corner.color = a.vertex.color;
  }
  m_vertices.insert(m_vertices.end(), corners, corners + (isTriangle ? 3 : 6));
}

// Cut off at the near plane, and far outside the picture, where a screen can count its pixels no more.
void ScenePicture::AddClipped(const std::array<const Corner*, 4>& corners) {
  constexpr float mostPixels = 8000;
  float wide = m_view.orthographic ? 0 : mostPixels / m_view.scale;  // for each unit of depth
  float least = m_view.orthographic ? -mostPixels / m_view.scale : 0;
  const std::pair<Vec3, float> edges[] = {{{0, 0, 1}, m_view.near},
                                          {{1, 0, wide}, least},
                                          {{-1, 0, wide}, least},
                                          {{0, 1, wide}, least},
                                          {{0, -1, wide}, least}};
  std::vector<Corner> kept, left;
  for (const Corner* corner : corners) kept.push_back(*corner);
  for (const auto& [way, distance] : edges) {
    left.swap(kept);
    kept.clear();
    for (std::size_t i = 0; i < left.size(); ++i) {
      const Corner &a = left[i], &b = left[(i + 1) % left.size()];
      float inA = Dot(a.seen, way) - distance, inB = Dot(b.seen, way) - distance;
      if (inA >= 0) kept.push_back(a);
      if ((inA >= 0) == (inB >= 0)) continue;
      // Reckoned the same way for both faces at an edge, else the ground shows through between them.
      const Corner &in = inA >= 0 ? a : b, &out = inA >= 0 ? b : a;
      float part = std::max(inA, inB) / std::abs(inA - inB);
      Vec2 pixel = in.vertex.pixel + (out.vertex.pixel - in.vertex.pixel) * part;
      kept.push_back({in.seen + (out.seen - in.seen) * part, {{}, pixel, in.vertex.color}});
    }
  }
  for (Corner& corner : kept) corner.vertex.at = m_view.ToPixels(corner.seen);
  for (std::size_t i = 2; i < kept.size(); ++i) {
    for (const Corner* corner : {&kept[0], &kept[i - 1], &kept[i]}) m_vertices.push_back(corner->vertex);
  }
}

void ScenePicture::AddSpot(Vec3 centre, float size, Color color) {
  Vec3 at = m_view.ToCamera(centre);
  if (at.z < m_view.near || !m_view.CanShow(at, size / 2)) return;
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
  m_corners.clear();
  float farthest = 0;
  for (int i = 0; i < 4; ++i) {
    Vec3 seen = m_view.ToCamera(corners[i]);
    m_corners.push_back({seen, {m_view.ToPixels(seen), {}, Pixel(colors[i])}});
    farthest = std::max(farthest, seen.z);
  }
  int first = static_cast<int>(m_vertices.size());
  AddFace({0, 1, 2, 3}, true, true);
  int count = static_cast<int>(m_vertices.size()) - first;
  if (count) m_items.push_back({false, farthest, first, count, nullptr, nullptr, {}});
}

void ScenePicture::DrawInto(DrawList& list, const Placement& placement) {
  // By what comes first, then from the back to the front, then as they were added.
  std::vector<std::tuple<bool, float, int>> order;
  for (const Item& item : m_items) {
    order.emplace_back(!item.isGround, -item.depth, static_cast<int>(order.size()));
  }
  std::sort(order.begin(), order.end());
  list.SetPlacement(placement);
  for (auto [isBody, nearness, index] : order) {
    const Item& item = m_items[index];
    list.AddTriangles(std::span(m_vertices).subspan(item.first, item.count), item.picture);
    if (!item.sign) continue;
    list.SetPlacement(placement * item.placement);
    list.Add(item.sign);
    list.SetPlacement(placement);
  }
}
