#include "engine/stage/ScenePicture.h"

#include <algorithm>
#include <compare>

#include "engine/stage/Renderer.h"

// The light comes from behind the viewer's left shoulder, so that everything reads well from every side.
void ScenePicture::Begin(const View& view) {
  bool isPlain = Material::IsSwitchedOn("Role_Low");
  bool isGlossy = !isPlain && !Material::IsSwitchedOn("Role_Middle");
  bool isOutlined = Material::IsSwitchedOn("OutLine");
  bool isAsBefore =
      view.SeesLike(m_view) && isPlain == m_isPlain && isGlossy == m_isGlossy && isOutlined == m_isOutlined;
  m_view = view;
  m_light = (view.up * 0.45f - view.right * 0.5f - view.forward * 0.8f).Normalised();
  m_mirrored = (m_light - view.forward).Normalised();
  m_isPlain = isPlain;
  m_isGlossy = isGlossy;
  m_isOutlined = isOutlined;
  std::swap(m_now, m_last);
  m_now.owners.clear();
  m_now.count = 0;
  if (!isAsBefore) m_last.owners.clear(), m_last.count = 0;
  m_lastOwner = m_lastItem = 0;
}

void ScenePicture::Begin(const Renderer& whose) {
  BuildMoved();
  m_now.owners.push_back({&whose, m_now.count});
  const std::vector<Owner>& owners = m_last.owners;
  auto isIt = [&](const Owner& owner) { return owner.renderer == &whose; };
  auto owner = owners.begin() + static_cast<std::ptrdiff_t>(m_lastOwner);
  if (owner == owners.end() || !isIt(*owner)) owner = std::ranges::find_if(owners, isIt);
  m_lastItem = owner == owners.end() ? m_last.count : owner->firstItem;
  if (owner != owners.end()) m_lastOwner = owner - owners.begin() + 1;
}

namespace {

// How one body shows the light, in two tones as on a drawing: warm where it falls, cool in the shade, with a
// small spot where it is mirrored. Far things fade into the air.
struct Surface {
  Color shade, sun;
  Vec3 light, mirrored, above;  // ways, as the body sees them
  float gloss;
  bool isGround;

  Pixel At(Vec3 normal, float haze) const {
    constexpr Color air = {0.78f, 0.86f, 0.93f, 1};
    constexpr float dark = 0.1f, bright = 0.28f;  // between them the tones mix
    float lit = 0.16f + 0.86f * std::max(Dot(normal, light), 0.f) + 0.12f * Dot(normal, above);
    lit = isGround ? 0.96f : 0.12f + 0.84f * Clamp01((lit - dark) / (bright - dark));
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

// The edge of a round body, for who looks straight at it: at the side of a picture it lies aslant.
struct Edge {
  View straight;
  Vec3 centre;
  bool isFlat;  // whatever lies farther away looks as large
  float across = 0, slant = 0, along = 0;

  Edge(Vec3 seen, const std::array<Vec3, 3>& axes, const View& view) : isFlat(view.orthographic) {
    straight.forward = view.WayTo(seen);
    straight.right = Cross({0, 1, 0}, straight.forward).Normalised();
    straight.up = Cross(straight.forward, straight.right);
    centre = straight.Turn(seen);
    for (Vec3 axis : axes) {
      axis = straight.Turn(axis);
      across += axis.x * axis.x / 4;
      slant += axis.x * axis.y / 4;
      along += axis.y * axis.y / 4;
    }
  }

  // From the centre, at its distance.
  Vec2 WayTo(Vec3 seen) const { return seen.XY() * (isFlat ? 1 : centre.z / seen.z) - centre.XY(); }
  // As if the edge were a circle round the centre, 1 away.
  float Product(Vec2 a, Vec2 b) const {
    return (along * a.x * b.x - slant * (a.x * b.y + a.y * b.x) + across * a.y * b.y) /
           (across * along - slant * slant);
  }

  // The point of a body round that middle, or where the way there crosses the edge.
  Vec3 Cut(Vec3 corner, Vec3 middle) const {
    Vec3 seen = straight.Turn(corner);
    Vec2 end = WayTo(seen), start = WayTo(straight.Turn(middle));
    if (!(Product(end, end) > 1)) return corner;
    start = start * (1 / std::max(std::sqrt(Product(start, start)), 1.f));
    Vec2 way = end - start;
    float square = Product(way, way), half = Product(start, way), inside = 1 - Product(start, start);
    float share = (std::sqrt(half * half + square * std::max(inside, 0.f)) - half) / square;
    Vec2 kept = (centre.XY() + start + way * share) * (isFlat ? 1 : seen.z / centre.z);
    return straight.ToWorld({kept.x, kept.y, seen.z});
  }
};

// How strong the light of a ball is, however the ball is stretched: none at its edge, as the camera sees it.
struct Glow {
  Vec3 toViewer;  // as the ball sees him

  Glow(const std::array<Vec3, 3>& axes, Vec3 way) {
    auto along = [way](Vec3 axis) { return -Dot(way, axis) / std::max(Dot(axis, axis), 1e-6f); };
    toViewer = Vec3{along(axes[0]), along(axes[1]), along(axes[2])}.Normalised();
  }
  float At(Vec3 normal) const {
    float facing = std::max(Dot(normal, toViewer), 0.f);
    return facing * facing * facing;  // less would end at an edge
  }
};

}  // namespace

bool ScenePicture::Look::IsLike(const Look& other, float most) const {
  auto isNear = [most](Vec3 a, Vec3 b) {
    return std::abs(a.x - b.x) < most && std::abs(a.y - b.y) < most && std::abs(a.z - b.z) < most;
  };
  return isNear(centre, other.centre) && isNear(axes[0], other.axes[0]) && isNear(axes[1], other.axes[1]) &&
         isNear(axes[2], other.axes[2]) && solid == other.solid && color == other.color &&
         picture.Raw() == other.picture.Raw() && std::abs(behind - other.behind) < most &&
         gloss == other.gloss && pattern == other.pattern && isLight == other.isLight &&
         isGlow == other.isGlow && isInlaid == other.isInlaid;
}

void ScenePicture::Add(Solid solid, const Pose& pose, Color color, const Ref<Picture>& picture) {
  Vec3 centre = m_view.ToCamera(pose.position);
  if (color.a <= 0 || !m_view.CanShow(centre, pose.size.Length() / 2)) return void(AddItem(0));
  Look look = {centre,
               {m_view.Turn(pose.rotation * Vec3{pose.size.x, 0, 0}),
                m_view.Turn(pose.rotation * Vec3{0, pose.size.y, 0}),
                m_view.Turn(pose.rotation * Vec3{0, 0, pose.size.z})},
               color,
               pose.behind,
               pose.gloss,
               pose.pattern,
               picture,
               solid,
               pose.isLight,
               pose.isGlow,
               pose.isInlaid};
  m_bodies.push_back({m_now.count, m_lastItem, pose});
  AddItem(0).look = look;
}

// A figure moves as one: it stands until some part of it has moved so far that one sees it, and then all do.
// Whoever stands close to somebody sees more.
void ScenePicture::BuildMoved() {
  const float unseen = 0.5f / m_view.detail, still = 0.03f;  // pixels
  auto isLike = [this](const AddedBody& body, float pixels) {
    if (body.last >= m_last.count) return false;
    const Look& look = m_now.items[body.item].look;
    float scale = m_view.ScaleAt(std::max(look.centre.z, m_view.near));
    return look.IsLike(m_last.items[body.last].look, pixels / scale);
  };
  bool stands = std::ranges::all_of(m_bodies, [&](const AddedBody& body) { return isLike(body, unseen); });
  for (const AddedBody& body : m_bodies) {
    if (stands || isLike(body, still)) {
      std::swap(m_now.items[body.item], m_last.items[body.last]);
    } else {
      Build(m_now.items[body.item], body.pose);
    }
  }
  m_bodies.clear();
}

// In the memory of another one.
ScenePicture::Item& ScenePicture::AddItem(float depth) {
  ++m_lastItem;
  if (m_now.count == m_now.items.size()) m_now.items.emplace_back();
  Item& item = m_now.items[m_now.count++];
  item.look = {};
  item.isGround = false;
  item.depth = depth;
  item.body.Clear();
  item.outline.Clear();
  item.sign = nullptr;
  m_body = &item.body;
  return item;
}

// What the number of its sides follows: a long pole needs few of them, and so does a narrow strip.
static float Breadth(Solid solid, Vec3 size) {
  switch (solid) {
    case Solid::Cylinder:
    case Solid::Cone:
    case Solid::Skirt:
    case Solid::Ring:
      return std::hypot(size.x, size.z) * 1.22f;
    case Solid::Plane:
      return std::min(std::abs(size.x), std::abs(size.z)) * 2;
    default:
      return size.Length();
  }
}

void ScenePicture::Build(Item& item, const Pose& pose) {
  const auto& [centre, axes, color, behind, gloss, pattern, picture, solid, isLight, isGlow, isInlaid] =
      item.look;
  m_body = &item.body;
  float radius = pose.size.Length() / 2;
  bool isNear = centre.z - radius < m_view.near;
  bool isEven = isLight || isGlow;
  m_hasEvenFaces = (m_isPlain || isEven) && !isGlow;
  float seenSize =
      m_view.ScaleAt(std::max(centre.z, m_view.near)) * m_view.detail * Breadth(solid, pose.size);
  if (m_hasEvenFaces && !isInlaid) seenSize /= 2;   // eyes stay round
  if (isGlow) seenSize = std::min(seenSize, 80.f);  // it fades before its edge
  if (solid == Solid::Plane || solid == Solid::Card) {
    // Light and pictures change evenly on a sheet, but for what leads into the distance.
    float slant = std::abs(axes[0].z) + std::abs(axes[solid == Solid::Card ? 1 : 2].z);
    bool isOnePiece = m_view.orthographic || (isEven && !picture);
    seenSize *= isOnePiece ? 0 : std::min(8 * slant / std::max(centre.z, m_view.near), 1.f);
  }
  const SolidShape& shape = SolidShape::Of(solid, seenSize);

  constexpr float level = 0.95f;  // shadows lean with whose they are
  Vec3 x = pose.rotation * Vec3{1, 0, 0}, y = pose.rotation * Vec3{0, 1, 0},
       z = pose.rotation * Vec3{0, 0, 1};
  auto toBody = [&](Vec3 way) { return Vec3{Dot(x, way), Dot(y, way), Dot(z, way)}; };
  Surface surface = {color * Color{0.76f, 0.67f, 0.71f, 1},
                     color * Color{1.06f, 1.01f, 0.94f, 1},
                     toBody(m_light),
                     toBody(m_mirrored),
                     {x.y, y.y, z.y},
                     m_isGlossy ? gloss : 0,
                     shape.isFlat && y.y > level};
  Vec2 pixels = picture ? Vec2{picture->GetWidth() * 1.f, picture->GetHeight() * 1.f} : Vec2();
  Vec2 middle = pixels * 0.5f;
  if (solid == Solid::Mask) pixels.x = -pixels.x;  // one looks it in the face
  if (pattern > 0) pixels = {pixels.x * pose.size.x / pattern, pixels.y * pose.size.y / pattern};
  float scale = std::max(m_view.far / 1000, 1.f);  // of the scene: who sees farther sees larger things
  bool isFar = !m_view.orthographic && centre.z + radius > 40 * scale;
  const Look& around = isInlaid ? m_now.items[m_now.owners.back().firstItem].look : item.look;
  Edge edge(around.centre, around.axes, m_view);
  Vec3 way = m_view.WayTo(around.centre);
  Glow glow(axes, way);
  m_corners.resize(shape.points.size());
  Corner* corner = m_corners.data();
  for (const SolidShape::Point& point : shape.points) {
    Vec3 p = point.at, seen = centre + axes[0] * p.x + axes[1] * p.y + axes[2] * p.z;
    if (isInlaid && !isNear) seen = edge.Cut(seen, centre);
    float haze = isFar ? Clamp01((seen.z / scale - 40) / 400) * 0.8f : 0;
    Pixel paint = isEven ? Pixel(color) : surface.At(point.normal, haze);
    if (isGlow) paint = Color{color.r, color.g, color.b, color.a * glow.At(point.normal)};
    *corner++ = {seen,
                 {isNear ? Vec2() : m_view.ToPixels(seen),
                  middle + Vec2{p.x * pixels.x, -(shape.isFlat ? p.z : p.y) * pixels.y}, paint}};
  }
  bool isSoft = !m_isPlain && !isGlow && !shape.isOpen;
  if (isSoft && !isNear) {
    FindEdges(shape, item.look);
    m_edges.Add(shape, m_corners, item.body);
  } else {
    AddFaces(shape, isNear);
  }
  if (isSoft && isNear) AddNearRim(shape);
  // Shadows fall on the ground of a drawing as well, which hides what is drawn behind it.
  constexpr float drawnGround = 24;
  item.isGround = surface.isGround || (pose.isLayer && behind >= drawnGround);
  // What stands before a long wall may be further away than the wall's middle. Cones and peaks are no
  // walls: the trunk of a pine is behind its branches.
  bool isLong = !pose.isLayer && radius > 2 * scale && solid != Solid::Cone && solid != Solid::Skirt &&
                solid != Solid::Peak;
  // At the side of a wide picture the far eye of a face may lie behind the head's middle, and is still seen.
  float depth = around.centre.z + Dot(centre - around.centre, isInlaid ? way : Vec3{0, 0, 1});
  item.depth = surface.isGround ? -pose.position.y : depth + (isLong ? radius : 0) + behind;
  bool isSolid = !isEven && !shape.isFlat && !shape.isOpen && !isInlaid;
  if (m_isOutlined && isSolid && !isNear && !item.body.faces.empty()) AddOutline(shape, item, 2 * radius);
  for (Body* body : {&item.body, &item.outline}) body->extent = Body::ExtentOf(body->corners, body->faces);
  bool isSheet = solid == Solid::Plane || solid == Solid::Card;
  if (!isSheet || isNear || !picture || pattern > 0 || color.a < 1) return;
  Vec3 across = axes[0] * 0.5f, up = axes[solid == Solid::Card ? 1 : 2] * 0.5f;
  const Vec3 corners[] = {centre - across + up, centre + across + up, centre + across - up,
                          centre - across - up};
  std::ranges::transform(corners, item.body.extent->sheet.begin(),
                         [this](Vec3 at) { return m_view.ToPixels(at); });
}

void ScenePicture::AddOutline(const SolidShape& shape, Item& item, float size) {
  constexpr float ofPicture = 2.f / 720, ofBody = 0.05f;  // a small thing would be more line than thing
  float pixels =
      std::min(2 * m_view.halfSize.y * ofPicture, size * m_view.ScaleAt(item.look.centre.z) * ofBody);
  if (pixels < 0.5f) return;  // it would only be dirt
  if (m_isPlain) FindEdges(shape, item.look);
  Pixel ink(32, 20, 18, Pixel(item.look.color).a);  // it fades with the body
  m_edges.AddLine(shape, ink, pixels, item.outline);
}

void ScenePicture::FindEdges(const SolidShape& shape, const Look& look) {
  std::array<Vec2, 3> axes;
  for (int i = 0; i < 3; ++i) axes[i] = m_view.ToPixels(look.centre, look.axes[i]);
  m_edges.Find(shape, m_corners, m_view.ToPixels(look.centre), axes);
}

// Round what reaches behind the camera, whose corners can't be moved in pixels.
void ScenePicture::AddNearRim(const SolidShape& shape) {
  auto isSeen = [&](int face) { return face >= 0 && IsSeen(shape.faces[face]); };
  for (const SolidShape::Edge& edge : shape.edges) {
    bool isFirst = isSeen(edge.face);
    if (isFirst == isSeen(edge.other)) continue;
    const auto& points = isFirst ? edge.points : edge.beyond;
    Corner from = m_corners[points[0]], to = m_corners[points[1]];
    if (!Clip(from, to)) continue;
    Vertex a = from.vertex, b = to.vertex;
    Vec2 way = b.at - a.at;
    if (!isFirst) way = way * -1;
    Vec2 outwards = Vec2{-way.y, way.x} * (1 / std::max(way.Length(), 1e-3f));
    Vertex c = b, d = a;
    c.at = c.at + outwards, d.at = d.at + outwards;
    c.color.a = d.color.a = 0;
    m_body->Add(a, b, c, d);
  }
}

void ScenePicture::AddFaces(const SolidShape& shape, bool isNear) {
  for (const std::array<int, 4>& face : shape.faces) AddFace(face, isNear, shape.isOpen);
}

bool ScenePicture::IsSeen(const std::array<int, 4>& face) const {
  Vec3 a = m_corners[face[0]].seen, across = Cross(m_corners[face[1]].seen - a, m_corners[face[2]].seen - a);
  return m_view.orthographic ? across.z <= 0 : Dot(across, a) <= 0;
}

void ScenePicture::AddFace(const std::array<int, 4>& face, bool isNear, bool isOpen) {
  const Corner &a = m_corners[face[0]], &b = m_corners[face[1]], &c = m_corners[face[2]],
               &d = m_corners[face[3]];
  if (!isOpen && !IsSeen(face)) return;
  if (isNear) return AddClipped({&a, &b, &c, &d});
  bool isTriangle = face[3] == face[2] || face[3] == face[0];
  Vertex corners[] = {a.vertex, b.vertex, c.vertex, d.vertex};
  if (m_hasEvenFaces) {
    for (Vertex& corner : corners) corner.color = a.vertex.color;
  }
  isTriangle ? m_body->Add(corners[0], corners[1], corners[2])
             : m_body->Add(corners[0], corners[1], corners[2], corners[3]);
}

// The near plane, and planes far outside the picture, where a screen can count its pixels no more: what is
// kept lies so far beyond each.
std::array<std::pair<Vec3, float>, 5> ScenePicture::GetLimits() const {
  constexpr float mostPixels = 8000;
  float wide = m_view.orthographic ? 0 : mostPixels / m_view.scale;  // for each unit of depth
  float least = m_view.orthographic ? -mostPixels / m_view.scale : 0;
  return {{{{0, 0, 1}, m_view.near},
           {{1, 0, wide}, least},
           {{-1, 0, wide}, least},
           {{0, 1, wide}, least},
           {{0, -1, wide}, least}}};
}

// Reckoned the same way for both faces at an edge, else the ground shows through between them.
static SoftEdges::Corner Cut(const SoftEdges::Corner& in, const SoftEdges::Corner& out, float part) {
  Vec2 pixel = in.vertex.pixel + (out.vertex.pixel - in.vertex.pixel) * part;
  return {in.seen + (out.seen - in.seen) * part, {{}, pixel, in.vertex.color}};
}

void ScenePicture::AddClipped(const std::array<const Corner*, 4>& corners) {
  std::vector<Corner> kept, left;
  for (const Corner* corner : corners) kept.push_back(*corner);
  for (const auto& [way, distance] : GetLimits()) {
    left.swap(kept);
    kept.clear();
    for (std::size_t i = 0; i < left.size(); ++i) {
      const Corner &a = left[i], &b = left[(i + 1) % left.size()];
      float inA = Dot(a.seen, way) - distance, inB = Dot(b.seen, way) - distance;
      if (inA >= 0) kept.push_back(a);
      if ((inA >= 0) == (inB >= 0)) continue;
      float part = std::max(inA, inB) / std::abs(inA - inB);
      kept.push_back(inA >= 0 ? Cut(a, b, part) : Cut(b, a, part));
    }
  }
  for (Corner& corner : kept) corner.vertex.at = m_view.ToPixels(corner.seen);
  for (std::size_t i = 2; i < kept.size(); ++i)
    m_body->Add(kept[0].vertex, kept[i - 1].vertex, kept[i].vertex);
}

// A line, of which something may be left.
bool ScenePicture::Clip(Corner& from, Corner& to) const {
  for (const auto& [way, distance] : GetLimits()) {
    float inFrom = Dot(from.seen, way) - distance, inTo = Dot(to.seen, way) - distance;
    if (inFrom < 0 && inTo < 0) return false;
    if (inFrom < 0) from = Cut(to, from, inTo / (inTo - inFrom));
    if (inTo < 0) to = Cut(from, to, inFrom / (inFrom - inTo));
  }
  for (Corner* corner : {&from, &to}) corner->vertex.at = m_view.ToPixels(corner->seen);
  return true;
}

void ScenePicture::AddSpot(Vec3 centre, float size, Color color) {
  Vec3 at = m_view.ToCamera(centre);
  if (at.z < m_view.near || !m_view.CanShow(at, size / 2)) return;
  Vec2 middle = m_view.ToPixels(at);
  float radius = size / 2 * m_view.ScaleAt(at.z);
  Pixel inner(color), outer(Color{color.r, color.g, color.b, 0});
  static const auto circle = [] {
    std::array<Vec2, 25> ways;
    for (std::size_t i = 0; i < ways.size(); ++i) {
      float turn = static_cast<float>(i) * 6.2831853f / 24;
      ways[i] = {std::cos(turn), std::sin(turn)};
    }
    return ways;
  }();
  std::size_t step = radius < 20 ? 3 : radius < 60 ? 2 : 1;  // pixels: close up one would count eight sides
  Body& spot = AddItem(at.z).body;
  spot.Add({middle, {}, inner});
  for (std::size_t i = 0; i < circle.size(); i += step) {
    std::uint16_t corner = spot.Add({middle + circle[i] * radius, {}, outer});
    if (i) spot.faces.push_back({0, static_cast<std::uint16_t>(corner - 1), corner, corner});
  }
}

void ScenePicture::Add(const Ref<DrawList>& sign, Vec3 centre, float scale, float behind) {
  Vec3 at = m_view.ToCamera(centre);
  if (at.z < m_view.near || at.z > m_view.far) return;
  float size = scale * m_view.ScaleAt(at.z);
  Item& item = AddItem(at.z + behind);
  item.sign = sign;
  item.placement = {m_view.ToPixels(at), {size, 0}, {0, size}};
}

void ScenePicture::AddBand(const Vec3 (&corners)[4], const Color (&colors)[4], float behind) {
  m_corners.clear();
  float farthest = 0;
  for (int i = 0; i < 4; ++i) {
    Vec3 seen = m_view.ToCamera(corners[i]);
    m_corners.push_back({seen, {m_view.ToPixels(seen), {}, Pixel(colors[i])}});
    farthest = std::max(farthest, seen.z);
  }
  AddItem(farthest + behind);
  AddFace({0, 1, 2, 3}, true, true);
}

void ScenePicture::DrawInto(DrawList& list) {
  BuildMoved();
  // By what comes first, then from the back to the front, then as they were added. An outline lies so far
  // behind its body that it shows round an arm before the chest, but not where the arm's own parts meet.
  constexpr float behind = 0.1f;
  struct Part {
    bool isBody;
    float nearness;
    int item;
    bool isOutline;
    auto operator<=>(const Part&) const = default;
  };
  std::vector<Part> parts;
  parts.reserve(m_now.count);
  for (int i = 0; i < static_cast<int>(m_now.count); ++i) {
    const Item& item = m_now.items[i];
    if (item.body.faces.empty() && !item.sign) continue;
    parts.push_back({!item.isGround, -item.depth, i, false});
    if (!item.outline.faces.empty()) parts.push_back({true, -item.depth - behind, i, true});
  }
  std::sort(parts.begin(), parts.end());
  for (const Part& part : parts) {
    const Item& item = m_now.items[part.item];
    part.isOutline ? list.Add(item.outline) : list.Add(item.body, item.look.picture);
    if (!item.sign) continue;
    list.SetPlacement(item.placement);
    list.Add(item.sign);
    list.SetPlacement({});
  }
}
