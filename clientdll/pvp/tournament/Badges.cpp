// What battles of the tournament bring, and what it is exchanged for.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Rows.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pvp/tournament/Tournament.h"
#include "clientdll/raise/Conquer.h"

using namespace GameClient;

namespace {

// Pays badges for the player's tournament battles and runs the shop where items are exchanged for
// rewards. TakeReward decides what a battle is worth and marks it as paid, and the draw command
// hands that out. The shop works from its table alone, which also tells the item sources what can
// be had there.
constexpr int badgesOfVictory = 6, badgesOfDefeat = 4;

Table<SConquerShopInfo> shop("tournament-shop", {"item_sid_"},
                             {RecordsIn<PlayerReward>("cost_items_"),
                              RecordsIn<PlayerReward>("reward_items_")});
ItemSource source([](ItemSource::Systems& systemsOf) {
  systemsOf[badge].insert(ELimitSystemType_Conquer);
  for (const Ref<SConquerShopInfo>& row : shop.GetAll())
    systemsOf.Add(ELimitSystemType_Conquer, {row->getShopReward()});
});

Verb drawReward("conquerDrawReward", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<TournamentFight> fight = TournamentFightOf(game, id);
  // Marks the battle as paid, so the rewards must be given below. An empty result is explained
  // afterwards: isTaken means paid earlier, anything else counts as no battle.
  Rewards rewards = fight ? TakeReward(*fight) : Rewards::New();
  int result = rewards.Count()           ? EConquerErrorCode_OK
               : fight && fight->isTaken ? EConquerErrorCode_RewardSendOver
                                         : EConquerErrorCode_NoBattle;
  Give(game, rewards);
  Raise::handleConquerDrawReward(game.Client(), result, id, rewards.Count(), rewards);
});

Verb shopInfo("conquerShopInfo", [](Game& game, Words&) {
  auto rows = shop.GetAll();
  Raise::handleConquerShopInfo(game.Client(), EConquerErrorCode_OK, rows.Count(), rows);
});

Verb shopBuy("conquerShopBuy", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<SConquerShopInfo> row = shop.Get(id);
  if (!row) return Raise::handleConquerShopBuy(game.Client(), EConquerErrorCode_IllegalOperator, id);
  Ref<PlayerReward> cost = row->getShopCost();
  std::vector<Good> price = {{ECostType_Item, cost->reward_id_, cost->reward_count_}};
  bool canPay = CanPay(game, price);
  // Nothing changes hands unless the whole price is there.
  if (canPay) {
    Charge(game, price);
    Give(game, Rewards{row->getShopReward()});
  }
  Raise::handleConquerShopBuy(game.Client(),
                              canPay ? EConquerErrorCode_OK : EConquerErrorCode_NotEnoughExchangeItems, id);
});

}  // namespace

Rewards TakeReward(TournamentFight& fight) {
  // The order matters: isTaken is set only once the battle is known to be the player's and fought,
  // so asking too early doesn't forfeit the reward. A second call finds it set and gets nothing.
  if (fight.one != thePlayer || !fight.isFought || std::exchange(fight.isTaken, true)) return Rewards::New();
  double badges = fight.isWon ? badgesOfVictory : badgesOfDefeat;
  return {RewardOf({ERewardType_Item, badge, badges})};
}
