/*
 * Copies the weapon a hero holds into his grave, in place of the sword that stands there.
 * PlantWeapon first turns the copy, then sinks it and last sets the name above it; each step
 * measures the bounds that the step before left, so the order matters.
 */
#include "game/battle/heroes/Grave.h"

#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/heroes/Weapon.h"

namespace {

Bounds AreaOf(const Ref<GameObject>& weapon) {
  // Starts as a point at the weapon's own position, so a weapon without renderers has size zero.
  Bounds area{weapon->Position(), weapon->Position()};
  for (const Ref<MeshRenderer>& part : weapon->All<MeshRenderer>()) {
    area.Include(part->GetBounds().min);
    area.Include(part->GetBounds().max);
  }
  return area;
}

// As one sees it.
float WidthOf(const Ref<GameObject>& weapon) {
  Vec3 size = AreaOf(weapon).max - AreaOf(weapon).min;
  Vec3 right = Camera::Main() ? Camera::Main()->Owner()->Right() : Vec3{1, 0, 0};
  // The horizontal size along the camera's right. A size of 2 in x and 0.5 in z gives 2 for a
  // right of {1, 0, 0}, and 1.6 for {0.6, 0, 0.8}.
  return std::abs(size.x * right.x) + std::abs(size.z * right.z);
}

}  // namespace

// A long one stands with its point upwards, a blade that is held by its grip points downwards. Each shows its
// broad side.
void PlantWeapon(const Ref<GameObject>& hero, const Ref<GameObject>& grave) {
  constexpr float deep = 0.12f, underName = 0.35f, small = 0.7f;
  auto held = HeldWeapon(*hero), place = grave->Find("Weapon");
  // Without a weapon, or with one whose diagonal is below 0.7, the common sword stays.
  if (!held || !place || (AreaOf(held).max - AreaOf(held).min).Length() < small) return;
  place->Find("Sword")->SetActive(false);
  auto weapon = Instantiate(held, place);
  weapon->SetLocalPosition({});
  for (const char* part : {"Curve", "Prongs"}) {  // gestures turn them
    if (auto moved = weapon->Find(part)) moved->SetLocalEuler({});
  }
  float upsideDown = weapon->ChildByPath("Grip") && weapon->ChildByPath("Blade") ? 180 : 0;
  weapon->SetLocalEuler({0, 90, upsideDown});
  float turned = WidthOf(weapon);
  weapon->SetLocalEuler({0, 0, upsideDown});
  // The weapon is now at 0 degrees and goes back to 90 only if it looked wider there.
  if (turned > WidthOf(weapon)) weapon->SetLocalEuler({0, 90, upsideDown});
  float ground = grave->Position().y - deep;
  // Moves the lowest point to 0.12 below the grave: with the grave at 0 and that point at -0.5,
  // the weapon rises by 0.38.
  weapon->SetPosition(weapon->Position() + Vec3{0, ground - AreaOf(weapon).min.y, 0});
  if (auto name = grave->Find("Name"))
    name->SetLocalPosition({0, AreaOf(weapon).max.y - grave->Position().y + underName, 0});
}
