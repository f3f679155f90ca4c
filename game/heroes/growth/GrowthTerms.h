// GrowthTerms: what a hero's next star and rank need, and what they take. Buttons, advice and red dots ask
// the same.
#pragma once

#include "game/ui/Terms.h"

struct GameCard;

namespace GrowthTerms {

Terms OfStar(const GameCard& hero);
Terms OfRank(const GameCard& hero);  // with all six pieces worn, or in the bag

}  // namespace GrowthTerms
