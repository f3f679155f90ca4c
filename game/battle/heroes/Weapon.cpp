/*
 * Finds the weapon through the first active children under a hand bone, hides it, and takes the
 * part farthest from the hand as its head.
 */
#include "game/battle/heroes/Weapon.h"

#include "engine/stage/MeshRenderer.h"

static Ref<GameObject> ShownIn(const Ref<GameObject>& parent) {
  for (int i = 0; parent && i < parent->ChildCount(); ++i) {
    if (parent->Child(i)->IsActive()) return parent->Child(i);
  }
  return nullptr;
}

Ref<GameObject> HeldWeapon(const GameObject& hero) {
  // Two levels below the bone; a null from either step runs through, as ShownIn accepts it.
  auto held = ShownIn(ShownIn(hero.Find("WeaponBone_R")));
  return held && held->First<MeshRenderer>() ? held : nullptr;
}

void DropWeapons(const GameObject& hero) {
  for (const char* hand : {"WeaponBone_R", "WeaponBone_L"}) {
    auto held = hero.Find(hand);
    if (!held) continue;
    // The objects themselves stay active, and a repeated call changes nothing more.
    for (const Ref<Renderer>& part : held->All<Renderer>()) part->SetEnabled(false);
  }
}

static Vec3 FarthestFrom(Vec3 grip, const std::vector<Ref<GameObject>>& parts) {
  constexpr float more = 0.02f;  // or it could be now one edge of an axe, now the other
  Vec3 farthest = grip;
  for (const auto& part : parts) {
    // After a part at 1.00, one at 1.01 is passed over and one at 1.03 taken.
    if (part && Distance(part->Position(), grip) > Distance(farthest, grip) + more)
      farthest = part->Position();
  }
  return farthest;
}

Vec3 WeaponHead(const GameObject& hero) {
  auto hand = hero.Find("Bip01 R Hand"), chest = hero.Find("Bip01 Spine1"), weapon = HeldWeapon(hero);
  if (!hand || !chest) return hero.Position();
  // The right hand comes first, so the left must be over 0.02 farther out to win.
  if (!weapon) return FarthestFrom(chest->Position(), {hand, hero.Find("Bip01 L Hand")});
  std::vector<Ref<GameObject>> parts;
  for (const Ref<MeshRenderer>& part : weapon->All<MeshRenderer>()) parts.push_back(part->Owner());
  return FarthestFrom(hand->Position(), parts);
}
