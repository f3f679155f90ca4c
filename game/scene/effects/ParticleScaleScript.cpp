/*
 * Uses a renderer's drawing callback to give the materials that ask for it their place as the
 * camera sees it and the root's world scale. Creation hooks up the renderer, the start gathers the
 * objects, and each drawing goes through them. When the root's world scale has changed, the
 * children's local scales are also set to its inverse.
 */
#include "game/scene/effects/ParticleScaleScript.h"

#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/Trail.h"

COMPONENT(ParticleScaleScript);

static Vec4 AsVec4(Vec3 v) {
  return {v.x, v.y, v.z, 0};
}

void ParticleScaleScript::OnCreated() {
  Ref<Renderer> renderer = Owner()->Get<Renderer>();
  if (!renderer) {  // one that shows nothing, to be told when a camera looks
    auto unseen = Owner()->Add<MeshRenderer>();
    unseen->size = {};
    renderer = unseen;
  }
  renderer->drawing.Add({this, &ParticleScaleScript::OnDrawing});
  m_rootLastScale = Owner()->LocalScale();
}

void ParticleScaleScript::OnStart() {
  m_children = m_children.New();
  Owner()->Walk(false, [this](GameObject& object) {
    m_children.Add(&object);
    return false;
  });
}

bool ParticleScaleScript::needScale(Ref<GameObject> trans) {
  auto renderer = trans->Get<Renderer>();
  auto material = renderer ? renderer->GetSharedMaterial() : nullptr;
  return material && material->GetFloat("_NeedScale") > 0;
}

void ParticleScaleScript::OnDrawing(Ref<Camera> camera) {
  // A drawing may come before OnStart has gathered the objects.
  if (!m_children) return;
  Vec3 scale = Owner()->WorldScale();
  bool changed = !(std::exchange(m_rootLastScale, scale) == scale);
  // A zero on one axis would make the inverse below infinite.
  bool canCancel = scale.x != 0 && scale.y != 0 && scale.z != 0;
  for (auto child : m_children) {
    if (!child || !needScale(child)) continue;
    auto material = child->Get<Renderer>()->GetMaterial();
    Vec3 own = child->WorldScale();
    material->SetVector("_Position", AsVec4(camera->ToCamera(child->Position())));
    // The size is the root's, the sign the child's own: a root of 2 and a child mirrored to -0.5
    // give -2.
    material->SetVector("_Scale", {own.x < 0 ? -scale.x : scale.x, own.y < 0 ? -scale.y : scale.y,
                                   own.z < 0 ? -scale.z : scale.z, 0});
    // Not the object itself, whose scale is the measure of all this.
    if (changed && canCancel && child != Owner()) {
      // A root of 2 gives 0.5, so a child right under it ends at a world scale of 1.
      child->SetLocalScale({1 / scale.x, 1 / scale.y, 1 / scale.z});
    }
  }
}

// Works on the widths as they stand, so calls add up: 2 and then 2 again makes them four times as
// wide.
void ParticleScaleScript::ScaleTrailRenderers(float scaleFactor) {
  for (auto trail : Owner()->All<Trail>(true)) {
    trail->startWidth *= scaleFactor;
    trail->endWidth *= scaleFactor;
  }
}
