/*
 * Maps between the world and a part of the screen or a picture, and draws what is seen there into
 * a draw list. GetView builds the mapping afresh from the object's place and the fields, and both
 * the conversions and the drawing go through it. Draw lays down what is behind, then the scene,
 * then glow and dusk, all within one clip; beside a UICamera it draws the UI and the renderers
 * among its panels instead. Rectangles are worked out in pixels, and a placement turns them into
 * the units of the list.
 */
#include "engine/stage/Camera.h"

#include <algorithm>
#include <numbers>

#include "engine/device/Device.h"
#include "engine/stage/Renderer.h"
#include "engine/stage/ScenePicture.h"
#include "engine/ui/PanelPicture.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

FIELDS_OF(Camera)
    .Field("orthographic", &Camera::orthographic)
    .Field("size", &Camera::size)
    .Field("fieldOfView", &Camera::fieldOfView)
    .Field("zoom", &Camera::zoom)
    .Field("afar", &Camera::afar)
    .Field("shift", &Camera::shift)
    .Field("near", &Camera::near)
    .Field("far", &Camera::far)
    .Field("detail", &Camera::detail)
    .Field("depth", &Camera::depth)
    .Field("mask", &Camera::mask)
    .Field("clear", &Camera::clear)
    .Field("background", &Camera::background)
    .Field("skyAbove", &Camera::skyAbove)
    .Field("skyBelow", &Camera::skyBelow)
    .Field("viewport", &Camera::m_viewport)
    .Field("texture", &Camera::m_target);

static constexpr float mostShaken = 20;

Camera::Camera() : m_scene(std::make_unique<ScenePicture>()) {}

Camera::~Camera() = default;

std::vector<Ref<Camera>> Camera::InOrder() {
  std::vector<Ref<Camera>> all = AllRunning();
  // Stable, so cameras of equal depth keep their running order, on which Main relies for the first
  // of them.
  std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a->depth < b->depth; });
  return all;
}

Ref<Camera> Camera::Main() {
  for (const Ref<Camera>& camera : InOrder()) {
    if (!camera->m_target && !camera->ShowsUI()) return camera;
  }
  return nullptr;
}

bool Camera::ShowsUI() const {
  return static_cast<bool>(Owner()->Get<UICamera>());
}

std::uint32_t Camera::GetLayers() const {
  // A UI camera ignores the mask and sees its object's layer alone: layer 5 gives 1 << 5 = 32.
  return ShowsUI() ? 1u << (Owner()->Layer() & 31) : static_cast<std::uint32_t>(mask);
}

// --- Its part of the screen.

Vec2 Camera::GetTargetSize() const {
  return m_target ? Vec2{m_target->GetWidth() * 1.f, m_target->GetHeight() * 1.f} : Device::ScreenSize();
}

Rect Camera::GetPixelRect() const {
  if (ShowsUI()) return UIRoot::GetArea();
  Vec2 whole = GetTargetSize();
  Rect part = {m_viewport.x * whole.x, m_viewport.y * whole.y, m_viewport.width * whole.x,
               m_viewport.height * whole.y};
  return m_target ? part : part.Common(UIRoot::GetArea());  // there are only bars beside that
}

void Camera::SetPixelRect(const Rect& pixels) {
  Vec2 whole = GetTargetSize();
  // Kept as parts of the whole, so the rectangle scales along when the screen's size changes.
  m_viewport = {pixels.x / whole.x, pixels.y / whole.y, pixels.width / whole.x, pixels.height / whole.y};
}

// --- Between the world and the picture.

View Camera::GetView() const {
  Ref<GameObject> object = Owner();
  Rect pixels = GetPixelRect();
  View view;
  view.position = object->Position();
  view.right = object->Right(), view.up = object->Up(), view.forward = object->Forward();
  view.orthographic = orthographic || ShowsUI();
  view.near = near, view.far = far;
  view.detail = m_target ? 4 : detail;  // somebody by himself, at whom one looks closely: twice as many sides
  // The centre moves, so the half size grows by as much to reach the far edge still. At 800 pixels
  // and a shift of 0.25 the centre goes from 400 to 600 and the half size from 400 to 600, which
  // ends at 0 again.
  Vec2 aside = {shift.x * pixels.width, shift.y * pixels.height};
  view.centre = pixels.Centre() + aside;
  // Room for the largest shake, whatever the present one is. At 0.5 UI units a pixel, 20 / 0.5 =
  // 40 more pixels on each side.
  float shaken = shake == Vec2() ? 0 : mostShaken / UIRoot::GetPixelSizeAdjustment();
  view.halfSize = {pixels.width / 2 + std::abs(aside.x) + shaken,
                   pixels.height / 2 + std::abs(aside.y) + shaken};
  // Dividing by 360 instead of 180 halves the angle: 60 degrees give tan(30) = 0.577, the half
  // height seen at distance 1. The scale below is then pixels per unit at that distance, or at any
  // distance when orthographic.
  float halfHeight = orthographic ? size : std::tan(fieldOfView / 360 * std::numbers::pi_v<float>) / zoom;
  if (ShowsUI()) {  // whose widgets lie in the camera's own plane
    view.near = -far;
    halfHeight = UIRoot::Height / 2;
  }
  view.scale = pixels.height / 2 / std::max(halfHeight, 1e-4f);
  // Moves back along the line of sight, so the middle still meets the ground at y = 0 in the same
  // point. From height 10 with forward.y = -0.5 and afar 3 it goes back 40, to height 30; the
  // distance grows from 20 to 60, and three times the scale makes up for it. Without a downward
  // look there is no such point ahead.
  if (afar > 1 && view.forward.y < 0) {
    view.position = view.position + view.forward * (view.position.y / view.forward.y * (afar - 1));
    view.scale *= afar, view.far *= afar;
  }
  return view;
}

Vec3 Camera::ToCamera(Vec3 point) const {
  return GetView().ToCamera(point);
}

Bounds Camera::BoundsOnScreen(std::span<const Vec3> points) const {
  View view = GetView();
  // Needs at least one point. The box starts at the first, as an empty one at zero would take in
  // the screen's corner.
  Vec3 first = view.ToScreen(points[0]);
  Bounds all = {first, first};
  for (Vec3 point : points) all.Include(view.ToScreen(point));
  return all;
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
  return GetView().ToScreen(point);
}

Vec3 Camera::ScreenToWorld(Vec3 pixels) const {
  View view = GetView();
  // In perspective a pixel covers more the farther away it lies: at scale 500 and z = 10, 100
  // pixels from the centre are 100 * 10 / 500 = 2 units.
  Vec2 seen = view.orthographic ? (pixels.XY() - view.centre) * (1 / view.scale)
                                : (pixels.XY() - view.centre) * (pixels.z / view.scale);
  return view.ToWorld({seen.x, seen.y, pixels.z});
}

Ray Camera::RayThrough(Vec2 pixels) const {
  // Two depths on the same pixel give the direction for both kinds of view: parallel rays when
  // orthographic, spreading ones otherwise. The ray starts at the near distance, not at the
  // camera.
  Vec3 from = ScreenToWorld({pixels.x, pixels.y, near}), to = ScreenToWorld({pixels.x, pixels.y, near + 1});
  return {from, (to - from).Normalised()};
}

Vec3 Camera::WorldToViewport(Vec3 point) const {
  Vec3 seen = WorldToScreen(point);
  Rect pixels = GetPixelRect();
  return {(seen.x - pixels.x) / pixels.width, (seen.y - pixels.y) / pixels.height, seen.z};
}

void Camera::CopySettings(const Camera& from) {
  orthographic = from.orthographic;
  size = from.size;
  fieldOfView = from.fieldOfView;
  zoom = from.zoom;
  afar = from.afar;
  shift = from.shift;
  near = from.near;
  far = from.far;
  detail = from.detail;
  depth = from.depth;
  mask = from.mask;
  clear = from.clear;
  background = from.background;
  skyAbove = from.skyAbove;
  skyBelow = from.skyBelow;
  highRange = from.highRange;
  m_viewport = from.m_viewport;
}

// --- What it sees.

// From what is above to the haze at the horizon.
static void DrawSky(DrawList& list, const View& view, const Rect& area, const Placement& placement,
                    Pixel above, Pixel below) {
  Vec3 ahead = view.forward;
  ahead.y = 0;
  Vec3 far = view.ToCamera(view.position + ahead.Normalised() * 1000);
  // Without a horizon in front, it is put at the lower edge and the blend fills the whole area.
  float horizon = view.orthographic || far.z <= 0 ? area.y : (placement * view.ToPixels(far)).y;
  horizon = Clamp(horizon, area.y, area.Top());
  auto add = [&](float low, float high, Pixel lower, Pixel upper) {
    Body body;
    body.Add({{area.x, high}, {}, upper}, {{area.Right(), high}, {}, upper}, {{area.Right(), low}, {}, lower},
             {{area.x, low}, {}, lower});
    list.Add(body);
  };
  // The blend spans at least 0.6 of the height, so a high horizon doesn't squeeze it. What reaches
  // beyond the top is cut by the clip that Draw has set.
  add(horizon, std::max(area.Top(), horizon + area.height * 0.6f), below, above);
  add(area.y, horizon, below, below);
}

static bool IsDrawn(const Ref<Renderer>& renderer, const Ref<Camera>& camera, std::uint32_t layers) {
  if (!renderer || !(layers >> (renderer->Owner()->Layer() & 31) & 1)) return false;
  if (renderer->drawing) renderer->Guard("drawing", [&] { renderer->drawing(camera); });
  // Asked again, because the drawing hook may have destroyed or stopped the renderer.
  return renderer && renderer->IsRunning();
}

static void DrawScene(DrawList& list, const Ref<Camera>& camera, const View& view, std::uint32_t layers,
                      ScenePicture& picture) {
  picture.Begin(view);
  for (const Ref<Renderer>& renderer : Renderer::AllRunning()) {
    if (!IsDrawn(renderer, camera, layers)) continue;
    picture.Begin(*renderer);
    renderer->Draw(picture);
  }
  list.Clear();
  picture.DrawInto(list);
}

// Light that falls in from the upper left, and edges that lie in the shade.
static void DrawGlow(DrawList& list, const Rect& area) {
  Vec2 sun = {area.x + area.width * 0.2f, area.Top()}, centre = area.Centre();
  Body glow;
  constexpr int rays = 8;
  for (int i = 0; i < rays; ++i) {
    // Points on half an ellipse below the sun: ray 0 lies to its left, 4 straight below and 8 to
    // its right. Neighbours share a point, so the fan has no gaps.
    auto way = [&](int ray) {
      float turn = ray * 3.14159265f / rays;
      return sun - Vec2{std::cos(turn) * area.width * 0.55f, std::sin(turn) * area.height * 0.85f};
    };
    Pixel far(255, 240, 200, 0);
    glow.Add({sun, {}, {255, 240, 200, 110}}, {way(i), {}, far}, {way(i + 1), {}, far});
  }
  Vec2 inner = {area.width * 0.3f, area.height * 0.24f};
  const Vec2 outside[] = {
      {area.x, area.y}, {area.Right(), area.y}, {area.Right(), area.Top()}, {area.x, area.Top()}};
  const Vec2 inside[] = {centre - inner, centre + Vec2{inner.x, -inner.y}, centre + inner,
                         centre + Vec2{-inner.x, inner.y}};
  Pixel dark(20, 10, 30, 64), clear(20, 10, 30, 0);
  // Four strips from the edges to an inner rectangle, 0.6 of the width by 0.48 of the height,
  // which stays clear. Both sets of corners run the same way round, so equal indices belong
  // together.
  for (int i = 0; i < 4; ++i) {
    int next = (i + 1) % 4;
    glow.Add({outside[i], {}, dark}, {outside[next], {}, dark}, {inside[next], {}, clear},
             {inside[i], {}, clear});
  }
  list.Add(glow);
}

// Sparks and the like belong to their panels: windows lie over those of the screen behind them.
static void DrawAmongPanels(DrawList& list, const Ref<Camera>& camera, const View& view, std::uint32_t layers,
                            const Placement& placement) {
  static ScenePicture picture;
  static std::vector<Ref<DrawList>> filled;
  // A panel that gets nothing this time would otherwise go on showing what the last call gave it.
  for (const Ref<DrawList>& old : filled) old->Clear();
  filled.clear();
  std::vector<std::pair<Ref<DrawList>, Ref<Renderer>>> drawn;
  for (const Ref<Renderer>& renderer : Renderer::AllRunning()) {
    if (IsDrawn(renderer, camera, layers))
      drawn.emplace_back(PanelPicture::SceneOver(renderer->Owner()), renderer);
  }
  // The order of addresses means nothing; it only brings the renderers of one panel together. The
  // stable sort keeps their own order within it, and those without a panel go straight into the
  // camera's list.
  auto byPanel = [](const auto& a, const auto& b) { return a.first.Raw() < b.first.Raw(); };
  std::stable_sort(drawn.begin(), drawn.end(), byPanel);
  for (std::size_t i = 0; i < drawn.size();) {
    Ref<DrawList> panel = drawn[i].first;
    picture.Begin(view);
    for (; i < drawn.size() && drawn[i].first == panel; ++i) {
      picture.Begin(*drawn[i].second);
      drawn[i].second->Draw(picture);
    }
    auto scene = New<DrawList>();
    picture.DrawInto(*scene);
    DrawList& below = panel ? *panel : list;
    below.SetPlacement(placement);
    below.Add(scene);
    if (panel) filled.push_back(panel);
  }
}

Ref<DrawList> Camera::Keep() {
  Draw();
  // The list given away has taken in the old scene list, which the next Draw would clear and fill
  // anew.
  m_sceneList = New<DrawList>();
  return std::exchange(m_list, New<DrawList>());
}

const Ref<DrawList>& Camera::Draw() {
  // After Hold(true) the next call still draws and moves on to Last; later calls return that
  // picture untouched.
  if (m_hold == Holding::Last) return m_list;
  if (m_hold == Holding::Next) m_hold = Holding::Last;
  m_list->Clear();
  Placement placement;
  // For a picture, pixels count from its middle: a width of 256 runs from -128 to 128. On the
  // screen the middle of the UI's area becomes 0 and pixels turn into UI units.
  if (m_target) {
    placement.origin = GetTargetSize() * -0.5f;
  } else {
    float scale = UIRoot::GetPixelSizeAdjustment();
    placement = {UIRoot::GetArea().Centre() * -scale, {scale, 0}, {0, scale}};
  }
  Rect area = placement.BoxOf(GetPixelRect());
  m_list->PushClip(area);
  Ref<UICamera> ui = Owner()->Get<UICamera>();
  if (ui) {
    m_list->Add(ui->Draw());
    DrawAmongPanels(*m_list, this, GetView(), GetLayers(), placement);
    m_list->PopClip();
    return m_list;
  }
  // A backdrop wins over the clear setting. With Nothing, no ground is laid and cameras of lower
  // depth show through.
  if (backdrop) {
    m_list->Add(backdrop);
  } else if (clear == CameraClear::Color) {
    m_list->Add(area, background);
  } else if (clear == CameraClear::Sky) {
    DrawSky(*m_list, GetView(), area, placement, Pixel(skyAbove), Pixel(skyBelow));
  }
  DrawScene(*m_sceneList, this, GetView(), GetLayers(), *m_scene);
  // Added only now, so the scene moves while the clip, the sky and the backdrop stay in place.
  placement.origin = placement.origin + shake;
  m_list->SetPlacement(placement);
  m_list->Add(m_sceneList);
  // The area is already in the list's units, so glow and dusk must not be placed a second time.
  m_list->SetPlacement({});
  if (glows) DrawGlow(*m_list, area);
  if (dusk > 0) m_list->Add(area, {0, 0, 0, dusk});
  m_list->PopClip();
  return m_list;
}
