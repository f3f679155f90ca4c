// EquipTerms: what a piece of equipment needs to grow, and what it takes. Its buttons, their reasons and the
// red dots ask the same.
#pragma once

#include "game/heroes/equipment/EquipLook.h"
#include "game/ui/Terms.h"

namespace EquipTerms {

// The levels that a row asks for, of the lord and of the hero, each with its text.
constexpr int levelLimits = 233, foodLimits = 237, breakLimits = 241, freeBreakLimits = 247;
template <class Row>
Terms LimitsOf(const Row& row, const GameCard& hero, int lordText);

Terms OfLevel(const EquipLook& piece, const GameCard& hero, double most = 0);  // for coins; most: of several
Terms OfBreak(const EquipLook& piece, const GameCard& hero);  // with diamonds for the things that are missing
bool TakesDiamonds(const Terms& terms);
Terms OfStar(const EquipLook& piece, const GameCard& hero);
// Of all these pieces at once, for which nothing is bought. Where none goes on, the first that is due says
// why, or the first at all that isn't at its top.
Terms OfAll(const List<Ref<GameClient::Equip>>& pieces, const GameCard& hero, bool isBreak);

}  // namespace EquipTerms
