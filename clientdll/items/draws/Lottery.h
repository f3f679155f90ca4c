// Drawing heroes, for the draws of other features too.
#pragma once

#include <functional>

#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "clientdll/Game.h"
#include "engine/base/Enum.h"

using Drawn = Ref<GameClient::SLotteryResultItem>;

ENUM(DrawKind, int, Coins = 1, Money = 2, SilverChest = 3, GoldChest = 4, SoulBox = 5)

// A thing from the table "draws", for the player's level.
Drawn DrawThing(Game& game, DrawKind kind, bool great = false);

bool HasDrawn(Game& game);  // heroes, ever

// A day allows so many draws of each kind (ECheckLotteryLimitType): refuses others, and counts those made.
void CheckDraws(Game& game, int limit, int times);
void CountDraws(Game& game, int limit, int times);

// The player gets it. A hero who is there already comes as fragments.
Drawn GiveHero(Game& game, int sid);
Drawn GiveItem(Game& game, int sid, int count);

// One of the heroes that can be won, by chance; none when nobody passes.
int PickHero(const std::function<bool(const GameClient::SCardData& hero)>& passes);
int PickHeroOfStars(int stars);  // so many at first

// Of the seven heroes of the week, from Monday on, today's comes more often for diamonds.
std::vector<int> HeroesOfWeek();
int HeroOfDay(Game& game);

// An index by the weights of all.
int PickByWeight(const std::vector<float>& weights);
