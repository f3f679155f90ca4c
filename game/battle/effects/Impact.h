// Impact: what one feels of a blow, the more of it the more that it costs: who is struck is thrown back, and
// once he flies all stands still for a moment. A heavy one shakes the picture.
#pragma once

#include "abi/Types.h"
#include "game/battle/effects/EffectFactory.h"

class Impact {
 public:
  void Land(const EffectCast& cast, const EffectStage& stage, double time);
  void Update(double time);

 private:
  float m_weight = 0;  // up to 1; 0 once it has been felt
  double m_landed = 0;
};
