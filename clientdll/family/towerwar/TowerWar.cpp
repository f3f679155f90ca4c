/*
 * Plays a war of two families over towers, and works out what the other members do when somebody
 * asks or the tick comes round. The whole state lies in the shared TowerWar: LastWarOf makes good
 * the steps missed since the last look and closes a war whose time is up, and WarOf also begins
 * the one that is due. The player's orders to station, attack or relive go through WarOf first, so
 * that they meet the towers as they are now. An attack ends in Decide, which scores it, empties a
 * beaten troop and hands over a tower that has no troop left. When a major city changes hands, or
 * else when the time runs out, End names the winner and sends the rewards. Times inside a war are
 * seconds since its beginning.
 */
#include "clientdll/family/towerwar/TowerWar.h"

#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/ItemEnums.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Place.h"
#include "clientdll/Rows.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/battle/Replays.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordTables.h"

#include "clientdll/family/towerwar/TowerWar.inc"

using namespace GameClient;

namespace tower_war {

Table<SFamilyWarTowerConf> towers("tower-war-towers", {"tower_id_"});

}  // namespace tower_war

using namespace tower_war;

namespace {

constexpr double minute = 60, quarter = 15 * minute, stepOfOthers = 15;
// The last stage begins after 720 seconds, while the whole war takes up 900. The fighting is
// settled at 720 and the rest is left for the ending.
constexpr double begins[] = {0, 3 * minute, 6 * minute, 9 * minute, 12 * minute};  // from Prepare on
constexpr int firstField = 340000;                                                 // and a tower's node
constexpr int troopSize = 6, battlesKept = 20;
constexpr double reliveStep = 20;  // diamonds

ItemSource source([](ItemSource::Systems& systemsOf) {
  for (int item : {badge, banner}) systemsOf[item].insert(ELimitSystemType_FamilyWar);
});

// --- The clock.

// When the war that is on began; 0 while there is none.
double BeginNow(Game& game) {
  auto war = game.Of<TowerWar>();
  double since = game.Now() - war->begin;
  // A war set by the verb at the end comes before the calendar, until its quarter of an hour is
  // over.
  if (war->isSet && since >= 0 && since < quarter) return war->begin;
  if (PhaseOf(game, ELimitSystemType_FamilyWar) != Phase::Battle) return 0;
  double midnight = MidnightOf(game, game.Today());
  // Wars begin at full quarters of an hour. At 20:07 it is 72420 seconds after midnight, which is
  // 80 whole quarters, so the war began at 72000, at 20:00.
  return midnight + std::floor((game.Now() - midnight) / quarter) * quarter;
}

// --- A new war.

// The first in liveness against the second, and so on.
std::array<std::int64_t, 2> PairWith(Game& game, std::int64_t own) {
  auto all = Standings(game);
  // Flipping the lowest bit pairs the places 0 with 1, 2 with 3 and so on. With five families the
  // last, at place 4, finds no place 5 and takes the one before it, 3.
  std::size_t place = PlaceOf(game, own), other = place ^ 1U;
  if (other >= all.size()) other = place - 1;
  // The better placed family comes first, whichever of the two is asked about, so the sides of a
  // pair do not depend on the player.
  return {all[std::min(place, other)].family, all[std::max(place, other)].family};
}

void Begin(Game& game, double begin) {
  // Sets back what belongs to one war. The days of the last reward, banners and victories stay,
  // since they limit what a day brings over several wars, and so does the number of the last
  // battle.
  auto war = game.Of<TowerWar>();
  war->begin = begin;
  war->families = PairWith(game, OwnFamily(game));
  war->points.fill(0);
  // Kept from the beginning, because End pays by this place and the standings may be different by
  // then.
  war->place = PlaceOf(game, OwnFamily(game));
  // How many seconds of the war have been played out. LastWarOf goes on from here.
  war->told = 0;
  war->isOver = false;
  war->winner = 0;
  war->relives = 0;
  war->towers.Clear(), war->battles.Clear(), war->fame.Clear(), war->wounds.Clear();
  for (const Ref<SFamilyWarTowerConf>& row : towers.GetAll()) {
    auto tower = New<WarTower>();
    tower->id = row->tower_id_;
    // A camp of 1 or 2 is one of the two families; 0 makes a tower that belongs to nobody at
    // first.
    tower->owner = row->camp_ ? war->families[row->camp_ - 1] : 0;
    for (int i = 0; i < row->max_troops_; ++i) tower->troops.Add(New<TowerTroop>());
    // A tower without an owner is held by guards in its first troop. The negative number marks
    // them: it is not 0, so the place is taken, and not above 0, so it is no person.
    if (!row->camp_) tower->troops[0]->player = -row->tower_id_;
    war->towers.Add(tower);
  }
}

// --- Troops.

bool IsMine(Game& game, const TowerTroop& troop) {
  return troop.player == Me(game);
}

double PowerOfTroop(Game& game, const WarTower& tower, const TowerTroop& troop) {
  double power = 0;
  // A wounded fighter counts for the part of his health that he has left, so a worn troop is
  // easier to beat.
  for (const Fighter& fighter : tower_war::FightersOf(game, tower, troop))
    power += fighter.health * PowerOf(fighter);
  return power;
}

// The mark of whom the player has seen there is not touched. AttackTroop can thus tell that
// somebody else has taken the place since.
void Empty(TowerTroop& troop) {
  troop.player = 0;
  troop.safeUntil = 0;
  troop.posts.Clear(), troop.wounds.Clear();
}

int SideOf(const TowerWar& war, std::int64_t family) {
  // Whatever is not the first family counts as the second. Callers have to leave out towers
  // without an owner, whose 0 would otherwise score for that side.
  return family == war.families[0] ? 0 : 1;
}

// Whether that family may attack the tower, by the stage and by the tower that lies before it.
EFamilyWarErrorCode WhyNotAttack(const TowerWar& war, const WarTower& tower, std::int64_t family,
                                 double time) {
  Ref<SFamilyWarTowerConf> row = towers.Get(tower.id);
  if (tower.owner == family) return EFamilyWarErrorCode_Attack_Self_Tower;
  if (StageAt(time) < row->stage_id_) return EFamilyWarErrorCode_Tower_NotOpened;
  // The tower named by the row has to be the family's already. If there is no such tower, this one
  // can be attacked as soon as its stage has come.
  Ref<WarTower> before = TowerOf(war, row->line_id_);
  if (before && before->owner != family) return EFamilyWarErrorCode_PrevTower_NotOccupied;
  // Callers use the result as a yes or no, so the code for OK has to be 0.
  return EFamilyWarErrorCode_OK;
}

// --- What comes of a battle.

// The first war of a day brings a reward, the first victory banners.
void End(Game& game, std::int64_t winner) {
  auto war = game.Of<TowerWar>();
  war->isOver = true;
  war->winner = winner;
  // An entry among the fame is what counts as taking part. Station and AttackTroop make it for the
  // player, even if he wins nothing.
  bool tookPart =
      war->fame.FindIndex([&](const Ref<TowerFame>& fame) { return fame->player == Me(game); }) >= 0;
  // The day on which the war began, not today: a war may be settled long after, when the player
  // comes back.
  int day = game.DayOf(war->begin);
  if (!tookPart) return;
  Rewards rewards = rewards.New();
  if (std::exchange(war->rewardedDay, day) != day) {
    for (const Good& good : RewardsOf(war->place)) rewards.Add(RewardOf(good));
    // The daily count belongs to today, so a war of an earlier day brings its reward but does not
    // count.
    if (day == game.Today()) AddDailyCount(game, ELimitSystemType_FamilyWar, 1);
  }
  bool isWon = winner == OwnFamily(game);
  // The day is stored after a victory alone, so a lost war does not use up the banners of that
  // day.
  if (isWon && std::exchange(war->bannersDay, day) != day)
    rewards.Add(RewardOf({ERewardType_Item, banner, 5}));
  // A further war of the same day brings nothing, and then no mail goes out.
  if (!rewards.Count()) return;
  SendMail(game, "軍団", "塔攻防戦の戦果",
           isWon ? "見事な勝利でした！軍団からの報酬をお受け取りください。"
                 : "惜しい戦いでした。奮戦をたたえ、報酬をお送りします。",
           rewards);
}

void Take(Game& game, WarTower& tower, std::int64_t family) {
  tower.owner = family;
  // The fall of a major city decides the war at once, however the points stand.
  if (towers.Get(tower.id)->is_major_city_) End(game, family);
}

// The last argument chooses which count goes up, attacks or defences. The score goes both to the
// player and to the side of his family.
void Score(Game& game, std::int64_t player, std::int64_t family, int score, int TowerFame::*victories) {
  auto war = game.Of<TowerWar>();
  Ref<TowerFame> fame = FameOf(game, player);
  fame->family = family;
  fame->score += score;
  ++((*fame).*victories);
  war->points[SideOf(*war, family)] += score;
}

double ScoreFactorOf(Game& game, std::int64_t family) {
  // A family without a gain here keeps the plain score, since the factor does not fall below 1.
  return std::max(GainOf(game, family, 3), 1.0);
}
int ScoreFor(Game& game, std::int64_t family, int score) {
  return static_cast<int>(score * ScoreFactorOf(game, family));
}

// Whoever has lost leaves the tower, which falls with its last troop.
void Decide(Game& game, WarTower& tower, int place, std::int64_t attacker, std::int64_t family, bool isWon,
            double time) {
  TowerTroop& troop = *tower.troops[place];
  if (isWon) {
    // Has to come before the troops are counted, or the beaten one would still hold the tower.
    Empty(troop);
    Score(game, attacker, family, ScoreFor(game, family, scoreOfAttack), &TowerFame::attacks);
    // The tower changes hands empty. Until somebody is stationed there it has no defenders, and
    // the other family can occupy it through Station.
    if (!TroopsIn(tower)) Take(game, tower, family);
  } else {
    // A troop that held out cannot be attacked again for a while, and its player scores half of
    // what an attack brings. Guards have a number below 0 and score nothing.
    troop.safeUntil = time + protection;
    if (troop.player > 0)
      Score(game, troop.player, tower.owner, ScoreFor(game, tower.owner, scoreOfAttack / 2),
            &TowerFame::defences);
  }
}

void Strengthen(Game& game, std::int64_t family, std::vector<Fighter>& fighters) {
  constexpr std::pair<Property, int> strengthened[] = {
      {::Attack, 0}, {Magic, 0}, {Defence, 1}, {MagicDefence, 1}, {HpMax, 2}};
  for (auto [property, buff] : strengthened) {
    // The factor is applied to the figures directly, so calling this twice on the same fighters
    // would strengthen them twice. A gain of 0.1 makes 200 attack into 220.
    double factor = 1 + GainOf(game, family, buff);
    for (Fighter& fighter : fighters) fighter.figures[property] *= factor;
  }
}

// The player's first victories of a day bring some.
int BadgesOfVictory(Game& game) {
  constexpr int mostVictories = 5, badges = 2;
  auto war = game.Of<TowerWar>();
  if (std::exchange(war->victoryDay, game.Today()) != game.Today()) war->victories = 0;
  // The count is read before it goes up, so the victories 0 to 4 bring 2 badges each, 10 a day.
  // Asking already counts as a victory, so it may be called once for each one.
  return war->victories++ < mostVictories ? badges : 0;
}

// A battle with the player's heroes is fought by its rules, and kept.
Ref<TowerBattle> FightOut(Game& game, WarTower& tower, int place, std::int64_t attacker,
                          std::vector<Fighter> own, std::vector<Fighter> others, double time) {
  auto war = game.Of<TowerWar>();
  // The player's heroes are the own side in both cases, whether they attack or are attacked. What
  // follows has to turn the result round for the second case.
  bool isAttack = attacker == Me(game);
  if (isAttack) Note(game, Deed::Event, ELimitSystemType_FamilyWar);
  const TowerTroop& troop = *tower.troops[place];
  // The comparison serves as an index: if the first family is the player's it gives 1, the other
  // one, and otherwise 0.
  std::int64_t family = OwnFamily(game), rival = war->families[war->families[0] == family];
  Strengthen(game, family, own);
  // Against an attack of the player the owner's gains count for the defenders; when he defends,
  // the attacker comes from the rival family.
  Strengthen(game, isAttack ? tower.owner : rival, others);
  int luck = SomeLuck();
  Fight fight({.own = own, .enemies = others, .luck = luck});
  bool isWon = fight.Play();
  // The player's wounds are kept for the war as a whole, so his heroes carry them into the next
  // fight. Those of an enemy stay with the troop, by slot, and are kept only if he was the
  // defender.
  KeepWounds(fight, ownSide, war->wounds);
  if (isAttack) KeepWounds(fight, enemySide, troop.wounds, &Fighter::slot);
  auto battle = New<TowerBattle>();
  battle->id = ++war->lastBattle;
  battle->tower = tower.id;
  battle->troop = place;
  battle->attacker = attacker;
  battle->defender = troop.player;
  battle->time = time;
  // True when the attacker won. A player who attacks and wins gives true and true, and one who
  // defends and loses gives false and false, which are equal as well.
  battle->isWon = isWon == isAttack;
  // These scores are for the report of the battle. The points themselves are added by Decide,
  // which the caller has to call afterwards.
  battle->attackScore = battle->isWon ? ScoreFor(game, isAttack ? family : rival, scoreOfAttack) : 0;
  battle->defenceScore = battle->isWon ? 0 : ScoreFor(game, tower.owner, scoreOfAttack / 2);
  // BadgesOfVictory counts as it answers, so it is reached for a won attack only and not for a
  // defence.
  battle->badges = isAttack && isWon ? BadgesOfVictory(game) : 0;
  if (battle->badges) Give(game, {ERewardType_Item, badge, static_cast<double>(battle->badges)});
  // With the same luck and the same fighters the battle can be shown again. The fighters are kept
  // with their strength already raised, so the replay must not strengthen them anew.
  battle->luck = luck;
  battle->own = Keep(own);
  battle->enemies = Keep(others);
  war->battles.Insert(0, battle);
  while (war->battles.Count() > battlesKept) war->battles.RemoveAt(war->battles.Count() - 1);
  return battle;
}

Replay ofTowers(EServerBattleType_FamilyWar, [](Game& game, Words& words) {
  int id = words.Int();
  auto battle = game.Of<TowerWar>()->battles.Find([=](const auto& one) { return one->id == id; });
  if (!battle || !battle->luck) Refuse("この対戦の記録はもうありません");
  BattlePlan plan;
  plan.field = stages.At(firstField + battle->tower);
  plan.own = Again(battle->own);
  plan.enemies = Again(battle->enemies);
  plan.luck = battle->luck;
  std::int64_t other = battle->attacker == Me(game) ? battle->defender : battle->attacker;
  plan.rival = other;
  Notes& notes = ShowAgain(game, plan, NameOfPlayer(game, Me(game)), NameOfPlayer(game, other));
  // The badges were given right after the fight. Setting them to 0 here lets the first showing
  // mention them and later ones not.
  if (double badges = std::exchange(battle->badges, 0))
    notes.Promise({RewardOf({ERewardType_Item, badge, badges})});
});

// --- The others, who act every few seconds.

std::vector<std::int64_t> FightersFor(Game& game, std::int64_t family) {
  auto members = MembersOf(game, family);
  std::erase(members, Me(game));
  return members;
}

// A tower and a troop of it, by chance; none when there is nothing of the kind.
template <class Test>
Ref<WarTower> Choose(const TowerWar& war, int& place, Test test) {
  std::vector<std::pair<Ref<WarTower>, int>> found;
  for (const Ref<WarTower>& tower : war.towers) {
    for (int i = 0; i < tower->troops.Count(); ++i) {
      if (test(*tower, *tower->troops[i])) found.emplace_back(tower, i);
    }
  }
  if (found.empty()) return nullptr;
  // Places are drawn and not towers, so a tower with three fitting places is three times as likely
  // as one with a single place. The caller's place is left alone when nothing fits.
  auto [tower, troop] = AnyOf(found);
  place = troop;
  return tower;
}

void AttackBy(Game& game, const Person& person, std::int64_t family, double time) {
  auto war = game.Of<TowerWar>();
  int place = 0;
  Ref<WarTower> tower = Choose(*war, place, [&](const WarTower& tower, const TowerTroop& troop) {
    // An empty place is no target. Nor is a troop that is still protected, or a tower that the
    // family cannot reach yet.
    return troop.player && troop.safeUntil <= time && !WhyNotAttack(*war, tower, family, time);
  });
  if (!tower) return;
  TowerTroop& troop = *tower->troops[place];
  bool isWon = false;
  // A troop of the player is attacked in a real fight, which he can look at afterwards. Between
  // two others the strength alone is compared.
  if (IsMine(game, troop)) {
    isWon = FightOut(game, *tower, place, person.id, tower_war::FightersOf(game, *tower, troop),
                     ::FightersOf(game, person), time)
                ->isWon;
  } else {
    // An attacker of 1000 comes to between 700 and 1300. He may lose against a weaker troop, but
    // does not beat one far above him.
    double attack = PowerOf(game, person) * RandomFloat(0.7f, 1.3f);
    isWon = attack > PowerOfTroop(game, *tower, troop);
    if (!isWon) {
      // A failed attack still leaves its mark: every fighter who stands keeps 70 percent of his
      // health, so two such attacks leave 0.49 of the whole.
      for (const Fighter& fighter : tower_war::FightersOf(game, *tower, troop))
        SetHealth(troop.wounds, fighter.slot, fighter.health * 0.7);
    }
  }
  Decide(game, *tower, place, person.id, family, isWon, time);
}

void StationBy(Game& game, const Person& person, std::int64_t family) {
  auto war = game.Of<TowerWar>();
  int place = 0;
  Ref<WarTower> tower = Choose(*war, place, [&](const WarTower& tower, const TowerTroop& troop) {
    // In a tower with three places the others fill two at most, since 2 + 1 is no longer below 3.
    return tower.owner == family && !troop.player && TroopsIn(tower) + 1 < tower.troops.Count();
  });
  if (tower) tower->troops[place]->player = person.id;  // one place is left for the player
}

bool StandsSomewhere(const TowerWar& war, std::int64_t player) {
  return war.towers.FindIndex([=](const Ref<WarTower>& tower) {
    return tower->troops.FindIndex([=](const Ref<TowerTroop>& troop) { return troop->player == player; }) >=
           0;
  }) >= 0;
}

void Act(Game& game, std::int64_t family, double time) {
  auto war = game.Of<TowerWar>();
  auto members = FightersFor(game, family);
  if (members.empty() || war->isOver) return;
  Ref<Person> person = PersonOf(AnyOf(members));
  // One person holds one place at a time. If the draw falls on somebody who already stands in a
  // tower, the family lets this step pass.
  if (StandsSomewhere(*war, person->id)) return;
  // Looks one step back, so at 180 seconds, when the first battle stage begins, the others still
  // station troops and their attacks can start at 195.
  bool isBattle = StageAt(time - stepOfOthers) > EFamilyWarStage_Prepare;  // the first attack is the player's
  // In battle an attack and a new station are equally likely; before it there are only stations.
  bool attacks = isBattle && RandomInt(0, 2);
  attacks ? AttackBy(game, *person, family, time) : StationBy(game, *person, family);
}

void Step(Game& game, double time) {
  auto war = game.Of<TowerWar>();
  for (std::int64_t family : war->families) Act(game, family, time);
  if (StageAt(time) == EFamilyWarStage_Prepare) return;
  for (const Ref<WarTower>& tower : war->towers) {
    if (!tower->owner) continue;
    // The row gives the points for a minute, of which a step of 15 seconds brings a quarter: 20 a
    // minute make 5. They go to whoever owns the tower after both families have acted.
    double score = towers.Get(tower->id)->score_add_ * stepOfOthers / minute;
    war->points[SideOf(*war, tower->owner)] += score * ScoreFactorOf(game, tower->owner);
  }
}

struct Pause : Shared {
  double left = 0;
  int points = 0;
  double called = 0;  // to which war; 0 while there is none
};

// Who may take part is told in the family's chat when a war begins, and on coming during one.
void CallToWar(Game& game) {
  if (!OwnFamily(game) || HomeOf(game)->level < lowestLevel) return;
  double begin = BeginNow(game);
  // Goes on once when a war begins and once when it is over, as the beginning then turns to 0.
  // Without a war on arrival both are 0 and nothing happens.
  if (std::exchange(game.Of<Pause>()->called, begin) == begin) return;
  if (!begin) return ShowWarToWhoWaits(game);  // in vain, until next Sunday
  Announce(game, EChatType_Family, "塔攻防戦が開催中です。軍団の「行事」から参加できます！");
  // Whoever was away for longer sees first how the one before ended.
  if (game.Now() - begin < 2 * stepOfOthers) ShowWarToWhoWaits(game);
}

// What was begun comes to its end, also when nobody looks; and the player's activity is counted before the
// next day forgets it.
During goOn(Moment::Tick, [](Game& game) {
  auto pause = game.Of<Pause>();
  int points = game.Player()->act_point_;
  pause->left -= game.Elapsed();
  // Looks again after 15 seconds, or at once when the player's activity points have changed.
  if (pause->left > 0 && points == pause->points) return;
  pause->left = stepOfOthers;
  pause->points = points;
  WeekOf(game);
  // Carries a war on that has begun, but begins none. That is left to WarOf, when something needs
  // the war of now.
  LastWarOf(game);
  CallToWar(game);
});

}  // namespace

// --- For all its files.

namespace tower_war {

double BeginOf(EFamilyWarStage stage) {
  // Valid from the stage of preparation to the ending; the one before them has no entry in the
  // table.
  return begins[stage - EFamilyWarStage_Prepare];
}

bool IsWarOn(Game& game) {
  return BeginNow(game) > 0;
}

EFamilyWarStage StageAt(double time) {
  // Steps on for as long as the next stage has already begun. At 200 seconds 180 is past but 360
  // is not, so the result is one stage after the preparation. A time below 0 gives the
  // preparation, and one past the end gives the ending.
  int stage = EFamilyWarStage_Prepare;
  while (stage < EFamilyWarStage_Ending && time >= begins[stage - 1]) ++stage;
  return static_cast<EFamilyWarStage>(stage);
}

EFamilyWarStage StageOf(Game& game) {
  double begin = BeginNow(game);
  // While there is no war the stage is the one before the preparation, so comparisons with the
  // battle stages fail by themselves.
  return begin ? StageAt(game.Now() - begin) : EFamilyWarStage_Prewar;
}

Ref<TowerWar> LastWarOf(Game& game) {
  auto war = game.Of<TowerWar>();
  // Without towers no war was ever begun, and there is nothing to play out.
  if (!war->towers.Count()) return war;
  // Limited to the end of the fighting, so whoever comes back after days gets the 720 / 15 = 48
  // steps of that war at most.
  double end = BeginOf(EFamilyWarStage_Ending), now = std::min(game.Now() - war->begin, end);
  // Whole steps only; a remainder waits for the next call. A major city that falls on the way sets
  // isOver and stops the loop, so later steps do not change the result.
  while (!war->isOver && war->told + stepOfOthers <= now) {
    war->told += stepOfOthers;
    Step(game, war->told);
  }
  // When the time is up the points decide. At equal points the first family wins, because the
  // second needs more.
  if (!war->isOver && now >= end) End(game, war->families[war->points[1] > war->points[0]]);
  return war;
}

Ref<TowerWar> WarOf(Game& game) {
  // The old war is brought to its end first, with its mail, because Begin wipes it.
  auto war = LastWarOf(game);
  double begin = BeginNow(game);
  std::int64_t family = OwnFamily(game);
  if (!begin || !family) return war;
  bool isItsWar = family == war->families[0] || family == war->families[1];
  // The stored war is kept if it is the one that is on and the player's family is in it. Somebody
  // who has changed families in between gets a war with his new one.
  if (war->begin == begin && war->towers.Count() && isItsWar) return war;
  Begin(game, begin);
  // A war first looked at after seven minutes has 420 / 15 = 28 steps to make good, so the others
  // have been busy by the time the player sees it.
  return LastWarOf(game);
}

std::int64_t Me(Game& game) {
  return getPlayerDBId(game.Client());
}
std::int64_t OwnFamily(Game& game) {
  return HomeOf(game)->id;
}
Text NameOfPlayer(Game& game, std::int64_t player) {
  if (player == Me(game)) return game.Player()->playerName_;
  Ref<Person> person = PersonOf(player);
  // A number that belongs to no person is that of guards, and 0 is an empty place without a name.
  return person ? person->name : player ? Text("守備隊") : Text("");
}

Ref<WarTower> TowerOf(const TowerWar& war, int id) {
  return war.towers.Find([=](const Ref<WarTower>& tower) { return tower->id == id; });
}
int TroopsIn(const WarTower& tower) {
  // Guards count as a troop too, so a tower without an owner is not free to be occupied until they
  // are beaten.
  return tower.troops.FindAll([](const Ref<TowerTroop>& troop) { return troop->player != 0; }).Count();
}

std::vector<Fighter> FightersOf(Game& game, const WarTower& tower, const TowerTroop& troop) {
  // The player's wounds belong to his heroes and follow them to another tower. Those of others are
  // kept with the troop and end when it is emptied.
  if (IsMine(game, troop)) return StillStanding(FightersAt(game, troop.posts), game.Of<TowerWar>()->wounds);
  if (Ref<Person> person = PersonOf(troop.player))
    return StillStanding(::FightersOf(game, *person), troop.wounds, &Fighter::slot);
  if (!troop.player) return {};
  // What is left are guards, whose line-up stands in the row of the tower's own field: tower 3 has
  // row 340003. They are made for the player's level, and a share of 80 sets their strength to
  // 0.8.
  Ref<StageRow> row = stages.Get(firstField + tower.id);
  auto guards =
      ::FightersOf(CopyUntilNull<SFightFieldArmysData>(row->armys_hint_), game.Player()->player_level_);
  SetStrength(guards, row->share / 100.0);
  return StillStanding(guards, troop.wounds, &Fighter::slot);
}

Ref<TowerFame> FameOf(Game& game, std::int64_t player) {
  auto all = game.Of<TowerWar>()->fame;
  auto fame = all.Find([=](const Ref<TowerFame>& fame) { return fame->player == player; });
  // An entry is made for whoever is asked about, and End takes the player's entry as proof that he
  // took part. Do not call this for the player merely to look something up.
  if (!fame) {
    fame = New<TowerFame>();
    fame->player = player;
    fame->family = player == Me(game) ? OwnFamily(game) : 0;
    all.Add(fame);
  }
  return fame;
}

bool IsStationed(const TowerWar& war, Game& game, int hero) {
  for (const Ref<WarTower>& tower : war.towers) {
    for (const Ref<TowerTroop>& troop : tower->troops) {
      if (IsMine(game, *troop) &&
          troop->posts.FindIndex([=](const Ref<Post>& post) { return post->hero == hero; }) >= 0)
        return true;
    }
  }
  return false;
}

// --- What the player does.

static bool MayFight(Game& game, const Order& order, const TowerTroop* replaced) {
  auto war = game.Of<TowerWar>();
  std::vector<int> slots, sids;
  for (const Ref<Post>& post : order.posts) {
    Ref<Hero> hero = FindHero(game, post->hero);
    bool isKnownSlot = std::find(lineUpSlots.begin(), lineUpSlots.end(), post->slot) != lineUpSlots.end();
    // Neither a slot nor a hero may come twice in one order. The two lists hold what the loop has
    // accepted so far.
    bool isTwice = std::find(slots.begin(), slots.end(), post->slot) != slots.end() ||
                   std::find(sids.begin(), sids.end(), post->hero) != sids.end();
    if (!hero || !hero->star || !isKnownSlot || isTwice) return false;
    if (hero->level < getGlobalVar("GV_FamilyWar_CardLevelLimit")) return false;
    if (hero->rank < getGlobalVar("GV_FamilyWar_CardRankLimit")) return false;
    // When a troop is set up anew, heroes who already stand in it may stay. Without this exception
    // IsStationed would refuse them because of the very troop that is being replaced.
    bool stoodThere =
        replaced && replaced->posts.FindIndex([&](auto& old) { return old->hero == post->hero; }) >= 0;
    if (!stoodThere && IsStationed(*war, game, post->hero)) return false;
    slots.push_back(post->slot);
    sids.push_back(post->hero);
  }
  return true;
}

EFamilyWarErrorCode Station(Game& game, const Order& order) {
  // Comes first, since it may begin a war or play out steps in which the tower is lost or the
  // place is taken.
  auto war = WarOf(game);
  double time = game.Now() - war->begin;
  Ref<WarTower> tower = TowerOf(*war, order.tower);
  if (!IsWarOn(game) || StageOf(game) == EFamilyWarStage_Ending)
    return EFamilyWarErrorCode_Forbit_Station_InStage;
  if (war->isOver) return EFamilyWarErrorCode_GameOver;
  if (!tower) return EFamilyWarErrorCode_InvalidTowerID;
  if (order.troop < 0 || order.troop >= tower->troops.Count()) return EFamilyWarErrorCode_InvalidTroopID;
  TowerTroop& troop = *tower->troops[order.troop];
  bool isOwn = tower->owner == OwnFamily(game);
  if (troop.player && !IsMine(game, troop)) return EFamilyWarErrorCode_Troop_Already_Stationed;
  // A foreign tower can be occupied only when nobody stands in it, and then under the same
  // conditions as for an attack.
  if (!isOwn && TroopsIn(*tower)) return EFamilyWarErrorCode_StationOpponent;
  if (!isOwn) {
    if (auto why = WhyNotAttack(*war, *tower, OwnFamily(game), time)) return why;
  }
  // An order without heroes clears the player's own place. The tower stays with the family, even
  // if this was its last troop.
  if (!order.posts.Count() && IsMine(game, troop)) {  // it leaves
    Empty(troop);
    return EFamilyWarErrorCode_OK;
  }
  if (order.posts.Count() < troopSize) return EFamilyWarErrorCode_Station_Lack_Card;
  if (!MayFight(game, order, &troop)) return EFamilyWarErrorCode_Invalid_Station_Card;
  // Also ends a protection that the old troop had won by holding out.
  Empty(troop);
  troop.player = Me(game);
  troop.posts.AddRange(order.posts);
  // Has to come before Take: occupying a major city ends the war there and then, and End rewards
  // the player only if it finds his entry.
  FameOf(game, Me(game));
  if (!isOwn) Take(game, *tower, OwnFamily(game));
  return EFamilyWarErrorCode_OK;
}

EFamilyWarErrorCode AttackTroop(Game& game, const Order& order) {
  auto war = WarOf(game);
  double time = game.Now() - war->begin;
  Ref<WarTower> tower = TowerOf(*war, order.tower);
  EFamilyWarStage stage = StageOf(game);
  if (stage < EFamilyWarStage_Battle_1 || stage > EFamilyWarStage_Battle_3)
    return EFamilyWarErrorCode_Forbit_Attack_InStage;
  if (war->isOver) return EFamilyWarErrorCode_GameOver;
  if (!tower) return EFamilyWarErrorCode_InvalidTowerID;
  if (order.troop < 0 || order.troop >= tower->troops.Count()) return EFamilyWarErrorCode_InvalidTroopID;
  if (auto why = WhyNotAttack(*war, *tower, OwnFamily(game), time)) return why;
  const TowerTroop& troop = *tower->troops[order.troop];
  // If the player has seen somebody at this place and another stands there now, the attack is
  // refused instead of hitting a troop that he did not choose. With 0 there is nothing to compare.
  bool isAnother = troop.seen && troop.seen != troop.player;
  if (!troop.player || isAnother) return EFamilyWarErrorCode_Troop_Not_Stationed;
  if (troop.safeUntil > time) return EFamilyWarErrorCode_Troop_In_Defence_CD;
  // No troop is being replaced here, so a hero stationed in a tower cannot attack as well.
  if (!MayFight(game, order, nullptr)) return EFamilyWarErrorCode_Invalid_Station_Card;
  // Fallen heroes are left out, and a line-up of none but fallen ones is refused like a wrong one.
  // The rest fight with the wounds they have.
  auto own = StillStanding(FightersAt(game, order.posts), war->wounds);
  if (own.empty()) return EFamilyWarErrorCode_Invalid_Station_Card;
  // Made before the fight, as Decide may end the war with a major city and End then looks for this
  // entry.
  FameOf(game, Me(game));
  auto battle = FightOut(game, *tower, order.troop, Me(game), own, FightersOf(game, *tower, troop), time);
  Decide(game, *tower, order.troop, Me(game), OwnFamily(game), battle->isWon, time);
  return EFamilyWarErrorCode_OK;
}

EFamilyWarErrorCode Relive(Game& game) {
  auto war = WarOf(game);
  if (!IsWarOn(game)) return EFamilyWarErrorCode_Forbit_Operator_InStage;
  if (war->isOver) return EFamilyWarErrorCode_GameOver;
  bool isAnyHurt = war->wounds.FindIndex([](const Ref<Wound>& wound) { return wound->health < 1; }) >= 0;
  if (!isAnyHurt) return EFamilyWarErrorCode_Relive_AllCardHealth;
  if (war->relives >= getFamilyWarMaxReliveCount(game.Player()->player_vip_level_))
    return EFamilyWarErrorCode_Player_Relive_Full;
  // Priced by the relives so far, before this one is counted.
  std::vector<Good> price = {{ECostType_Money, 0, static_cast<double>(getFamilyWarReliveCost(war->relives))}};
  if (!CanPay(game, price)) return EFamilyWarErrorCode_LackMoney;
  Charge(game, price);
  ++war->relives;
  // Heals the player's heroes all together, including those who stand in towers, as their wounds
  // lie in the same list.
  war->wounds.Clear();
  return EFamilyWarErrorCode_OK;
}

}  // namespace tower_war

// --- For setting a scene.

static Verb moveOn("towerWar", [](Game& game, Words& words) {
  int stage = words.Int();
  auto war = WarOf(game);
  // Stage 0 gives the war back to the calendar; the stored one stays and is played on by its own
  // beginning.
  if (!stage) {
    war->isSet = false;
    return;
  }
  if (stage < EFamilyWarStage_Prepare || stage > EFamilyWarStage_Ending || !OwnFamily(game)) Refuse();
  bool goesOn = IsWarOn(game) && StageOf(game) < stage;
  // Moved back so that the chosen stage begins now. For one that starts at 360 seconds the war
  // began 360 seconds ago.
  double begin = std::floor(game.Now()) - tower_war::BeginOf(static_cast<EFamilyWarStage>(stage));
  // Going forward in a war that is on keeps its towers, and WarOf below plays the steps in
  // between. Steps cannot be undone, so for the same or an earlier stage a new war is begun.
  goesOn ? void(war->begin = begin) : Begin(game, begin);
  war->isSet = true;
  WarOf(game);
});

// --- What the client asks.

Address getFamilyWarConf() {
  // Made at the first call and kept, so later changes of the scene's variable are not seen here.
  static const Address conf = [] {
    auto conf = New<SFamilyWarConf>();
    conf->family_level_ = lowestLevel;
    conf->attack_score_ = scoreOfAttack;
    conf->free_relive_count_ = freeRelives;
    conf->scene_id_ = static_cast<int>(getGlobalVar("GV_FamilyWar_Scene_Id"));
    conf->defence_cd_ = static_cast<int>(protection);
    return Keep(conf);
  }();
  return conf;
}
Address getFamilyWarTowerConf(int tower_id) {
  return towers.At(tower_id);
}
Address getFamilyWarTimeConf(int local_client_id) {
  static Place place;  // read at once
  return Ask(local_client_id, [](Game& game) -> Address {
    double begin = BeginNow(game);
    if (!begin) return 0;
    auto times = New<SFamilyWarTimeConf>();
    auto at = [&](int stage) { return static_cast<std::int64_t>(begin + begins[stage]); };
    times->prewar_time_ = times->prepare_time_ = at(0);
    times->battle1_time_ = at(1);
    times->battle2_time_ = at(2);
    times->battle3_time_ = at(3);
    times->ending_time_ = at(4);
    // One war takes a full quarter of an hour, so the next could begin right after it.
    times->next_prewar_time_ = static_cast<std::int64_t>(begin + quarter);
    return place.Show(times);
  });
}
// The first ones are free.
int getFamilyWarReliveCost(int relive_count) {
  // The count is of relives already used. Below freeRelives the result is 0, at freeRelives it is
  // 20, and each further one costs 20 more.
  return static_cast<int>(std::max(relive_count - freeRelives + 1, 0) * reliveStep);
}
int getFamilyWarMaxReliveCount(int player_vip_level) {
  constexpr int forAll = 5, levelsForOneMore = 3;
  // Five for everybody and one more for each full three VIP levels: level 7 gives 5 + 2 = 7.
  return forAll + player_vip_level / levelsForOneMore;
}
