// What a draw costs now, and the icons of what pays for it.
#pragma once

#include "engine/base/Text.h"

struct LotteryPrices {
  int coinOne = 0, coinTen = 0, moneyOne = 0, moneyTen = 0;
  int inspect = 0, inspectSenior = 0;  // in inspect coins, for one draw with coins and for ten

  static LotteryPrices Undiscounted();
  static LotteryPrices Now();  // single draws with the discounts that run
  static float CoinFactor();
  static float MoneyFactor();

  static constexpr const char *inspectIcon = "DianBingFu_1", *inspectSeniorIcon = "DianBingFu_2";
  // Of tickets when there are some, and the single draw isn't free; else of the diamonds.
  static Text GetMoneyOneIcon(Text& cost, int diamondCost);
  static Text GetMoneyTenIcon(Text& cost, int diamondCost);
};
