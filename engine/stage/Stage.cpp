#include "engine/stage/Stage.h"

#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Renderer.h"
#include "engine/stage/ScenePicture.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

Ref<Screen>& TheScreen() {
  static Ref<Screen> screen;
  return screen;
}

// From the blue above to the haze at the horizon.
void DrawSky(DrawList& list, const View& view, const Rect& area, const Placement& placement) {
  Vec3 ahead = view.forward;
  ahead.y = 0;
  Vec3 far = view.ToCamera(view.position + ahead.Normalised() * 1000);
  float horizon = view.orthographic || far.z <= 0 ? area.y : (placement * view.ToPixels(far)).y;
  horizon = Clamp(horizon, area.y, area.Top());
  Pixel blue(Color{0.3f, 0.55f, 0.85f, 1}), haze(Color{0.87f, 0.93f, 0.96f, 1});
  auto add = [&](float low, float high, Pixel lower, Pixel upper) {
    Vertex a = {{area.x, high}, {}, upper}, b = {{area.Right(), high}, {}, upper};
    Vertex c = {{area.Right(), low}, {}, lower}, d = {{area.x, low}, {}, lower};
    list.AddTriangles({a, b, c, a, c, d});
  };
  add(horizon, std::max(area.Top(), horizon + area.height * 0.6f), haze, blue);
  add(area.y, horizon, haze, haze);
}

void DrawScene(DrawList& list, const Ref<Camera>& camera, const Placement& placement) {
  ScenePicture picture(camera->GetView());
  std::uint32_t mask = camera->GetLayers();
  for (const Ref<Renderer>& renderer : Renderer::AllRunning()) {
    if (!renderer || !(mask >> (renderer->Owner()->Layer() & 31) & 1)) continue;
    if (renderer->drawing) renderer->Guard("drawing", [&] { renderer->drawing(camera); });
    if (renderer && renderer->IsRunning()) renderer->Draw(picture);
  }
  picture.DrawInto(list, placement);
}

}  // namespace

Ref<DrawList> Stage::Draw(const Ref<Camera>& camera) {
  auto list = New<DrawList>();
  Ref<Picture> target = camera->GetTargetTexture();
  Placement placement;
  if (target) {
    placement.origin = {target->GetWidth() / -2.f, target->GetHeight() / -2.f};
  } else {
    float scale = UIRoot::GetPixelSizeAdjustment();
    placement = {UIRoot::GetArea().Centre() * -scale, {scale, 0}, {0, scale}};
  }
  Rect area = placement.BoxOf(camera->GetPixelRect());
  list->PushClip(area);
  Ref<UICamera> ui = camera->Owner()->Get<UICamera>();
  if (ui) {
    list->Add(ui->Draw());
  } else if (camera->clear == CameraClear::Color) {
    list->Add(area, camera->background);
  } else if (camera->clear == CameraClear::Sky) {
    DrawSky(*list, camera->GetView(), area, placement);
  }
  DrawScene(*list, camera, placement);
  list->PopClip();
  return list;
}

Ref<DrawList> Stage::Draw() {
  auto whole = New<DrawList>();
  for (const Ref<Camera>& camera : Camera::InOrder()) {
    Ref<DrawList> seen = Draw(camera);
    if (!camera->GetTargetTexture()) {
      whole->Add(seen);
    } else if (TheScreen()) {
      TheScreen()->RenderInto(camera->GetTargetTexture(), seen);
    }
  }
  Ref<UICamera> ui = UICamera::Main();
  if (ui && !ui->Owner()->Get<Camera>()) whole->Add(ui->Draw());
  return whole;
}

void Stage::ShowOn(const Ref<Screen>& screen) {
  TheScreen() = screen;
  static bool isShowing = false;
  if (std::exchange(isShowing, true)) return;
  World::On(Phase::Draw, [] {
    if (TheScreen() && TheScreen()->HasWindow()) TheScreen()->Show(Draw());
  });
}

void Stage::Save(const Text& path) {
  Vec2 size = Device::ScreenSize();
  if (!TheScreen()) ShowOn(Screen::Headless(static_cast<int>(size.x), static_cast<int>(size.y)));
  TheScreen()->Show(Draw());
  TheScreen()->Save(path);
}
