// AskToSpend: the one question before a touch takes much, or takes several things at once. True when the
// touch may go on. Otherwise the player was told what it lacks (Terms), or is being asked, and a yes does the
// same touch again. So whatever changes while the question is open, the price or the day, counts as it is by
// then, and nobody is asked for what he can't have:
//
//   void LotteryCardSys::DrawTen() {
//     auto terms = Terms().Need(left >= 10, Lang(1753)).Take(ECostType_Money, PriceOfTen());
//     if (!AskToSpend({"draw", Lang(10585, {10})}, terms, {this, &LotteryCardSys::DrawTen})) return;
//     VornCore::HandleGMCmd("heroLottery 10");
//   }
//
// It names every price, but for things, which lie in sight beside the button. What is too small for a
// question needs none. Who ticks it isn't asked about things of that kind until the next login, unless they
// cost more.
//
// A touch with a question of its own words or its own window, which names the price, has that at the same
// place. It is asked each time, whatever the price:
//
//   AskToSpend({"rank", InWords(Lang(314, {coins}))}, terms, again)
//   AskToSpend({"rename", CostMoneyDialog::For(CostMoneyType::Rename, terms)}, terms, again)
//   AskToSpend({"key", ResourcesLackSys::Asks(7, {"500", name}, {icon}, title, tag, no, yes)}, terms, again)
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/Terms.h"

struct Question {
  using Window = std::function<void(const Callback<>& yes)>;

  Question(const char* kind, Text what) : kind(kind), what(what) {}
  Question(const char* kind, Window window) : kind(kind), window(std::move(window)) {}

  const char* kind;
  Text what;
  Window window;
};

Question::Window InWords(const Text& question);

bool AskToSpend(const Question& question, const Terms& terms, const Callback<>& again);
void DropSpending();  // there is nothing to be bought any more
