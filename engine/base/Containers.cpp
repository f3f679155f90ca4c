/*
 * Errors of the containers, and the part of maps that needs no types. Entries stay in numbered
 * slots, and m_slots leads from a hash to them. Removing leaves a null slot, which Keep fills
 * again before it adds new ones.
 */
#include "engine/base/Map.h"

void ThrowOutside(int index, int count) {
  Throw("index " + std::to_string(index) + " is outside a list of " + std::to_string(count));
}

void ThrowMissingKey() {
  Throw("a map has no such key");
}
void ThrowRepeatedKey() {
  Throw("a map has that key already");
}

// --- The entries of maps.

int MapEntriesBase::SlotOf(std::size_t hash, const void* key) const {
  // Different keys may share a hash, so each candidate's key is compared.
  auto [at, end] = m_slots.equal_range(hash);
  while (at != end && !HasKey(m_entries[at->second], key)) ++at;
  return at == end ? -1 : at->second;
}

void MapEntriesBase::Keep(std::size_t hash, void* entry) {
  int slot = Slots();
  if (m_freed.empty()) {
    m_entries.push_back(entry);
  } else {
    slot = m_freed.back();
    m_freed.pop_back();
    m_entries[slot] = entry;
  }
  m_slots.emplace(hash, slot);
}

// What is dropped may look at this map.
void MapEntriesBase::Remove(std::size_t hash, int slot) {
  // The slot must be held under this hash: the search has no end test.
  auto at = m_slots.equal_range(hash).first;
  while (at->second != slot) ++at;
  m_slots.erase(at);
  m_freed.push_back(slot);
  Drop(std::exchange(m_entries[slot], nullptr));
}

void MapEntriesBase::Clear() {
  m_freed.clear();
  m_slots.clear();
  for (void* entry : std::exchange(m_entries, {})) {
    if (entry) Drop(entry);
  }
}

void MapEntriesBase::TakeOrder(const MapEntriesBase& from, std::vector<void*> entries) {
  m_entries = std::move(entries);
  // Slot numbers are copied, so the entries must lie in the same slots as in the other map.
  m_freed = from.m_freed;
  m_slots = from.m_slots;
}
