// Terms: what a touch needs, and what it takes. Whoever owns the touch writes them down once, in any order,
// and whatever is asked about it asks them:
//
//   Terms CardInfoSystem::TermsOfRank() const {
//     return Terms()
//         .Need(level >= row->leader_level_limit_, Lang(312))  // what would help, with its figure
//         .Take(ECostType_Item, stones, stoneId)
//         .Take(ECostType_Coin, row->cost_coin_);
//   }
//
//   LookUsable(button, TermsOfRank().AreMet());            // a red dot asks the same
//   SetText(panel, "Label_Why", TermsOfRank().Refusal());  // "" unless a need isn't met
//   if (TermsOfRank().TellLack()) return;                  // the touch, where it asks nothing more
//   if (!AskToSpend({"rank", Lang(10814)}, TermsOfRank(), {this, &CardInfoSystem::OnRankUp})) return;
//
// A touch tells one thing: first what no money removes, in the order written; then what has to be found, by
// the places where it is; then coins, then diamonds. So nobody buys what doesn't help him.
#pragma once

#include "engine/base/Text.h"
#include "game/ui/Price.h"

enum class ETipWindownType : std::int32_t;

class Terms {
 public:
  Terms& Need(bool isMet, Text whatHelps);
  Terms& Need(bool isMet, ETipWindownType lack);  // a higher VIP level, as a thing that has to be found
  Terms& Need(bool isMet, std::function<void()> tell);
  // One more of what is sold so many times a day as the VIP level allows.
  Terms& NeedLeftToday(GameClient::EBuyCurrencyType sold, GameClient::EVipFuncType allowed);

  Terms& Take(const Price& price) { return Add(price, price.amount); }
  template <class Type>
  requires std::is_enum_v<Type> Terms& Take(Type type, double amount, int item = 0) {
    return Take(Price(type, amount, item));
  }
  // At least this must be there. More may be taken, as far as the player has it.
  template <class Type>
  requires std::is_enum_v<Type> Terms& TakeUpTo(Type type, double least, double most) {
    return Add(Price(type, least), most);
  }
  // What is paid for here is itself lacking: that is told first, and then what keeps the player from it.
  Terms& For(const Lack& lack);

  // Coins that the player is to look for, as things are, instead of buying them.
  Terms& Gather(GameClient::ECostType type, double least, double most = 0) {
    return Add(Price(type, least), most, true);
  }

  bool AreMet() const { return !m_tell; }
  bool TellLack() const;  // true when something was told
  const Text& Refusal() const { return m_refusal; }
  // What is taken, but for things, which lie in sight.
  const std::vector<Price>& Prices() const { return m_prices; }

 private:
  enum Kind { Unbuyable, Things, Coins, Diamonds, Nothing };

  Terms& Add(Price least, double most, bool isGathered = false);
  using Tell = std::function<void(const Lack& before)>;
  Terms& Require(Kind kind, bool isMet, Tell tell);

  Kind m_lack = Nothing;  // the first to be told
  Tell m_tell;
  Lack m_before;
  Text m_refusal = "";
  std::vector<Price> m_prices;
};
