/*
 * Wraps a model so that visibility, colours and number properties can be set on all its gathered
 * renderers and materials together. GetChangableComponents gathers both from a node, while
 * HideAlong takes renderers only. Turning has two steps: SetLookAtTarget sets the goal and
 * UpdateEntity moves the model towards it. Once Destory has run, the model is null and the setters
 * no longer touch it.
 */
#include "game/battle/heroes/BattleEntity.h"

#include "engine/stage/Renderer.h"
#include "game/resources/ShaderPropertyDefaultValueMap.h"

// The shared defaults are copied, so that a change to one entity's values doesn't reach the
// others.
BattleEntity::BattleEntity(Ref<GameObject> model)
    : m_gameObject(model),
      m_curColorSet(ShaderPropertyDefaultValueMap::m_colorProperties.Copy()),
      m_curFloatSet(ShaderPropertyDefaultValueMap::m_floatProperties.Copy()) {
  GetChangableComponents(model);
  Active(true);
}

void BattleEntity::GetChangableComponents(const Ref<GameObject>& node) {
  if (!node) return;
  for (auto renderer : node->All<Renderer>()) {
    m_renderers.push_back(renderer);
    // A node that is added while the entity is hidden must not show up by itself.
    if (m_isHidden) renderer->SetEnabled(false);
    if (auto material = renderer->GetMaterial()) m_changableMaterials.push_back(material);
  }
}

// The materials are left out, so SetColor and SetFloatProperty don't affect this node.
void BattleEntity::HideAlong(const Ref<GameObject>& node) {
  for (auto renderer : node->All<Renderer>()) m_renderers.push_back(renderer);
}

void BattleEntity::ClearChangableComponents() {
  m_renderers.clear();
  m_changableMaterials.clear();
}

void BattleEntity::Active(bool active) {
  if (m_gameObject) m_gameObject->SetActive(active);
}

void BattleEntity::Appear(bool apear) {
  m_isHidden = !apear;
  for (auto& renderer : m_renderers) {
    if (renderer) renderer->SetEnabled(apear);
  }
}

void BattleEntity::SetScale(Vec3 scale) {
  constexpr float tiny = 0.00001f;
  // A scale of zero on all axes can't be inverted, so 0.00001 stands in for it. A scale with a
  // single zero axis passes unchanged.
  if (scale.SquaredLength() == 0) scale = {tiny, tiny, tiny};
  if (m_gameObject) m_gameObject->SetLocalScale(scale * m_size);
}

void BattleEntity::SetPosition(Vec3 position) {
  m_position = position;
  if (m_gameObject) m_gameObject->SetPosition(position);
}

void BattleEntity::SetLookAtTarget(Vec3 point) {
  if (!m_gameObject) return;
  Vec3 way = point - m_gameObject->Position();
  // Height is ignored to keep the model upright. A point straight above or at the model gives no
  // direction, and the old goal stays.
  way.y = 0;
  if (way.SquaredLength() > 0) m_rotation = Quat::Looking(way);
}

void BattleEntity::UpdateEntity(double time) {
  if (!m_gameObject) return;
  // Takes the time itself and not a step: 0.5 after the last update, a speed of 360 allows a turn
  // of at most 180.
  float most = static_cast<float>(time - m_time) * m_turnSpeed;
  m_gameObject->SetRotation(RotateTowards(m_gameObject->Rotation(), m_rotation, most));
  m_time = time;
}

Color BattleEntity::GetColor(const Text& name) const {
  return m_curColorSet.Find(name, Color());
}

void BattleEntity::SetColor(const Text& name, float r, float g, float b, float a, bool forbidenWeapon) {
  // Without a model or materials the value isn't recorded either, so GetColor goes on returning
  // the earlier one.
  if (!m_gameObject || m_changableMaterials.empty()) return;
  m_curColorSet.Set(name, {r, g, b, a});
  for (auto& material : m_changableMaterials) {
    // Weapons are told by their material's name. Skipping them doesn't change what is recorded for
    // GetColor.
    if (material->Has(name) && !(forbidenWeapon && material->GetName().Contains("Weapon")))
      material->SetColor(name, {r, g, b, a});
  }
}

void BattleEntity::SetFloatProperty(const Text& name, float value) {
  if (!m_gameObject || m_changableMaterials.empty()) return;
  m_curFloatSet.Set(name, value);
  for (auto& material : m_changableMaterials) {
    if (material->Has(name)) material->SetFloat(name, value);
  }
}

void BattleEntity::Destory() {
  // The lists go first, so no renderer or material of the destroyed model stays referenced here.
  ClearChangableComponents();
  Destroy(m_gameObject);
  m_gameObject = nullptr;
}
