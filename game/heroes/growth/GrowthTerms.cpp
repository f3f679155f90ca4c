/*
 * Gathers conditions and costs into a Terms value without spending or showing anything. Each of
 * the three functions looks up its table row, adds its needs with the text for a failure, and then
 * the coins. When there is no next step, the result holds one need that is false, so callers don't
 * have to test for the end of the table.
 */
#include "game/heroes/growth/GrowthTerms.h"

#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

namespace {

constexpr int highest = 213, lacksFragments = 316;

bool HasFragments(const GameCard& hero) {
  return HeroRedTips::Fragments(hero) >= HeroRedTips::FragmentsNeeded(hero);
}

bool IsDressed(int hero) {
  for (std::uint8_t slot = EEquipIndex_1; slot < EEquipIndex_MAX; ++slot) {
    Ref<ItemData> piece;
    auto state = checkEquipItem(hero, slot, piece);
    // One slot without a known piece is enough to fail.
    if (!piece) return false;
    bool isWorn = state == EquipmentState::Equiped;
    // A piece that isn't worn counts if the bag holds the full number for the slot: with 2 needed,
    // 1 owned isn't enough.
    if (!isWorn && PubMethod::Owned(piece->sitem_data_->item_sid_) < getEquipItemMaxNum(hero, slot))
      return false;
  }
  return true;
}

}  // namespace

Terms GrowthTerms::OfCall(const GameCard& hero) {
  double coins = 0;
  // Adds the price of every star he begins with. With init_star_ 3, the rows for stars 0, 1 and 2
  // are summed; a missing row adds nothing.
  for (int star = 0; star < hero.card_data_->init_star_; ++star) {
    if (auto row = getCardStarData(static_cast<std::uint8_t>(star))) coins += row->next_coin_;
  }
  return Terms().Need(HasFragments(hero), Lang(lacksFragments)).Take(ECostType_Coin, coins);
}

Terms GrowthTerms::OfStar(const GameCard& hero) {
  auto row = getCardStarData(hero.game_card_->card_star_level_);
  // Needing no fragments is read as having no next star, just like a missing row, and not as a
  // free one.
  if (!row || !HeroRedTips::FragmentsNeeded(hero)) return Terms().Need(false, Lang(highest));
  return Terms().Need(HasFragments(hero), Lang(lacksFragments)).Gather(ECostType_Coin, row->next_coin_);
}

Terms GrowthTerms::OfRank(const GameCard& hero) {
  constexpr int needsLevel = 312, lacksPieces = 313;
  auto row = getOfficialRankUp(hero.game_card_->card_sid_, hero.game_card_->card_official_rank_);
  if (!row) return Terms().Need(false, Lang(highest));
  int level = row->leader_level_limit_;
  return Terms()
      .Need(hero.game_card_->card_level_ >= level, Lang(needsLevel, {level}))
      .Need(IsDressed(hero.game_card_->card_sid_), Lang(lacksPieces))
      .Gather(ECostType_Coin, row->cost_coin_);
}
