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

#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/List.h"

[[noreturn]] void ThrowMissingKey();
[[noreturn]] void ThrowRepeatedKey();

// The entries, whatever their types: each kind of map adds only what has to know them, since every file that
// uses one compiles that again.
class MapEntriesBase : public Shared {
 public:
  int Slots() const { return static_cast<int>(m_entries.size()); }
  int Count() const { return Slots() - static_cast<int>(m_freed.size()); }
  bool IsFree(int slot) const { return !m_entries[slot]; }
  void Clear();

 protected:
  virtual bool HasKey(const void* entry, const void* key) const = 0;
  virtual void Drop(void* entry) = 0;

  void* EntryAt(int slot) const { return m_entries[slot]; }
  int SlotOf(std::size_t hash, const void* key) const;  // -1 when there is none
  void Keep(std::size_t hash, void* entry);             // in the slot freed last, else in a new one
  void Remove(std::size_t hash, int slot);              // which is free from then on
  void TakeOrder(const MapEntriesBase& from, std::vector<void*> entries);

 private:
  std::vector<void*> m_entries;  // none in a free slot
  std::vector<int> m_freed;
  std::unordered_multimap<std::size_t, int> m_slots;  // by the key's hash
};

template <class K, class V>
class MapEntries : public MapEntriesBase {
 public:
  using Entry = std::pair<K, V>;

  ~MapEntries() override { Clear(); }

  Entry& At(int slot) const { return *static_cast<Entry*>(EntryAt(slot)); }
  int SlotOf(const K& key) const { return MapEntriesBase::SlotOf(std::hash<K>()(key), &key); }
  V& Put(const K& key, V value) {
    int slot = SlotOf(key);
    if (slot >= 0) {
      std::swap(At(slot).second, value);
      return At(slot).second;
    }
    auto* entry = new Entry(key, std::move(value));
    Keep(std::hash<K>()(key), entry);
    return entry->second;
  }
  bool Remove(const K& key) {
    int slot = SlotOf(key);
    if (slot >= 0) MapEntriesBase::Remove(std::hash<K>()(key), slot);
    return slot >= 0;
  }
  void CopyFrom(const MapEntries& other) {
    std::vector<void*> entries;
    for (int slot = 0; slot < other.Slots(); ++slot)
      entries.push_back(other.IsFree(slot) ? nullptr : new Entry(other.At(slot)));
    TakeOrder(other, std::move(entries));
  }

 private:
  bool HasKey(const void* entry, const void* key) const override {
    return static_cast<const Entry*>(entry)->first == *static_cast<const K*>(key);
  }
  void Drop(void* entry) override { delete static_cast<Entry*>(entry); }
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

  int Count() const { return Entries().Count(); }
  bool Contains(const K& key) const { return Entries().SlotOf(key) >= 0; }
  V& operator[](const K& key) const {
    auto& entries = Entries();
    int slot = entries.SlotOf(key);
    if (slot < 0) ThrowMissingKey();
    return entries.At(slot).second;
  }
  V Find(const K& key, V otherwise = V()) const {
    int slot = Entries().SlotOf(key);
    return slot < 0 ? otherwise : Entries().At(slot).second;
  }

  void Add(const K& key, V value) const {
    if (Contains(key)) ThrowRepeatedKey();
    Entries().Put(key, std::move(value));
  }
  // The list or map under the key, made when there is none.
  V& At(const K& key) const {
    auto& entries = Entries();
    int slot = entries.SlotOf(key);
    return slot < 0 ? entries.Put(key, V::New()) : entries.At(slot).second;
  }
  void Set(const K& key, V value) const { Entries().Put(key, std::move(value)); }
  bool Remove(const K& key) const { return Entries().Remove(key); }
  // test(key, value)
  template <class Test>
  void RemoveAll(Test test) const {
    for (auto key : Keys()) {
      if (Contains(key) && test(key, (*this)[key])) Remove(key);
    }
  }
  void Clear() const { Entries().Clear(); }

  // Snapshots, in order.
  List<K> Keys() const {
    List<K> keys = List<K>::New();
    for (int slot = 0; slot < Entries().Slots(); ++slot) {
      if (!Entries().IsFree(slot)) keys.Add(Entries().At(slot).first);
    }
    return keys;
  }
  List<V> Values() const {
    List<V> values = List<V>::New();
    for (int slot = 0; slot < Entries().Slots(); ++slot) {
      if (!Entries().IsFree(slot)) values.Add(Entries().At(slot).second);
    }
    return values;
  }
  Map Copy() const {
    Map copy = New();
    copy.Entries().CopyFrom(Entries());
    return copy;
  }

  class Iterator {
   public:
    explicit Iterator(const Map& map) : m_map(map) {}
    std::pair<K, V> operator*() const { return m_map.Entries().At(m_slot); }
    Iterator& operator++() {
      ++m_slot;
      return *this;
    }
    bool operator!=(std::nullptr_t) {  // steps over free slots
      auto& entries = m_map.Entries();
      while (m_slot < entries.Slots() && entries.IsFree(m_slot)) ++m_slot;
      return m_slot < entries.Slots();
    }

   private:
    Map m_map;
    int m_slot = 0;
  };
  Iterator begin() const { return Iterator(*this); }
  std::nullptr_t end() const { return nullptr; }

  // For code that doesn't know the value's type.
  Ref<::Shared> Shared() const { return m_map; }

 private:
  auto& Entries() const { return *m_map; }

  Ref<MapEntries<K, V>> m_map;
};
