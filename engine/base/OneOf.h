// One of many, where there may be none: an update can bring an empty table.
//
//   Ref<HeroRow> hero = OneOf(shown, today);   they take turns: the same number means the same one
//   Ref<HeroRow> hero = AnyOf(shown);          left to chance
//
// Of none both answer none, and 0 of numbers.
#pragma once

#include <iterator>
#include <type_traits>

#include "engine/base/List.h"
#include "engine/base/Numbers.h"

template <class Items>
std::int64_t CountOf(const Items& items) {
  if constexpr (requires { items.Count(); }) {
    return items.Count();
  } else {
    return std::ssize(items);
  }
}

template <class Items>
auto OneOf(const Items& items, std::int64_t number) {
  using Item = std::remove_cvref_t<decltype(items[0])>;
  std::int64_t count = CountOf(items);
  return count ? items[static_cast<int>((number % count + count) % count)] : Item();
}

template <class Items>
auto AnyOf(const Items& items) {
  return OneOf(items, RandomInt(0, static_cast<int>(CountOf(items))));
}
