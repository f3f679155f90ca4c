// PrefabEffectFactory: copies of the effects' templates, made before a battle and used again and again.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class ResourcePool;

class PrefabEffectFactory : public Shared {
 public:
  explicit PrefabEffectFactory(List<Text> prefabEffects);  // the templates' names

  Ref<GameObject> GetPrefabEffect(Text effectName);  // shown; none for an unknown one
  void DestroyPrefabEffect(Ref<GameObject> go);      // gives it back; what isn't from here is left alone
  void ReCycleAll();
  void Uninitiate();

 private:
  Ref<ResourcePool> AddPool(const Text& name);

  Map<Text, Ref<ResourcePool>> m_prefabEffects = Map<Text, Ref<ResourcePool>>::New();
  Ref<GameObject> m_parent;
};
