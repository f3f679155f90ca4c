// Scratch tickets: bought for some days, and opened on the last one. Under nine covers the hero of the
// activity looks out once for the fifth prize, and once more for each better one.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Player.h"
#include "clientdll/social/mail/Mail.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/scratch/Scratch.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/scratch/Scratch.inc"

using namespace GameClient;

namespace {

// The type says how the ticket is paid for and also which ticket it is: the client sends it, the
// prizes are keyed by it, and it chooses between the gold and the crystal cards.
struct Ticket {
  int type;  // as ECostType
  double price;
  int item;
};
constexpr Ticket tickets[] = {{ECostType_Coin, 20000, 41001}, {ECostType_Money, 20, 41002}};
constexpr int mostTickets = 5, levels = levelsOfTicket, cells = cellsOfTicket;
constexpr double secondsOfDay = 86400;

Table<ScratchPrizeRow> prizes("scratch-prizes", {"ticket", "level"}, {RecordsIn<PlayerReward>("reward")});

// What the client asks without saying for which of its games.
struct Now {
  // Follow sets both fields at arrival and at every tick, and the rest only reads them. Until then
  // the stage is empty and nothing can be bought or opened.
  EWelfareLotteryStage stage = EWelfareLotStage_Empty;
  Run run;
} now;

// Buying stops and opening starts at this moment, a day before the end. A run of a day or less
// therefore has no time for buying.
double OpensAt(const Run& run) {
  return run.end - secondsOfDay;
}

// A type from the client that no ticket has ends in Refuse, which doesn't come back, so no return
// is needed after it.
const Ticket& TicketOf(int type) {
  for (const Ticket& ticket : tickets) {
    if (ticket.type == type) return ticket;
  }
  Refuse();
}

// The row is not tested: type must be that of a ticket, and level one that the table has for it.
Ref<PlayerReward> PrizeOf(int type, int level) {
  return CopyNative<PlayerReward>(prizes.Get(type, level)->reward);
}

// Takes the chances off the drawn number, from level 1 on. With chances 1, 4 and 15, a drawn 12
// goes to 11, 7 and -8, which is level 3. The last level gets whatever is left over, and its own
// chance is never read.
int DrawLevel(int type) {
  int drawn = RandomInt(0, 100);
  for (int level = 1; level < levels; ++level) {
    drawn -= prizes.Get(type, level)->chance;
    if (drawn < 0) return level;
  }
  return levels;
}

// What lay under the covers of the tickets that nobody has scratched in time.
void SendPrizes(Game& game, const ScratchCards& last) {
  auto won = Rewards::New();
  for (const Ticket& ticket : tickets) {
    int begun = (ticket.type == ECostType_Coin ? last.gold : last.crystal)->open;
    // A begun ticket was charged and drawn when it was opened, so its stored level is paid out as
    // it is. Tickets still in the bag are taken away all at once and drawn here, one by one.
    if (begun) won.Add(PrizeOf(ticket.type, begun));
    double left = Owned(game, ERewardType_Item, ticket.item);
    if (left) Charge(game, {{ECostType_Item, ticket.item, left}});
    for (; left > 0; --left) won.Add(PrizeOf(ticket.type, DrawLevel(ticket.type)));
  }
  if (!won.Count()) return;
  SendMail(game, "削り札の売り手", "削り残した札", "先の催しで削り残した札の当たりをお届けします。",
           Gathered(won));
}

// Each activity begins with no tickets bought.
Ref<ScratchTickets> TicketsOf(Game& game, int type) {
  auto cards = game.Of<ScratchCards>();
  // The new begin is stored in the same step as it is compared, so the next call finds the same
  // run and no prize is sent twice. SendPrizes must come before the fresh cards, as it reads the
  // levels in the old ones. The run in now has to be up to date by then.
  if (!IsSameRun(std::exchange(cards->begin, now.run.begin), now.run.begin)) {
    SendPrizes(game, *cards);
    cards->gold = New<ScratchTickets>();
    cards->crystal = New<ScratchTickets>();
  }
  return type == ECostType_Coin ? cards->gold : cards->crystal;
}

// Gives 0 outside the days of buying, so a caller that tests this number needs no test of the
// stage.
int LeftToBuy(Game& game, int type) {
  return now.stage == EWelfareLotStage_Buy ? mostTickets - TicketsOf(game, type)->bought : 0;
}

// Another hero each time.
int HeroOf(const Run& run) {
  auto shown = heroes.GetAll().FindAll([](const Ref<HeroRow>& hero) { return hero->show_flag_; });
  // The pick goes by the day on which the run began, not by the moment of asking: a begin of
  // 172800 gives day 2. With no hero to show, the id is 0.
  auto hero = OneOf(shown, static_cast<std::int64_t>(run.begin / secondsOfDay));
  return hero ? hero->card_sid_ : 0;
}

void TellInfo(Game& game) {
  Raise::handlePlayerWelfareLotteryInfo(
      game.Client(), LeftToBuy(game, ECostType_Coin), LeftToBuy(game, ECostType_Money),
      TicketsOf(game, ECostType_Coin)->isWatched, TicketsOf(game, ECostType_Money)->isWatched);
}

// Did another stage begin?
bool Follow(Game& game) {
  Run run = RunOf(game, ActivityType_WelfareLottery);
  // The begin belongs to the run and the end doesn't, so at the very second of the end the stage
  // is already empty.
  bool isHeld = run.begin <= game.Now() && game.Now() < run.end;
  auto stage = !isHeld                     ? EWelfareLotStage_Empty
               : game.Now() < OpensAt(run) ? EWelfareLotStage_Buy
                                           : EWelfareLotStage_Open;
  // The run is renewed at every call, even if the stage stays the same, because TicketsOf tells a
  // new activity by its begin.
  now.run = run;
  return std::exchange(now.stage, stage) != stage;
}
// Whether the stage is new doesn't matter here. As it is stored now, the ticks after this report
// only later changes.
During greet(Moment::Arrival, [](Game& game) { Follow(game); });
During follow(Moment::Tick, [](Game& game) {
  // Follow goes first, since TicketsOf compares the saved cards with the run it sets. Asking for
  // one type is enough, because both sets of cards are replaced together.
  bool isNew = Follow(game);
  TicketsOf(game, ECostType_Coin);  // those of an activity that is over are settled
  if (isNew) Raise::handleGlobalWelfareLotteryInfo(game.Client());
});

// --- What the player does. Answers come as messages, of which the first number says what they answer.

void Tell(Game& game, ScratchNews::Kind answer, int type, int prize, const PlayerReward& award,
          const std::vector<int>& heads = {}) {
  std::tuple<int, int, int> what{award.reward_type_, award.reward_id_, static_cast<int>(award.reward_count_)};
  // The message for a purchase ends without a list of heads. The other answers carry one, even if
  // it is empty, as it is for a received prize.
  if (answer == ScratchNews::Bought)
    return SendMessage(game, MessageCode::ScratchTicket, answer, type, true, prize, what);
  SendMessage(game, MessageCode::ScratchTicket, answer, type, true, prize, what, heads);
}

Verb getInfo("getPlayerWelfareLotteryInfo", [](Game& game, Words&) { TellInfo(game); });

Verb buy("buyWelfareLotteryTicket", [](Game& game, Words& words) {
  const Ticket& ticket = TicketOf(words.Int());
  // This also refuses a purchase outside the days of buying, when nothing is left to buy.
  if (LeftToBuy(game, ticket.type) < 1) Refuse();
  Charge(game, {{ticket.type, 0, ticket.price}});
  ++TicketsOf(game, ticket.type)->bought;
  Good bought{ERewardType_Item, ticket.item, 1};
  Give(game, bought);
  Tell(game, ScratchNews::Bought, ticket.type, 0, *RewardOf(bought));
});

Verb watched("openWelfareLotteryUI",
             [](Game& game, Words& words) { TicketsOf(game, TicketOf(words.Int()).type)->isWatched = true; });

std::vector<int> HeadsFor(int level) {
  // The number of lucky heads tells the level: the last level gets 1 and level 1 gets as many as
  // there are levels. With five levels, level 2 gives 5 + 1 - 2 = 4. The other cells are filled
  // from heroes without the lucky one, or the player would count too many. That needs at least one
  // other hero who is shown.
  int lucky = HeroOf(now.run), count = levels + 1 - level;
  std::vector<int> heads(count, lucky);
  auto others = heroes.GetAll().FindAll(
      [&](const Ref<HeroRow>& hero) { return hero->show_flag_ && hero->card_sid_ != lucky; });
  while (std::ssize(heads) < cells) heads.push_back(AnyOf(others)->card_sid_);
  return heads;
}

// A ticket that was begun is the same one when the window opens again.
Verb open("openWelfareLotteryTicket", [](Game& game, Words& words) {
  const Ticket& ticket = TicketOf(words.Int());
  auto tickets = TicketsOf(game, ticket.type);
  bool hasOne = tickets->open || Owned(game, ERewardType_Item, ticket.item) > 0;
  // Answers with false and an empty list instead of refusing, so the window gets a reply to its
  // question in this case too.
  if (now.stage != EWelfareLotStage_Open || !hasOne) {
    return SendMessage(game, MessageCode::ScratchTicket, ScratchNews::Opened, ticket.type, false, 0,
                       std::tuple{0, 0, 0}, std::vector<int>());
  }
  // The ticket is charged and its level drawn only if none is begun. The level stays in open until
  // the prize is received or the next run settles it.
  if (!tickets->open) {
    Charge(game, {{ECostType_Item, ticket.item, 1}});
    tickets->open = DrawLevel(ticket.type);
  }
  Tell(game, ScratchNews::Opened, ticket.type, tickets->open, *PrizeOf(ticket.type, tickets->open),
       HeadsFor(tickets->open));
});

Verb receive("recvWelfareLotteryTicket", [](Game& game, Words& words) {
  const Ticket& ticket = TicketOf(words.Int());
  // The level is cleared as it is read, so a second request finds 0 and is refused, and a ticket
  // pays once.
  int level = std::exchange(TicketsOf(game, ticket.type)->open, 0);
  if (!level) Refuse();
  auto prize = PrizeOf(ticket.type, level);
  Give(game, List<Ref<PlayerReward>>{prize});
  Tell(game, ScratchNews::Received, ticket.type, level, *prize);
});

}  // namespace

// --- What the client asks.

int getWelfareLotteryActivityStatus() {
  return now.stage;
}
std::int64_t getWelfareLotteryActivityBuyTime() {
  // The moment when buying ends, which is also when opening begins.
  return static_cast<std::int64_t>(OpensAt(now.run));
}
std::int64_t getWelfareLotteryActivityEndTime() {
  return static_cast<std::int64_t>(now.run.end);
}
int getWelfareLotteryPlayerGoldBuyCount(int client) {
  // Even this question can settle an earlier run, since LeftToBuy goes through TicketsOf while
  // tickets are sold.
  return Ask(client, [](Game& game) { return LeftToBuy(game, ECostType_Coin); });
}
int getWelfareLotteryPlayerDiamondBuyCount(int client) {
  return Ask(client, [](Game& game) { return LeftToBuy(game, ECostType_Money); });
}

void getWelfareLotteryActivityInfo(int type, Address data) {
  SWelfareLotteryActivityBaseData info;
  for (const Ticket& ticket : tickets) {
    // A type that no ticket has leaves the record at its defaults, and it is written out all the
    // same.
    if (ticket.type != type) continue;
    info.cost_amount = static_cast<int>(ticket.price);
    info.lottery_card_id = HeroOf(now.run);
    info.lottery_item_id = ticket.item;
  }
  NativeHeap texts;
  WriteNative(info.StaticType(), &info, reinterpret_cast<void*>(data), texts);
}

int getWelfareLotteryRewardList(int type, int level, int& out_item_type, int& out_item_id,
                                int& out_item_cnt) {
  auto row = prizes.Get(type, level);
  // Type and level come straight from the client here, so the row is tested, unlike in PrizeOf.
  // Without a row the out values stay untouched.
  if (!row) return 0;
  auto prize = CopyNative<PlayerReward>(row->reward);
  out_item_type = prize->reward_type_;
  out_item_id = prize->reward_id_;
  out_item_cnt = static_cast<int>(prize->reward_count_);
  return 1;
}

int getWelfareLotteryActivityHeads(Slots<int, 256> heads) {
  int count = 0;
  for (const Ref<HeroRow>& hero : heroes.GetAll()) {
    // The caller's array holds 256 ids; heroes beyond that are passed over and not counted.
    if (hero->show_flag_ && count < 256) heads[count++] = hero->card_sid_;
  }
  return count;
}
