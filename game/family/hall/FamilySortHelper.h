// FamilySortHelper: what an entry of a family's list is sorted by. Names go letter by letter, as in a Japanese
// index: Latin letters, kana, characters by their readings.
#pragma once

#include <variant>

#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace FamilySysSpellByOneChar {
int GetSpellByOneChar(char32_t letter);
}

class FamilySortHelper {
 public:
  FamilySortHelper(std::int64_t number) : m_key(number) {}
  FamilySortHelper(const Text& text) : m_key(text) {}

  int CompareTo(const FamilySortHelper& other) const;  // below 0: before the other

  // In the order of their keys; equal ones stay as they are.
  template <class T, class Key>
  static void Sort(List<T> entries, bool increasing, Key keyOf) {
    std::vector<std::pair<FamilySortHelper, T>> keyed;
    for (const T& entry : entries) keyed.emplace_back(keyOf(entry), entry);
    std::stable_sort(keyed.begin(), keyed.end(), [=](auto& a, auto& b) {
      int order = a.first.CompareTo(b.first);
      return increasing ? order < 0 : order > 0;
    });
    entries.Clear();
    for (auto& [key, entry] : keyed) entries.Add(entry);
  }

 private:
  std::variant<std::int64_t, Text> m_key;
};
