#include "game/scene/BodyOnScreen.h"

#include <cmath>

#include "engine/stage/Camera.h"
#include "engine/ui/UICamera.h"

Rect BodyOnScreen(const Ref<Camera>& scene, Vec3 feet, float height) {
  constexpr Vec3 shoulder = {0.5f, 0, 0};
  auto screen = UICamera::Main();
  if (!scene || !screen || scene->ToCamera(feet).z < scene->near) return {};
  auto seen = [&](Vec3 point) { return screen->ToWorld(scene->WorldToScreen(point).XY()); };
  Vec3 foot = seen(feet);
  float half = std::abs(seen(feet + shoulder).x - foot.x);
  return {foot.x - half, foot.y, 2 * half, seen(feet + Vec3{0, height, 0}).y - foot.y};
}
