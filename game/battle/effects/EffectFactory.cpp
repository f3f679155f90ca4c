/*
 * Makes the object that shows an effect from the effect's record. Kinds enter their makers in one
 * map by type, and creation looks the maker up there; a type without one gives none.
 */
#include "game/battle/effects/EffectFactory.h"

#include "game/battle/effects/AudioEffectFactory.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/heroes/BattleHeroEntity.h"

namespace {

// Built on first use, because the EFFECT constants register during static initialization, whose
// order across source files isn't fixed. It is never deleted.
Map<VNSkillEffectType, EffectKind::Make>& Kinds() {
  static auto* kinds =
      new Map<VNSkillEffectType, EffectKind::Make>(Map<VNSkillEffectType, EffectKind::Make>::New());
  return *kinds;
}

}  // namespace

std::vector<Vec3> EffectCast::SeatsOfTargets(bool onAttackersSide) const {
  std::vector<Vec3> seats;
  for (int i = 0; targets && i < targets.Count(); ++i) {
    if ((targets[i]->m_teamIdx == attacker->m_teamIdx) == onAttackersSide)
      seats.push_back(targets[i]->m_spawnPosition);
  }
  return seats;
}

EffectKind::EffectKind(VNSkillEffectType type, Make make) {
  Kinds().Add(type, make);
}

Ref<EffectBase> EffectFactory::CreateEffect(const Ref<EffectInfoBase>& info, const EffectCast& cast,
                                            double since) const {
  EffectKind::Make make = Kinds().Find(info->m_effectType);
  return make ? make(*info, cast, m_stage, since) : nullptr;
}

void EffectFactory::Uninitiate() {
  m_stage.prefabs->Uninitiate();
  m_stage.sounds->Uninitiate();
}
