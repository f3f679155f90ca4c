// ResourcePool: copies of one template, made ahead, for what comes and goes all the time: damage numbers,
// effects. They wait hidden below the pool's own object and are handed out first in, first out. When none is
// left, one more is made.
#pragma once

#include "engine/scene/GameObject.h"

class ResourcePool : public Shared {
 public:
  ResourcePool(Ref<GameObject> prefab, int count, Ref<GameObject> parent = nullptr);  // 2 to 100 copies

  Ref<GameObject> ActiveObject();  // shown; its place is the user's affair
  void InActiveObject(Ref<GameObject> object);
  void InActiveAll();
  void Uninitiate();  // destroys all copies, used ones too
  void SetPoolGOActive(bool show);
  List<Ref<GameObject>> GetActiveObjects() const { return m_used.Copy(); }
  int GetActiveObjectCount() const { return m_used.Count(); }
  Ref<GameObject> GetTemplate() const { return m_prefab; }

 private:
  Ref<GameObject> MakeCopy(Ref<GameObject> parent);

  Ref<GameObject> m_prefab, m_poolGO;
  Queue<Ref<GameObject>> m_waiting;
  List<Ref<GameObject>> m_used = List<Ref<GameObject>>::New();
};
