// Price: how much of something is asked for, and how much of it the player has at this moment. Colours, dots
// and buttons ask CanPay; a touch asks PubMethod::CheckCanCost, which tells what is lacking, or AskToSpend
// when it takes much:
//
//   Widgets::SetText(row, "Label_Cost", RedUnless(CanPay(*cost), cost->value_));
//   if (CanPay(ECostType_Coin, 500)) ...
#pragma once

#include <type_traits>

#include "abi/EnumNames.h"

namespace GameClient {
struct PlayerReward;
struct SCostEntity;
struct SCostItem;
}  // namespace GameClient

struct Price {
  Price(GameClient::ECostType type, double amount, int item = 0);
  Price(GameClient::ERewardType type, double amount, int item = 0);
  Price(const GameClient::SCostEntity& cost);
  Price(const GameClient::SCostItem& cost);
  Price(const GameClient::PlayerReward& cost);

  double amount, owned;
};

inline bool CanPay(const Price& price, int times = 1) {
  return price.owned >= price.amount * times;
}
template <class Type>
requires std::is_enum_v<Type>
bool CanPay(Type type, double amount, int item = 0) {
  return CanPay(Price(type, amount, item));
}
