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

void DrawGround(DrawList& list, const Camera& camera, const Rect& area) {
  if (camera.clear == CameraClear::Color) list.Add(area, camera.background);
  if (camera.clear != CameraClear::Sky) return;
  Pixel top(Color{0.36f, 0.6f, 0.86f, 1}), horizon(Color{0.86f, 0.92f, 0.96f, 1});
  Vertex corners[] = {{{area.x, area.Top()}, {}, top},
                      {{area.Right(), area.Top()}, {}, top},
                      {{area.Right(), area.y}, {}, horizon},
                      {{area.x, area.y}, {}, horizon}};
  list.AddTriangles({corners[0], corners[1], corners[2], corners[0], corners[2], corners[3]});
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
  } else {
    DrawGround(*list, *camera, area);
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
