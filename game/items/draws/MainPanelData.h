// The prices of draws, as the buttons show them.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct MainPanelData : Shared {
  Text CoinOneSprite, CoinOneCost, CoinTenSprite, CoinTenCost;
  Text MoneyOneSprite, MoneyOneCost, MoneyTenSprite, MoneyTenCost;
  float MoneyOneDiscount = 1, CoinOneDiscount = 1;  // the price's factors, which the screen applies
};
