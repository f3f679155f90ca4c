// AskToSpend: one question before a single touch takes much. Who doesn't want to be asked again ticks it, and has
// peace for that kind of thing until the next login. What costs nothing isn't asked about:
//
//   AskToSpend({"draw", Lang(10585), ERewardType_Money, price}, {this, &LotteryCardSys::Draw});
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Text.h"

struct Spending {
  const char* kind;  // who ticked the box isn't asked about others of it
  Text what;
  GameClient::ERewardType currency;
  int amount;
};

void AskToSpend(const Spending& spending, Callback<> pay);
