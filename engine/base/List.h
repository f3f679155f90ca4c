// List<T>: a shared list, none until made. Copies are the same list: what one holder changes, all see.
//
//   List<Text> names = List<Text>::New();   or   List<int> ids = {3, 4, 5};
//   for (auto name : names) ...             stays valid while elements are added or removed
//   names[9]                                throws outside
//   names.Copy()                            another list of the same elements
#pragma once

#include <algorithm>
#include <deque>
#include <functional>
#include <initializer_list>
#include <vector>

#include "engine/base/Ref.h"

[[noreturn]] void ThrowOutside(int index, int count);

// No more than the elements: whatever else it had, each file that makes a list would compile again.
template <class T>
struct ListItems : Shared {
  // A list of bools holds real bools.
  std::conditional_t<std::is_same_v<T, bool>, std::deque<T>, std::vector<T>> items;
};

template <class T>
class List {
 public:
  using Element = T;

  List() = default;
  List(std::nullptr_t) {}
  List(std::initializer_list<T> items) : m_list(::New<ListItems<T>>()) { m_list.Get()->items = items; }
  static List New() {
    List list;
    list.m_list = ::New<ListItems<T>>();
    return list;
  }
  // So many default elements.
  static List New(int count) {
    List list = New();
    list.m_list.Get()->items.resize(count);
    return list;
  }

  explicit operator bool() const { return static_cast<bool>(m_list); }
  friend bool operator==(const List& a, const List& b) { return a.m_list == b.m_list; }  // the same list
  friend bool operator==(const List& a, std::nullptr_t) { return !a; }

  int Count() const { return static_cast<int>(Items().size()); }
  T& operator[](int index) const {
    auto& items = Items();
    if (index < 0 || index >= static_cast<int>(items.size()))
      ThrowOutside(index, static_cast<int>(items.size()));
    return items[index];
  }
  T& First() const { return (*this)[0]; }
  T& Last() const { return (*this)[Count() - 1]; }

  void Add(T item) const { Items().push_back(std::move(item)); }
  void AddRange(const List& others) const {
    List copy = others.Copy();  // it may be this very list
    for (auto& item : copy.Items()) Items().push_back(item);
  }
  void Insert(int index, T item) const {
    if (index < 0 || index > Count()) ThrowOutside(index, Count());
    Items().insert(Items().begin() + index, std::move(item));
  }
  // Removes the first equal element; false when there is none.
  bool Remove(const T& item) const {
    int index = IndexOf(item);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  // Removed elements are dropped last, since dropping one may run code that looks at this list.
  void RemoveAt(int index) const {
    [[maybe_unused]] T dropped = std::move((*this)[index]);
    Items().erase(Items().begin() + index);
  }
  template <class Test>
  int RemoveAll(Test test) const {
    List kept = New(), dropped = New();
    for (auto item : *this) (test(item) ? dropped : kept).Add(item);
    std::swap(Items(), kept.Items());
    return dropped.Count();
  }
  void Clear() const { std::exchange(Items(), {}); }

  int IndexOf(const T& item) const {
    auto& items = Items();
    auto at = std::find(items.begin(), items.end(), item);
    return at == items.end() ? -1 : static_cast<int>(at - items.begin());
  }
  bool Contains(const T& item) const { return IndexOf(item) >= 0; }
  template <class Test>
  int FindIndex(Test test) const {
    for (int i = 0; i < Count(); ++i) {
      if (test((*this)[i])) return i;
    }
    return -1;
  }
  // The first element that passes, or a default one.
  template <class Test>
  T Find(Test test) const {
    int index = FindIndex(test);
    return index >= 0 ? (*this)[index] : T();
  }
  template <class Test>
  List FindAll(Test test) const {
    List found = New();
    for (auto item : *this) {
      if (test(item)) found.Add(item);
    }
    return found;
  }
  List Copy() const {
    List copy = New();
    copy.Items() = Items();
    return copy;
  }

  // compare(a, b) gives below 0, 0 or above 0. Equal elements keep their order, and a comparison that is no
  // strict order still ends, with every element kept.
  template <class Compare>
  void Sort(Compare compare) const {
    List from = Copy();
    int count = from.Count();
    List to = New(count);
    for (int width = 1; width < count; width *= 2) {
      for (int start = 0; start < count; start += 2 * width) {
        int middle = std::min(start + width, count), end = std::min(start + 2 * width, count);
        int left = start, right = middle;
        for (int at = start; at < end; ++at) {
          bool takeLeft = left < middle && (right >= end || compare(from[left], from[right]) <= 0);
          to[at] = from[takeLeft ? left++ : right++];
        }
      }
      std::swap(from, to);
    }
    Items() = from.Items();
  }
  void Sort() const {
    Sort([](const T& a, const T& b) { return a < b ? -1 : b < a ? 1 : 0; });
  }

  class Iterator {
   public:
    explicit Iterator(const List& list) : m_list(list) {}
    T operator*() const { return m_list[m_index]; }
    Iterator& operator++() {
      ++m_index;
      return *this;
    }
    bool operator!=(std::nullptr_t) const { return m_index < m_list.Count(); }

   private:
    List m_list;
    int m_index = 0;
  };
  Iterator begin() const { return Iterator(*this); }
  std::nullptr_t end() const { return nullptr; }

  // For code that doesn't know the element's type.
  Ref<::Shared> Shared() const { return m_list; }

 private:
  auto& Items() const { return (*m_list).items; }

  Ref<ListItems<T>> m_list;
};

// Last in, first out. Taking from an empty one throws.
template <class T>
class Stack {
 public:
  int Count() const { return m_items.Count(); }
  bool Contains(const T& item) const { return m_items.Contains(item); }
  void Push(T item) { m_items.Add(std::move(item)); }
  T Peek() const { return m_items.Last(); }
  T Pop() {
    T item = m_items.Last();
    m_items.RemoveAt(m_items.Count() - 1);
    return item;
  }
  void Clear() { m_items.Clear(); }
  template <class Test>
  bool Any(Test test) const {
    return m_items.FindIndex(test) >= 0;
  }
  // Removes the topmost element that passes; the others keep their order.
  template <class Test>
  bool RemoveTopmost(Test test) {
    int at = m_items.Count() - 1;
    while (at >= 0 && !test(m_items[at])) --at;
    if (at >= 0) m_items.RemoveAt(at);
    return at >= 0;
  }

 private:
  List<T> m_items = List<T>::New();
};

// First in, first out. Taking from an empty one throws.
template <class T>
class Queue {
 public:
  int Count() const { return static_cast<int>(m_items.size()); }
  bool Contains(const T& item) const {
    return std::find(m_items.begin(), m_items.end(), item) != m_items.end();
  }
  void Enqueue(T item) { m_items.push_back(std::move(item)); }
  const T& Peek() const {
    if (m_items.empty()) ThrowOutside(0, 0);
    return m_items.front();
  }
  T Dequeue() {
    T item = Peek();
    m_items.pop_front();
    return item;
  }
  void Clear() { m_items.clear(); }

 private:
  std::deque<T> m_items;
};
