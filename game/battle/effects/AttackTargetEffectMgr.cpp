/*
 * Keeps one mark, loaded at the first Init or Play and moved to each new target, so a new Play
 * cuts the last one short. If loading fails, the next call tries again.
 */
#include "game/battle/effects/AttackTargetEffectMgr.h"

#include "engine/stage/Particles.h"
#include "game/ui/pubmethod/Templates.h"

void AttackTargetEffectMgr::Init() {
  if (m_targetFx) return;
  m_targetFx = PubMethod::GetInstanceGObyPath("BattleParticle/FX_Out_Select", nullptr);
  if (m_targetFx) m_targetFx->SetActive(false);
}

void AttackTargetEffectMgr::Play(Vec3 pos) {
  Init();
  if (!m_targetFx) return;
  m_targetFx->SetPosition(pos);
  m_targetFx->SetActive(false);  // its ring runs when it is shown
  m_targetFx->SetActive(true);
  for (const auto& particles : m_targetFx->All<Particles>()) {
    particles->loop = false;
    particles->Play();
  }
}

void AttackTargetEffectMgr::Destroy() {
  ::Destroy(std::exchange(m_targetFx, nullptr));
}
