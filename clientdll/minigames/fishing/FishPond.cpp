// The fish pond. A rod is drawn for coins or bought for diamonds and takes a point of vigour; the better it
// is, the better what bites.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/friends/Friends.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/fishing/FishPond.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/fishing/FishPond.inc"

using namespace GameClient;

namespace {

constexpr int vigourOfDay = 5, mostVigour = 10, mostBought = 10;
// The best rod costs as much at once as by draws, which take some 6,000 coins.
constexpr int coinsOfDraw = 1000, diamondsOfRod = 3, diamondsOfVigour = 10;
constexpr int noRod = -1, bestRod = FishingRod::Best;
constexpr int smallFish = 40090, kinds = 3;

ItemSource source([](ItemSource::Systems& systemsOf) {
  for (int kind = 0; kind < kinds; ++kind) systemsOf[smallFish + kind].insert(ELimitSystemType_Fishing);
});

// Who left with a rod in the water still has it: it is the next one drawn, and costs nothing more.
void Tell(Game& game) {
  auto angling = game.Of<Angling>();
  bool isFree = !angling->hasUsedFree || angling->rod != noRod;
  int vigourPrice = angling->bought < mostBought ? diamondsOfVigour : 0;  // 0 tells that there is none left
  SendMessage(game, MessageCode::FishPond, angling->vigour, int{angling->knowsHow}, coinsOfDraw, vigourOfDay,
              mostVigour, vigourPrice, angling->rod == bestRod ? 0 : diamondsOfRod, int{isFree}, 0, 0);
}

During newDay(Moment::NewDay, [](Game& game) {
  constexpr int returned = 3;  // friends send some back
  auto angling = game.Of<Angling>();
  angling->vigour = std::max(angling->vigour, vigourOfDay) + std::min(angling->given.Count(), returned);
  angling->vigour = std::min(angling->vigour, mostVigour);
  angling->given.Clear();
  angling->bought = 0;
  angling->hasUsedFree = false;
  Tell(game);
});

Verb getInfo("getFishPondConfigInfo", [](Game& game, Words&) { Tell(game); });
Verb knowsHow("fishGuideOK", [](Game& game, Words&) { game.Of<Angling>()->knowsHow = true; });

int DrawRod() {
  constexpr int plain = 60, good = 90;  // of a hundred, added up
  int drawn = RandomInt(0, 100);
  return drawn < plain ? 0 : drawn < good ? 1 : bestRod;
}

// Draws once, or until the best one comes or the coins are gone: the tenth is the best. The first draw of a
// day is free.
int Draw(Game& game, bool untilBest) {
  auto angling = game.Of<Angling>();
  int rod = angling->rod, draws = rod == noRod ? 0 : 1;
  while (!draws || (untilBest && rod != bestRod)) {
    if (std::exchange(angling->hasUsedFree, true)) {
      if (!CanPay(game, {{ECostType_Coin, 0, coinsOfDraw}}))
        return rod == noRod ? int{FishingRod::TooFewCoins} : rod;
      Charge(game, {{ECostType_Coin, 0, coinsOfDraw}});
    }
    rod = ++draws == mostRodsDrawn ? bestRod : std::max(rod, DrawRod());
  }
  return rod;
}

int Buy(Game& game) {
  if (game.Of<Angling>()->rod == bestRod) return bestRod;
  std::vector<Good> price = {{ECostType_Money, 0, diamondsOfRod}};
  if (!CanPay(game, price)) return FishingRod::TooFewDiamonds;
  Charge(game, price);
  return bestRod;
}

Verb getRod("getFishPondFishingRodInfo", [](Game& game, Words& words) {
  constexpr int once = 0, buys = 2;
  int how = words.Int();
  auto angling = game.Of<Angling>();
  if (how < once || how > buys) Refuse();
  if (angling->vigour < 1) Refuse("釣りの元気が足りません");
  int rod = how == buys ? Buy(game) : Draw(game, how != once);
  if (rod >= 0) angling->rod = rod;
  SendMessage(game, MessageCode::FishingRod, rod, 0, 0);
});

// Each rod catches once, however often the line is pulled.
Verb pull("getFishPondFishingRewards", [](Game& game, Words& words) {
  constexpr int better = 30;  // percent
  bool isHit = words.Int() == 1;
  auto angling = game.Of<Angling>();
  int rod = std::exchange(angling->rod, noRod);
  if (rod == noRod) Refuse();
  --angling->vigour;
  if (!isHit) return SendMessage(game, MessageCode::Catch, FishCatch::Missed, 0);
  int fish = smallFish + std::min(rod + (RandomInt(0, 100) < better), kinds - 1);
  Give(game, {ERewardType_Item, fish, 1});
  SendMessage(game, MessageCode::Catch, FishCatch::Caught, fish);
});

Verb buyVigour("buyFishPondVitality", [](Game& game, Words&) {
  auto angling = game.Of<Angling>();
  std::vector<Good> price = {{ECostType_Money, 0, diamondsOfVigour}};
  auto outcome = angling->bought >= mostBought   ? FishingVigour::NoneLeft
                 : angling->vigour >= mostVigour ? FishingVigour::Full
                 : !CanPay(game, price)          ? FishingVigour::TooFewDiamonds
                                                 : FishingVigour::Done;
  if (outcome == FishingVigour::Done) {
    Charge(game, price);
    ++angling->bought;
    ++angling->vigour;
  }
  SendMessage(game, MessageCode::FishingVigour, outcome);
  Tell(game);
});

// --- Vigour for friends, once a day each.

void TellGifts(Game& game) {
  std::vector<std::int64_t> left;
  for (const Ref<Person>& person : FriendsOf(game)) {
    if (!game.Of<Angling>()->given.Contains(person->id)) left.push_back(person->id);
  }
  SendMessage(game, MessageCode::VigourGifts, left);
}
Verb giftsLeft("getFishPondVitalityPresentInfo", [](Game& game, Words&) { TellGifts(game); });

Verb giveVigour("presentFishPondVitality", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Long());
  auto given = game.Of<Angling>()->given;
  if (!person || !AreFriends(game, *person) || given.Contains(person->id)) Refuse();
  given.Add(person->id);
  TellGifts(game);
});

}  // namespace
