// The battles for the towns: each of a family's fighters meets one of the other's. Those of the player's
// family are fought out, and can be seen again.
#include "clientdll/Rows.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/social/players/People.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

std::int64_t Me(Game& game) {
  return game.Player()->playerID_;
}

// An empty place, hero 0, is dropped, but the heroes after it keep the slot of their own index:
// with places 0 and 2 filled, they stand in lineUpSlots[0] and lineUpSlots[2].
std::vector<Fighter> OwnTeam(Game& game, const WarTown& town) {
  auto posts = List<Ref<Post>>::New();
  for (int i = 0; i < town.team.Count(); ++i) {
    auto post = New<Post>();
    post->slot = lineUpSlots[i];
    post->hero = town.team[i];
    if (post->hero) posts.Add(post);
  }
  return FightersAt(game, posts);
}

// --- Duels.

List<Ref<PastTeam>> PastTeamsOf(Game& game, War war) {
  return war == War::City ? game.Of<PastTeams>()->teams : game.Of<GreatPastTeams>()->teams;
}

Ref<PastTeam> FindPastTeam(Game& game, War war, int town, std::int64_t player) {
  return PastTeamsOf(game, war).Find(
      [=](const Ref<PastTeam>& team) { return team->town == town && team->player == player; });
}

// The team is built once for a town and player and then reused, so that who fights twice there
// enters both duels with the same fighters. It is read back through PastTeamOf, the way the
// reports and replays get it too, so all of them work from the same kept data.
std::vector<Fighter> KeepTeam(Game& game, War war, const WarTown& town, std::int64_t player) {
  if (!FindPastTeam(game, war, town.id, player)) {
    auto team = New<PastTeam>();
    team->town = town.id;
    team->player = player;
    team->fighters = Keep(TeamOf(game, war, town, player));
    PastTeamsOf(game, war).Add(team);
  }
  return PastTeamOf(game, war, town, player);
}

Ref<TownDuel> FightDuel(Game& game, War war, const WarTown& town, std::int64_t attacker,
                        std::int64_t defender, bool isKept) {
  auto duel = New<TownDuel>();
  duel->attacker = attacker;
  duel->defender = defender;
  if (isKept) {
    // The luck also marks a duel that can be shown again: the reports offer a record only where it
    // is set, so the branch below must leave it unset.
    duel->luck = SomeLuck();
    duel->isDefence = defender == Me(game) || MateOf(game, defender);
    auto own = KeepTeam(game, war, town, attacker), others = KeepTeam(game, war, town, defender);
    if (duel->isDefence) std::swap(own, others);
    // Play() answers for the side passed as own, while isWon speaks for the attacker. In a defence
    // the sides were swapped, so true from Play() becomes false here: the attacker lost.
    duel->isWon = Fight({.own = own, .enemies = others, .luck = duel->luck}).Play() != duel->isDefence;
  } else {
    // Both need a Person, which the player has not; battles of his family come with isKept and
    // never get here. A power of 300 against 100 gives 75, so the attacker wins if the number
    // drawn is below 75.
    double ours = PowerOf(game, *PersonOf(attacker)), theirs = PowerOf(game, *PersonOf(defender));
    duel->isWon = RandomInt(0, 100) < 100 * ours / (ours + theirs);
  }
  return duel;
}

// Each meets one of the others, the best of the smaller side two; with as many victories the defenders hold.
Ref<TownBattle> FightBattle(Game& game, War kind, const WarTown& town, std::int64_t attacker,
                            std::int64_t defender) {
  auto battle = New<TownBattle>();
  battle->attacker = attacker;
  battle->defender = defender;
  auto ours = FightersFor(game, kind, town, attacker), theirs = FightersFor(game, kind, town, defender);
  bool isKept = IsOwn(game, attacker) || IsOwn(game, defender);
  // A side without fighters loses without a duel, and nobody earns merit. If both are empty, isWon
  // is false and the defender holds the town.
  if (ours.empty() || theirs.empty()) {
    battle->isWon = !ours.empty();
    return battle;
  }
  int won = 0;
  for (std::size_t i = 0; i < std::max(ours.size(), theirs.size()); ++i) {
    battle->duels.Add(FightDuel(game, kind, town, OneOf(ours, i), OneOf(theirs, i), isKept));
    // Victories count 1 and defeats -1: three of five leave 1 and take the town, two of four leave
    // 0 and don't.
    won += battle->duels.Last()->isWon ? 1 : -1;
  }
  battle->isWon = won > 0;
  return battle;
}

// Nobody fights in two towns: the members, the strongest first, are dealt out in turn to all that their
// family defends or attacks.
std::vector<std::int64_t> MembersFor(Game& game, War war, const WarTown& town, std::int64_t family) {
  std::vector<std::pair<int, std::int64_t>> members;
  for (std::int64_t id : MembersOf(game, family)) {
    // The player has no Person and so drops out here; FightersFor puts him in itself.
    if (Ref<Person> person = PersonOf(id)) members.emplace_back(PowerOf(game, *person), id);
  }
  std::sort(members.rbegin(), members.rend());
  auto isHere = [&](const Ref<WarTown>& one) { return one->id == town.id; };
  // The town itself is always let through, even if FightsIn says no, so that it has a place in the
  // list and the step below is at least 1. It must be one of the kept war's towns.
  auto towns = Kept(game, war)->towns.FindAll(
      [&](const Ref<WarTown>& one) { return isHere(one) || FightsIn(war, *one, family); });
  std::size_t place = towns.FindIndex(isHere);
  std::vector<std::int64_t> there;
  // With three towns and this one second, it gets the members at 1, 4, 7 and so on.
  for (; place < members.size(); place += towns.Count()) there.push_back(members[place].second);
  return there;
}

}  // namespace

bool HasTeam(const WarTown& town) {
  return town.team.FindIndex([](int hero) { return hero > 0; }) >= 0;
}

void FightAll(Game& game, CityWar& war, War kind) {
  // KeepTeam doesn't replace a team it finds, so without this the teams of the last war would
  // fight again.
  PastTeamsOf(game, kind).Clear();
  for (const Ref<WarTown>& town : war.towns) {
    // The winner of one battle defends in the next. Only this copy moves on: town->holder stays,
    // so FightersFor deals out and counts the members by who held the town before the battles.
    std::int64_t holder = town->holder;
    for (std::int64_t attacker : town->attackers) {
      if (!MayAttack(kind, *town, attacker)) continue;
      town->battles.Add(FightBattle(game, kind, *town, attacker, holder));
      if (town->battles.Last()->isWon) holder = attacker;
    }
  }
}

std::vector<std::int64_t> FightersFor(Game& game, War war, const WarTown& town, std::int64_t family) {
  auto members = MembersFor(game, war, town, family);
  Ref<CityCsvData> row = TownRow(war, town.id);
  auto most = static_cast<std::size_t>(family == town.holder ? row->DefenceTeamNum : row->AttackTeamNum);
  if (IsOwn(game, family)) {
    // One place is the player's, wherever he may send a team: the greater war calls nobody to a defence.
    bool hasPlace = HasTeam(town) || war == War::City || family != town.holder;
    // If the table gives 5 and inspiring adds 1, the player's place leaves 5 for his mates. The
    // sum may be -1, which in unsigned arithmetic still takes one away as long as the table gives
    // at least one.
    most += MoreFighters(war, town) - hasPlace;
  }
  // The smaller number is taken because resize would otherwise fill up with members of id 0.
  members.resize(std::min(members.size(), most));
  std::vector<std::int64_t> fighters;
  // The player goes first, whatever his power. Without a team his place stays empty.
  if (IsOwn(game, family) && HasTeam(town)) fighters.push_back(Me(game));
  fighters.insert(fighters.end(), members.begin(), members.end());
  return fighters;
}

std::vector<Fighter> TeamOf(Game& game, War war, const WarTown& town, std::int64_t player) {
  // No Person means the player: his fighters come from the heroes he posted to this town, those of
  // others from their Person. Inspire then raises their figures in place.
  Ref<Person> person = PersonOf(player);
  auto fighters = person ? FightersOf(game, *person) : OwnTeam(game, town);
  Inspire(game, war, town, !person || MateOf(game, player), fighters);
  return fighters;
}

std::vector<Fighter> PastTeamOf(Game& game, War war, const WarTown& town, std::int64_t player) {
  Ref<PastTeam> kept = FindPastTeam(game, war, town.id, player);
  // Only teams of battles with the player's family were kept. For others the team is put together
  // anew, with the figures of today.
  return kept ? Again(kept->fighters) : TeamOf(game, war, town, player);
}
