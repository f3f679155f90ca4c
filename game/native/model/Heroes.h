// What is asked about the player's heroes, and the requests for their equipment. The answers change the
// pieces in GameCard::equips_.
#pragma once

#include "engine/base/Map.h"

struct GameCard;
struct GamePet;

namespace GameClient {

struct AIExData;
struct SCardData;
struct SEquipAwaken;
struct SEquipConf;
struct SEquipStrengthen;
struct SEquipStrengthenBreak;

bool isLeaderCard(int card_sid);  // a player's own hero, of any profession
bool isPlayerCard(const Ref<SCardData>& card_data);
int getPlayerCardSid();
Ref<GameCard> getPlayerGameCard();
Ref<GamePet> getPlayerShowPet();        // the pet shown beside the player, or none
Ref<AIExData> getAIExData(int card_sid);  // of a hero that the computer plays
Map<std::uint8_t, Ref<GameCard>> getArmyFormation(int army_formation_id);  // a stored line-up: the hero on each slot

// --- Equipment.
Ref<SEquipConf> getEquipConf(int equip_id);
Ref<SEquipStrengthen> getEquipStrengthenByID(int equip_id, int level);
Ref<SEquipStrengthenBreak> getEquipStrengthenBreakByID(int equip_id, int level);
Ref<SEquipAwaken> getEquipAwakenByID(int equip_id, int star);
float calcEquipAttr(int equip_id, std::uint8_t level, std::uint8_t star, int attr_index);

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
