/*
 * Edits one line-up locally: initCardFormation loads it, the equip, unequip and swap calls change
 * it, and sendFormation writes it out as text commands. Each placed hero is a single CardSlot held
 * in two maps, under its slot in a row and under its sid in sid_cards_. The slot id inside the
 * object has to match its key in the row, so moves change both together.
 */
#include "game/native/model/CardFormation.h"

#include "abi/HeroRecords.h"
#include "game/native/Client.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Client.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"

using GameClient::game_client_;

namespace {

constexpr int mostCards = 6;
constexpr int slotsOfRow = 3;
constexpr int arenaDefence = 101;  // its line-up is also shown to other players, so it is saved apart
// Indexed by row, 0 in front and 1 behind. RowOf splits the two ranges at 10.
constexpr std::uint8_t firstSlots[] = {1, 11};

// The lowest free slot of a row, 0 when there is none.
std::uint8_t FreeSlot(const CardFormation::Row& row, std::uint8_t first) {
  for (std::uint8_t slot = first; slot < first + slotsOfRow; ++slot) {
    if (!row.Contains(slot)) return slot;
  }
  return 0;
}

void SendNow(Text command) {
  ClientImport::handleTextInput(game_client_->local_client_id_, command);
}

}  // namespace

void CardFormation::initCardFormation(int formation_id) {
  // The same id returns early and so keeps edits that haven't been sent.
  if (formation_id == formation_id_) return;
  slot0_cards_.Clear();
  slot1_cards_.Clear();
  sid_cards_.Clear();
  formation_id_ = formation_id;
  for (auto [slot, card] : GameClient::getArmyFormation(formation_id)) Place(New<CardSlot>(card, slot));
}

void CardFormation::sendFormation() {
  // The order matters: the unequip line, then one line for each hero, such as "equipCard 3 1021
  // 11" for sid 1021 in slot 11 of formation 3, and the arena's save after them.
  SendNow(Str("unequipCard ", formation_id_, " 0"));
  for (auto [sid, slot] : sid_cards_)
    SendNow(Str("equipCard ", formation_id_, " ", sid, " ", slot->slot_id_));
  if (formation_id_ == arenaDefence) SendNow("saveChallegeArmyForm");
}

bool CardFormation::checkCard(int card_sid) {
  return ClientImport::checkArmyFormation(game_client_->local_client_id_, formation_id_, card_sid) == 1;
}

std::uint8_t CardFormation::getAttackType(Ref<GameCard> card) {
  return card->card_data_->attack_type_ == 1 ? 0 : 1;
}

std::uint8_t CardFormation::findSlot(Ref<GameCard> card) {
  bool behind = getAttackType(card) == 1;
  Row& own = behind ? slot1_cards_ : slot0_cards_;
  Row& other = behind ? slot0_cards_ : slot1_cards_;
  if (std::uint8_t free = FreeSlot(own, firstSlots[behind])) return free;
  std::uint8_t free = FreeSlot(other, firstSlots[!behind]);
  // A front hero takes what the other row has, even if that is 0. Only a hero from behind whose
  // own row is full goes on to look for the leader.
  if (!behind || free == 0) return free;
  // The player's own hero can fight in front as well.
  for (auto [slot, placed] : own) {
    if (!GameClient::isLeaderCard(placed->game_card_->card_data_->card_sid_)) continue;
    // With 11 to 13 full, the leader in 12 and 2 the lowest free slot in front, the leader moves
    // to 2 and the new hero gets 12. Returning at once also ends the loop over the row that was
    // just changed.
    own.Remove(slot);
    placed->slot_id_ = free;
    other.Add(free, placed);
    return slot;
  }
  return free;
}

Ref<CardSlot> CardFormation::equipCard(Ref<GameCard> card) {
  // Checked before the count, so a hero who already stands there is found in a full line-up too.
  if (auto placed = sid_cards_.Find(card->card_data_->card_sid_)) return placed;
  if (slot0_cards_.Count() + slot1_cards_.Count() >= mostCards) return nullptr;
  auto slot = New<CardSlot>(card, findSlot(card));
  Place(slot);
  return slot;
}

void CardFormation::equipCardToSlot(Ref<GameCard> card, std::uint8_t slot_id) {
  auto placed = sid_cards_.Find(card->card_data_->card_sid_);
  auto there = RowOf(slot_id).Find(slot_id);
  if (!placed) {
    // The hero who stands there has to leave first, because Place throws on a taken slot.
    if (there) unequipCard(there);
    Place(New<CardSlot>(card, slot_id));
  } else if (!there) {
    equipCardToSlot(placed, slot_id);
  } else if (there != placed) {
    swapCard(placed, there);
  }
}

Ref<CardSlot> CardFormation::equipCardToSlot(Ref<CardSlot> slot_card, std::uint8_t slot_id) {
  std::uint8_t from = slot_card->slot_id_;
  if (RowOf(slot_id).Contains(slot_id) || !RowOf(from).Contains(from) ||
      !sid_cards_.Contains(slot_card->game_card_->card_data_->card_sid_)) {
    // Thrown before anything has changed, so both maps are still as they were.
    Throw("EquipCardToSlot Error");
  }
  RowOf(from).Remove(from);
  slot_card->slot_id_ = slot_id;
  RowOf(slot_id).Add(slot_id, slot_card);
  return slot_card;
}

void CardFormation::unequipCard(Ref<CardSlot> slot_card) {
  RowOf(slot_card->slot_id_).Remove(slot_card->slot_id_);
  sid_cards_.Remove(slot_card->game_card_->card_data_->card_sid_);
  // Cleared last, since the lookup in the row needs the old slot id.
  slot_card->slot_id_ = 0;
}

void CardFormation::unequipCard(std::uint8_t slot_id) {
  if (auto placed = RowOf(slot_id).Find(slot_id)) unequipCard(placed);
}

void CardFormation::swapCard(Ref<CardSlot> slot_card0, Ref<CardSlot> slot_card1) {
  // Once the ids are exchanged, each object overwrites the other's entry, also across rows.
  // sid_cards_ holds the same objects and needs no change.
  std::swap(slot_card0->slot_id_, slot_card1->slot_id_);
  RowOf(slot_card0->slot_id_).Set(slot_card0->slot_id_, slot_card0);
  RowOf(slot_card1->slot_id_).Set(slot_card1->slot_id_, slot_card1);
}

void CardFormation::Place(Ref<CardSlot> slot) {
  if (RowOf(slot->slot_id_).Contains(slot->slot_id_)) Throw("equipCard Error");
  RowOf(slot->slot_id_).Add(slot->slot_id_, slot);
  sid_cards_.Set(slot->game_card_->card_data_->card_sid_, slot);
}
