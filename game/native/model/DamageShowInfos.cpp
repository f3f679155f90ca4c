/*
 * Adds up the damage of each unit under its unit id. createGameClientDamageInfo has to come first
 * for a unit, since statisticsDamage passes over ids without an entry. The hero's level is looked
 * up when the entry is made and isn't updated here afterwards.
 */
#include "game/native/model/DamageShowInfos.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"

namespace {

// Of the player's hero, or of one that the computer plays, who may be of the same name. The bag also has
// those who haven't joined yet.
std::uint8_t LevelOf(int card_sid, bool isOwnSide) {
  auto card = GameClient::game_client_->card_bag_->getGameCard(card_sid);
  // An own hero of star level 0 falls through to the computer's data, just like one of the other
  // side. The level is 0 when that has no entry either.
  if (isOwnSide && card && card->game_card_->card_star_level_) return card->game_card_->card_level_;
  auto computer = GameClient::getAIExData(card_sid);
  return computer ? computer->level_ : 0;
}

}  // namespace

void DamageShowInfos::statisticsDamage(int src_id, int damage) {
  auto info = client_units_damages_.Find(src_id);
  // Zero and negative amounts are left out, so they can't lower the total.
  if (info && damage > 0) info->damage_ += damage;
}

Ref<GameClientDamageInfo> DamageShowInfos::createGameClientDamageInfo(int unit_id, std::uint8_t corps_id,
                                                                      std::uint8_t star, std::uint8_t rank,
                                                                      Ref<GameClient::SCardData> card_data) {
  // A repeated call returns the entry with the damage counted so far and ignores the other
  // arguments.
  if (auto known = client_units_damages_.Find(unit_id)) return known;
  auto info = New<GameClientDamageInfo>();
  info->unit_id_ = unit_id;
  info->card_data_ = card_data;
  info->corps_id_ = corps_id;
  info->is_leader_ = GameClient::isLeaderCard(card_data->card_sid_);
  info->card_level_ = LevelOf(card_data->card_sid_, GameClient::isPlayerSide(corps_id));
  info->star_level_ = star;
  info->official_rank_ = rank;
  client_units_damages_.Add(unit_id, info);
  return info;
}
