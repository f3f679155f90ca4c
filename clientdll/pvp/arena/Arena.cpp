// The arena: a ladder on which the player and all others have a place. Who beats somebody above takes that
// place. Others attack the player as well, once a day.
#include <set>

#include "abi/ActivityEnums.h"
#include "abi/ArenaResults.h"
#include "abi/BattleEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Places.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/PastFighters.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Welfare.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pvp/arena/Arena.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pvp/arena/Arena.inc"

using namespace GameClient;

namespace {

// Keeps one list of ids, best first, and works out places, opponents, fights and rewards from it.
// ArenaOf gives out the state of a game and lets the player join on the way, so nearly all code
// goes through it. Commands change that state, then call Show to renew the record that the client
// reads, and raise events after that. An attack runs from Attack through the contest to Settle,
// which alone moves the player for a fight and keeps the record; attacks by others reach Settle
// through BeAttacked. A new day pays what is owed before it resets the counters and ranks the
// others again.
constexpr std::int64_t thePlayer = 0;
constexpr int arenaField = 360001;
constexpr int alwaysShown = 10, inSight = 15, honouredUpTo = ArenaRule::honouredUpTo,
              honoursFrom = ArenaRule::honoursFrom;
constexpr int atOnce = ArenaRule::fightsAtOnce, priceAtOnce = 10;  // diamonds, for not having to rest
// The points go to the client in one byte, so 255 is the most that can be shown.
constexpr int pointsOfVictory = 10, pointsOfDefeat = 5, mostPoints = 255;
constexpr int fightsKept = 10, attackersFrom = 10;
constexpr int coinsOfHonour = 500, placesForDiamond = 10;
constexpr int payHour = 21, mostEvenings = 7;
constexpr double secondsOfHour = 3600, secondsOfDay = 86400;

Table<SChallegeEverydayReward> dailyRewards("arena-days", {"guid_"}, {RecordsIn<PlayerReward>("awards_")});
Table<SChallegeMaxSortReward> bestRewards("arena-places", {"guid_"}, {RecordsIn<PlayerReward>("awards_")});
Table<SChallegeAwardRuleData> awards("arena-awards", {"guid_"});

// Places count from one and the list from zero. An id that isn't on the ladder gives 0, which
// callers can test like a flag, but which also compares as better than first place.
int PlaceOf(const Arena& arena, std::int64_t id) {
  return arena.places.FindIndex([=](std::int64_t one) { return one == id; }) + 1;
}

// The number of a day that starts at the hour of pay instead of midnight. On day 100 it is still
// 99 at 20:59 and becomes 100 at 21:00, so the difference between two values is the number of
// evenings between them.
int EveningsSoFar(Game& game) {
  return static_cast<int>((game.Now() + game.SecondsAhead() - payHour * secondsOfHour) / secondsOfDay);
}

bool IsOpen(Game& game) {
  return game.Player()->player_level_ >= systems.Get(+ELimitSystemType_Challege)->limit_level_;
}
// Reads the state directly, not through ArenaOf: that one calls this, and would also let the
// player join just because somebody asked.
bool HasBegun(Game& game) {
  return game.Of<Arena>()->places.Contains(thePlayer);
}

// The player's own place is won and lost in fights alone.
void RankOthers(Game& game, Arena& arena) {
  // Has to be read before the list is cleared, as the list is the only record of the player's
  // place.
  int own = PlaceOf(arena, thePlayer);
  std::vector<std::pair<int, std::int64_t>> others;
  // The power is negated so that an ascending sort puts the strongest first. Among equals the
  // lower id stands higher, which keeps the order the same from one ranking to the next.
  for (const Ref<Person>& person : People()) others.emplace_back(-PowerOf(game, *person), person->id);
  std::sort(others.begin(), others.end());
  arena.places.Clear();
  for (auto [power, id] : others) arena.places.Add(id);
  // The player goes back to the same number, whoever stands around it now: place 5 is index 4
  // again. Who wasn't on the ladder is left out.
  if (own) arena.places.Insert(own - 1, thePlayer);
}

// Anybody may look at the others. Who comes new begins at the last place.
Ref<Arena> ArenaOf(Game& game) {
  auto arena = game.Of<Arena>();
  bool joins = IsOpen(game) && !HasBegun(game);
  // The others are ranked before the player is added, so that the last place is behind all of
  // them. For a visitor who can't join yet this happens only while the list is empty.
  if (joins || !arena->places.Count()) RankOthers(game, *arena);
  if (!joins) return arena;
  arena->places.Add(thePlayer);
  // With 200 others the player starts at 201, and that is the best place so far. NoteBest takes
  // the minimum from here on, so it can't start at 0.
  arena->best = arena->places.Count();
  arena->left = static_cast<int>(getGlobalVar("ChallegeDailyCount"));
  // Evenings before the player joined count as paid, otherwise the first tick would send rewards
  // for them.
  arena->paid = EveningsSoFar(game);
  return arena;
}

// --- What the client sees of the player. It asks without saying which of its games it means.

Place& Shown() {
  static auto* shown = new Place;
  return *shown;
}

// Copies what fits: surplus entries are dropped, and slots beyond the end of a short list stay as
// they were.
template <class T, std::size_t size>
void Copy(const List<T>& from, std::array<T, size>& to) {
  for (std::size_t i = 0; i < std::min<std::size_t>(size, from.Count()); ++i)
    to[i] = from[static_cast<int>(i)];
}

// Builds a new record from the state each time. The client reads this copy, so a change to the
// arena stays unseen until this is called again.
void Show(Game& game) {
  Ref<Arena> arena = ArenaOf(game);
  auto own = New<SChallegePlayer>();
  own->rank_ = PlaceOf(*arena, thePlayer);
  own->history_best_rank_ = arena->best;
  // Fits into the byte because AddPoints stops at mostPoints.
  own->daily_grade_ = static_cast<std::uint8_t>(arena->points);
  Copy(arena->dailyTaken, own->dailiy_grade_rewards_);
  Copy(arena->bestTaken, own->rank_rewards_);
  Copy(arena->honoured, own->vec_worship_);
  own->challege_remain_times_ = own->left_times = arena->left;
  own->challege_total_times_ = static_cast<int>(getGlobalVar("ChallegeDailyCount"));
  own->challege_buy_times_ = TimesBought(game, EBuyCurrencyType_ChallegeTime);
  own->next_challegable_time_ = static_cast<std::int64_t>(arena->next);
  own->fight_5times_cost_ = priceAtOnce;
  own->worshiped_times_ = arena->praised;
  own->change_challege_list_timestamp_ = static_cast<std::int64_t>(arena->looked);
  own->sign_ = arena->sign;
  Shown().Show(own);
  // The player's own record carries the place as well and must agree with the one shown here.
  game.Player()->challege_sort_ = own->rank_;
  game.Player()->challege_sort_max_ = own->history_best_rank_;
}

// The record is renewed before the events, so that whoever reads it on hearing them finds the new
// numbers.
void TellTries(Game& game) {
  Ref<Arena> arena = ArenaOf(game);
  Show(game);
  Raise::challegeCoolDownChange(game.Client(), static_cast<std::int64_t>(arena->next));
  Raise::challegeCountChange(game.Client(), arena->left, 0);
}

// --- Opponents.

// Others honour the best as well, the first most of all.
int HonoursOf(const Arena& arena, std::int64_t id) {
  // The last honoured place gets 12, the one above it 24, and so on up. The player's own honour of
  // today adds one, so the number rises visibly after worship.
  constexpr int eachPlace = 12;
  int place = PlaceOf(arena, id);
  if (place > honouredUpTo) return 0;
  return (honouredUpTo + 1 - place) * eachPlace + arena.honoured.Contains(id);
}

Ref<SChallegeInfo> Describe(Game& game, const Person& person) {
  auto info = Describe<SChallegeInfo>(ProfileOf(game, person));
  info->sort_index_ = info->old_sort_index_ = PlaceOf(*ArenaOf(game), person.id);
  info->declaration_text = person.motto;
  info->worship_number = HonoursOf(*ArenaOf(game), person.id);
  return info;
}

// The strength is that of the defenders, since they are whom others would meet, not that of the
// line-up for attacks.
Ref<SChallegeInfo> DescribePlayer(Game& game) {
  auto info = Describe<SChallegeInfo>(ProfileOf(game));
  info->sort_index_ = info->old_sort_index_ = PlaceOf(*ArenaOf(game), thePlayer);
  info->fability_ = PowerOf(FightersOf(game, EArmyForm_Challege0));
  info->declaration_text = ArenaOf(game)->sign;
  return info;
}

// The best, two just behind, and whom the player might beat: up to a twentieth, a tenth and a fifth better,
// others with each look. Where these are few, as near the top, the next ones stand on the podiums that are
// left.
std::set<int> PlacesInSight(const Arena& arena) {
  // A set, because the choices below may coincide; it also puts them in order of place.
  std::set<int> places;
  int own = PlaceOf(arena, thePlayer), last = arena.places.Count();
  // Picks a place between nearest and farthest steps above the player, moving one step with each
  // look and starting over after the farthest. From place 100 with looks at 3, the steps 10 to 20
  // give 90 - 3 % 11 = 87. Near the top the farthest can be less than the nearest, as with 1 and
  // 19 / 20 = 0; the maximum with 0 then keeps the divisor at 1 instead of 0.
  auto above = [&](int nearest, int farthest) {
    return own - nearest - arena.looks % (std::max(farthest - nearest, 0) + 1);
  };
  for (int place = 1; place <= alwaysShown; ++place) places.insert(place);
  for (int place :
       {above(own / 10, own / 5), above(own / 20, own / 10), above(1, own / 20), own + 1, own + 2}) {
    // Near either end of the ladder a pick can fall outside it or on the player, and is dropped;
    // the loops below make up for it.
    if (place >= 1 && place <= last && place != own) places.insert(place);
  }
  // First upwards, then downwards. From place 12 with looks at 0 the picks leave 1 to 10, 11, 13
  // and 14; nothing is free above, so 15 and 16 fill up to fifteen.
  for (int place = own - 1; place > alwaysShown && std::ssize(places) < inSight; --place)
    places.insert(place);
  for (int place = own + 1; place <= last && std::ssize(places) < inSight; ++place) places.insert(place);
  return places;
}

void Write(ByteWriter& bytes, const SChallegeInfo& info, const std::vector<Fighter>& fighters) {
  // The using declaration below hides this function inside its own body, so the calls reach the
  // general Write for values and tuples.
  constexpr std::uint8_t none = 0;
  using message_detail::Write;
  // Only the order tells these values apart, so it must not change, and the four zero bytes have
  // to stay where they are.
  Write(bytes, std::tuple(info.db_player_id_, info.old_sort_index_, info.sort_index_, info.head_icon_id_,
                          info.player_level_, info.player_vip_level_, none, none, none, none));
  Write(bytes, std::tuple(info.win_count_, info.fability_, info.challege_grade_, info.player_pro_,
                          info.playerName_, info.familyName_));
  Write(bytes, std::tuple(info.wing_id_, info.fashion_id_, info.hair_id_, info.hair_color_, info.body_id_,
                          info.body_color_, info.weapon_level_, info.worship_number, info.worship_flag,
                          info.declaration_text, info.signature_text));
  // The number goes ahead of the fighters, as their count varies from one opponent to the next.
  Write(bytes, static_cast<int>(fighters.size()));
  for (const Fighter& fighter : fighters) {
    Write(bytes,
          std::tuple(static_cast<std::uint8_t>(fighter.slot), fighter.hero, PowerOf(fighter),
                     static_cast<int>(fighter.figures[Speed]), static_cast<std::uint8_t>(fighter.level),
                     static_cast<std::uint8_t>(fighter.rank), static_cast<std::uint8_t>(fighter.star)));
  }
}

void TellOpponents(Game& game) {
  Ref<Arena> arena = ArenaOf(game);
  ByteWriter opponents;
  auto places = PlacesInSight(*arena);
  opponents.Write(static_cast<int>(places.size()));
  for (int place : places) {
    // No person belongs to the player's id, so a null here means the player's own place, which can
    // be in sight among the first ten.
    Ref<Person> person = PersonOf(arena->places[place - 1]);
    if (person) {
      Write(opponents, *Describe(game, *person), FightersOf(game, *person));
    } else {
      Write(opponents, *DescribePlayer(game), FightersOf(game, EArmyForm_Challege0));
    }
  }
  SendMessage(game, MessageCode::ArenaOpponents, opponents);
}

// Whoever has seen opponents sees the same ones again, as they are now.
Verb challegeInit("challegeInit", [](Game& game, Words&) {
  Show(game);
  // The choice of places depends on looks, which isn't raised here. While it is 0 no list has been
  // asked for, and none is sent.
  if (ArenaOf(game)->looks) TellOpponents(game);
  Raise::handleChallegeInit(game.Client());
});

Verb getChalleges("getChalleges", [](Game& game, Words&) {
  ArenaOf(game)->looked = game.Now();
  // Raised before the list is made, or the same opponents would come again. The time noted above
  // starts the wait that clearChallegeRefreshCooldown ends.
  ++ArenaOf(game)->looks;
  Show(game);
  TellOpponents(game);
});

Verb clearRefresh("clearChallegeRefreshCooldown", [](Game& game, Words&) {
  // Costs something only while the wait is still running.
  if (ArenaOf(game)->looked + getGlobalVar("ChangeChallegeListInterval") > game.Now())
    Charge(game, {{ECostType_Money, 0, getGlobalVar("ChangeChallegeListClearCost")}});
  ArenaOf(game)->looked = 0;
  Show(game);
  Raise::challegeRefreshCoolDown(game.Client(), 0);
});

// Others meet the new defenders from now on.
Verb saveDefence(
    "saveChallegeArmyForm", [](Game& game, Words&) { ArenaOf(game)->hasDefence = true; }, false);

// The arena's page of the rankings.
Verb getChallegeTop("getChallegeTop", [](Game& game, Words&) {
  constexpr int shown = 50;
  std::vector<Ref<SChallegeInfo>> top;
  for (int place = 0; place < shown; ++place) {
    Ref<Person> person = PersonOf(ArenaOf(game)->places[place]);
    // As in the list of opponents, an id without a person is the player's.
    top.push_back(person ? Describe(game, *person) : DescribePlayer(game));
  }
  Raise::handleChallegeTop(game.Client(), shown, top);
});

// --- Tries.

Verb clearCooldown("clearChallegeCooldown", [](Game& game, Words&) {
  Ref<Arena> arena = ArenaOf(game);
  // Without a wait there is nothing to buy off, so no diamonds are taken.
  if (arena->next <= game.Now()) Refuse();
  Charge(game, {{ECostType_Money, 0, getGlobalVar("ChallegeCoolDownCost")}});
  arena->next = 0;
  TellTries(game);
});

Verb addCount("addChallegeCount", [](Game& game, Words&) {
  Buy(game, EBuyCurrencyType_ChallegeTime);
  // Added on top of the daily number, so left can exceed it; a new day leaves such a surplus
  // alone.
  ++ArenaOf(game)->left;
  TellTries(game);
});

// --- Fights.

void Swap(Arena& arena, std::int64_t one, std::int64_t other) {
  // Both indexes are found before anything is written, because after the first write one id stands
  // in the list twice. Both must be on the ladder; the same id given twice changes nothing.
  int first = PlaceOf(arena, one) - 1, second = PlaceOf(arena, other) - 1;
  arena.places[first] = other;
  arena.places[second] = one;
}

// Whoever beats somebody above takes that place.
Ref<ArenaFight> Settle(Game& game, std::int64_t rival, bool isAttack, bool isWon, const BattlePlan& plan) {
  Ref<Arena> arena = ArenaOf(game);
  int before = PlaceOf(*arena, thePlayer);
  bool isRivalAbove = PlaceOf(*arena, rival) < before;
  // The attacker must have won, which is an attack won or a defence lost, and must have stood
  // below: the rival is above when the player attacks and below when the player defends. Winning
  // against somebody lower moves nobody.
  if (isAttack == isWon && isRivalAbove == isAttack) Swap(*arena, thePlayer, rival);
  auto fight = New<ArenaFight>();
  // Numbers go on rising and aren't reused when old fights drop out, so an id from the client
  // can't hit a different fight.
  fight->id = ++arena->lastFight;
  fight->rival = rival;
  fight->time = game.Now();
  fight->isAttack = isAttack;
  fight->isWon = isWon;
  // Negative means up: from place 30 to 25 it is -5.
  fight->change = PlaceOf(*arena, thePlayer) - before;
  fight->luck = plan.luck;
  // Luck and fighters are kept as they were, since replay has to run the same fight after both
  // sides have changed.
  fight->own = Keep(plan.own);
  fight->enemies = Keep(plan.enemies);
  // The newest stands first, so the loop below drops the oldest, and revenge finds the fight just
  // finished at index 0.
  arena->fights.Insert(0, fight);
  while (arena->fights.Count() > fightsKept) arena->fights.RemoveAt(arena->fights.Count() - 1);
  return fight;
}

// With the result the client hears what it has changed.
void NotePlace(Game& game, Notes& notes, int pointsBefore, int change, int oldBest, int diamonds) {
  // Read now and captured by value, because the event is raised later from the notes. The place
  // before is worked out backwards: 25 with a change of -5 gives 30.
  int client = game.Client(), points = ArenaOf(game)->points, place = PlaceOf(*ArenaOf(game), thePlayer);
  notes.first.push_back([=] {
    Raise::handleChallegeHistoryRank(client, pointsBefore, points, place - change, place, oldBest, diamonds);
  });
}

void NoteBest(Arena& arena) {
  arena.best = std::min(arena.best, PlaceOf(arena, thePlayer));
}

void AddPoints(Arena& arena, int points) {
  // From 250, a victory leads to 255 and not to 260.
  arena.points = std::min(arena.points + points, mostPoints);
}

// A new best place brings diamonds.
const Contest attack("arena", [](Game& game, const BattleResult& result, Notes& notes) {
  Ref<Arena> arena = ArenaOf(game);
  // Both are noted before the steps below change them; the diamonds and the client's display need
  // the difference.
  int points = arena->points, best = arena->best;
  AddPoints(*arena, result.stars ? pointsOfVictory : pointsOfDefeat);
  int change = Settle(game, result.subject, true, result.stars, PlanOf(game))->change;
  NoteBest(*arena);
  // One diamond for each ten places gained, rounded up: from 30 to 25 brings (5 + 9) / 10 = 1,
  // from 30 to 19 brings 2. Without a new best it is 9 / 10 = 0.
  int diamonds = (best - arena->best + placesForDiamond - 1) / placesForDiamond;
  if (diamonds) notes.GainApart({RewardOf({ERewardType_Money, 0, static_cast<double>(diamonds)})});
  Note(game, Deed::Arena);
  Show(game);
  NotePlace(game, notes, points, change, best, diamonds);
});

// The line-up decides which side the player takes: EArmyForm_Challege attacks, EArmyForm_Challege0
// defends. Luck is drawn here and stored in the plan, so that it can be kept for a replay.
BattlePlan PlanAgainst(Game& game, const Person& rival, int lineUp) {
  BattlePlan plan;
  plan.field = stages.At(arenaField);
  plan.own = FightersOf(game, lineUp);
  plan.enemies = FightersOf(game, rival);
  plan.rival = rival.id;
  plan.luck = SomeLuck();
  return plan;
}

// The try is spent as the fight begins. Who attacks also defends, until the player says who does.
void Attack(Game& game, std::int64_t id) {
  Ref<Arena> arena = ArenaOf(game);
  Ref<Person> rival = PersonOf(id);
  // Checked before anything is changed, as is the empty line-up below, so a refused attack costs
  // no try.
  if (!rival || arena->left <= 0 || game.Now() < arena->next) Refuse();
  BattlePlan plan = PlanAgainst(game, *rival, EArmyForm_Challege);
  if (plan.own.empty()) Refuse("出陣する武将がいません");
  // hasDefence stays false here, so each further attack copies its line-up again until the player
  // saves defenders.
  if (!arena->hasDefence) LineUpAs(game, EArmyForm_Challege, EArmyForm_Challege0);
  --arena->left;
  // After the last try there is no wait, as there is nothing to wait for.
  arena->next = arena->left ? game.Now() + getGlobalVar("ChallegeCoolDown") : 0;
  TellTries(game);
  attack.Begin(game, plan, id);
}

// Setting a scene: "arenaPlace 100" is the player's from now on, "arenaPlace 99 700004" that one's.
Verb setPlace("arenaPlace", [](Game& game, Words& words) {
  Ref<Arena> arena = ArenaOf(game);
  int place = words.Int();
  std::int64_t who = words.AtEnd() ? thePlayer : words.Long();
  if (place < 1 || place > arena->places.Count() || !arena->places.Contains(who)) Refuse();
  // Whoever stood there gets the place that becomes free, so nobody is lost from the ladder.
  Swap(*arena, who, arena->places[place - 1]);
  NoteBest(*arena);
  Show(game);
});

// Decides between two uses of the top places: from honoursFrom on downwards the player may honour
// them but not attack them, and above that the reverse.
bool IsHonoured(const Arena& arena, int place) {
  return place <= honouredUpTo && PlaceOf(arena, thePlayer) >= honoursFrom;
}

Verb requestChallege("requestChallege", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  int place = PlaceOf(*ArenaOf(game), id);
  // The client sends the place it has on display. If the ladder has moved since, the player would
  // fight for another place than the one chosen.
  if (words.Int() != place) Refuse("相手の順位が変わりました");
  if (IsHonoured(*ArenaOf(game), place)) Refuse();
  Attack(game, id);
});

Ref<ArenaFight> FightOf(Game& game, std::int64_t id) {
  Ref<ArenaFight> fight =
      ArenaOf(game)->fights.Find([=](const Ref<ArenaFight>& fight) { return fight->id == id; });
  // Only the last ten fights are kept, so an id from an older display may no longer be found.
  if (!fight) Refuse();
  return fight;
}

// Only a lost defence gives a reason, and only until it has been avenged.
bool CanAvenge(const ArenaFight& fight) {
  return !fight.isAttack && !fight.isWon && !fight.isAvenged;
}

Verb revenge("revengeChallege", [](Game& game, Words& words) {
  Ref<ArenaFight> fight = FightOf(game, words.Long());
  if (!CanAvenge(*fight)) Refuse();
  Attack(game, fight->rival);
  // Relies on the fight being settled when Attack returns, which puts it at index 0. After a
  // defeat the flag stays false and the player may try again, at the price of another try.
  fight->isAvenged = ArenaOf(game)->fights[0]->isWon;
});

// Whoever stands below is beaten without a look.
Verb multiFight("challegeMultiFight", [](Game& game, Words& words) {
  Ref<Arena> arena = ArenaOf(game);
  int place = PlaceOf(*arena, words.Long());
  int times = std::min(atOnce, arena->left);
  // An id that isn't on the ladder has place 0 and is refused here too.
  bool isBelow = place > PlaceOf(*arena, thePlayer);
  if (!isBelow) Refuse("相手の順位が変わりました");
  if (times <= 0 || Privilege(game, EVipFuncType_MopChallege) < 1) Refuse();
  // A running wait is bought off along with the fights. The price doesn't depend on how many tries
  // are left.
  double rest = game.Now() < arena->next ? getGlobalVar("ChallegeCoolDownCost") : 0;
  Charge(game, {{ECostType_Money, 0, priceAtOnce + rest}});
  arena->left -= times;
  arena->next = 0;
  // Counts as so many victories, so two tries give 20 points. Settle isn't called: no place
  // changes and no fight is recorded.
  AddPoints(*arena, times * pointsOfVictory);
  Note(game, Deed::Arena, 0, times);
  TellTries(game);
  Raise::handleChallegeMultiFight(game.Client(), ArenaManyFights::Done, times);
});

// --- Honours.

Verb worship("challegeWorship", [](Game& game, Words& words) {
  Ref<Arena> arena = ArenaOf(game);
  std::int64_t id = words.Long();
  int honoured = 0;
  for (int place = 1; place <= honouredUpTo; ++place) {
    std::int64_t one = arena->places[place - 1];
    // An id of 0 honours all who can be honoured. Those already honoured today are passed over, so
    // coins come once for each of them and day.
    if ((id && one != id) || !IsHonoured(*arena, place) || arena->honoured.Contains(one)) continue;
    arena->honoured.Add(one);
    ++honoured;
  }
  if (!honoured) Refuse("いま称えられる君主はいません");
  int coins = honoured * coinsOfHonour;
  Give(game, {ERewardType_Coin, 0, static_cast<double>(coins)});
  Show(game);
  SendMessage(game, MessageCode::ArenaHonoured, static_cast<int>(ERewardType_Coin), 0, coins);
  // The honours shown with the opponents have changed, so the list goes out again.
  TellOpponents(game);
});

Verb signature("challegeSignature", [](Game& game, Words& words) {
  ArenaOf(game)->sign = words.Rest();
  Show(game);
  Raise::handleChallegeInit(game.Client());
});

// --- Rewards: for the points of a day, and for places once reached.

template <class Row>
void Take(Game& game, ArenaReward::Kind kind, const List<Ref<Row>>& rows, const List<int>& taken) {
  auto rewards = Rewards::New();
  for (const Ref<Row>& row : rows) {
    // A List shares its contents, so adding here marks the reward in the arena's own list, const
    // or not. That is what prevents a second claim.
    taken.Add(row->guid_);
    rewards.AddRange(row->getAllAwards());
  }
  if (!rewards.Count()) Refuse();
  rewards = Gathered(rewards);
  Give(game, rewards);
  Show(game);
  Raise::handleRewards(game.Client(), kind, rewards, rewards.Count());
}

Verb bestReward("challege_get_achieved_award", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<Arena> arena = ArenaOf(game);
  auto rows = bestRewards.GetAll().FindAll([&](const Ref<SChallegeMaxSortReward>& row) {
    // The best place counts, not the present one, so a reward stays available after the place is
    // lost.
    return row->guid_ == id && arena->best <= row->rank_ && !arena->bestTaken.Contains(id);
  });
  Take(game, ArenaReward::OfBestPlace, rows, arena->bestTaken);
});

// What has been earned and not yet taken. Claims and the mail at the end of the day both use it,
// so neither gives what the other has given.
List<Ref<SChallegeEverydayReward>> EarnedToday(const Arena& arena) {
  return dailyRewards.GetAll().FindAll([&](const Ref<SChallegeEverydayReward>& row) {
    return arena.points >= row->reputation_ && !arena.dailyTaken.Contains(row->guid_);
  });
}

Verb dailyReward("challegeEverydayReward", [](Game& game, Words& words) {
  // The flag comes before the id in the command, and declarations are evaluated from left to
  // right, so this order matters.
  int isAll = words.Int(), id = words.Int();
  Ref<Arena> arena = ArenaOf(game);
  auto rows = EarnedToday(*arena).FindAll([=](auto& row) { return isAll || row->guid_ == id; });
  Take(game, ArenaReward::OfPoints, rows, arena->dailyTaken);
});

// Must run while the points and the list of taken rewards are still those of the old day.
void SendForgottenOfDay(Game& game) {
  auto forgotten = Rewards::New();
  for (const auto& row : EarnedToday(*ArenaOf(game))) forgotten.AddRange(row->getAllAwards());
  SendForgotten(game, "闘技場", forgotten);
}

// --- Records.

ArenaOutcome::Code OutcomeOf(const ArenaFight& fight) {
  if (fight.isAttack) return fight.isWon ? ArenaOutcome::AttackWon : ArenaOutcome::AttackLost;
  return fight.isWon ? ArenaOutcome::DefenceHeld : ArenaOutcome::DefenceLost;
}

Verb logs("getChallegeLogs", [](Game& game, Words&) {
  std::vector<Ref<SChallegeLog>> shown;
  for (const Ref<ArenaFight>& fight : ArenaOf(game)->fights) {
    Ref<Person> rival = PersonOf(fight->rival);
    if (!rival) continue;
    auto log = New<SChallegeLog>();
    log->log_id_ = fight->id;
    log->playerName_ = rival->name;
    log->prof_id_ = rival->profession;
    log->head_icon_id_ = HeadOf(game, *rival);
    log->log_time_ = static_cast<std::int64_t>(fight->time);
    log->fight_result_ = OutcomeOf(*fight);
    // Level, head and power are those of the rival now; only the outcome and the change of place
    // date from the fight.
    log->target_level_ = LevelOf(game, *rival);
    log->target_vip_level_ = rival->vip;
    log->rank_change_ = fight->change;
    log->revenge_flag_ = fight->isAvenged    ? ArenaRevenge::IsTaken
                         : CanAvenge(*fight) ? ArenaRevenge::MayBeTaken
                                             : ArenaRevenge::NoReason;
    log->fight_ability_ = PowerOf(game, *rival);
    shown.push_back(log);
  }
  Raise::handleChallegeLogs(game.Client(), static_cast<int>(shown.size()), shown);
});

Verb logPlayer("getChallegeLogPlayer", [](Game& game, Words& words) {
  Ref<Person> rival = PersonOf(FightOf(game, words.Long())->rival);
  if (!rival) Refuse();
  std::vector<Ref<SCardDisplayInfo>> cards;
  // These are the rival's present fighters, not those kept with the fight.
  for (const Fighter& fighter : FightersOf(game, *rival)) {
    cards.push_back(DisplayOf(fighter));
  }
  Raise::handleChallegeInfo(game.Client(), 0, Describe(game, *rival), cards);
});

// Nothing comes of a fight that is only shown again.
Verb replay("replayChallege", [](Game& game, Words& words) {
  Ref<ArenaFight> fight = FightOf(game, words.Long());
  BattlePlan plan;
  plan.field = stages.At(arenaField);
  // Same field, fighters and luck as then. Settle and Attack are left out, so neither places nor
  // tries change.
  plan.own = Again(fight->own);
  plan.enemies = Again(fight->enemies);
  plan.rival = fight->rival;
  plan.luck = fight->luck;
  Notes& notes = ShowFilm(game, plan);
  // The power is worked out while the plan exists, since the note runs later.
  notes.first.push_back([player = game.Player(), client = game.Client(), power = PowerOf(plan.own)] {
    Raise::handleRevangeReplayExtraInfo(client, player->player_level_, player->playerName_,
                                        player->headIcon_id_, power);
  });
  // A change of 0 and equal points before and after let the display stand still.
  NotePlace(game, notes, ArenaOf(game)->points, 0, ArenaOf(game)->best, 0);
});

// --- Every day.

// Somebody from behind tries to take the player's place.
void BeAttacked(Game& game) {
  Ref<Arena> arena = ArenaOf(game);
  // Counted from one, the player's place is also the index of the one just behind. At place 95 of
  // 100 the limit is 100, not 105; for the last player both are equal and nobody is left to
  // attack.
  int own = PlaceOf(*arena, thePlayer), last = std::min(own + attackersFrom, arena->places.Count());
  if (own == last) return;
  Ref<Person> attacker = PersonOf(arena->places[RandomInt(own, last)]);
  BattlePlan plan = PlanAgainst(game, *attacker, EArmyForm_Challege0);
  // Without defenders there is no fight, and the place isn't lost either.
  if (plan.own.empty()) return;
  // The outcome is passed on as the player's. NoteBest isn't needed, because defending can't
  // improve a place.
  Settle(game, attacker->id, false, Fight(plan).Play(), plan);
}

// For setting a scene: with the strongest heroes as defenders the player stands where they belong, and is
// attacked there.
Verb stand("arena", [](Game& game, Words&) {
  Ref<Arena> arena = ArenaOf(game);
  LineUpBest(game, EArmyForm_Challege0);
  arena->hasDefence = true;
  int place = PlaceAmong(PowerOfTeam(game), [&](const Person& person) { return PowerOf(game, person); });
  // Taken out first, or the player would stand on the ladder twice.
  arena->places.Remove(thePlayer);
  arena->places.Insert(place - 1, thePlayer);
  // Noted before the attack, which may take the place away at once.
  NoteBest(*arena);
  BeAttacked(game);
  Show(game);
});

void PayForEvenings(Game& game) {
  Ref<Arena> arena = ArenaOf(game);
  int evenings = EveningsSoFar(game);
  // The new number is stored in the same step, so the next tick finds nothing to pay. With 100
  // stored and 103 now, three evenings are due; after ten days away it is seven.
  int unpaid = std::min(evenings - std::exchange(arena->paid, evenings), mostEvenings);
  if (unpaid <= 0) return;
  int place = PlaceOf(*arena, thePlayer);
  // The first row that reaches the place is taken, so the rows must go from best to worst: with
  // bounds 10 and 50, place 12 gets the second.
  Ref<SChallegeAwardRuleData> award = awards.GetAll().Find(
      [=](const Ref<SChallegeAwardRuleData>& row) { return place <= row->challege_rank_; });
  SendMail(game, "闘技場", "順位の報酬",
           Str(payHour, "時の順位は", place, "位でした。", unpaid, "日分の報酬をお届けします。"),
           {RewardOf({ERewardType_Credit, 0, static_cast<double>(award->award_credit_) * unpaid}),
            RewardOf({ERewardType_Money, 0, static_cast<double>(award->award_money_) * unpaid})});
}

During arrival(Moment::Arrival, [](Game& game) {
  // The record is shared by all games, so the one from before has to go, above all when the arena
  // is still closed and Show isn't called.
  Shown() = {};
  if (IsOpen(game)) Show(game);
});

During newDay(Moment::NewDay, [](Game& game) {
  if (!HasBegun(game)) return;
  PayForEvenings(game);  // before somebody takes the place that the player had then
  SendForgottenOfDay(game);
  Ref<Arena> arena = ArenaOf(game);
  // Tries don't add up from day to day, but bought ones aren't lost: with 5 a day, 2 become 5 and
  // 7 stay 7.
  arena->left = std::max(arena->left, static_cast<int>(getGlobalVar("ChallegeDailyCount")));
  arena->next = arena->points = 0;
  arena->honoured.Clear();
  arena->dailyTaken.Clear();
  // The others move to where their present power puts them, and the attacker is then chosen from
  // this new order.
  RankOthers(game, *arena);
  BeAttacked(game);
  Show(game);
  TellOpponents(game);
  Raise::handleChallegeInit(game.Client());
});

// Somebody waits for the player from the level on at which the arena opens.
During newProgram(Moment::NewProgram, [](Game& game) {
  // Show is called for what ArenaOf does inside it: the player joins the ladder.
  if (IsOpen(game) && !HasBegun(game)) Show(game);
});

During evening(Moment::Tick, [](Game& game) {
  // Runs with each tick, but returns at once unless an hour of pay has passed since the last
  // payment.
  if (HasBegun(game)) PayForEvenings(game);
});

}  // namespace

// --- What the client asks.

// Of what the client has no words for itself there is only what one's figure says until the player writes it.
const char* getHintLocalMessage(const char* type) {
  return Text(type) == "Challege_Sign_Content" ? "いつでも相手になるぞ！" : nullptr;
}
Address getChallegeInfo() {
  return Shown().Shown();
}
int getChallegeMaxSortRewardAll(Slots<Address, 100> rewards) {
  return bestRewards.Fill(rewards);
}
int getChallegeMaxSortRewardGuidByIndex(int index) {
  auto rows = bestRewards.GetAll();
  // An index outside the table gives 0 instead of a row's guid.
  return index >= 0 && index < rows.Count() ? rows[index]->guid_ : 0;
}
Address getChallegeMaxSortRewardByGuid(int guid) {
  return bestRewards.At(guid);
}
int getChallegeEverydayRewardAll(Slots<Address, 100> rewards) {
  return dailyRewards.Fill(rewards);
}
int getChallegeAwardRuleDataBeginGuid() {
  return awards.GetAll()[0]->guid_;
}
int getChallegeAwardRuleDataNum() {
  return awards.GetAll().Count();
}
Address getChallegeAwardRuleDataByGuid(int guid) {
  return awards.At(guid);
}
int getMyChallegeAwardRuleDataGuid(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    // Asked before ArenaOf, which would let the player join.
    if (!HasBegun(game)) return 0;
    int place = PlaceOf(*ArenaOf(game), thePlayer);
    for (const auto& row : awards.GetAll()) {
      // The same choice as in PayForEvenings, so the client shows the row that would be paid for
      // the present place. If none reaches it, the answer is 0.
      if (place <= row->challege_rank_) return row->guid_;
    }
    return 0;
  });
}
