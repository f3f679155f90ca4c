// A visitor in the lobby, once a day: the more the device is shaken for her, the more she gives.
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/tools/GmCommands.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/beauty/Beauty.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/beauty/Beauty.inc"

using namespace GameClient;

namespace {

Table<ShakeRow> ranges("shakes", {"range"});

// The base amount, multiplied by the `times` of the row reached.
constexpr int coins = 10'000;

void TellHeart(Game& game) {
  // Days before this one bring no call, and neither does a day whose gift was already taken.
  constexpr int firstDay = 2;  // a new player has enough to look at
  if (game.Day() >= firstDay && game.Of<BeautyVisit>()->met != game.Today())
    SendMessage(game, MessageCode::BeautysHeart);
}
Verb tellHeart("shakeStateOnActive", [](Game& game, Words&) { TellHeart(game); });
During newDay(Moment::NewDay, &TellHeart);

GmCommand shakeBegin("shakeBegin", [](Game& game, Words&) {
  // Forgets today's visit, so that the gift can be taken again. The call goes out whatever day it
  // is.
  game.Of<BeautyVisit>()->met = 0;
  SendMessage(game, MessageCode::BeautysHeart);
});

Verb takeReward("shakeReceiveReward", [](Game& game, Words& words) {
  int shakes = words.Int();
  // Marks the day and tests the earlier mark in one step. A second request finds today's mark,
  // writes the same value and is refused.
  if (std::exchange(game.Of<BeautyVisit>()->met, game.Today()) == game.Today())
    return SendMessage(game, MessageCode::BeautysGift, 0, 0, 0, 0, BeautysGift::Refused, 0);
  // The first row also serves those who shook less than it asks, so the table needs at least one.
  Ref<ShakeRow> reached = ranges.GetAll()[0];
  // The last row that fits wins, so rows have to rise by shakes: with 0, 10 and 30, 15 shakes
  // reach the second.
  for (const Ref<ShakeRow>& row : ranges.GetAll()) {
    if (shakes >= row->shakes) reached = row;
  }
  Give(game, {ERewardType_Coin, 0, static_cast<double>(coins) * reached->times});
  // Sends the base and the factor apart, while Give above got their product: 10000 and 3 for 30000
  // coins.
  SendMessage(game, MessageCode::BeautysGift, static_cast<int>(ERewardType_Coin), 0, coins, reached->times,
              BeautysGift::Given, reached->range);
});

}  // namespace
