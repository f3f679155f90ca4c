// What enemies drop during the collection can be exchanged for other things at any time while this is held.
#include "clientdll/activities/exchanges/DropExchange.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/items/bag/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/exchanges/DropExchange.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/exchanges/DropExchange.inc"

using namespace GameClient;

namespace {

constexpr int jadePiece = 37001;

Table<DropExchangeRow> dropExchanges("drop-exchanges", {"id"},
                                     {RecordsIn<PlayerReward>("costs"), RecordsIn<PlayerReward>("rewards")});

const LogOf<DropExchangeLog> DropLog(ActivityType_DropItemsExchange, owesNothing);

// Each exchange adds the row's id to `done` once, so what remains is the limit less those entries:
// times 3 with done {4, 4, 7} leaves 1 for row 4. DropLog empties the log when the next run
// begins, which frees all times again.
int Left(Game& game, const DropExchangeRow& row) {
  return row.times - DropLog(game)->done.FindAll([&](int id) { return id == row.id; }).Count();
}

// Costs are charged as items whatever reward type the table gives, so it may list only items as
// costs.
std::vector<Good> CostsOf(const DropExchangeRow& row) {
  std::vector<Good> costs;
  for (const auto& cost : RewardsAt(row.costs))
    costs.push_back({ECostType_Item, cost->reward_id_, cost->reward_count_});
  return costs;
}

using State = std::tuple<std::uint8_t, std::uint8_t, std::uint8_t>;
// A row that is used up says so even if the player could pay. The id and the times left travel as
// one byte each, so neither may go beyond 255.
State StateOf(Game& game, const DropExchangeRow& row) {
  int left = Left(game, row);
  return {row.id, left,
          left < 1                     ? DropExchange::UsedUp
          : CanPay(game, CostsOf(row)) ? DropExchange::Ready
                                       : DropExchange::NotNow};
}

using Thing = std::tuple<std::uint8_t, int, int>;
template <class Things>
std::vector<Thing> ThingsIn(const Things& things) {
  std::vector<Thing> all;
  for (const auto& thing : RewardsAt(things))
    all.emplace_back(thing->reward_type_, thing->reward_id_, static_cast<int>(thing->reward_count_));
  return all;
}

int Held(Game& game) {
  return static_cast<int>(Owned(game, ERewardType_Item, jadePiece));
}

Verb getInfo("getDropItemsExchangeActInfo", [](Game& game, Words&) { TellDropExchanges(game); });

Verb exchangeDrops("getDropReward", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<DropExchangeRow> row = dropExchanges.Get(id);
  if (!row) Refuse();
  // A refusal here still answers with the states, unlike an unknown id, at which Refuse ends the
  // command before `row` is read.
  bool isPossible =
      IsHeld(game, ActivityType_DropItemsExchange) && Left(game, *row) > 0 && CanPay(game, CostsOf(*row));
  if (isPossible) {
    // Nothing is taken until all three checks have passed. The log entry has to come with the
    // payment, or the limit in Left would not hold.
    Charge(game, CostsOf(*row));
    DropLog(game)->done.Add(id);
    Give(game, RewardsAt(row->rewards));
  }
  std::vector<State> states;
  // The rows are judged again after the exchange, since paying for one can put another out of
  // reach.
  for (const Ref<DropExchangeRow>& each : dropExchanges.GetAll()) states.push_back(StateOf(game, *each));
  SendMessage(game, MessageCode::DropExchanged, Held(game), static_cast<std::uint8_t>(id),
              static_cast<std::uint8_t>(isPossible ? ActivityResult::Done : ActivityResult::Refused), states);
});

During dropExchangeStart(Moment::NewProgram, &TellDropExchanges);

}  // namespace

void TellDropExchanges(Game& game) {
  bool isHeld = IsHeld(game, ActivityType_DropItemsExchange);
  // While nothing is held the time left is 0, but the rows are still sent.
  double left = isHeld ? RunOf(game, ActivityType_DropItemsExchange).end - game.Now() : 0;
  std::vector<std::tuple<State, std::vector<Thing>, std::vector<Thing>>> rows;
  for (const Ref<DropExchangeRow>& row : dropExchanges.GetAll())
    rows.emplace_back(StateOf(game, *row), ThingsIn(row->costs), ThingsIn(row->rewards));
  SendMessage(game, MessageCode::DropExchanges, jadePiece, Held(game), static_cast<std::int64_t>(left), rows);
}
