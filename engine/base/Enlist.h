// For what registers itself before the program starts, each under a name of its own: a name that is taken
// ends the start with a word that says so.
#pragma once

#include "engine/base/Error.h"
#include "engine/base/Numbers.h"

template <class Map, class Name, class Item>
void Enlist(Map& all, const char* kind, const Name& name,
            Item item) noexcept {  // so that nobody can catch it
  if (!all.emplace(name, std::move(item)).second) Throw(Str("there are two of: ", kind, " ", name).String());
}
