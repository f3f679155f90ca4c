// What is asked about the player's heroes, and the requests for their equipment. The answers change the
// pieces in GameCard::equips_.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

struct GameCard;

namespace GameClient {

struct SCardData;

bool isLeaderCard(int card_sid);  // a player's own hero, of any profession
bool isPlayerCard(const Ref<SCardData>& card_data);
bool isPlayerSide(int corps_id);  // of the last battle: nobody's when two others were watched
int getPlayerCardSid();
Ref<GameCard> getPlayerGameCard();
Ref<GamePet> getPlayerShowPet();  // the pet shown beside the player, or none
Map<std::uint8_t, Ref<GameCard>> getArmyFormation(
    int army_formation_id);  // a stored line-up: the hero on each slot

// --- Requests for their equipment.
struct SlotLevel {
  std::uint8_t slot, level;
};
void sendEquipStrengthenMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_level, int time);
void sendEquipStrengthenBreakMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_level);
void sendEquipFeedExpMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_level, int cur_exp,
                             Map<int, int> items);  // the count of each
void sendEquipAwakenMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_star);
void sendEquipDropStarMessage(int card_id, std::uint8_t equip_slot, std::uint8_t cur_star);
void sendEquipStrengthenAllMessage(int card_id, List<SlotLevel> equips);
void sendEquipStrengthenBreakAllMessage(int card_id, List<SlotLevel> equips);

}  // namespace GameClient
