// Map<K, V>: a shared map, none until made; copies are the same map, as with List. Walks go in the order of
// insertion; after removals the next new entry takes the place freed last. Reading never inserts.
//
//   Map<int, Text> names = Map<int, Text>::New();
//   names.Add(3, "Liu Bei");           throws for a key that is there; Set() replaces in place
//   names[4]                           throws for a missing key; Find(4) answers a default value
//   for (auto [id, name] : names) ...  stays valid while entries are added or removed
//
// A value stays where it is while other entries are added: `parts[id].Add(Load(id))` may load more parts.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/List.h"

[[noreturn]] void ThrowMissingKey();
[[noreturn]] void ThrowRepeatedKey();

// The entries, also for code that doesn't know their types but for text keys.
class MapEntriesBase : public Shared {
 public:
  virtual int Slots() const = 0;
  virtual const void* KeyAt(int slot) const = 0;  // null for a free slot
  virtual void* ValueAt(int slot) = 0;
  virtual void* SetDefault(const void* key) = 0;
};

template <class K, class V>
class MapEntries : public MapEntriesBase {
 public:
  int Slots() const override { return static_cast<int>(slots.size()); }
  const void* KeyAt(int slot) const override { return slots[slot] ? &slots[slot]->first : nullptr; }
  void* ValueAt(int slot) override { return &slots[slot]->second; }
  void* SetDefault(const void* key) override { return &Put(*static_cast<const K*>(key), V()); }

  int SlotOf(const K& key) const {
    auto at = index.find(key);
    return at == index.end() ? -1 : at->second;
  }
  V& Put(const K& key, V value) {
    int slot = SlotOf(key);
    if (slot >= 0) {
      std::swap(slots[slot]->second, value);
      return slots[slot]->second;
    }
    if (freed.empty()) {
      slot = static_cast<int>(slots.size());
      slots.emplace_back();
    } else {
      slot = freed.back();
      freed.pop_back();
    }
    slots[slot].emplace(key, std::move(value));
    index.emplace(key, slot);
    return slots[slot]->second;
  }

  std::deque<std::optional<std::pair<K, V>>> slots;
  std::vector<int> freed;
  std::unordered_map<K, int> index;
};

template <class K, class V>
class Map {
 public:
  using Key = K;
  using Mapped = V;

  Map() = default;
  Map(std::nullptr_t) {}
  Map(std::initializer_list<std::pair<K, V>> entries) : m_map(::New<MapEntries<K, V>>()) {
    for (auto& [key, value] : entries) Add(key, value);
  }
  static Map New() {
    Map map;
    map.m_map = ::New<MapEntries<K, V>>();
    return map;
  }

  explicit operator bool() const { return static_cast<bool>(m_map); }
  friend bool operator==(const Map& a, const Map& b) { return a.m_map == b.m_map; }  // the same map
  friend bool operator==(const Map& a, std::nullptr_t) { return !a; }

  int Count() const { return static_cast<int>(Entries().index.size()); }
  bool Contains(const K& key) const { return Entries().SlotOf(key) >= 0; }
  V& operator[](const K& key) const {
    auto& entries = Entries();
    int slot = entries.SlotOf(key);
    if (slot < 0) ThrowMissingKey();
    return entries.slots[slot]->second;
  }
  V Find(const K& key, V otherwise = V()) const {
    int slot = Entries().SlotOf(key);
    return slot < 0 ? otherwise : Entries().slots[slot]->second;
  }

  void Add(const K& key, V value) const {
    if (Contains(key)) ThrowRepeatedKey();
    Entries().Put(key, std::move(value));
  }
  // The list or map under the key, made when there is none.
  V& At(const K& key) const {
    auto& entries = Entries();
    int slot = entries.SlotOf(key);
    return slot < 0 ? entries.Put(key, V::New()) : entries.slots[slot]->second;
  }
  void Set(const K& key, V value) const { Entries().Put(key, std::move(value)); }
  bool Remove(const K& key) const {
    auto& entries = Entries();
    int slot = entries.SlotOf(key);
    if (slot < 0) return false;
    auto dropped = std::exchange(entries.slots[slot], std::nullopt);
    entries.index.erase(dropped->first);
    entries.freed.push_back(slot);
    return true;
  }
  // test(key, value)
  template <class Test>
  void RemoveAll(Test test) const {
    for (auto key : Keys()) {
      if (Contains(key) && test(key, (*this)[key])) Remove(key);
    }
  }
  void Clear() const {
    auto& entries = Entries();
    auto dropped = std::exchange(entries.slots, {});
    entries.freed.clear();
    entries.index.clear();
  }

  // Snapshots, in order.
  List<K> Keys() const {
    List<K> keys = List<K>::New();
    for (auto& slot : Entries().slots) {
      if (slot) keys.Add(slot->first);
    }
    return keys;
  }
  List<V> Values() const {
    List<V> values = List<V>::New();
    for (auto& slot : Entries().slots) {
      if (slot) values.Add(slot->second);
    }
    return values;
  }
  Map Copy() const {
    Map copy = New();
    copy.Entries().slots = Entries().slots;
    copy.Entries().freed = Entries().freed;
    copy.Entries().index = Entries().index;
    return copy;
  }

  class Iterator {
   public:
    explicit Iterator(const Map& map) : m_map(map) {}
    std::pair<K, V> operator*() const { return *m_map.Entries().slots[m_slot]; }
    Iterator& operator++() {
      ++m_slot;
      return *this;
    }
    bool operator!=(std::nullptr_t) {  // steps over free slots
      auto& slots = m_map.Entries().slots;
      while (m_slot < static_cast<int>(slots.size()) && !slots[m_slot]) ++m_slot;
      return m_slot < static_cast<int>(slots.size());
    }

   private:
    Map m_map;
    int m_slot = 0;
  };
  Iterator begin() const { return Iterator(*this); }
  std::nullptr_t end() const { return nullptr; }

  // For code that doesn't know the value's type.
  Ref<MapEntriesBase> Shared() const { return m_map; }

 private:
  auto& Entries() const { return *m_map; }

  Ref<MapEntries<K, V>> m_map;
};
