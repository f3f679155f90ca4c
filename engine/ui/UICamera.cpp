/*
 * Keeps the enabled cameras in the order they were enabled, and converts between pixels and UI
 * units.
 */
#include "engine/ui/UICamera.h"

#include "engine/ui/PanelPicture.h"
#include "engine/ui/UIRoot.h"

FIELDS_OF(UICamera).Field("takesInput", &UICamera::m_takesInput);

// Plain pointers, which keep no camera alive: OnDisabled has to take each one out again.
static std::vector<UICamera*> s_cameras;

void UICamera::OnEnabled() {
  s_cameras.push_back(this);
}

void UICamera::OnDisabled() {
  std::erase(s_cameras, this);
}

static Ref<UICamera> FirstRunning(const std::function<bool(UICamera&)>& fits) {
  for (UICamera* camera : s_cameras) {
    if (!camera->IsGone() && fits(*camera)) return camera;
  }
  return nullptr;
}

Ref<UICamera> UICamera::Main() {
  return FirstRunning([](UICamera&) { return true; });
}

Ref<GameObject> UICamera::ScreenOf(const Ref<GameObject>& object) {
  Ref<GameObject> screen = object;
  // Stops right below the nearest camera's object; with no camera above, it ends at the root.
  for (Ref<GameObject> above = object->Parent(); above && !above->Get<UICamera>(); above = above->Parent()) {
    screen = above;
  }
  return screen;
}

Ref<DrawList> UICamera::Draw() const {
  return PanelPicture::DrawAll(Owner());
}

Vec3 UICamera::ToWorld(Vec2 pixels) const {
  // In an area 1080 pixels high, 300 pixels right of the centre are 300 * 720 / 1080 = 200 units.
  Vec2 units = (pixels - UIRoot::GetArea().Centre()) * UIRoot::GetPixelSizeAdjustment();
  return Owner()->Position() + Vec3{units.x, units.y, 0};
}

Vec2 UICamera::ToScreen(Vec3 worldPoint) const {
  Vec2 units = (worldPoint - Owner()->Position()).XY();
  return UIRoot::GetArea().Centre() + units * (1 / UIRoot::GetPixelSizeAdjustment());
}
