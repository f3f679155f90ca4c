// WhoGains: whom of the player's heroes a thing that has just come raises next, and what it does for him.
//
//   if (auto gain = WhoGains(*getItemData(sid)->sitem_data_, count)) ...;
#pragma once

#include <optional>

#include "abi/RecordNames.h"
#include "engine/base/Text.h"
#include "game/heroes/details/CardInfoSysPara.h"

struct GameCard;

struct Gain {
  Ref<GameCard> hero;
  Text words;
  int needed = 0;                                // of the thing, for that; 0 where any helps
  CardInfoSysType page = CardInfoSysType::Prop;  // of his, where it is used
};

// None where it is for nobody in particular, or nobody can use it now. So many have just come.
std::optional<Gain> WhoGains(const GameClient::SItemData& thing, int count);

Ref<GameCard> LeadingHero();  // of the player's the one who has come furthest
