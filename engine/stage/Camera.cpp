#include "engine/stage/Camera.h"

#include <algorithm>
#include <numbers>

#include "engine/device/Device.h"
#include "engine/stage/View.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

FIELDS_OF(Camera)
    .Field("orthographic", &Camera::orthographic)
    .Field("size", &Camera::size)
    .Field("fieldOfView", &Camera::fieldOfView)
    .Field("near", &Camera::near)
    .Field("far", &Camera::far)
    .Field("depth", &Camera::depth)
    .Field("mask", &Camera::mask)
    .Field("clear", &Camera::clear)
    .Field("background", &Camera::background)
    .Field("viewport", &Camera::m_viewport)
    .Field("texture", &Camera::m_target);

std::vector<Ref<Camera>> Camera::InOrder() {
  std::vector<Ref<Camera>> all = AllRunning();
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
  return ShowsUI() ? 1u << (Owner()->Layer() & 31) : static_cast<std::uint32_t>(mask);
}

// --- Its part of the screen.

Vec2 Camera::GetTargetSize() const {
  return m_target ? Vec2{m_target->GetWidth() * 1.f, m_target->GetHeight() * 1.f} : Device::ScreenSize();
}

Rect Camera::GetPixelRect() const {
  if (ShowsUI()) return UIRoot::GetArea();
  Vec2 whole = GetTargetSize();
  return {m_viewport.x * whole.x, m_viewport.y * whole.y, m_viewport.width * whole.x,
          m_viewport.height * whole.y};
}

void Camera::SetPixelRect(const Rect& pixels) {
  Vec2 whole = GetTargetSize();
  m_viewport = {pixels.x / whole.x, pixels.y / whole.y, pixels.width / whole.x, pixels.height / whole.y};
}

// --- Between the world and the picture.

View Camera::GetView() const {
  Ref<GameObject> object = Owner();
  Rect pixels = GetPixelRect();
  bool isFlat = orthographic || ShowsUI();
  float halfHeight = ShowsUI()      ? UIRoot::Height / 2
                     : orthographic ? size
                                    : std::tan(fieldOfView / 360 * std::numbers::pi_v<float>);
  return {object->Position(),
          object->Right(),
          object->Up(),
          object->Forward(),
          isFlat,
          pixels.height / 2 / std::max(halfHeight, 1e-4f),
          near,
          far,
          pixels.Centre()};
}

Vec3 Camera::ToCamera(Vec3 point) const {
  return GetView().ToCamera(point);
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
  View view = GetView();
  Vec3 seen = view.ToCamera(point);
  if (!view.orthographic && seen.z == 0) seen.z = 1e-6f;
  Vec2 pixels = view.ToPixels(seen);
  return {pixels.x, pixels.y, seen.z};
}

Vec3 Camera::ScreenToWorld(Vec3 pixels) const {
  View view = GetView();
  Vec2 seen = view.orthographic ? (pixels.XY() - view.centre) * (1 / view.scale)
                                : (pixels.XY() - view.centre) * (pixels.z / view.scale);
  return view.ToWorld({seen.x, seen.y, pixels.z});
}

Ray Camera::RayThrough(Vec2 pixels) const {
  Vec3 from = ScreenToWorld({pixels.x, pixels.y, near}), to = ScreenToWorld({pixels.x, pixels.y, near + 1});
  return {from, (to - from).Normalised()};
}

Vec3 Camera::WorldToViewport(Vec3 point) const {
  Vec3 seen = WorldToScreen(point);
  Rect pixels = GetPixelRect();
  return {(seen.x - pixels.x) / pixels.width, (seen.y - pixels.y) / pixels.height, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 part) const {
  Rect pixels = GetPixelRect();
  return ScreenToWorld({pixels.x + part.x * pixels.width, pixels.y + part.y * pixels.height, part.z});
}

void Camera::CopySettings(const Camera& from) {
  orthographic = from.orthographic;
  size = from.size;
  fieldOfView = from.fieldOfView;
  near = from.near;
  far = from.far;
  depth = from.depth;
  mask = from.mask;
  clear = from.clear;
  background = from.background;
  highRange = from.highRange;
  m_viewport = from.m_viewport;
}
