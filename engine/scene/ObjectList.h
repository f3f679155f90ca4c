// ObjectList: the children of an object, or the roots of the scene, in order. Removing one is quick wherever
// it stands: its place stays free until somebody asks by index.
#pragma once

#include <vector>

#include "engine/base/Ref.h"

class GameObject;

class ObjectList {
 public:
  int Count() const { return static_cast<int>(m_places.size()) - m_freeInFront - m_freeWithin; }
  GameObject* At(int index) const;  // throws outside
  int IndexOf(const GameObject& object) const;
  void Add(const Ref<GameObject>& object);
  void Remove(GameObject& object);

  // A walk stays valid while objects are added or removed.
  class Iterator {
   public:
    Iterator(const ObjectList* list, std::size_t place) : m_list(list), m_place(place) {}
    GameObject* operator*() const;
    Iterator& operator++() {
      ++m_place;
      return *this;
    }
    bool operator!=(std::nullptr_t) {  // steps over free places
      while (m_place < m_list->m_places.size() && !m_list->m_places[m_place].Raw()) ++m_place;
      return m_place < m_list->m_places.size();
    }

   private:
    const ObjectList* m_list;
    std::size_t m_place;
  };
  Iterator begin() const { return Iterator(this, m_freeInFront); }
  std::nullptr_t end() const { return nullptr; }

 private:
  void CloseGaps() const;

  mutable std::vector<Ref<GameObject>> m_places;
  mutable int m_freeInFront = 0;
  mutable int m_freeWithin = 0;
};
