/*
 * Keeps each copy either in m_waiting or in m_used: ActiveObject moves it to the second,
 * InActiveObject back again. A spare made when the queue is empty joins the queue once it is
 * handed back, so the pool grows to what was needed at its busiest.
 */
#include "game/resources/ResourcePool.h"

#include <algorithm>

ResourcePool::ResourcePool(Ref<GameObject> prefab, int count, Ref<GameObject> parent)
    : m_prefab(prefab), m_poolGO(GameObject::Create(Str("Pool_", prefab->Name()), parent)) {
  m_poolGO->SetLayer(prefab->Layer());
  // A count of 1 still makes 2 copies, and 500 makes 100.
  for (int i = std::clamp(count, 2, 100); i > 0; --i) {
    Ref<GameObject> copy = MakeCopy(m_poolGO);
    copy->SetActive(false);
    m_waiting.Enqueue(copy);
  }
}

Ref<GameObject> ResourcePool::MakeCopy(Ref<GameObject> parent) {
  Ref<GameObject> copy = Instantiate(m_prefab, parent);
  copy->SetName(m_prefab->Name());
  copy->ResetPlacement();
  return copy;
}

Ref<GameObject> ResourcePool::ActiveObject() {
  Ref<GameObject> object;
  while (!object && m_waiting.Count() > 0) object = m_waiting.Dequeue();  // users may have destroyed some
  if (!object) {
    EngineLog(LogLevel::Info,
              Str("实例化数量不够m_prefab:  ", m_prefab->Name(), " 当前正在使用数量 ：", m_used.Count()));
    object = MakeCopy(nullptr);
  }
  object->SetActive(true);
  m_used.Add(object);
  return object;
}

void ResourcePool::InActiveObject(Ref<GameObject> object) {
  if (!object) return;
  m_used.Remove(object);
  // An object handed back twice would otherwise wait twice and go to two users at once.
  if (!m_waiting.Contains(object)) m_waiting.Enqueue(object);
  if (m_poolGO) object->SetParent(m_poolGO, true);
  object->SetActive(false);
}

void ResourcePool::InActiveAll() {
  // Goes through a copy of the list, as InActiveObject takes each object out of m_used.
  for (const Ref<GameObject>& object : m_used.Copy()) InActiveObject(object);
}

void ResourcePool::Uninitiate() {
  while (m_waiting.Count() > 0) Destroy(m_waiting.Dequeue());
  for (const Ref<GameObject>& object : m_used) Destroy(object);
  m_used.Clear();
  Destroy(m_poolGO);
}

void ResourcePool::SetPoolGOActive(bool show) {
  if (m_poolGO) m_poolGO->SetActive(show);
}
