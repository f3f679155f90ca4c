// Price: how much of something is asked for, and how much of it the player has at this moment. Colours and
// dots ask CanPay; what a touch needs besides, and what is told when something is missing, stands in its
// Terms:
//
//   Widgets::SetPrice(row, "Label_Cost", ECostType_Coin, 500);
//   if (CanPay(ECostType_Coin, 500)) ...
#pragma once

#include <functional>
#include <type_traits>

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

struct Price {
  Price(GameClient::ECostType type, double amount, int item = 0);
  Price(GameClient::ERewardType type, double amount, int item = 0);
  Price(const GameClient::SCostEntity& cost);
  Price(const GameClient::SCostItem& cost);
  Price(const GameClient::PlayerReward& cost);

  double amount, owned;
  GameClient::ERewardType reward;  // what it is paid in, as far as either list has it
  GameClient::ECostType cost;
  int item;
};
inline bool CanPay(const Price& price, int times = 1) {
  return price.owned >= price.amount * times;
}
template <class Type>
requires std::is_enum_v<Type>
bool CanPay(Type type, double amount, int item = 0) {
  return CanPay(Price(type, amount, item));
}

// What the player lacks, as he is told of it.
struct Lack {
  Lack() = default;
  explicit Lack(Text what, Text figures = "") : what(what), figures(figures) {}
  Lack(Text what, double asked, double owned);
  Text InOneLine() const;

  Text what = "";     // "Not enough stamina"
  Text figures = "";  // how much is asked, and how much there is
};

namespace Widgets {

// A label's text is a price, red for as long as that can't be paid, whatever the player gets and spends.
void SetPrice(const Ref<GameObject>& root, std::string_view label, const Text& text,
              const std::function<bool()>& canPay);
// What isn't a number is free, or paid by tickets: "3/1". So is what has no type.
void SetPrice(const Ref<GameObject>& root, std::string_view label, GameClient::ECostType type,
              const Text& told);
template <class Type>
requires std::is_enum_v<Type>
void SetPrice(const Ref<GameObject>& root, std::string_view label, Type type, double amount) {
  SetPrice(root, label, Str(amount), [=] { return CanPay(type, amount); });
}

}  // namespace Widgets
