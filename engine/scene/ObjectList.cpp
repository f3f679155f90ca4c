/*
 * Keeps objects in order in a vector where a removed one leaves an empty place. Empty places
 * before the first object and those between objects are counted apart, and the last place is never
 * empty. Each object stores its own place, which CloseGaps renumbers when an index is needed.
 */
#include "engine/scene/ObjectList.h"

#include "engine/scene/GameObject.h"

GameObject* ObjectList::Iterator::operator*() const {
  // Large trees don't fit into the cache: the next object is on its way while this one is looked at.
  if (m_place + 3 < m_list->m_places.size()) __builtin_prefetch(m_list->m_places[m_place + 3].Raw());
  return static_cast<GameObject*>(m_list->m_places[m_place].Raw());
}

GameObject* ObjectList::At(int index) const {
  if (index < 0 || index >= Count()) ThrowOutside(index, Count());
  if (m_freeWithin) CloseGaps();
  return static_cast<GameObject*>(m_places[m_freeInFront + index].Raw());
}

int ObjectList::IndexOf(const GameObject& object) const {
  if (m_freeWithin) CloseGaps();
  // With no gaps within, only the empty places in front separate place from index.
  return object.m_place - m_freeInFront;
}

void ObjectList::Add(const Ref<GameObject>& object) {
  // Closing only when empty places outnumber objects keeps the average cost of adding low.
  if (m_freeInFront + m_freeWithin > Count()) CloseGaps();
  static_cast<GameObject*>(object.Raw())->m_place = static_cast<int>(m_places.size());
  m_places.push_back(object);
}

void ObjectList::Remove(GameObject& object) {
  Ref<GameObject> dropped = std::move(m_places[object.m_place]);
  ++m_freeWithin;
  while (!m_places.empty() && !m_places.back().Raw()) {
    m_places.pop_back();
    --m_freeWithin;
  }
  // The loop above may have taken places in front off the wrong count, which no longer matters
  // once both are 0.
  if (m_places.empty()) m_freeInFront = m_freeWithin = 0;
  while (m_freeWithin && !m_places[m_freeInFront].Raw()) {
    ++m_freeInFront;
    --m_freeWithin;
  }
}

void ObjectList::CloseGaps() const {
  std::erase_if(m_places, [](const Ref<GameObject>& object) { return !object.Raw(); });
  m_freeInFront = m_freeWithin = 0;
  int place = 0;
  for (const Ref<GameObject>& object : m_places) static_cast<GameObject*>(object.Raw())->m_place = place++;
}
