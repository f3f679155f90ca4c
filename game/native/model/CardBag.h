// The player's heroes by their sid.
#pragma once

#include "engine/base/Map.h"

struct GameCard;

class CardBag : public Shared {
 public:
  Ref<GameCard> getGameCard(int card_sid) const;  // a talent form's sid finds the hero that it belongs to
  void addGameCard(Ref<GameCard> card);
  void removeGameCard(int card_sid);
  Map<int, Ref<GameCard>> GetActivedCards() const;

  Map<int, Ref<GameCard>> sid_cards_ = Map<int, Ref<GameCard>>::New();
};
