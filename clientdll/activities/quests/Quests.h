// Quests count what the player does. Features tell of it: Note(game, Deed::Stage, 1101). Activities count the
// same deeds (Goals.h).
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Text.h"

class Game;

// What is spent counts by its amount. An event is told by its system (ELimitSystemType). Those from Recharge
// to ChargeDays are for activities only.
ENUM(Deed, int, Level, Stage, EliteStage, Sweep, HeroLevel, HeroStar, HeroRank, Skill, Equipment, Draw, Buy,
     Coins, Sell, Arena, Meal, Diamonds, Stamina, Power, Chest, Recharge, Days, Vip, Spending, ChargeDays,
     Harvest, Duel, Expedition, Event)

void Note(Game& game, Deed deed, int stage = 0, int times = 1);
void Reach(Game& game, Deed deed, int height);  // where the highest counts, not how often
int Reached(Game& game, Deed deed);             // so far

Text PlaceOf(Deed deed);  // where it is done: the name of an ELimitSystemType, or ""

int DropOfBox(Game& game, int box);  // what a day's box holds for a player of that level

// For what happens whenever the player has done something: activities drop things then.
struct WhenNoted {
  WhenNoted(Deed deed, void (*what)(Game& game, int times));
};
