/*
 * Ranks the player against the others from People() by a points function the caller supplies, and
 * mails the reward for the place reached.
 */
#include "clientdll/activities/common/Places.h"

#include <algorithm>
#include <cmath>

#include "clientdll/Exports.h"
#include "clientdll/social/mail/Mail.h"

double ZealIn(const Game& game, double contest, const Person& person) {
  constexpr int matter = 22, steps = 1'000'000;
  return static_cast<double>(TasteOf(person, matter, steps, game.DayOf(contest))) / steps;
}

double DoneAfter(double share, const Person& person) {
  constexpr int matter = 21, kinds = 100;
  // Bounds of the exponent. With half the time over, a taste of 0 gives 0.5^0.2 = 0.87 and one of
  // 50 gives 0.5^0.85 = 0.55.
  constexpr double earliest = 0.2, latest = 1.5;
  double patience = static_cast<double>(TasteOf(person, matter, kinds)) / kinds;
  return std::pow(share, earliest + (latest - earliest) * patience);
}

std::vector<Standing> Standings(Game& game, double own, const Points& others) {
  std::vector<Standing> all{{getPlayerDBId(game.Client()), game.Player()->playerName_, own}};
  for (const Ref<Person>& person : People()) all.push_back({person->id, person->name, others(*person)});
  std::erase_if(all, [](const Standing& one) { return one.points <= 0; });
  // Stable, so the player, put in first, stays ahead of equals.
  std::ranges::stable_sort(all, std::greater(), &Standing::points);
  return all;
}

int PlaceAmong(double own, const Points& others) {
  if (own <= 0) return 0;
  int place = 1;
  // Only more points count: with 50 against 80, 50 and 30 the place is 2, as in Standings.
  for (const Ref<Person>& person : People()) place += others(*person) > own;
  return place;
}

void RewardPlace(Game& game, const Text& sender, const Text& contest, int place,
                 const List<Ref<GameClient::PlayerReward>>& rewards) {
  if (!rewards.Count()) return;
  SendMail(game, sender, Str(contest, "の報酬"),
           Str(contest, "で", place, "位になりました。おめでとうございます。"), rewards);
}
