// The line-up being edited: up to six heroes in two rows of three, slots 1 to 3 in front and 11 to 13 behind.
// Changes stay here until sendFormation hands them to the native library; another formation's id drops them.
#pragma once

#include "engine/base/Map.h"

struct GameCard;

// One object in its row and in sid_cards_.
struct CardSlot : Shared {
  CardSlot(Ref<GameCard> card, std::uint8_t slot) : game_card_(card), slot_id_(slot) {}

  Ref<GameCard> game_card_;
  std::uint8_t slot_id_;  // 0 when the hero was taken off
};

class CardFormation : public Shared {
 public:
  using Row = Map<std::uint8_t, Ref<CardSlot>>;

  void initCardFormation(int formation_id);
  void sendFormation();

  bool checkCard(int card_sid);                    // whether the hero may stand in this formation
  std::uint8_t getAttackType(Ref<GameCard> card);  // 0 belongs in front, 1 behind
  // Where the hero would go, 0 for nowhere. May move the player's own hero to the other row to make place.
  std::uint8_t findSlot(Ref<GameCard> card);

  Ref<CardSlot> equipCard(Ref<GameCard> card);  // none when six stand there
  void equipCardToSlot(Ref<GameCard> card, std::uint8_t slot_id);
  Ref<CardSlot> equipCardToSlot(Ref<CardSlot> slot_card, std::uint8_t slot_id);  // to a free slot
  void unequipCard(Ref<CardSlot> slot_card);
  void unequipCard(std::uint8_t slot_id);
  void swapCard(Ref<CardSlot> slot_card0, Ref<CardSlot> slot_card1);

  int formation_id_ = -1;
  Row slot0_cards_ = Row::New(), slot1_cards_ = Row::New();
  Map<int, Ref<CardSlot>> sid_cards_ = Map<int, Ref<CardSlot>>::New();

 private:
  void Place(Ref<CardSlot> slot);  // on the free slot that it names
  Row& RowOf(std::uint8_t slot_id) { return slot_id < 10 ? slot0_cards_ : slot1_cards_; }
};
