// A gift each day, of which the player has chosen the next one the day before.
#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Operations.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/lots/Prizes.h"
#include "clientdll/items/bag/Goods.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/SelectGive.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/SelectGive.inc"

using namespace GameClient;

namespace {

constexpr int refreshPrice = 10;

Prizes gifts("select-give");

// Draws a slot again until it differs from those before it: after 4, another 4 is found in front
// of itself and replaced. At least three rows need a chance above zero, or the loop does not end.
void Offer(GiftChoice& choice) {
  auto& offers = choice.offers;
  for (auto offer = offers.begin(); offer != offers.end();) {
    *offer = gifts.Pick();
    if (std::find(offers.begin(), offer, *offer) == offer) ++offer;
  }
}

// Makes each day a run of its own, so EndChoice settles the log by days and not by the activity's
// whole run.
Run Today(Game& game) {
  return {MidnightOf(game, game.Today()), MidnightOf(game, game.Today() + 1)};
}

// What was chosen on one day is the gift of the next; who chose nothing gets the first.
void EndChoice(Game& game, const GiftChoice& last) {
  if (!WasHeld(game, ActivityType_SelectGive, last.run)) return;
  if (!last.taken) SendForgotten(game, ActivityType_SelectGive, {gifts[last.today]});
  // A choice carries over only within the same run of the activity; otherwise Choice draws the
  // first gift. Choices count from 1 and 0 means none: 3 takes offers[2], 0 takes offers[0].
  if (last.run >= RunOf(game, ActivityType_SelectGive).begin)
    game.Of<GiftChoice>()->today = last.offers[std::max(last.chosen, 1) - 1];
}

const LogOf<GiftChoice> choices(&Today, &EndChoice);
Ref<GiftChoice> Choice(Game& game) {
  auto choice = choices(game);
  // A negative index marks a day whose gift has been set neither by yesterday's choice nor by a
  // draw.
  if (choice->today < 0) choice->today = gifts.Pick();
  if (choice->offers[0] == choice->offers[1]) Offer(*choice);  // not yet: they differ
  return choice;
}

bool IsLastDay(Game& game) {
  // The step back by one puts a run that ends at midnight on the day before it.
  return game.DayOf(RunOf(game, ActivityType_SelectGive).end - 1) == game.Today();
}

void TellGift(Game& game, bool wasTaken = false) {
  auto choice = Choice(game);
  double end = RunOf(game, ActivityType_SelectGive).end;
  int tomorrow = IsLastDay(game)  ? int{GiftOffer::IsLastDay}
                 : choice->chosen ? choice->chosen
                                  : int{GiftOffer::NotChosen};
  ByteWriter rewards;
  // Today's gift goes first, then the three offers in the order by which a choice is numbered.
  for (int id : {choice->today, choice->offers[0], choice->offers[1], choice->offers[2]}) {
    auto reward = gifts[id];
    rewards.Write<int>(reward->reward_type_)
        .Write(reward->reward_id_)
        .Write(static_cast<int>(reward->reward_count_));
  }
  SendMessage(game, MessageCode::GiftChoice, static_cast<std::int64_t>(end - game.Now()),
              static_cast<std::int64_t>(end), IdOf(ActivityType_SelectGive), refreshPrice,
              IsHeld(game, ActivityType_SelectGive), wasTaken, GiftOffer::Offer,
              choice->taken ? GiftOffer::Taken : GiftOffer::NotTaken, tomorrow, rewards);
}

const Operations operations(ActivityType_SelectGive, [](Game& game, int operation, Words& words) {
  enum Operation { Show, Choose, Take, NewOffer, State };
  // Looking is allowed while the activity is closed; the operations below change the log and are
  // not.
  if (operation == Show || operation == State) return TellGift(game);
  if (!IsHeld(game, ActivityType_SelectGive)) Refuse();
  auto choice = Choice(game);
  if (operation == Choose) {
    int chosen = words.Int();
    // One choice a day, and none on the last day, which has no gift to follow.
    if (chosen < 1 || chosen > 3 || choice->chosen || IsLastDay(game)) Refuse();
    choice->chosen = chosen;
  } else if (operation == Take) {
    // Sets the mark and tests its old value in one step, so a second request finds it set.
    if (std::exchange(choice->taken, true)) Refuse();
    Give(game, {gifts[choice->today]});
  } else if (operation == NewOffer) {
    if (choice->chosen || IsLastDay(game)) Refuse();
    Charge(game, {{ECostType_Money, 0, refreshPrice}});
    Offer(*choice);
  } else {
    Refuse();
  }
  TellGift(game, operation == Take);
});

During giftStart(Moment::NewProgram, [](Game& game) { TellGift(game); });

}  // namespace
