/*
 * Builds the conditions and prices for the three ways a piece can grow: a level, a break or a
 * star. Each starts with the player's and the hero's level limits from its row and then adds the
 * costs. OfAll applies the level or break terms to a list of pieces and stops at the first that
 * can go on.
 */
#include "game/heroes/equipment/EquipTerms.h"

#include <optional>

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace GameClient;

template <class Row>
static Terms LevelsOf(const Row& row, const GameCard& hero, int lordText, int heroText) {
  int ofLord = row.leader_level_limit_, ofHero = row.card_level_limit_;
  return Terms()
      .Need(PlayerLevel() >= ofLord, Lang(lordText, {ofLord}))
      .Need(hero.game_card_->card_level_ >= ofHero, Lang(heroText, {ofHero}));
}

// The hero's text is expected right after the lord's: 233 brings 234 with it.
template <class Row>
Terms EquipTerms::LimitsOf(const Row& row, const GameCard& hero, int lordText) {
  return LevelsOf(row, hero, lordText, lordText + 1);
}
// The template's body is only in this file, so other files can link against just the row types
// instantiated here. A further type needs its own line.
template Terms EquipTerms::LimitsOf(const SEquipStrengthen&, const GameCard&, int);
template Terms EquipTerms::LimitsOf(const SEquipStrengthenBreak&, const GameCard&, int);

constexpr int thingsMissing = 226;

Terms EquipTerms::OfLevel(const EquipLook& piece, const GameCard& hero, double most) {
  auto terms = LimitsOf(*piece.level, hero, levelLimits);
  if (auto cost = MoneyOf(piece.level->getCosts()))
    terms.TakeUpTo(static_cast<ECostType>(cost->type_), cost->value_, most);
  return terms;
}

// What is missing can be bought, unless it is one of those that can't.
Terms EquipTerms::OfBreak(const EquipLook& piece, const GameCard& hero) {
  auto row = getEquipStrengthenBreakByID(piece.piece->id_, piece.piece->level_);
  auto terms = LimitsOf(*row, hero, piece.GrowsByExperience() ? freeBreakLimits : breakLimits);
  int diamonds = 0;
  for (const auto& cost : row->getCosts()) {
    // Only items can be missing. If 10 are needed, 7 are owned and one is priced at 5, the 3
    // missing ones add 15 diamonds. Owning more than enough gives a negative number, which the
    // test below skips.
    int missing = cost->type_ == ECostType_Item ? cost->value_ - PubMethod::Owned(cost->id_) : 0;
    if (cost->type_ != ECostType_Item) terms.Take(*cost);
    if (missing < 1) continue;
    // An item caught by this filter makes the terms fail, though its price is still added.
    terms.Need(!ClientImport::hasEquipStrengthFilter(cost->id_), Lang(thingsMissing));
    diamonds += missing * PubMethod::GetItemNormalData(cost->id_, true)->cost_money;
  }
  return terms.Take(ECostType_Money, diamonds);
}

bool EquipTerms::TakesDiamonds(const Terms& terms) {
  return std::ranges::any_of(terms.Prices(), [](auto& price) { return price.cost == ECostType_Money; });
}

Terms EquipTerms::OfStar(const EquipLook& piece, const GameCard& hero) {
  constexpr int ofLord = 10732, ofHero = 256;
  auto terms = LevelsOf(*piece.star, hero, ofLord, ofHero);
  for (const auto& cost : piece.star->getCosts()) terms.Take(*cost);
  return terms;
}

// One piece whose terms are met is enough, and empty terms are returned for it. Otherwise the
// reason of the first due piece wins, even if a piece that isn't due came earlier in the list.
Terms EquipTerms::OfAll(const List<Ref<Equip>>& pieces, const GameCard& hero, bool isBreak) {
  constexpr int breakFirst = 283, noneBreaks = 212;
  std::optional<Terms> ofDue, ofOthers;
  for (const auto& piece : pieces) {
    EquipLook look(piece);
    if (!look || piece->level_full_ == 1) continue;
    // For a break, a piece is due when its level row has a break mark; for levels, when it has
    // none.
    bool isDue = (look.level->break_mark_ != 0) == isBreak;
    Terms terms = !isDue    ? Terms().Need(false, Lang(isBreak ? noneBreaks : breakFirst))
                  : isBreak ? OfBreak(look, hero)
                            : OfLevel(look, hero);
    // A single break may be completed with diamonds, but here having to pay them counts as a
    // failed condition.
    if (isDue && isBreak) terms.Need(!TakesDiamonds(terms), Lang(thingsMissing));
    if (terms.AreMet()) return {};
    auto& first = isDue ? ofDue : ofOthers;
    if (!first) first = terms;
  }
  // If each piece was skipped, as full or lacking rows, there is no reason to give and the terms
  // are empty.
  return ofDue ? *ofDue : ofOthers.value_or(Terms());
}
