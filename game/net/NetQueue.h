// NetQueue: first in, first out, in a ring that grows by 8 places. Workers may use it: each call holds its
// lock.
#pragma once

#include <algorithm>
#include <mutex>
#include <vector>

#include "engine/base/List.h"

// Keeps the items in a vector used as a ring: m_iHead is the first item's place, m_iSize how many
// are held, and Place turns an offset from the head into a place. The private helpers Place and
// GrowWhenFull count on the lock being held. Code under the lock must not call a public method,
// since the mutex can't be taken twice by one thread.
template <class T>
class NetQueue {
 public:
  explicit NetQueue(int capacity) : m_lstItems(capacity) {}

  int Size() const {
    return Locked([&] { return m_iSize; });
  }
  int Capacity() const {
    return Locked([&] { return static_cast<int>(m_lstItems.size()); });
  }
  bool Empty() const { return Size() == 0; }

  void Enqueue(T item) {
    Locked([&] {
      // Must come first: in a full ring the next place is the head's own, and its item would be
      // lost.
      GrowWhenFull();
      m_lstItems[Place(m_iSize++)] = item;
    });
  }
  void Enqueue(const List<T>& items) {
    // Locks for each item anew, so another thread's items may come in between.
    for (T item : items) Enqueue(item);
  }
  void EnqueueFront(T item) {
    Locked([&] {
      GrowWhenFull();
      // One place back, round the end: of 8 places, head 0 gives 7. Adding 7 instead of taking 1
      // away keeps the remainder from turning negative.
      m_iHead = Place(static_cast<int>(m_lstItems.size()) - 1);
      m_lstItems[m_iHead] = item;
      ++m_iSize;
    });
  }

  bool Dequeue(T& item) {
    return Locked([&] {
      item = T();
      if (m_iSize == 0) return false;
      // Empties the place too, so that the ring doesn't keep a taken item alive.
      item = std::exchange(m_lstItems[m_iHead], T());
      m_iHead = Place(1);
      --m_iSize;
      return true;
    });
  }
  bool Dequeue() {
    T dropped;
    return Dequeue(dropped);
  }
  int DequeueAll(const List<T>& addTo) {
    int count = 0;
    for (T item; Dequeue(item); ++count) addTo.Add(item);
    return count;
  }

  T Peek(int offset) const {
    return Locked([&] { return offset >= 0 && offset < m_iSize ? m_lstItems[Place(offset)] : T(); });
  }
  bool Contain(const T& item) const { return ToArray().Contains(item); }
  List<T> ToArray() const {
    return Locked([&] {
      auto items = List<T>::New();
      for (int i = 0; i < m_iSize; ++i) items.Add(m_lstItems[Place(i)]);
      return items;
    });
  }
  void Clear() {
    Locked([&] {
      for (T& item : m_lstItems) item = T();
      m_iSize = m_iHead = 0;
    });
  }

 private:
  template <class Work>
  auto Locked(const Work& work) const {
    std::lock_guard lock(m_cLock);
    return work();
  }
  int Place(int offset) const { return (m_iHead + offset) % static_cast<int>(m_lstItems.size()); }
  void GrowWhenFull() {
    constexpr int more = 8;
    if (m_iSize < static_cast<int>(m_lstItems.size())) return;
    // Brings the first item to place 0 before the ring grows. Otherwise the new places would open
    // a gap between the items at the end and those wrapped to the start.
    std::rotate(m_lstItems.begin(), m_lstItems.begin() + m_iHead, m_lstItems.end());
    m_lstItems.resize(m_lstItems.size() + more);
    m_iHead = 0;
  }

  mutable std::mutex m_cLock;
  std::vector<T> m_lstItems;
  int m_iSize = 0, m_iHead = 0;
};
