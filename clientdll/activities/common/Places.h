// The player's place among the others in a contest, and the letter with what it brings.
#pragma once

#include <functional>
#include <vector>

#include "abi/CommonRecords.h"
#include "clientdll/social/players/People.h"

// What one of the others has; nothing for who takes no part.
using Points = std::function<double(const Person& person)>;

// How eager somebody is in the contest that began then, from 0 to 1. In the next one others are.
double ZealIn(const Game& game, double contest, const Person& person);
// How much of what somebody does in a contest is done after this share of its time: some begin eagerly, others
// late, so that they don't all have as much as each other.
double DoneAfter(double share, const Person& person);

struct Standing {
  std::int64_t id;
  Text name;
  double points;
};

// The best first, and the player before others with as much.
std::vector<Standing> Standings(Game& game, double own, const Points& others);
int PlaceAmong(double own, const Points& others);  // 0 for who has nothing

void RewardPlace(Game& game, const Text& sender, const Text& contest, int place,
                 const List<Ref<GameClient::PlayerReward>>& rewards);
