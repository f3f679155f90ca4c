/*
 * Sets the queue when enabled and again each frame, which also reaches renderers added later; with
 * runOnlyOnce it stops after its first frame.
 */
#include "game/battle/effects/ControlParticle.h"

#include "engine/stage/Renderer.h"

COMPONENT(ControlParticle)
    .Field("renderQueue", &ControlParticle::renderQueue)
    .Field("runOnlyOnce", &ControlParticle::runOnlyOnce);

void ControlParticle::OnFrame() {
  Apply();
  if (runOnlyOnce) SetEnabled(false);
}

void ControlParticle::Apply() {
  for (const auto& renderer : Owner()->All<Renderer>()) {
    if (auto material = renderer->GetSharedMaterial()) material->SetRenderQueue(renderQueue);
  }
}
