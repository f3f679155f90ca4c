/*
 * Collects what the cameras draw into one list and shows it on a single screen that all functions
 * here share. Cameras with a target texture are painted into it on the way instead, in their turn
 * among the others.
 */
#include "engine/stage/Stage.h"

#include "engine/device/Device.h"
#include "engine/draw/Painter.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/UICamera.h"

// Pictures can be drawn without one that is shown.
static Ref<Screen>& TheScreen() {
  static Ref<Screen> screen;
  Vec2 size = Device::ScreenSize();
  if (!screen) screen = Screen::Headless(static_cast<int>(size.x), static_cast<int>(size.y));
  return screen;
}

Ref<DrawList> Stage::Draw() {
  auto whole = New<DrawList>();
  for (const Ref<Camera>& camera : Camera::InOrder()) {
    // A camera with a target adds nothing to the whole picture.
    camera->GetTargetTexture() ? Render(camera) : whole->Add(camera->Draw());
  }
  Ref<UICamera> ui = UICamera::Main();
  if (ui && !ui->Owner()->Get<Camera>()) whole->Add(ui->Draw());
  return whole;
}

void Stage::Render(const Ref<Camera>& camera) {
  if (Ref<Picture> target = camera->GetTargetTexture()) Painter::Show(camera->Draw(), target);
}

void Stage::ShowOn(const Ref<Screen>& screen) {
  TheScreen() = screen;
  // The callback asks TheScreen() whenever it runs, so it keeps no screen of its own.
  if (screen->HasWindow()) World::On(Phase::Draw, [] { TheScreen()->Show(Draw()); });
}

Ref<Picture> Stage::Paint() {
  TheScreen()->Show(Draw());
  return TheScreen()->Paint();
}
