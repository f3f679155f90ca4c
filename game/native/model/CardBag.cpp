/*
 * Keeps the player's heroes in one map; a lookup tries the given sid first and only then its
 * origin sid.
 */
#include "game/native/model/CardBag.h"

#include "abi/HeroRecords.h"
#include "game/native/import/Hero.h"
#include "game/native/model/GameCard.h"

Ref<GameCard> CardBag::getGameCard(int card_sid) const {
  if (auto card = sid_cards_.Find(card_sid)) return card;
  return sid_cards_.Find(ClientImport::getOriginCardSid(card_sid));
}

void CardBag::addGameCard(Ref<GameCard> card) {
  sid_cards_.Set(card->card_data_->card_sid_, card);
}

void CardBag::removeGameCard(int card_sid) {
  sid_cards_.Remove(card_sid);
}

Map<int, Ref<GameCard>> CardBag::GetActivedCards() const {
  auto activated = sid_cards_.Copy();
  // This filters the copy, so the bag itself keeps its heroes of star level 0.
  activated.RemoveAll([](int, const Ref<GameCard>& card) { return card->game_card_->card_star_level_ == 0; });
  return activated;
}
