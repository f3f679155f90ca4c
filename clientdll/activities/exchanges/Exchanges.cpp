// Goods for experience at the highest level, and goods for goods on their day.
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/items/bag/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/exchanges/Exchanges.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/exchanges/Exchanges.inc"

using namespace GameClient;

namespace {

// --- For experience.

Table<ExperienceGoodsRow> experienceGoods("experience-goods", {"id"}, {RecordsIn<PlayerReward>("rewards")});

// Ascending by level, because PriceOf keeps the last entry that applies.
const std::vector<std::tuple<int, float>> discounts = {{5, 0.9f}, {10, 0.8f}};  // from which VIP level on

// Later discounts replace earlier ones; they don't multiply. At VIP level 12 the factor becomes
// 0.9, then 0.8, so a price of 99 is 79.2 and rounds to 79. Both the list of goods and the
// purchase ask here, so that what is shown is what is charged.
float PriceOf(Game& game, const ExperienceGoodsRow& row) {
  float factor = 1;
  for (auto [vip, lower] : discounts) {
    if (game.Player()->player_vip_level_ >= vip) factor = lower;
  }
  return static_cast<float>(std::round(row.price * factor));
}

Verb tellGoods("expexchange_requestdata", [](Game& game, Words&) {
  std::vector<std::tuple<int, float, std::vector<std::tuple<int, std::uint8_t, float>>>> goods;
  for (const Ref<ExperienceGoodsRow>& row : experienceGoods.GetAll()) {
    std::vector<std::tuple<int, std::uint8_t, float>> rewards;
    for (auto reward : RewardsAt(row->rewards))
      rewards.emplace_back(reward->reward_id_, reward->reward_type_, reward->reward_count_);
    goods.emplace_back(row->id, PriceOf(game, *row), rewards);
  }
  SendMessage(game, MessageCode::ExperienceGoods, ExperienceExchange::Done, discounts, goods);
});

Verb buyForExperience("expexchange_reward", [](Game& game, Words& words) {
  Ref<ExperienceGoodsRow> row = experienceGoods.Get(words.Int());
  auto player = game.Player();
  // The first check that fails decides the answer, and the one for a missing row has to be first
  // because the price is read from it. Done must be the zero value of these results, as any other
  // counts as an error below.
  auto error = !row ? ExperienceExchange::Failed
               : player->player_level_ < getGlobalVar("GV_PlayerMaxOpenLevel")
                   ? ExperienceExchange::LevelTooLow
               : player->player_exp_ < PriceOf(game, *row) ? ExperienceExchange::TooLittle
                                                           : ExperienceExchange::Done;
  if (error) return SendMessage(game, MessageCode::ExperienceExchanged, error);
  // Experience is paid as a reward with a negative count: a price of 79 gives -79. The check above
  // makes sure that there is that much.
  Give(game, {ERewardType_PlayerExp, 0, -PriceOf(game, *row)});
  Give(game, RewardsAt(row->rewards));
  SendMessage(game, MessageCode::ExperienceExchanged, ExperienceExchange::Done, row->id, player->player_exp_);
});

// --- For goods.

Table<ExchangeRow> exchanges("item-exchanges", {"id"},
                             {RecordsIn<PlayerReward>("costs"), RecordsIn<PlayerReward>("rewards")});

const LogOf<ExchangeLog> Log(ActivityType_ResourceExchange, owesNothing);
// The list returned is the log's own and not a copy: the exchange below adds to it through this.
List<int> Done(Game& game) {
  return Log(game)->done;
}
// One entry stands for one exchange, so an id that was exchanged twice is found twice. A new run
// empties the log and with it the counts.
int TimesOf(Game& game, int id) {
  return Done(game).FindAll([=](int done) { return done == id; }).Count();
}

std::vector<Good> CostsOf(const ExchangeRow& row) {
  // Money and coins have cost types of their own; any other reward type is charged as an item,
  // with its id.
  auto kindOf = [](int reward) {
    return reward == ERewardType_Money  ? ECostType_Money
           : reward == ERewardType_Coin ? ECostType_Coin
                                        : ECostType_Item;
  };
  std::vector<Good> costs;
  for (auto cost : RewardsAt(row.costs))
    costs.push_back({kindOf(cost->reward_type_), cost->reward_id_, cost->reward_count_});
  return costs;
}

void TellExchanges(Game& game) {
  using Things = std::vector<std::tuple<std::uint8_t, int, float>>;
  auto things = [](const std::array<Address, 3>& addresses) {
    Things things;
    for (auto thing : RewardsAt(addresses))
      things.emplace_back(thing->reward_type_, thing->reward_id_, thing->reward_count_);
    return things;
  };
  std::vector<std::tuple<int, int, int, int, Things, Things>> offers;
  for (const Ref<ExchangeRow>& row : exchanges.GetAll())
    offers.emplace_back(row->id, 0, TimesOf(game, row->id), row->times, things(row->costs),
                        things(row->rewards));
  bool isHeld = IsHeld(game, ActivityType_ResourceExchange);
  // Offers go out even while nothing is held, then with a time left of 0.
  double left = isHeld ? RunOf(game, ActivityType_ResourceExchange).end - game.Now() : 0;
  SendMessage(game, MessageCode::ItemExchanges, static_cast<std::int64_t>(left), offers);
}
Verb getExchanges("getItemExchangeActivityInfo", [](Game& game, Words&) { TellExchanges(game); });
During exchangeStart(Moment::NewProgram, &TellExchanges);

Verb exchange("exchangeItemExchangeRewards", [](Game& game, Words& words) {
  Ref<ExchangeRow> row = exchanges.Get(words.Int());
  // Order matters: a missing row stops the chain before it is read, and a used-up offer is
  // reported as such even to somebody who couldn't pay. With times 2, the third try finds 2 >= 2
  // and is used up.
  auto result = !row || !IsHeld(game, ActivityType_ResourceExchange) ? ActivityResult::Refused
                : TimesOf(game, row->id) >= row->times               ? ActivityResult::UsedUp
                : !CanPay(game, CostsOf(*row))                       ? ActivityResult::TooPoor
                                                                     : ActivityResult::Done;
  if (result == ActivityResult::Done) {
    Charge(game, CostsOf(*row));
    Done(game).Add(row->id);
    Give(game, RewardsAt(row->rewards));
  }
  // An id without a row is answered with 0.
  SendMessage(game, MessageCode::ItemExchanged, row ? row->id : 0, result);
});

}  // namespace
