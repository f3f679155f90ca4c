/*
 * Measures how much of the screen a standing figure takes up, as one rectangle in the UI's plane.
 * A list of world points, feet first, goes to BoxOnScreen, which boxes their pixels and carries
 * the box over to the UI. The points come either from the feet and fixed sizes or from what the
 * body wears at the moment. PeopleOnScreen does the latter for the parent of each visible face.
 */
#include "game/scene/plates/BodyOnScreen.h"

#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/SkinnedRenderer.h"
#include "engine/ui/UICamera.h"

std::vector<Vec3> EndsOfBody(Vec3 feet) {
  constexpr Vec3 hand = {0.58f, 0, 0}, hat = {0, 2.1f, 0};
  return {feet, feet - hand, feet + hand, feet + hat};
}

Rect BoxOnScreen(const Ref<Camera>& scene, std::span<const Vec3> ends) {
  auto screen = UICamera::Main();
  // Only the first point is held against the near plane, so the list must not be empty and has to
  // begin with the feet.
  if (!scene || !screen || scene->ToCamera(ends[0]).z < scene->near) return {};
  Bounds pixels = scene->BoundsOnScreen(ends);
  Vec3 low = screen->ToWorld(pixels.min.XY()), high = screen->ToWorld(pixels.max.XY());
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect BodyOnScreen(const Ref<Camera>& scene, Vec3 feet) {
  return BoxOnScreen(scene, EndsOfBody(feet));
}

Rect BodyOnScreen(const Ref<Camera>& scene, const Ref<GameObject>& body) {
  constexpr Vec3 shoulder = {0.45f, 0, 0}, crown = {0, 0.33f, 0};
  Vec3 foot = body->Position();
  std::vector<Vec3> ends = {foot};
  if (auto brow = body->Find("HEAD"))
    ends.insert(ends.end(), {foot - shoulder, foot + shoulder, brow->Position() + crown});
  for (const Ref<SkinnedRenderer>& hair : body->All<SkinnedRenderer>()) {  // which may rise above the crown
    // Hair lends its height alone: with the foot's x and z, long strands don't widen the
    // rectangle.
    if (hair->Owner()->Name().EndsWith("_Hair")) ends.push_back({foot.x, hair->GetBounds().max.y, foot.z});
  }
  for (const Ref<MeshRenderer>& part : body->All<MeshRenderer>(true)) {
    if (part->isGlow) continue;  // light round a lamp
    auto corners = part->GetCorners();
    ends.insert(ends.end(), corners.begin(), corners.end());
  }
  return BoxOnScreen(scene, ends);
}

std::vector<Rect> PeopleOnScreen() {
  std::vector<Rect> people;
  auto scene = Camera::Main();
  if (!scene) return people;
  for (const Ref<Renderer>& part : Renderer::AllRunning()) {
    auto object = part->Owner();
    // The shift binds tighter than &, so this picks the layer's bit out of the camera's mask:
    // layer 3 asks for the bit worth 8.
    bool isSeen = part->alpha > 0 && (scene->GetLayers() >> object->Layer() & 1);
    if (isSeen && object->Name().EndsWith("_Face")) people.push_back(BodyOnScreen(scene, object->Parent()));
  }
  return people;
}
