/*
 * Hooks onto its own object's particles and, at each drawing, gives their material the place of
 * the topmost object as the camera sees it, with this object's own world scale.
 */
#include "game/scene/effects/ParticleScalerfinal.h"

#include "engine/stage/Camera.h"
#include "engine/stage/Particles.h"

COMPONENT(ParticleScalerfinal);

void ParticleScalerfinal::OnCreated() {
  if (auto particles = Owner()->Get<Particles>())
    particles->drawing.Add({this, &ParticleScalerfinal::OnDrawing});
}

void ParticleScalerfinal::OnDrawing(Ref<Camera> camera) {
  auto material = Owner()->Get<Particles>()->GetMaterial();
  if (!material) return;
  Vec3 at = camera->ToCamera(Owner()->Top()->Position()), scale = Owner()->WorldScale();
  material->SetVector("_Position", {at.x, at.y, at.z, 0});
  material->SetVector("_Scale", {scale.x, scale.y, scale.z, 0});
}
