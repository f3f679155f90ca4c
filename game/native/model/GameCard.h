// A hero of the player: the native library's record of it with its row, its skills and its equipment. One
// object in the bag, in the line-up and on the screens.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

struct GameCard : Shared {
  Ref<GameClient::SCardData> card_data_;
  Ref<GameClient::SGameCard> game_card_;  // a star level of 0: owned, not activated yet
  Text cardName_;                         // as it is shown; the player's name for the player's own hero
  Ref<GameClient::UnitSkill> defualt_skill_;
  Map<int, Ref<GameClient::UnitSkill>> official_rank_skill_ =
      Map<int, Ref<GameClient::UnitSkill>>::New();  // by position, 0 to 4
  List<Ref<GameClient::Equip>> equips_ = List<Ref<GameClient::Equip>>::New();
  Map<int, int> fate_data = Map<int, int>::New();  // the level of each activated destiny link
};
