// How strong the player's heroes are, remembered for a moment, and what of them can grow.
#pragma once

#include "engine/base/List.h"

namespace LazyUpChecker {

// The strongest first; before them the player's own hero, unless noCheat.
void SortCard(const List<int>& cards, bool noCheat);

}  // namespace LazyUpChecker
