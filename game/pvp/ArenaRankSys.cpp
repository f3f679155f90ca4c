/*
 * Adds up getUnitZhanLi for the cards of the formation EArmyForm_Challege0, by their card_sid_; an
 * empty formation gives 0.
 */
#include "game/pvp/ArenaRankSys.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"

using namespace GameClient;

int ArenaRankSys::GetArenaBattleValue() {
  int value = 0;
  for (auto card : getArmyFormation(EArmyForm_Challege0).Values())
    value += getUnitZhanLi(card->card_data_->card_sid_);
  return value;
}
