// The senior chest. Higher VIP levels may open it more often.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/ItemRecords.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/Offers.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

Table<SSeniorChestCostItem> chestCosts("senior-chest", {"id_"});
Table<SSeniorChestItem> chestItems("senior-chest-items", {"id_"});

constexpr int openings = 5, openingsOfVips = 10;

// The first cost row's base_buy_count_ is compared with the VIP level here, so it is the level
// from which ten openings replace five. The limit is worked out anew on each call, so a level
// gained during the day counts at once.
int OpeningsOf(Game& game) {
  return game.Player()->player_vip_level_ >= chestCosts.GetAll()[0]->base_buy_count_ ? openingsOfVips
                                                                                     : openings;
}
void TellChest(Game& game) {
  bool isHeld = IsHeld(game, ActivityType_SeniorChest);
  double left = isHeld ? RunOf(game, ActivityType_SeniorChest).end - game.Now() : 0;
  int most = OpeningsOf(game);
  // Openings left are clamped at 0, since the limit may have become smaller than the count already
  // used.
  Raise::handleSeniorChestData(game.Client(), chestCosts.GetAll()[0]->id_,
                               std::max(most - game.Of<Offers>()->chests, 0), static_cast<std::int64_t>(left),
                               most);
}
Verb getSeniorChestData("getSeniorChestData", [](Game& game, Words&) { TellChest(game); });
Verb buySeniorChest("buySeniorChest", [](Game& game, Words&) {
  auto offers = game.Of<Offers>();
  auto cost = chestCosts.GetAll()[0];
  // Both conditions are checked before anything is charged, and the count goes up only after
  // Charge has returned.
  if (!IsHeld(game, ActivityType_SeniorChest) || offers->chests >= OpeningsOf(game)) Refuse();
  Charge(game, {{cost->cost_type_, 0, static_cast<double>(cost->cost_count_)}});
  ++offers->chests;
  auto items = chestItems.GetAll();
  // One row is used for the reward, however many the table holds, so the result lists a single
  // reward.
  auto item = AnyOf(items);
  auto rewards = List<Ref<PlayerReward>>{
      RewardOf({item->item_type_, item->item_id_, static_cast<double>(item->item_count_)})};
  Give(game, rewards);
  Note(game, Deed::Chest);
  Raise::handleSeniorChestRequest(game.Client(), SeniorChest::Opened, rewards.Count(), rewards);
});

// The count is cleared first because TellChest subtracts it from the limit; the other way round
// the client would be shown yesterday's remainder.
During seniorChestDay(Moment::NewDay, [](Game& game) {
  game.Of<Offers>()->chests = 0;
  TellChest(game);
});

}  // namespace

Address getSeniorChestCostData(int guid) {
  return chestCosts.At(guid);
}
int getSeniorChestItemIds(Slots<int, 500> guids) {
  return chestItems.FillIds(guids);
}
Address getSeniorChestItem(int guid) {
  return chestItems.At(guid);
}
