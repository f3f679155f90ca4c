// The travel game: the player throws a die and walks along a board. From some point on a pursuer follows, who
// is thrown for by the client; whom he catches begins anew, or pays. Who gets to the end twice chooses a
// reward.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/travel/TravelBoard.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/travel/TravelBoard.inc"

using namespace GameClient;

namespace {

// Boards and points count from 1, while a throw of 0 stands for none.
constexpr int systemOfTravel = 83, boards = 2, throwsOfDay = 3, roundsForReward = 2, mostContinues = 3,
              returnsAfter = 3;  // throws, once he was paid

// A row is found by its board and its point. Points have to run from 1 without gaps, since
// LastPoint takes the number of rows for the number of the last point.
Table<CTravelChinaItems> points("travel-board", {"round_", "index_"},
                                {RecordsIn<PlayerReward>("player_reward_")});
ItemSource source([](ItemSource::Systems& systemsOf) {
  for (const Ref<CTravelChinaItems>& point : points.GetAll())
    systemsOf.Add(ELimitSystemType_TravelChina, point->getPlayerReward());
});

// In the order of the buttons: coins, diamonds, a hero, stamina, a gift.
constexpr Good choices[] = {{ERewardType_Coin, 0, 100000},
                            {ERewardType_Money, 0, 50},
                            {ERewardType_Item, 32401, 5},
                            {ERewardType_PlayPoint, 0, 50},
                            {ERewardType_Item, 31003, 1}};

int LastPoint(int board) {
  return points.GetAll().FindAll([=](auto& point) { return point->round_ == board; }).Count();
}
// The price grows with each purchase of the same chase: 10, 20, then 30 diamonds. BeginAnew sets
// it back to 10.
Good PriceToGoOn(const TravelBoard& travel) {
  return {ECostType_Money, 0, 10.0 * (travel.continues + 1)};
}
// Towards the next reward. Who travels on before he chooses has the further ones for the one after it.
int RoundsShown(const TravelBoard& travel) {
  // Three rounds are shown as 2 of 2; after a choice one round is left and shown as 1 of 2.
  return std::min(travel.rounds, roundsForReward);
}

// The old day is swapped for the new one and compared, so the first call of a day clears the
// throws, whether or not the game ran over midnight.
Ref<TravelBoard> Today(Game& game) {
  auto travel = game.Of<TravelBoard>();
  if (std::exchange(travel->day, game.Today()) != game.Today()) travel->throws = 0;
  return travel;
}

void Tell(Game& game, int result, int dice = 0) {
  auto travel = Today(game);
  Good price = PriceToGoOn(*travel);
  Raise::handleRollTravelChinaDice(game.Client(), result, dice, travel->board, travel->point, travel->pursuer,
                                   throwsOfDay - travel->throws, throwsOfDay, travel->continues,
                                   mostContinues, static_cast<int>(price.count), price.kind,
                                   RoundsShown(*travel), roundsForReward);
}

During newDay(Moment::NewDay, [](Game& game) {
  // The count is read directly, because Today would already have cleared it. Only players with
  // throws to get back are told, and Tell then clears the count before it sends what is left.
  if (game.Of<TravelBoard>()->throws) Tell(game, TravelThrow::OnlyThrows);
});

// After a purchase he waits until the pause has run down, even if the last throw landed within the
// chase.
bool IsPursuersTurn(const TravelBoard& travel) {
  return travel.isFollowed && !travel.pause;
}

// Board, rounds and the day's throws stay as they are. Both figures stand on point 1, which isn't
// a catch, since isCaught is set only by the pursuer's own throw.
void BeginAnew(TravelBoard& travel) {
  travel.point = travel.pursuer = 1;
  travel.continues = travel.pause = 0;
  travel.isCaught = travel.isFollowed = false;
}

// A point either gives its rewards or takes them away, by its type. It looks at the point where
// the player stands now, so he must have been moved before.
void Land(Game& game, const TravelBoard& travel) {
  Ref<CTravelChinaItems> point = points.Get(travel.board, travel.point);
  for (auto reward : point->getPlayerReward()) {
    Good good{reward->reward_type_, reward->reward_id_, reward->reward_count_};
    // No more is taken than the player has: a loss of 100 with 30 owned becomes -30, and with none
    // owned it becomes 0 and is left out below.
    if (point->type_ == ETravelChinaType_ReduceItem)
      good.count = -std::min(good.count, Owned(game, good.kind, good.id));
    if (good.count) Give(game, good);
  }
}

// The checks come before anything is counted, so a throw that is turned down costs nothing. A
// caught player has to pay or give up first, and one at the end has to ask for the next board.
void Throw(Game& game, int chaseBegins) {
  auto travel = Today(game);
  if (travel->isCaught || travel->point == LastPoint(travel->board))
    return Tell(game, TravelThrow::CantTravel);
  if (travel->throws >= throwsOfDay) return Tell(game, TravelThrow::NoThrows);
  // A throw set by "travel" is used up once; 0 leaves it to chance.
  int set = std::exchange(travel->nextThrow, 0), dice = set ? set : RandomInt(1, sidesOfDie + 1);
  ++travel->throws;
  // The end needn't be hit exactly: on a board of 30 points, a 5 thrown from 28 stops at 30.
  travel->point = std::min(travel->point + dice, LastPoint(travel->board));
  bool isThere = travel->point == LastPoint(travel->board);
  // A round counts once, as no further throw is taken from the last point.
  if (isThere) ++travel->rounds;
  // The client sends where the chase begins; 0 or less means no chase. Reaching the end escapes
  // the pursuer.
  bool isChased = chaseBegins > 0 && travel->point >= chaseBegins && !isThere;
  travel->isFollowed = isChased;
  // With a pause of 3, the third throw after paying brings it to 0, and from then on the pursuer
  // may be next again.
  if (travel->pause) --travel->pause;
  Land(game, *travel);
  Tell(game, TravelThrow::Done, dice);
}

// "rollTravelChinaDice 0 8" asks how things stand, 1 throws; the last number is where the chase begins.
Verb roll("rollTravelChinaDice", [](Game& game, Words& words) {
  bool isThrow = words.Int() == 1;
  int chaseBegins = words.Int();
  // The level is asked for throwing alone; how things stand is told at any level.
  if (isThrow && game.Player()->player_level_ < systems.Get(systemOfTravel)->limit_level_) Refuse();
  if (isThrow) return Throw(game, chaseBegins);
  auto travel = Today(game);
  // The throw that ends a board leaves the player on its last point. Only this later question
  // moves him on, from board 1 to 2 and from 2 back to 1.
  if (travel->point == LastPoint(travel->board)) {
    travel->board = travel->board % boards + 1;
    BeginAnew(*travel);
  }
  Tell(game, travel->isCaught          ? TravelThrow::CantTravel
             : IsPursuersTurn(*travel) ? TravelThrow::PursuerIsNext
                                       : TravelThrow::Done);
  // A client that was started anew doesn't know that he was paid.
  if (travel->pause) Raise::handleBuyTravelChinaTimes(game.Client(), TravelOn::Done, travel->continues);
});

// Sets a scene: where the player stands, and his pursuer, and what is thrown next. The day's throws stay counted.
Verb travel("travel", [](Game& game, Words& words) {
  auto travel = Today(game);
  int last = LastPoint(travel->board);
  // This has to come first, since it puts both figures back to point 1.
  BeginAnew(*travel);
  // He stops short of the last point, from which no throw would be taken.
  travel->point = std::clamp(words.Int(), 1, last - 1);
  travel->pursuer = std::clamp(words.IntOr(1), 1, travel->point);
  travel->nextThrow = words.IntOr(0);
});

// The client throws this die, so its number is checked here. Clearing isFollowed allows one such
// throw for each of the player's own.
Verb pursue("npcTravelChinaDice", [](Game& game, Words& words) {
  int dice = words.Int();
  auto travel = Today(game);
  if (!travel->isFollowed || dice < 1 || dice > sidesOfDie) Refuse();
  travel->isFollowed = false;
  // He doesn't overtake: from 10, a 5 against a player on 13 stops at 13, and that is the catch.
  travel->pursuer = std::min(travel->pursuer + dice, travel->point);
  travel->isCaught = travel->pursuer == travel->point;
});

Verb goOn("buyTravelChinaTimes", [](Game& game, Words&) {
  auto travel = Today(game);
  Good price = PriceToGoOn(*travel);
  auto result = !travel->isCaught                    ? TravelOn::NotNow
                : travel->continues >= mostContinues ? TravelOn::NoneLeft
                : !CanPay(game, {price})             ? TravelOn::TooFewDiamonds
                                                     : TravelOn::Done;
  // Done is the result that counts as zero, so this branch runs only when nothing stands in the
  // way. The price was worked out before continues goes up.
  if (!result) {
    Charge(game, {price});
    ++travel->continues;
    travel->isCaught = false;
    // The pursuer stays on the player's point; these throws are the head start.
    travel->pause = returnsAfter;
  }
  Raise::handleBuyTravelChinaTimes(game.Client(), result, travel->continues);
});

// Going back to the start is free, and finished rounds are kept.
Verb giveUp("giveUpTravelChina", [](Game& game, Words&) {
  auto travel = Today(game);
  if (!travel->isCaught) Refuse();
  BeginAnew(*travel);
});

Verb choose("chooseTravelChinaRewards", [](Game& game, Words& words) {
  int index = words.Int();
  auto travel = Today(game);
  auto result = index < 0 || index >= std::ssize(choices) ? TravelReward::NotNow
                : travel->rounds < roundsForReward        ? TravelReward::TooFewRounds
                                                          : TravelReward::Given;
  if (!result) {
    // Rounds are taken off, not cleared, so any beyond the two count towards the next reward.
    travel->rounds -= roundsForReward;
    Give(game, choices[index]);
  }
  Raise::handleChooseTravelChinaRewards(game.Client(), result, index, RoundsShown(*travel));
});

}  // namespace

// The record is built on the first call and kept, because the client is given its address. Its
// rewards come from the same choices that are handed out.
int getTravelChinaDataInfo(Slots<Address, 1> info) {
  static Address made = 0;
  if (!made) {
    auto row = New<CTravelChinaDataInfo>();
    row->daily_travel_times_ = throwsOfDay;
    row->round_count_ = roundsForReward;
    for (std::size_t i = 0; i < std::size(choices); ++i) row->player_reward_[i] = Keep(RewardOf(choices[i]));
    made = Keep(row);
  }
  info[0] = made;
  return 1;
}

// Points count from 1 and slots from 0, so point 1 goes to slot 0. A board without rows gives 0.
int getTravelChinaItemsInfo(int round, Slots<Address, 100> items) {
  int last = LastPoint(round);
  for (int point = 1; point <= last; ++point) items[point - 1] = points.At(round, point);
  return last;
}
