// ThingUse: what a kind of thing is good for, where it is used, and what comes with it as it is drawn.
//
//   if (const ThingUse* use = ThingUse::Of(*getItemData(sid)->sitem_data_)) ...;
#pragma once

#include "abi/ActivityEnums.h"
#include "game/heroes/details/CardInfoSysPara.h"

namespace GameClient {
struct SItemData;
}

struct ThingUse {
  static const ThingUse* Of(const GameClient::SItemData& thing);  // none for what nobody uses

  bool (*isOf)(const GameClient::SItemData& thing);
  const char *bringer, *sound;  // a part of LotteryCardSys/Arrival, and what is heard of it
  int text;
  const char* sign;  // of what gains by it; "" for a hero
  GameClient::ELimitSystemType place;
  CardInfoSysType page = CardInfoSysType::Prop;  // of a hero
};
