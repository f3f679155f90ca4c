// The two month cards: diamonds on each day, to be fetched.
#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/recharge/Recharge.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/recharge/MonthCards.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/recharge/MonthCards.inc"

using namespace GameClient;

namespace {

// Pays the diamonds of each running month card once a day. BeginMonthCard sets when a card ends,
// getMonthCardRewards pays for today and marks the day on the card, and a new day first sends what
// was missed and then tells the client how all cards stand. MonthCards holds the cards, the last
// day played and whether the player has seen the page.
Table<SMonthCardItem> rows("month-cards", {"card_guid_"});

// Never gives null: a card asked for the first time is made and kept. Until BeginMonthCard sets
// its end, it counts as run out.
Ref<MonthCard> CardOf(Game& game, int id) {
  auto cards = game.Of<MonthCards>()->cards;
  auto card = cards.Find([=](const Ref<MonthCard>& card) { return card->id == id; });
  if (card) return card;
  card = New<MonthCard>();
  card->id = id;
  cards.Add(card);
  return card;
}

void Tell(Game& game, const SMonthCardItem& row) {
  Ref<MonthCard> card = CardOf(game, row.card_guid_);
  double left = card->end - game.Now();
  int state = left <= 0                        ? RewardState::Open
              : card->taken_on == game.Today() ? RewardState::Taken
                                               : RewardState::Reached;
  constexpr double aDay = 86400;  // the client leaves out part of a day, on which there is something, too
  // Rounds up to whole days: 90000 seconds left are shown as 172800, two days. A card that has run
  // out shows 0.
  auto shown = static_cast<std::int64_t>(std::ceil(std::max(left, 0.) / aDay) * aDay);
  Raise::handleMonthCardInfo(game.Client(), row.card_guid_, state, shown, row.day_diamond_, row.cost_money_,
                             row.duration_time_, row.day_diamond_);
}

void TellAll(Game& game) {
  Raise::handleMonthCardSysInfo(game.Client(), ActivityStatus::IsHeld, !game.Of<MonthCards>()->seen);
  for (const Ref<SMonthCardItem>& row : rows.GetAll()) Tell(game, *row);
}

Verb getMonthCardSysInfo("getMonthCardSysInfo", [](Game& game, Words&) { TellAll(game); });
Verb setIsFirstIn("setIsFirstIn", [](Game& game, Words&) { game.Of<MonthCards>()->seen = true; });

Verb getMonthCardRewards("getMonthCardRewards", [](Game& game, Words& words) {
  Ref<SMonthCardItem> row = rows.Get(words.Int());
  if (!row) Refuse();
  Ref<MonthCard> card = CardOf(game, row->card_guid_);
  // The same two tests by which Tell shows anything but Reached.
  if (card->end <= game.Now() || card->taken_on == game.Today()) Refuse();
  // Stops a second payment today, and keeps SendDaysLeft from paying for this day later.
  card->taken_on = game.Today();
  Give(game, {ERewardType_Money, 0, static_cast<double>(row->day_diamond_)});
  Tell(game, *row);
});

// Of each day since the last one that was played, which may be long ago. No day is paid twice, though the
// clock may have been behind.
void SendDaysLeft(Game& game) {
  int& played = game.Of<MonthCards>()->day;
  // The day played never goes back here. If it is 100 and the clock says 98, it stays 100 and the
  // loop below does nothing; when day 100 returns, nothing before it is paid again.
  int last = std::exchange(played, std::max(played, game.Today()));
  double left = 0;
  for (const Ref<SMonthCardItem>& row : rows.GetAll()) {
    Ref<MonthCard> card = CardOf(game, row->card_guid_);
    // Runs from the last day played up to yesterday, as today can still be fetched. From 100 to
    // 103 that is 100, 101 and 102, less the day it was taken. A day counts if the card ran beyond
    // its first moment. With last at 0 no day was played before, and nothing is due.
    for (int day = last; last && day < game.Today() && card->end > MidnightOf(game, day); ++day)
      left += card->taken_on == day ? 0 : row->day_diamond_;
  }
  if (left) SendForgotten(game, ActivityType_Monthcard, {RewardOf({ERewardType_Money, 0, left})});
}

During monthCardDay(Moment::NewDay, [](Game& game) {
  SendDaysLeft(game);
  TellAll(game);
});

}  // namespace

void BeginMonthCard(Game& game, int id) {
  Ref<SMonthCardItem> row = rows.Get(id);
  if (!row) return;
  // Today counts as the first day: 30 days begun on day 100 end at the midnight that opens day
  // 130, so days 100 to 129 are paid.
  CardOf(game, id)->end = MidnightOf(game, game.Today() + row->duration_time_);
  // Were 105 still noted when today is 100, SendDaysLeft would pass over days 100 to 104 of the
  // new card.
  game.Of<MonthCards>()->day = game.Today();  // the clock may have been ahead
  Tell(game, *row);
}
double MonthCardEnd(Game& game, int id) {
  return CardOf(game, id)->end;
}

