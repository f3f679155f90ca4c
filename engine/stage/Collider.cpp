/*
 * Finds what a ray meets first, and tells triggers who began or ceased to touch them. In a late
 * frame a trigger with listeners tests the running colliders, keeps those that touch in m_touching
 * and reports how they differ from the ones before. Raycast goes through the same list, and the UI
 * is handed a function that casts from the main camera.
 */
#include "engine/stage/Collider.h"

#include <algorithm>

#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/ui/UICamera.h"

COMPONENT(Collider).Field("isTrigger", &Collider::isTrigger).Field("centre", &Collider::centre);

void Collider::DropReferences() {
  touched.Clear();
  left.Clear();
  m_touching.clear();
}

void Collider::OnDisabled() {
  Listed::OnDisabled();
  // Nobody is told that they left. Once it runs again, those that still touch count as new.
  m_touching.clear();
}

// From each body's nearest point to the other one, back and forth: it ends where they touch, or where they
// are closest.
bool Collider::Touches(const Collider& other) const {
  Vec3 mine = GetCentre(), others;
  for (int i = 0; i < 12; ++i) {
    others = other.Closest(mine);
    Vec3 next = Closest(others);
    // The other's point is its own nearest one here, so it lies in both.
    if (next == others) return true;
    if (next == mine) return false;
    mine = next;
  }
  return Distance(mine, others) < 0.01f;
}

void Collider::OnLateFrame() {
  if (!isTrigger || (!touched && !left)) return;
  std::vector<Ref<Collider>> before = m_touching, now;
  for (const Ref<Collider>& other : AllRunning()) {
    if (other.Get() != this && Touches(*other)) now.push_back(other);
  }
  // Stored before anybody is told, and the telling uses the local lists: a listener that disables
  // this collider clears m_touching without disturbing the loops.
  m_touching = now;
  auto tell = [](const Callback<Ref<Collider>>& told, auto& these, auto& those) {
    for (const Ref<Collider>& one : these) {
      if (std::find(those.begin(), those.end(), one) == those.end()) told(one);
    }
  };
  tell(left, before, now);
  tell(touched, now, before);
}

std::optional<RayHit> Raycast(const Ray& ray, float maxDistance, std::uint32_t layers) {
  std::optional<RayHit> nearest;
  // With a direction of length 1 the distances are in world units, as maxDistance and the steps of
  // a Hit need.
  Ray straight = {ray.origin, ray.direction.Normalised()};
  for (const Ref<Collider>& collider : Collider::AllRunning()) {
    Ref<GameObject> object = collider->Owner();
    if (!(layers >> (object->Layer() & 31) & 1)) continue;
    float distance = collider->Hit(straight);
    if (distance < 0 || distance > maxDistance || (nearest && nearest->distance <= distance)) continue;
    nearest = RayHit{object, collider, straight.At(distance), distance};
  }
  return nearest;
}

// What a press that meets no widget goes to.
static Ref<GameObject> FindBehindUI(Vec2 pixels) {
  Ref<Camera> camera = Camera::Main();
  if (!camera) return nullptr;
  auto hit = Raycast(camera->RayThrough(pixels), camera->far, camera->GetLayers());
  return hit ? hit->object : nullptr;
}
[[maybe_unused]] static const bool s_isBehindUI = (UICamera::SetBehind(&FindBehindUI), true);
