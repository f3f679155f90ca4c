// Where a blow throws somebody whom it slays: across the picture, the higher and farther the heavier it is,
// and to where one sees who lies there.
#pragma once

#include "engine/base/Math.h"

class BattleHeroEntity;
class Camera;

// From his place. The weight is up to 1.
Vec3 WayToLanding(const BattleHeroEntity& slain, const BattleHeroEntity& victor, float weight,
                  const Camera& camera);
