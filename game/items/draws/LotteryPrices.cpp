/*
 * Works out what draws cost from the client's settings and the discounts that run, and picks icon
 * and cost text for draws with diamonds. Now builds on Undiscounted and lowers only the single
 * draws, while both icon methods share one rule that puts tickets before diamonds.
 */
#include "game/items/draws/LotteryPrices.h"

#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/LotteryData.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

LotteryPrices LotteryPrices::Undiscounted() {
  LotteryPrices prices;
  int forActivity = 0;
  // The last two results aren't used here, so both go into the same throwaway variable.
  getLotteryCardCostNum(prices.coinOne, prices.coinTen, prices.moneyOne, prices.moneyTen, forActivity,
                        forActivity);
  prices.inspect = TruncateToInt(getGlobalVar("GV_InspectCoin_Cost"));
  prices.inspectSenior = TruncateToInt(getGlobalVar("GV_InspectSeniorCoin_Cost"));
  return prices;
}

LotteryPrices LotteryPrices::Now() {
  LotteryPrices prices = Undiscounted();
  // Fractions are cut off, so a price of 25 with a factor of 0.5 becomes 12.
  prices.coinOne = TruncateToInt(static_cast<float>(prices.coinOne) * CoinFactor());
  prices.moneyOne = TruncateToInt(static_cast<float>(prices.moneyOne) * MoneyFactor());
  return prices;
}

float LotteryPrices::CoinFactor() {
  return PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_LotteryL);
}
float LotteryPrices::MoneyFactor() {
  return PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_LotteryH);
}

// Gives two results: the icon is returned and the text is written to cost. Three tickets give
// "3/1", none gives the diamond price. The icon is empty when nothing is known of the item.
static Text IconOf(Text& cost, int diamondCost, int tickets, ERewardType ticketType) {
  cost = tickets > 0 ? Str(tickets, "/1") : Str(diamondCost);
  auto info = PubMethod::GetSpecialItemInfo(tickets > 0 ? ticketType : ERewardType_Money);
  return info ? info->Icon : Text("");
}

Text LotteryPrices::GetMoneyOneIcon(Text& cost, int diamondCost) {
  auto player = game_client_->player_;
  // Tickets count only once getLotteryMoneyCardFreeCd reaches 1; below that, or without a player,
  // the text falls back to diamondCost.
  int tickets = player && getLotteryMoneyCardFreeCd() >= 1 ? player->lottery_ticket1_ : 0;
  return IconOf(cost, diamondCost, tickets, ERewardType_Lottery1Ticket);
}
Text LotteryPrices::GetMoneyTenIcon(Text& cost, int diamondCost) {
  auto player = game_client_->player_;
  return IconOf(cost, diamondCost, player ? player->lottery_ticket10_ : 0, ERewardType_Lottery10Ticket);
}
