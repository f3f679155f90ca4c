// Dungeon points, and the lottery that takes them.
#include "abi/ActivityEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/lots/Prizes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Dungeon.h"

using namespace GameClient;

namespace {

Prizes prizes("dungeon-lottery");
ItemSource source([](ItemSource::Systems& systemsOf) {
  // Each prize is entered by itself under the lottery's system, in the order of the table.
  for (int i = 0; i < prizes.Count(); ++i) systemsOf.Add(ELimitSystemType_DungeonLottery, {prizes[i]});
});

double PointsOf(Game& game, int) {
  return static_cast<double>(game.Player()->dungeon_lottery_coin);
}
void ChangePoints(Game& game, int, double by) {
  auto& points = game.Player()->dungeon_lottery_coin;
  // The change is cut to whole points, and since points refers to the player's record, the message
  // carries the new total rather than the difference.
  points += static_cast<std::int64_t>(by);
  Raise::handleDungeonMsg(game.Client(), EGCDungeonMsg_LotteryCoinChange, 0, points, 0, 0, 0);
}
::Kind points(ERewardType_DungeonCoin, ::Kind::none, &PointsOf, &ChangePoints);

Verb show("dungeon_show_lottery", [](Game& game, Words&) {
  std::vector<Ref<PlayerReward>> all;
  // Sent in the order of the table, so the number that a draw answers, less 1, is the place in
  // this list.
  for (int i = 0; i < prizes.Count(); ++i) all.push_back(prizes[i]);
  Raise::handleDungeonShowLotteryRsp(game.Client(), static_cast<int>(all.size()), all);
});

// Once more than one can pay for is refused with a number that is no prize.
Verb draw("dungeon_lottery", [](Game& game, Words&) {
  double price = getGlobalVar("GV_DungeonLotteryCost");
  if (PointsOf(game, 0) < price) return Raise::handleDungeonLotteryRsp(game.Client(), 0, nullptr);
  // The price is gone before the prize is drawn and given.
  ChangePoints(game, 0, -price);
  int index = prizes.Pick();
  Give(game, {prizes[index]});
  // Numbers start at 1 because 0 is the refusal above: prizes[0] goes out as 1.
  Raise::handleDungeonLotteryRsp(game.Client(), index + 1, prizes[index]);
});

}  // namespace
