// Quests count what the player does. Features tell of it: Note(game, Deed::Stage, 1101). Activities count the
// same deeds (Goals.h).
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Text.h"

class Game;

// What is spent counts by its amount. An event is told by its system (ELimitSystemType). Those from Recharge
// to ChargeDays are for activities only. Accounts know them by their numbers.
ENUM(Deed, int, Level = 0, Stage = 1, EliteStage = 2, Sweep = 3, HeroLevel = 4, HeroStar = 5, HeroRank = 6,
     Skill = 7, Equipment = 8, Draw = 9, Buy = 10, Coins = 11, Sell = 12, Arena = 13, Meal = 14,
     Diamonds = 15, Stamina = 16, Power = 17, Chest = 18, Recharge = 19, Days = 20, Vip = 21, Spending = 22,
     ChargeDays = 23, Harvest = 24, Duel = 25, Expedition = 26, Event = 27)

void Note(Game& game, Deed deed, int stage = 0, int times = 1);
void Reach(Game& game, Deed deed, int height);  // where the highest counts, not how often
int Reached(Game& game, Deed deed);             // so far

Text PlaceOf(Deed deed);  // where it is done: the name of an ELimitSystemType, or ""

int DropOfBox(Game& game, int box);  // what a day's box holds for a player of that level

// For what happens whenever the player has done something: activities drop things then.
struct WhenNoted {
  WhenNoted(Deed deed, void (*what)(Game& game, int times));
};
