/*
 * Answers which hero, pet and side are the player's, reads saved line-ups and sends the requests
 * for equipment. What the native library returns as ids is turned into the objects of the card and
 * pet bags. Each request is one line of text for setCommand, with a count in front of a list of
 * varying length.
 */
#include "game/native/model/Heroes.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Growth.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/PetBag.h"

namespace GameClient {

namespace {

constexpr int professions = 5;

// The count of pairs, and each of them.
Text Words(const List<SlotLevel>& equips) {
  // Slot 1 at level 20 and slot 3 at level 15 give "2 1 20 3 15".
  Text words = ToText(equips.Count());
  for (auto equip : equips) words = Str(words, " ", equip.slot, " ", equip.level);
  return words;
}

}  // namespace

bool isLeaderCard(int card_sid) {
  // The leaders' sids run from LEADER_CARD_BEGIN + 1 to LEADER_CARD_BEGIN + 5; LEADER_CARD_BEGIN
  // itself is none of them.
  return card_sid > LEADER_CARD_BEGIN && card_sid <= LEADER_CARD_BEGIN + professions;
}
bool isPlayerCard(const Ref<SCardData>& card_data) {
  return card_data->card_sid_ == getPlayerCardSid();
}
// Battles of the tournament and for towns are only watched, and may be between others.
bool isPlayerSide(int corps_id) {
  auto field = game_client_->field_data_;
  int type = field ? field->field_type_ : 0;
  bool isWatched = type == ESceneType_Conquer || type == ESceneType_FamBigWar;
  // In other battles the side's number is enough.
  if (!isWatched) return corps_id == game_client_->local_corp_id_;
  auto fighter = getPvpPlayersReplay(corps_id);
  auto player = game_client_->player_;
  // In a watched battle the side belongs to the player only if its fighter has the player's name.
  // When others fight, both sides give false, and so does a missing fighter or player.
  return fighter && player && fighter->playerName_ == player->playerName_;
}
int getPlayerCardSid() {
  // Profession 3 gives LEADER_CARD_BEGIN + 3, within the range of isLeaderCard. The player has to
  // be loaded, as player_ is used without a check.
  return game_client_->player_->player_pro_id_ + LEADER_CARD_BEGIN;
}
Ref<GameCard> getPlayerGameCard() {
  return game_client_->card_bag_->getGameCard(getPlayerCardSid());
}

Ref<GamePet> getPlayerShowPet() {
  if (!getPlayerGameCard()) return nullptr;
  // Starts as zeros, so places that aren't filled are passed over by the search for the first
  // positive id.
  std::array<int, 3> pets{};
  ClientImport::getCardCombinePets(Me(), getPlayerCardSid(), pets);
  auto first = std::find_if(pets.begin(), pets.end(), [](int pet) { return pet > 0; });
  return first == pets.end() ? nullptr : game_client_->pet_bag_->getGamePet(*first);
}

Map<std::uint8_t, Ref<GameCard>> getArmyFormation(int army_formation_id) {
  std::array<int, 20> slots{}, sids{};
  int count =
      ClientImport::getSArmyFormation(Me(), static_cast<std::uint8_t>(army_formation_id), slots, sids);
  auto cards = Map<std::uint8_t, Ref<GameCard>>::New();
  // The count is kept within 0 and the 20 places of the arrays, so neither a negative nor a larger
  // one reads outside them.
  for (int i = 0; i < Clamp<int>(count, 0, slots.size()); ++i) {
    // A sid that the bag can't resolve leaves its slot out, so the map can be smaller than the
    // count. A talent form's sid yields the hero it belongs to.
    if (auto card = game_client_->card_bag_->getGameCard(sids[i])) cards.Set(slots[i], card);
  }
  return cards;
}

// --- Requests.

void sendEquipStrengthenMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_level, int time) {
  setCommand(Str("equipStrengthen ", card_id, " ", equip_slot, " ", cur_level, " ", time));
}
void sendEquipStrengthenBreakMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_level) {
  setCommand(Str("equipStrengthenBreak ", card_id, " ", equip_slot, " ", cur_level));
}
void sendEquipFeedExpMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_level, int cur_exp,
                             Map<int, int> items) {
  Text line =
      Str("equipFeedExp ", card_id, " ", equip_slot, " ", cur_level, " ", cur_exp, " ", items.Count());
  // The count of different items comes before the pairs: three of item 5001 alone end the line in
  // "1 5001 3".
  for (auto [item, count] : items) line = Str(line, " ", item, " ", count);
  setCommand(line);
}
void sendEquipAwakenMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_star) {
  setCommand(Str("equipAwaken ", card_id, " ", equip_slot, " ", cur_star));
}
void sendEquipDropStarMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_star) {
  setCommand(Str("equipDropStar ", card_id, " ", equip_slot, " ", cur_star));
}
void sendEquipStrengthenAllMessage(int card_id, List<SlotLevel> equips) {
  // Words supplies the count and the pairs of slot and level, so all the slots go out in a single
  // command.
  setCommand(Str("equipStrengthenAll ", card_id, " ", Words(equips)));
}
void sendEquipStrengthenBreakAllMessage(int card_id, List<SlotLevel> equips) {
  setCommand(Str("equipStrengthenBreakAll ", card_id, " ", Words(equips)));
}

}  // namespace GameClient
