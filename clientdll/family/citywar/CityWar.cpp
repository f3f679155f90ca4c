/*
 * Carries both town wars through their stages and decides who holds and governs each town. WarOf
 * is the way in: it compares the stored war with TimeOf, fills it with towns at the first look,
 * and runs Begin for one stage after another until the stored stage is the one that is due.
 * Declarations gathered in one stage are sorted in the next and fought out later, and HandOver
 * then makes the winners holders. Kept gives the same war without moving it on, so what it shows
 * is only as recent as the last WarOf.
 */
#include "clientdll/family/citywar/CityWar.h"

#include <algorithm>
#include <functional>

#include "abi/ActivityEnums.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/towerwar/TowerWar.h"
#include "clientdll/social/players/People.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordTables.h"

#include "clientdll/family/citywar/CityWar.inc"

using namespace GameClient;

namespace {

constexpr double gatheringTime = 300, setStageTime = 3600;  // seconds

Table<CityCsvData> cityTowns("war-towns", {"guid"}), greatTowns("great-war-towns", {"guid"});

// --- What the families do.

std::vector<std::int64_t> ByLiveness(Game& game) {
  std::vector<std::int64_t> families;
  for (const House& house : Houses(game)) families.push_back(house.id);
  // The sort is stable, so families of equal liveness keep the order of Houses.
  std::ranges::stable_sort(families, std::greater(),
                           [&](std::int64_t family) { return tower_war::LivenessOf(game, family); });
  return families;
}

bool Governs(Game& game, std::int64_t player) {
  return std::ranges::any_of(std::array{War::City, War::Great}, [&](War war) {
    // Kept and not WarOf, because this is also asked while WarOf is still settling towns or
    // handing them over.
    return Kept(game, war)->towns.FindIndex([=](const auto& town) { return town->governor == player; }) >= 0;
  });
}

// Nobody governs two towns; the player is appointed by the family only.
std::int64_t GovernorFor(Game& game, std::int64_t family) {
  if (IsOwn(game, family)) return 0;
  for (std::int64_t id : MembersOf(game, family)) {
    if (!Governs(game, id)) return id;
  }
  return 0;
}

// In the beginning the liveliest hold the best towns, and some of the small ones are free.
void Settle(Game& game, CityWar& war, War kind) {
  auto families = ByLiveness(game);
  auto rows = TownsOf(kind).GetAll();
  // Higher types come first, so they go to the families at the front of the list.
  rows.Sort([](const auto& one, const auto& other) { return other->CityType - one->CityType; });
  int next = 0;
  for (const Ref<CityCsvData>& row : rows) {
    auto town = New<WarTown>();
    town->id = row->guid;
    // A town of type 1 with guid 9 stays free, one with guid 10 gets a holder.
    bool isFree = row->CityType == 1 && row->guid % 3 == 0;
    if (!isFree) {
      town->holder = OneOf(families, next++);
      // Towns dealt with before are in war.towns already, so their governors aren't appointed a
      // second time.
      town->governor = GovernorFor(game, town->holder);
      // Held for one to five days: guid 7 gives 7 % 5 = 2, so three days.
      town->heldSince = town->governorSince = Seconds(game) - 86400 * (1 + row->guid % 5);
      // The families next in line get 10000 to 80000 seconds of earlier holding: guid 7 with i = 1
      // gives 52 % 8 = 4, so 50000.
      for (int i = 1; i <= 4; ++i)
        AddTime(*town, OneOf(families, next + i), 10000 * (1 + (row->guid * 7 + i * 3) % 8));
    }
    war.towns.Add(town);
  }
  war.towns.Sort([](const auto& one, const auto& other) { return one->id - other->id; });
}

// Where the player may declare war, nobody else of the family does it in the meantime.
void DeclareWars(Game& game, CityWar& war, War kind) {
  auto houses = Houses(game);
  for (const Ref<WarTown>& town : war.towns) {
    town->attackers.Clear(), town->battles.Clear(), town->team.Clear();
    town->inspired.fill(0);
    auto able = houses;
    std::erase_if(able, [&](const House& house) {
      // The player's family is left out if he may declare himself, or if it has used up its
      // declarations.
      bool isBusy = IsOwn(game, house.id) &&
                    (HomeOf(game)->post <= Assistant || DeclarationsOf(war, house.id) >= mostDeclarations);
      return isBusy || house.id == town->holder || house.level < TownRow(kind, town->id)->Level;
    });
    for (int i = able.empty() ? 0 : RandomInt(0, 3); i > 0; --i) {
      std::int64_t family = AnyOf(able).id;
      // A family drawn twice declares once, so there can be fewer attackers than draws.
      if (!town->attackers.Contains(family)) town->attackers.Add(family);
    }
    SortAttackers(game, *town);
  }
}

// What the leader does in the last moment when the player, whom it was left to, has declared none.
void DeclareForPlayer(Game& game, CityWar& war, War kind) {
  auto home = HomeOf(game);
  // One declaration by the family is enough to keep this from adding others.
  if (home->post != Assistant || DeclarationsOf(war, home->id)) return;
  auto able = war.towns.FindAll([&](const Ref<WarTown>& town) {
    return !IsOwn(game, town->holder) && TownRow(kind, town->id)->Level <= home->level;
  });
  for (int i = 0; i < mostDeclarations && able.Count(); ++i) {
    Ref<WarTown> town = AnyOf(able);
    // Taken out of the list, so that the next draw can't declare on the same town twice.
    able.Remove(town);
    town->attackers.Add(home->id);
  }
}

void HandOver(Game& game, CityWar& war) {
  for (const Ref<WarTown>& town : war.towns) {
    // Only the declarations go now; the battles stay to be looked at until the next Declaring.
    town->attackers.Clear();
    town->isRewarded = false;
    std::int64_t winner = town->holder;
    // The last battle won decides: if A wins and B then loses, A gets the town; if B wins too, B
    // does.
    for (const Ref<TownBattle>& battle : town->battles) winner = battle->isWon ? battle->attacker : winner;
    if (winner == town->holder) continue;
    // Has to come before heldSince is overwritten, or the old holder's time would be lost. A free
    // town has no holder to credit.
    if (town->holder) AddTime(*town, town->holder, Seconds(game) - town->heldSince);
    town->holder = winner;
    town->heldSince = town->governorSince = Seconds(game);
    // Cleared first, since Governs would otherwise still count the old governor as governing this
    // town.
    town->governor = 0;
    town->governor = GovernorFor(game, winner);
  }
}

// --- Its stages.

void Begin(Game& game, CityWar& war, War kind, int stage) {
  war.stage = stage;
  if (stage == Declaring) {
    ++war.number;
    DeclareWars(game, war, kind);
  } else if (stage == Preparing) {
    DeclareForPlayer(game, war, kind);
    // Liveness may have changed since war was declared, and this order decides in MayAttack who
    // gets to fight.
    for (const Ref<WarTown>& town : war.towns) SortAttackers(game, *town);
    if (kind == War::City) InspireByMates(game, war);
  } else if (stage == Fighting) {
    FightAll(game, war, kind);
  } else if (stage == Resting) {
    HandOver(game, war);
  }
}

Run CalendarOf(Game& game, War war) {
  return RunOf(game, war == War::City ? ELimitSystemType_FamWar : ELimitSystemType_FamCrossWar);
}

// "cityWarStage 2": that stage begins now.
Verb setStage("cityWarStage", [](Game& game, Words& words) {
  int stage = words.Int();
  if (stage < 0 || stage > Resting) Refuse();
  for (War war : {War::City, War::Great}) {
    // Brings the war up to now under the old schedule before the new stage is set.
    WarOf(game, war);
    auto kept = Kept(game, war);
    kept->setStage = stage;
    kept->setAt = game.Now();
  }
});

}  // namespace

Ref<CityWar> Kept(Game& game, War war) {
  return war == War::City ? game.Of<CityWar>() : game.Of<GreatWar>().As<CityWar>();
}

WarTime TimeOf(Game& game, War war) {
  auto kept = Kept(game, war);
  // A set stage wins over the calendar for an hour after setAt; 0 never does, which is how the
  // command ends it.
  if (kept->setStage && game.Now() < kept->setAt + setStageTime)
    return {static_cast<WarStage>(kept->setStage), kept->setAt, kept->setAt + setStageTime};
  Run run = CalendarOf(game, war);
  bool isOn = run.begin <= game.Now();
  if (!isOn) return {Resting, 0, run.begin};
  switch (run.phase) {
    case Phase::SignUp:
      return {Declaring, run.begin, run.end};
    case Phase::Prepare:
      // The last 300 seconds of the preparing phase are Gathering: if the phase ends at 10000, it
      // starts at 9700.
      if (game.Now() >= run.end - gatheringTime) return {Gathering, run.end - gatheringTime, run.end};
      return {Preparing, run.begin, run.end - gatheringTime};
    case Phase::Battle:
      return {Fighting, run.begin, run.end};
    default:
      return {Resting, run.begin, run.end};
  }
}

// What happened since somebody looked last happens now, one stage after another.
Ref<CityWar> WarOf(Game& game, War kind) {
  auto war = Kept(game, kind);
  WarTime time = TimeOf(game, kind);
  if (!war->towns.Count()) {
    Settle(game, *war, kind);
    war->stage = Resting;
    // Marks that nobody has looked before, so that the stages run below pay nothing for wars that
    // never took place.
    war->begin = -1;
  }
  // If the calendar only shifted the begin of the same run, the new begin is taken over and no
  // stage is played again. A stage set by command doesn't count as the same, so setting it again
  // goes a full round.
  bool isSame = !war->setStage && war->stage == time.stage && IsSameRun(war->begin, time.begin);
  if (isSame) war->begin = time.begin;
  if (war->begin == time.begin) return war;
  // Stored before the stages run: a WarOf called from within one then returns at the check above,
  // as long as the same stage is due.
  bool wasThere = std::exchange(war->begin, time.begin) >= 0;
  do {
    Begin(game, *war, kind, war->stage % Resting + 1);
    if (wasThere && war->stage == Gathering && kind == War::City) SendUnfetched(game, *war);
    if (wasThere && war->stage == Resting) Reward(game, *war, kind);
  } while (war->stage != time.stage);
  return war;
}

// --- Its towns.

Table<CityCsvData>& TownsOf(War war) {
  return war == War::City ? cityTowns : greatTowns;
}
Ref<CityCsvData> TownRow(War war, int id) {
  return TownsOf(war).Get(id);
}

Ref<WarTown> TownOf(Game& game, War war, int id) {
  auto town = WarOf(game, war)->towns.Find([=](const Ref<WarTown>& town) { return town->id == id; });
  if (!town) Refuse();
  return town;
}

bool IsOwn(Game& game, std::int64_t family) {
  // Family 0 means none, so a player without a family doesn't own the free towns.
  return family && HomeOf(game)->id == family;
}

bool MayAttack(War war, const WarTown& town, std::int64_t family) {
  // Relies on the order made by SortAttackers: with AttackedNum 2 the first two may attack, and
  // the third has declared in vain.
  int place = town.attackers.IndexOf(family);
  return place >= 0 && place < TownRow(war, town.id)->AttackedNum;
}

bool FightsIn(War war, const WarTown& town, std::int64_t family) {
  // The holder has to fight only if somebody declared war on the town.
  return (town.holder == family && town.attackers.Count()) || MayAttack(war, town, family);
}
bool FightsIn(Game& game, War war, const WarTown& town) {
  return HomeOf(game)->id && FightsIn(war, town, HomeOf(game)->id);
}
void MustFightIn(Game& game, War war, const WarTown& town) {
  if (!FightsIn(game, war, town)) Refuse(IsOwn(game, town.holder) ? "この城を攻める軍団はありません" : "");
}
bool TakesPart(Game& game, War war) {
  return Kept(game, war)->towns.FindIndex([&](auto& town) { return FightsIn(game, war, *town); }) >= 0;
}

std::int64_t GovernorOf(Game& game, const WarTown& town) {
  auto members = MembersOf(game, town.holder);
  return std::ranges::find(members, town.governor) == members.end() ? 0 : town.governor;
}

int DeclarationsOf(const CityWar& war, std::int64_t family) {
  return war.towns.FindAll([=](const auto& town) { return town->attackers.Contains(family); }).Count();
}

void SortAttackers(Game& game, WarTown& town) {
  town.attackers.Sort([&](std::int64_t one, std::int64_t other) {
    return tower_war::LivenessOf(game, other) - tower_war::LivenessOf(game, one);
  });
}

void AddTime(WarTown& town, std::int64_t family, std::int64_t seconds) {
  // One entry for each family: holding a town for 10000 seconds and later for 5000 adds up to
  // 15000.
  auto known = town.formerHolders.Find([=](const auto& holder) { return holder->family == family; });
  if (!known) {
    known = New<FormerHolder>();
    known->family = family;
    town.formerHolders.Add(known);
  }
  known->held += seconds;
}

void GiveUpTowns(Game& game, std::int64_t family) {
  for (War kind : {War::City, War::Great}) {
    for (const Ref<WarTown>& town : WarOf(game, kind)->towns) {
      if (town->holder == family) town->holder = town->governor = town->heldSince = 0;
      town->attackers.Remove(family);
      // HandOver reads these battles, and a won one left here would give the town to a family that
      // is gone.
      town->battles.RemoveAll([=](const auto& battle) { return battle->attacker == family; });
      town->formerHolders.RemoveAll([=](const auto& former) { return former->family == family; });
    }
  }
}
