/*
 * Centres the camera's viewport on the screen at the kept aspect, and checks each frame whether
 * the screen or the viewport's size has moved away from that. Starting applies the default aspect
 * once, registers for the effect event and reads the glow setting; the event later repeats only
 * that reading.
 */
#include "game/scene/camera/CameraAdapter.h"

#include "engine/device/Device.h"
#include "engine/stage/Camera.h"
#include "game/config/PreserveSetting.h"
#include "game/core/Bus.h"
#include "game/core/VornCore.h"

FIELDS_OF(CameraAdapter)
    .Field("UseUIRootDefaultAspect", &CameraAdapter::UseUIRootDefaultAspect)
    .Field("aspect", &CameraAdapter::m_aspect);

// The part of the screen's width and height that a picture of that aspect can fill.
static Vec2 Fit(float aspect, Vec2 screen) {
  float wide = screen.x / screen.y / aspect;
  // A 4:3 screen under 16:9 gives wide = 0.75: full width and 0.75 of the height, which
  // RefreshCameraRect centres with bars of 0.125 above and below.
  return wide > 1 ? Vec2{1 / wide, 1} : Vec2{1, wide};
}

void CameraAdapter::SetAspect(float aspect) {
  // Zero or less keeps the old aspect, but the viewport is still set again.
  if (aspect > 0) m_aspect = aspect;
  RefreshCameraRect();
}

void CameraAdapter::Initiate() {
  // The flag is set even when the default is switched off, so a later Initiate can't override an
  // aspect set in between.
  if (!std::exchange(m_defaultApplied, true)) ResetRefreshCameraRect();
}

void CameraAdapter::ResetRefreshCameraRect() {
  if (UseUIRootDefaultAspect) SetAspect(designAspect);
}

void CameraAdapter::RefreshCameraRect() {
  auto camera = Owner()->Get<Camera>();
  if (!camera || m_aspect <= 0) return;
  m_screen = Device::ScreenSize();
  Vec2 part = Fit(m_aspect, m_screen);
  camera->SetViewport({(1 - part.x) / 2, (1 - part.y) / 2, part.x, part.y});
}

void CameraAdapter::OnStart() {
  Initiate();
  if (auto bus = Bus()) bus->RegisterHandler(this, {EventMainType::ChangeCameraEffect});
  // The setting is read once by hand, without waiting for an event; the handler ignores its
  // argument, so null will do.
  HandleMessage(nullptr);
}

// The event hardly ever comes, so that the bus would keep all cameras there were.
void CameraAdapter::OnDestroyed() {
  if (auto bus = Bus()) bus->UnregisterHandler(this);
}

bool CameraAdapter::HandleMessage(Ref<GameEvent>) {
  if (auto camera = Owner()->Get<Camera>())
    camera->glows = PreserveSetting::GetInstance()->OpenCameraEffect();
  return true;
}

void CameraAdapter::OnFrame() {
  constexpr float tolerance = 0.05f;  // others may place the picture a little differently
  auto camera = Owner()->Get<Camera>();
  if (!camera || m_aspect <= 0) return;
  Vec2 off = camera->GetViewport().Size() - Fit(m_aspect, Device::ScreenSize());
  if (!(m_screen == Device::ScreenSize()) || std::abs(off.x) > tolerance || std::abs(off.y) > tolerance) {
    RefreshCameraRect();
  }
}

void CameraAdapter::ChangeCameraEffectEvent() {
  if (auto bus = Bus()) bus->SendEvent(New<GameEvent>(EventMainType::ChangeCameraEffect, nullptr));
}
