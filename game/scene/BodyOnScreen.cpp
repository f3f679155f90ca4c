/*
 * Projects points of a body through the scene's camera and then into the plane of the UI, and puts
 * a rectangle around them. One version assumes a figure of fixed size above the feet, the other
 * measures the object's meshes.
 */
#include "game/scene/BodyOnScreen.h"

#include <cmath>

#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/ui/UICamera.h"

Rect BodyOnScreen(const Ref<Camera>& scene, Vec3 feet) {
  constexpr Vec3 shoulder = {0.5f, 0, 0}, hat = {0, 2.1f, 0};
  auto screen = UICamera::Main();
  if (!scene || !screen || scene->ToCamera(feet).z < scene->near) return {};
  auto seen = [&](Vec3 point) { return screen->ToWorld(scene->WorldToScreen(point).XY()); };
  Vec3 foot = seen(feet);
  // The shoulder gives half the width: with the foot at 3 and the shoulder at 3.2, the rectangle
  // starts at 2.8 and is 0.4 wide.
  float half = std::abs(seen(feet + shoulder).x - foot.x);
  return {foot.x - half, foot.y, 2 * half, seen(feet + hat).y - foot.y};
}

Rect BodyOnScreen(const Ref<Camera>& scene, const Ref<GameObject>& body) {
  constexpr Vec3 shoulder = {0.45f, 0, 0}, crown = {0, 0.33f, 0};
  auto screen = UICamera::Main();
  Vec3 foot = body->Position();
  if (!scene || !screen || scene->ToCamera(foot).z < scene->near) return {};
  auto seen = [&](Vec3 point) { return screen->ToWorld(scene->WorldToScreen(point).XY()); };
  // Starts as a single point at the feet and grows with each point included.
  Bounds area = {seen(foot), seen(foot)};
  if (auto brow = body->Find("HEAD")) {
    for (Vec3 end : {foot - shoulder, foot + shoulder, brow->Position() + crown}) area.Include(seen(end));
  }
  for (const Ref<MeshRenderer>& part : body->All<MeshRenderer>(true)) {
    for (Vec3 corner : part->GetCorners()) area.Include(seen(corner));
  }
  return {area.min.x, area.min.y, area.Size().x, area.Size().y};
}
