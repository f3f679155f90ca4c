// What is held today: activities on whole days, the family's events, duels and wars by weekday.
//
//   if (IsHeld(game, ActivityType_FortuneCat)) ...
//   if (PhaseOf(game, ELimitSystemType_FamWar) != Phase::Battle) Refuse();
#pragma once

#include <vector>

#include "abi/EnumNames.h"
#include "engine/base/Enum.h"
#include "engine/base/Text.h"

class Game;

ENUM(Phase, int, Closed, SignUp, Prepare, Battle, Reward)

struct Run {
  double begin = 0, end = 0;  // as Game::Now() counts
  Phase phase = Phase::Closed;
  int about = 0;  // the system that is doubled
  int level = 0;  // of the player, from which on it is held
};

// What is on now, else what comes next. Whatever never comes again has ended.
Run RunOf(Game& game, GameClient::ActivityType activity);
Run RunOf(Game& game, GameClient::ELimitSystemType system);

// Whether one run began at both moments. In another time zone its midnight is another one, and a newcomer's
// first day may be the next. The following run begins no sooner than after that length.
bool IsSameRun(double one, double other, double length = 2 * 86400);

bool IsHeld(Game& game, GameClient::ActivityType activity);
bool WasHeld(Game& game, GameClient::ActivityType activity, double time);  // for what began then
Text NameOf(GameClient::ActivityType activity);
std::vector<Text> HeldToday(Game& game);  // by their names: what is held for all, but not every day
Phase PhaseOf(Game& game, GameClient::ELimitSystemType system);  // Closed between two
struct Date {
  Text name;
  Run run;
};
std::vector<Date> Dates(Game& game);  // of all that comes again and again: what is on, or its next time

double MidnightOf(Game& game, int day);  // as Game::Now() counts; days as Game::Today()
int ThisMonth(Game& game);               // counted from the year 0, so that none comes again
