/*
 * Collects the particles' materials once and keeps their render queue one above or one below that
 * of the followed widget's panel. Starting and enabling write the queues as they stand; each frame
 * then reads the panel's queue and writes again only when the result has changed.
 */
#include "game/scene/effects/ParticleRenderQSetter.h"

#include "engine/stage/Particles.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"

COMPONENT(ParticleRenderQSetter)
    .Field("m_particleSys", &ParticleRenderQSetter::m_particleSys)
    .Field("m_paticleRenderList", &ParticleRenderQSetter::m_paticleRenderList)
    .Field("m_defaultRenderQ", &ParticleRenderQSetter::m_defaultRenderQ)
    .Field("m_useSprite", &ParticleRenderQSetter::m_useSprite)
    .Field("m_useTexture", &ParticleRenderQSetter::m_useTexture)
    .Field("m_isGreater", &ParticleRenderQSetter::m_isGreater);

void ParticleRenderQSetter::OnCreated() {
  for (auto particles : m_particleSys) {
    if (auto material = particles ? particles->GetMaterial() : nullptr) m_materials.Add(material);
  }
}

void ParticleRenderQSetter::SetRenderQ() {
  for (int i = 0; i < m_materials.Count(); ++i) {
    m_materials[i]->SetRenderQueue(i < m_paticleRenderList.Count() ? m_paticleRenderList[i]
                                                                   : m_defaultRenderQ);
  }
}

void ParticleRenderQSetter::OnFrame() {
  Ref<Widget> followed = m_useTexture;
  // A texture that has no panel gives way to the sprite.
  if (!followed || !followed->GetPanel()) followed = m_useSprite;
  Ref<Panel> panel = followed ? followed->GetPanel() : nullptr;
  if (!panel || panel->GetRenderQueue() < 0) return;
  int queue = panel->GetRenderQueue() + (m_isGreater ? 1 : -1);
  // Entries in the list would win over the new queue in SetRenderQ, so they are dropped once a
  // widget is followed.
  m_paticleRenderList = m_paticleRenderList.New();
  if (std::exchange(m_defaultRenderQ, queue) != queue) SetRenderQ();
}
