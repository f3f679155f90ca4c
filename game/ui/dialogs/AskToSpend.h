// AskToSpend: what a single touch asks that takes much, or several things at once. The caller names the sum;
// true when it may be taken. Otherwise the player was told what is lacking, or is being asked, and a yes does
// the same touch again. So whatever changes while the question is open, the price or the day, counts as it is
// by then:
//
//   void LotteryCardSys::DrawTen() {
//     if (!AskToSpend({"draw", Lang(10585, {10}), ERewardType_Money, PriceOfTen()},
//                     {this, &LotteryCardSys::DrawTen}))
//       return;
//     VornCore::HandleGMCmd("heroLottery 10");
//   }
//
// Who ticks the question isn't asked about things of that kind until the next login, unless they cost more.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Text.h"

struct Spending {
  const char* kind;
  Text what;
  GameClient::ERewardType currency;
  double amount;               // the sum
  bool asFarAsItGoes = false;  // whoever has less gets less, for all that he has
};

bool AskToSpend(Spending spending, Callback<> again);
void DropSpending();  // there is nothing to be bought any more
