/*
 * Works out what the other players are like at the moment: level, power, presence, heroes and
 * line-up. Little is stored: the results come from a person's table row, the player's own
 * progress, the clock and the growth kept in Rivals, so different features agree about the same
 * person. Companions are measured by the player himself, all others by the usual progress on a
 * given day. FightersOf brings it together, sharing out PowerOf among the heroes of HeroesOf by
 * the parts of PartOf.
 */
#include "clientdll/social/players/People.h"

#include <algorithm>
#include <cmath>

#include "abi/HeroResults.h"
#include "clientdll/Levels.h"
#include "clientdll/activities/returning/Returning.h"
#include "clientdll/appearance/wardrobe/Wardrobe.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/details/Heroes.h"

#include "engine/base/RecordTables.h"

#include "clientdll/social/players/People.inc"

using namespace GameClient;

namespace {

constexpr std::int64_t firstId = 700001;
constexpr int teamSize = 6;
constexpr int daysForFamilyLevel = 12;
constexpr double secondsOfHour = 3600, hoursOfDay = 24, hoursHere = 8;

Table<Person> people("people", {"id"}, {NamesIn<Temper>("temper")});
Table<FamilyRow> families("families", {"id"});

// The ids have to run on from firstId without a gap: 700001 to 700008 are the companions.
bool IsCompanion(const Person& person) {
  return person.id < firstId + companions;
}

// A little less for each further one: no two are equally strong.
double LuckOf(const Person& person) {
  // With a luck of 100, id 700001 gets a factor of 1 and id 700101 gets 0.999.
  return (person.luck - static_cast<double>(person.id - firstId) / 1000) / 100;
}

// How far somebody has come: all play a little less than the player, who passes one after the other. It goes
// by the player's level, so that nobody runs away from somebody who takes longer to reach it.
Ref<ParRow> ProgressOf(Game& game, const Person& person) {
  constexpr double pace = 0.7;
  // If the player's level is usual on day 20, somebody 3 days ahead stands at day 17 and is
  // already passed, while somebody 10 days ahead stands at day 24.
  return ParOnDay(person.ahead + pace * ParAt(game.Player()->player_level_)->day);
}

// One who can take blows, one who heals, and whom else the person likes, after the own hero.
std::vector<int> LikedBy(const Person& person, int count) {
  std::vector<Ref<HeroRow>> liked;
  for (const Ref<HeroRow>& row : heroes.GetAll()) {
    if (row->show_flag_) liked.push_back(row);
  }
  // The wide range makes it unlikely that two heroes get the same place.
  auto place = [&](const Ref<HeroRow>& row) { return TasteOf(person, row->card_sid_, 1 << 20); };
  std::ranges::sort(liked, {}, place);
  std::vector<int> team = {leaderBegin + person.profession};
  std::array<int, 6> ofType{};
  // The first round admits one hero of each attack type in the order of liking, the second fills
  // up to count. The leader isn't counted in any type.
  for (int most : {1, count}) {
    for (const Ref<HeroRow>& row : liked) {
      bool isThere = std::find(team.begin(), team.end(), row->card_sid_) != team.end();
      if (std::ssize(team) == count || isThere || ofType[row->attack_type_] >= most) continue;
      ++ofType[row->attack_type_];
      team.push_back(row->card_sid_);
    }
  }
  return team;
}

}  // namespace

int FavouriteOf(const Person& person) {
  // In a team of two the second is the best liked hero, the same one that HeroesOf puts first for
  // all but the brave.
  return LikedBy(person, 2).back();
}

std::vector<int> HeroesOf(const Person& person, int count) {
  auto team = LikedBy(person, count);
  // Needs a count of at least 2, as the second hero is touched.
  if (person.temper != Temper::Brave) std::swap(team[0], team[1]);
  return team;
}

int TasteOf(const Person& person, int matter, int count, int day) {
  // Nothing is random here: the same person, matter and day give the same number at each call. The
  // day fills the upper half so that it doesn't mix with person and matter before the rounds.
  auto mixed = static_cast<std::uint64_t>(day) << 32 ^ static_cast<std::uint64_t>(person.id * 64 + matter);
  for (int round = 0; round < 2; ++round) mixed = (mixed ^ mixed >> 29) * 0x9e3779b97f4a7c15;
  // The upper half is taken because multiplying stirs the high bits best. Being unsigned, it gives
  // 0 to count - 1; count must be above 0.
  return static_cast<int>((mixed >> 32) % count);
}

int HeadOf(Game& game, const Person& person) {
  constexpr int firstClothes = 2, firstDressed = 31, lords = 4;
  int clothes = AttireOf(person, LevelOf(game, person)).clothes;
  // Four rows for each set of clothes, one for each profession: clothes 2 with profession 1 is row
  // 31, clothes 3 with profession 2 is row 36.
  return firstDressed + (clothes - firstClothes) * lords + person.profession - 1;
}

List<Ref<Person>> People() {
  return people.GetAll();
}
Ref<Person> PersonOf(std::int64_t id) {
  return people.Get(id);
}
Ref<Person> PersonOf(const Text& name) {
  // Without this an empty name would match the first person who has no older name.
  if (name.IsEmpty()) return nullptr;
  return People().Find(
      [&](const Ref<Person>& person) { return person->name == name || person->formerly == name; });
}
bool IsFree(const Text& name) {
  Ref<Person> other = PersonOf(name);
  // Somebody now called B and formerly A leaves B free for the player, but not A, which he needs
  // to go back to.
  return !other || (!other->formerly.IsEmpty() && other->formerly != name);
}
void KeepApart(Game& game) {
  static Ref<Person> other;
  static Text nameOfOther;
  // The name lent to the last player must be given back before the search below, which goes by the
  // names as they stand.
  if (other) other->name = nameOfOther;  // somebody else plays now
  const Text& name = game.Player()->playerName_;
  other = IsFree(name) ? PersonOf(name) : nullptr;
  if (!other) return;
  nameOfOther = other->name;
  other->name = other->formerly;
}
Text NameNow(const Text& name) {
  Ref<Person> person = PersonOf(name);
  return person ? person->name : name;
}

int LevelOf(Game& game, const Person& person) {
  if (!IsCompanion(person)) return ProgressOf(game, person)->level;
  // The remainder gives -1, 0 or 1. With the player at 30, ids 700001, 700002 and 700003 ask for
  // levels 31, 29 and 30.
  int apart = static_cast<int>(person.id % 3) - 1;
  return ParAt(game.Player()->player_level_ + apart)->level;
}

namespace {

// Whoever gets further than is usual at a level finds the others half way behind, and passes them.
double FollowedBy(double own, int level) {
  double usual = teamSize * ParAt(level)->power;
  // With 600 as usual, a team of 1000 is followed by 800, but one of 500 by 500: nobody is lifted
  // above a weak player.
  return std::min(own, (own + usual) / 2);
}

// At the highest level the others grow on as the player does, from one day to the next.
During newDay(Moment::NewDay, [](Game& game) {
  auto rivals = game.Of<Rivals>();
  double usual = teamSize * ParAt(HighestLevel())->power;
  // Growth never falls, even if the player's team gets weaker. With 60000 as usual, a team of
  // 90000 is followed by 75000, which makes a growth of 0.25.
  rivals->growth = std::max(rivals->growth, FollowedBy(PowerOfTeam(game), HighestLevel()) / usual - 1);
});

}  // namespace

int PowerOf(Game& game, const Person& person) {
  double power = IsCompanion(person)
                     ? FollowedBy(PowerOfTeam(game), game.Player()->player_level_)
                     : teamSize * ProgressOf(game, person)->power * (1 + game.Of<Rivals>()->growth);
  return static_cast<int>(power * LuckOf(person));
}

List<Ref<Person>> Peers(Game& game) {
  constexpr double apart = 0.15;
  double own = PowerOfTeam(game);
  return People().FindAll([&](const Ref<Person>& person) {
    bool isEqual = std::abs(PowerOf(game, *person) - own) < apart * own;
    // Companions belong here whatever their power. For a team of 1000 the others must lie between
    // 850 and 1150, both excluded.
    return IsCompanion(*person) || (isEqual && !HoursAway(game, *person));
  });
}

double PartOf(const Person& person, int place) {
  constexpr double lessEach[] = {0.1, 0.05, 0.08, 0.06, 0.02, 0.04};  // by the temper
  constexpr double lessOfOthers = 0.02, middle = (teamSize - 1) / 2.0;
  // The first six parts add up to 1, as they lie evenly around the middle. For the brave they run
  // from 1.25 / 6 down to 0.75 / 6; places after the sixth lose a little more each.
  double part = 1 + lessEach[static_cast<int>(person.temper)] * (middle - std::min(place, teamSize - 1));
  return (part - lessOfOthers * std::max(place - teamSize + 1, 0)) / teamSize;
}

Trained TrainedTo(double power, const HeroRow& hero, int level) {
  int highestRank = rankUps.GetAll().Count() + 1;
  Ref<ParRow> par = ParAt(level);
  double ahead = power / par->power;
  // Stars go by the square of the lead, ranks by the lead itself: at 1.2 times the usual power, 4
  // stars become 6 and rank 10 becomes 12, before the bounds are applied.
  return {std::clamp(static_cast<int>(std::lround(par->star * ahead * ahead)), +hero.init_star_, topStar),
          std::clamp(static_cast<int>(std::lround(par->rank * ahead)), 1, highestRank)};
}

bool HasStopped(const Person& person) {
  return person.awake < 0;
}

double HoursAway(Game& game, const Person& person) {
  constexpr double longAgo = 30 * hoursOfDay;
  if (IsCompanion(person)) return 0;
  if (HasStopped(person) && !IsCalledBack(game, person)) return longAgo;
  double hours = (game.Now() + game.SecondsAhead()) / secondsOfHour - person.awake;
  // awake is the hour at which somebody comes, and he stays for eight. With awake at 10 he is here
  // at 15, 2 hours gone at 20, and 11 hours gone at 5 the next morning.
  return std::max(std::fmod(hours, hoursOfDay) - hoursHere, 0.0);
}

std::vector<Fighter> FightersOf(Game& game, const Person& person) {
  std::vector<Fighter> fighters;
  std::vector<int> taken;
  int level = LevelOf(game, person);
  double parts = 0;
  int all = PowerOf(game, person), given = 0;
  for (int sid : HeroesOf(person, teamSize)) {
    Ref<HeroRow> hero = heroes.Get(sid);
    parts += PartOf(person, static_cast<int>(fighters.size()));
    // Rounds the sum of the parts so far, not each part, so that errors don't pile up. For a brave
    // team of 1000 the first gets 208 and the second 400 - 208 = 192.
    int power = static_cast<int>(std::lround(all * parts)) - given;
    auto [star, rank] = TrainedTo(power, *hero, level);
    Fighter fighter{sid, star, level, rank, SlotFor(*hero, taken)};
    taken.push_back(fighter.slot);
    fighter.figures = FiguresOf(*hero, star, level, rank);
    fighter.skills = SkillsAt(level, rank);
    SetPower(fighter, power);
    while (PowerOf(fighter) < power) fighter.figures[HpMax] += 10;  // what rounding took
    // Counts the power really reached, not the one wished for, so the next hero makes up for the
    // difference.
    given += PowerOf(fighter);
    fighters.push_back(fighter);
  }
  if (given > all) {  // the last one's skills leave no power in between: somebody else has one less
    // The fighter comes in as a copy, so trying it out changes nothing. One is sought whose power
    // falls by exactly 1 for 10 hit points; if there is none, the sum stays as it is.
    auto lower = std::ranges::find_if(fighters, [](Fighter fighter) {
      int before = PowerOf(fighter);
      fighter.figures[HpMax] -= 10;
      return PowerOf(fighter) == before - 1;
    });
    if (lower != fighters.end()) lower->figures[HpMax] -= 10;
  }
  return fighters;
}

List<Ref<FamilyRow>> Families() {
  return families.GetAll();
}
Text FamilyNameOf(Game& game, const Person& person) {
  return FamilyName(game, FamilyOf(game, person));
}
int LevelOf(Game& game, const FamilyRow& family) {
  // Whole steps of twelve days: a family of level 3 is at 5 on day 30, and none passes level 10.
  return std::min(family.level + game.Day() / daysForFamilyLevel, mostFamilyLevel);
}
