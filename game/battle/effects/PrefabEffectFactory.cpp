/*
 * Lends out copies of effect templates by name, with one pool for each template. Pools are made in
 * the constructor for the names it is given, and at the first request for others. A borrowed copy
 * goes back through DestroyPrefabEffect, which finds its pool by the object's name, so a borrower
 * must not rename it.
 */
#include "game/battle/effects/PrefabEffectFactory.h"

#include "engine/stage/Particles.h"
#include "game/battle/tables/PrefabMaxCount.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourcePool.h"
#include "game/ui/pubmethod/Looks.h"

namespace {

constexpr int effectMax = 6, usualCount = 2;

// Templates with writing on them: the material in the player's language.
const Map<Text, Text> localisedMaterials = {
    {"Fx_WQNMLGB", "Fx_Mask_WanNue"}, {"FX_Y_FuckMe", "FX_FuckMe_A"}, {"FX_Y_FuckMe01", "FX_FuckMe01_A"}};

// Names without an entry, or a missing table, give 2 copies. An entry of 10 is cut to 6.
int CountOf(const Text& name) {
  auto table = VNLocalDataManager::GetLocalDataMap<PrefabMaxCount>();
  return std::min(table ? table->m_prefabMaxCount.Find(name, usualCount) : usualCount, effectMax);
}

}  // namespace

PrefabEffectFactory::PrefabEffectFactory(List<Text> prefabEffects)
    : m_parent(GameObject::Create("PrefabFactory")) {
  for (const Text& name : prefabEffects) {
    if (!m_prefabEffects.Contains(name)) AddPool(name);
  }
}

// The template gets its material before copies are made of it.
Ref<ResourcePool> PrefabEffectFactory::AddPool(const Text& name) {
  // A name that fails to load gets no pool, so each later request tries it again and warns again.
  auto prefab = VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<GameObject>(name);
  if (!prefab) {
    EngineLog(LogLevel::Warning, Str("Debug  :prefabEffect:  ", name));
    return nullptr;
  }
  if (Text material = localisedMaterials.Find(name); !material.IsEmpty()) {
    PubMethod::ChangeMaterialForParticle(prefab->First<Particles>(), material);
  }
  auto pool = New<ResourcePool>(prefab, CountOf(name), m_parent);
  m_prefabEffects.Add(name, pool);
  return pool;
}

Ref<GameObject> PrefabEffectFactory::GetPrefabEffect(Text effectName) {
  if (effectName.IsEmpty()) return nullptr;
  auto pool = m_prefabEffects.Find(effectName);
  if (!pool) pool = AddPool(effectName);
  if (!pool) return nullptr;
  auto copy = pool->ActiveObject();
  // Copies come back with whatever scale their last user left, so it is reset here, before callers
  // set their own.
  copy->SetLocalScale({1, 1, 1});  // beams stretch theirs
  return copy;
}

void PrefabEffectFactory::DestroyPrefabEffect(Ref<GameObject> go) {
  auto pool = go ? m_prefabEffects.Find(go->Name()) : nullptr;
  if (pool) pool->InActiveObject(go);
}

void PrefabEffectFactory::ReCycleAll() {
  for (auto pool : m_prefabEffects.Values()) pool->InActiveAll();
}

// The pools are wound up before the parent they were given is destroyed.
void PrefabEffectFactory::Uninitiate() {
  for (auto pool : m_prefabEffects.Values()) pool->Uninitiate();
  m_prefabEffects.Clear();
  Destroy(m_parent);
}
