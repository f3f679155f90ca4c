// GrowthTerms: what calling a hero, his next star and his next rank need, and what they take. Buttons, advice
// and red dots ask the same.
#pragma once

#include "game/ui/Terms.h"

struct GameCard;

namespace GrowthTerms {

Terms OfCall(const GameCard& hero);  // with the stars that he begins with
Terms OfStar(const GameCard& hero);
Terms OfRank(const GameCard& hero);  // with all six pieces worn, or in the bag

}  // namespace GrowthTerms
