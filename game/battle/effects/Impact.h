// Impact: what one feels of a blow, the more of it the more that it costs: who is struck is thrown back, and
// before he flies all stands still for a moment. Of a heavy one the picture shakes and comes nearer, dust
// rises where he slides, and one hears its thud.
#pragma once

#include "abi/Types.h"
#include "game/battle/effects/EffectFactory.h"

class Impact {
 public:
  // Up to 1, which half of somebody's health weighs, and less of a boss's. No boss strikes lightly, and one
  // who rages as hard as can be.
  static float WeightOf(const GameClient::SDamageInfo& damage, const Ref<BattleHeroEntity>& attacker,
                        const BattleHeroEntity& target);

  void Land(const EffectCast& cast, const EffectStage& stage, double time);
  void Update(double time);
  void End(const EffectStage& stage);

 private:
  void RaiseDust(const EffectStage& stage, Vec3 from, Vec3 way);

  float m_weight = 0;  // 0 once it has been felt
  double m_landed = 0;
  bool m_isInRow = false;  // of quick ones
  Ref<GameObject> m_dust;
};
