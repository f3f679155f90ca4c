// The race for the greatest power, in the player's first week. Newcomers race newcomers.
#include "clientdll/activities/race/FightRank.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Every.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Places.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/race/FightRank.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/race/FightRank.inc"

using namespace GameClient;

namespace {

// Sets the player's team power against that of the persons who race with them, and rewards both
// powers reached and the final place. Every recount passes through Reach, which keeps the highest
// power under Deed::Power; the goals count that same deed, so a later fall in power takes no goal
// back. Tell gathers power, place, end and goal states into one message for the client. The first
// new day after the end gives the reward for the place, and isOver in PowerRace keeps that from
// happening twice.
constexpr int lastPlace = 10;

Table<SFightRankConfig> tabs("fight-rank", {"type_"});
// The power to reach is the key of a row, so the same number finds its rewards in
// getFightRankReward.
Table<PowerGoalRow> goals("fight-rank-goals", {"power"}, {RecordsIn<PlayerReward>("rewards")});
Table<PowerPlaceRow> places("fight-rank-places", {"place"}, {RecordsIn<PlayerReward>("rewards")});

Goal GoalOf(const PowerGoalRow& row) {
  return {row.power, Deed::Power, 0, row.power, RewardsAt(row.rewards)};
}
void TellGoal(Game& game, const Goal& goal) {
  Raise::handleFightRankReward(game.Client(), goal.id, static_cast<std::uint8_t>(goal.state));
}
Goals race(ActivityType_FightRank, goals, &GoalOf, &TellGoal);

// Persons outside the race are not left out but passed on with power 0, so they can't stand above
// a team that has any.
int PlaceOf(Game& game) {
  return PlaceAmong(PowerOfTeam(game), [&](const Person& person) {
    return RacesWithPlayer(person) ? PowerOf(game, person) : 0;
  });
}

void Tell(Game& game) {
  // Comes before the goal states are read: power may have grown since weigh last ran, and the
  // message would then show a power beyond a goal that is still open.
  Reach(game, Deed::Power, PowerOfTeam(game));
  auto own = New<SFightRankData>();
  own->my_fight_ = PowerOfTeam(game);
  own->my_rank_ = PlaceOf(game);
  // A moment, not the time that is left.
  own->end_time_ = static_cast<std::int64_t>(RunOf(game, ActivityType_FightRank).end);
  std::vector<Ref<SFightRankState>> states;
  for (const Goal& goal : race.Of(game)) {
    auto state = New<SFightRankState>();
    state->score_ = goal.id;
    state->state_ = static_cast<std::uint8_t>(goal.state);
    states.push_back(state);
  }
  Raise::handleFightRankStatus(game.Client(), own, states, static_cast<int>(states.size()));
}

void TellWhileHeld(Game& game) {
  if (IsHeld(game, ActivityType_FightRank)) Tell(game);
}
Verb request("fightRankRequest", [](Game& game, Words&) { TellWhileHeld(game); });
During newProgram(Moment::NewProgram, &TellWhileHeld);
Verb getReward("fightRankReward", [](Game& game, Words& words) { race.Take(game, words.Int()); });

// Power grows in many ways: whoever reaches a goal hears of it.
Every weigh(2, [](Game& game) {
  if (!IsHeld(game, ActivityType_FightRank)) return;
  // Only a new height is passed on. With 5000 reached, a team of 4800 changes nothing, and one of
  // 5200 raises the mark to 5200.
  if (int power = PowerOfTeam(game); power > Reached(game, Deed::Power)) Reach(game, Deed::Power, power);
});

// Once the last day is over the places are rewarded, which nobody has changed since.
During end(Moment::NewDay, [](Game& game) {
  double over = RunOf(game, ActivityType_FightRank).end;
  // The order matters: isOver is set only once the end has passed, so new days during the race
  // leave it alone. It is set before the reward, whatever the place turns out to be.
  if (over > game.Now() || std::exchange(game.Of<PowerRace>()->isOver, true)) return;
  int place = PlaceOf(game);
  // Place 0 gets nothing, nor does 11 or beyond. The table needs a row for each place from 1 to
  // lastPlace.
  if (place && place <= lastPlace)
    RewardPlace(game, "競争の行司", "戦力競争", place, RewardsAt(places.Get(place)->rewards));
});

}  // namespace

// Both conditions must hold: an id not below that of the person at index companions, and a lead of
// at most one day. Someone two days ahead is out.
bool RacesWithPlayer(const Person& person) {
  constexpr int daysAhead = 1;
  return person.id >= People()[companions]->id && person.ahead <= daysAhead;
}

Address getFightRankConfig(const char* type) {
  return tabs.At(type);
}
// For type 0 the value is a place, for type 1 the power of a goal. Another type or an unknown
// value fills all six slots with 0. The result only tells whether there is a first reward; it is
// not their number.
int getFightRankReward(int type, int value, Slots<Address, 6> rewards) {
  enum Kind { OfPlace, OfGoal };
  std::array<Address, 6> found{};
  if (auto row = type == OfGoal ? goals.Get(value) : nullptr) found = row->rewards;
  if (auto row = type == OfPlace ? places.Get(value) : nullptr) found = row->rewards;
  for (int i = 0; i < 6; ++i) rewards[i] = found[i];
  return found[0] != 0;
}
