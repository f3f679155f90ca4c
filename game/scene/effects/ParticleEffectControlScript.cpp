/*
 * Reads the setting once, at the start, and switches each listed object on or off by it, skipping
 * empty entries.
 */
#include "game/scene/effects/ParticleEffectControlScript.h"

#include "game/config/PreserveSetting.h"

COMPONENT(ParticleEffectControlScript)
    .Field("HighLevelParticle", &ParticleEffectControlScript::HighLevelParticle);

void ParticleEffectControlScript::OnStart() {
  for (auto particle : HighLevelParticle) {
    if (particle) particle->SetActive(PreserveSetting::GetInstance()->OpenParticleEffect());
  }
}
