/*
 * Finds where a slain hero comes to lie by trying places on a grid around him. The ideal place
 * lies straight to the side, away from the victor; WayToLanding takes the one nearest to it that
 * is inside the picture and not hidden behind another hero.
 */
#include "game/battle/heroes/Landing.h"

#include <algorithm>
#include <cmath>

#include "engine/stage/Camera.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"

namespace {

bool IsInPicture(Vec3 place, const Camera& camera) {
  constexpr float edge = 0.1f;
  Vec3 seen = camera.WorldToViewport(place);
  // Leaves a tenth of the picture free at each border.
  return std::min(seen.x, seen.y) > edge && std::max(seen.x, seen.y) < 1 - edge;
}

// So far beside and behind somebody one can't see who lies there.
struct Shade {
  float aside, behind;
};
Shade ShadeOf(const BattleHeroEntity& hero) {
  constexpr Shade usual = {1.5f, 5.2f}, boss = {3.3f, 10}, weapon = {1.4f, 5.2f}, none = {};
  // A dead hero without a weapon in the ground has a shade of zero width, which hides nothing.
  if (hero.GetIsDead()) return hero.HasLeftWeapon() ? weapon : none;
  return hero.m_isBoss ? boss : usual;
}

}  // namespace

Vec3 WayToLanding(const BattleHeroEntity& slain, const BattleHeroEntity& victor, float weight,
                  const Camera& camera) {
  constexpr float near = 1.8f, far = 3.4f, low = 0.4f, high = 1.2f, before = 1.1f;
  constexpr float head = 0.4f;  // lies to the right
  constexpr int steps = 8;
  auto isHidden = [&](Vec3 place) {
    // Tests the place of the head, not that of the feet.
    Vec3 there = camera.ToCamera(place) + Vec3{head, 0, 0};
    for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
      auto other = hero->GetHeroEntity();
      if (id == slain.m_heroID || id == victor.m_heroID) continue;
      Vec3 seen =
          camera.ToCamera(other->HasLeftWeapon() ? other->GetGameObject()->Position() : other->GetPosition());
      Shade shade = ShadeOf(*other);
      // Follows the line of sight past the other hero to the depth of the place: one at x 1 and
      // depth 5 covers x 2 at depth 10. Places up to 1.1 in front of him count as hidden too.
      float aside = std::abs(there.x - seen.x * there.z / seen.z), behind = there.z - seen.z;
      if (aside < shade.aside && behind > -before && behind < shade.behind) return true;
    }
    return false;
  };
  // The direction nearer is right turned by 90 degrees on the ground. It is taken before right may
  // be reversed, so it doesn't turn with it.
  Vec3 home = slain.GetPosition(), right = camera.Owner()->Right(), nearer = {right.z, 0, -right.x}, way;
  if (camera.ToCamera(home).x < camera.ToCamera(victor.GetPosition()).x) right = -right;
  // A weight of 0.5 gives a distance of 2.6. Twice that is more than any grid place can miss the
  // ideal by, so the first visible one is accepted.
  float longest = Lerp(near, far, weight), missed = longest * 2;
  for (int i = -1; i <= steps; ++i) {
    for (int j = -1; j < steps; ++j) {
      Vec3 there = (right * static_cast<float>(i) + nearer * static_cast<float>(j)) * (longest / steps);
      float away = Distance(there, right * longest);
      if (away < missed && IsInPicture(home + there, camera) && !isHidden(home + there))
        way = there, missed = away;
    }
  }
  // The search runs on the ground, and the height comes on top: 0.4 at weight 0 and 1.2 at weight
  // 1.
  return way + Vec3{0, Lerp(low, high, weight), 0};
}
