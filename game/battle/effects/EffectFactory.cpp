#include "game/battle/effects/EffectFactory.h"

#include "game/battle/effects/AudioEffectFactory.h"
#include "game/battle/effects/PrefabEffectFactory.h"

namespace {

Map<VNSkillEffectType, EffectKind::Make>& Kinds() {
  static auto* kinds =
      new Map<VNSkillEffectType, EffectKind::Make>(Map<VNSkillEffectType, EffectKind::Make>::New());
  return *kinds;
}

}  // namespace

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
