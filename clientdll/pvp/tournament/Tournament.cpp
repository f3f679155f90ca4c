/*
 * Runs a tournament that comes again every fortnight, without a timer of its own. Whoever needs it
 * calls TournamentNow, which lets GoOn catch up with the clock and draw and fight the rounds that
 * are due, in order. The battles in the list are played out hero by hero, those among the others
 * are settled by power and luck, and each round ends with a new ranking. The last one sends the
 * rewards by letter. The field drawn counts the rounds paired and round those fought, so drawn is
 * equal to round or one ahead. StandOf relies on them and should follow TournamentNow.
 */
#include "clientdll/pvp/tournament/Tournament.h"

#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/mail/Mail.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "engine/base/SortBy.h"

#include "engine/base/RecordTables.h"

#include "clientdll/pvp/tournament/Tournament.inc"

using namespace GameClient;

namespace {

constexpr double hour = 60 * minute, day = 24 * hour;
constexpr double fortnight = 14 * day, signUp = 3 * day, wholeTime = 7 * day;
// Counted from the start of the sign-up. Elimination rounds come every 6 hours from day 3, so at
// most 15 fit before this: the fifteenth begins on day 6 at 12 hours.
constexpr double peakBegins = 6 * day + 18 * hour;  // on Sunday evening, so that people can watch
// Preparing and fighting take an hour together, just the time between two finals, so there one
// round follows straight on the other.
constexpr double betweenRounds = 6 * hour, betweenFinals = hour, preparing = 30 * minute,
                 fighting = 30 * minute;
constexpr int mostLosses = mostTournamentLosses, mostPlaces = 512;
constexpr int scoreOfVictory = 20, scoreOfDefeat = 5;
constexpr int moreAtTheEnd = 100;  // for each victory among the last eight, so that who gets further has more
constexpr int linesKept = 20;
constexpr int badgesOfFirst = 75, badgesOfLast = 12;

// --- The clock.

Run Present(Game& game) {
  Run run = RunOf(game, ELimitSystemType_Conquer);
  // The run may be known by its sign-up, its battles or what comes after. Going back 0, 3 or 7
  // days leads to the same beginning, so the tournament keeps its identity through the phases.
  double since = run.phase == Phase::SignUp ? 0 : run.phase == Phase::Battle ? signUp : wholeTime;
  return {run.begin - since, run.begin - since + fortnight};
}
// Also right for rounds not drawn yet. Round 3 begins 12 hours after the sign-up ends, and the
// second of the finals an hour after the first.
double BeginOf(const Tournament& tournament, int round) {
  if (round <= lastOfElimination) return tournament.begin + signUp + (round - 1) * betweenRounds;
  return tournament.begin + peakBegins + (round - lastOfElimination - 1) * betweenFinals;
}

// Until then the line-up can be changed.
double LineUpEnds(Game& game) {
  auto tournament = game.Of<Tournament>();
  if (StandOf(game).stage == EConquerStage_Join) return tournament->begin + signUp;
  // The next round to be fought counts, drawn or not, and its line-up stays open until the
  // preparing is over. After the last round 0 lies in the past, so no time is left.
  return tournament->round < lastRound ? BeginOf(*tournament, tournament->round + 1) + preparing : 0;
}
std::int64_t Until(Game& game, double time) {
  // Rounded up, so that 0 means the time has really come: 0.4 seconds still show as 1. Times gone
  // by give 0 too.
  return static_cast<std::int64_t>(std::ceil(std::max(time - game.Now(), 0.0)));
}

// --- Battles of a round, and their scores.

void SetOutcome(const Tournament& tournament, const Entrant& entrant, EConquerUnitStatus outcome) {
  while (entrant.outcomes.Count() < tournament.drawn) entrant.outcomes.Add(EConquerUnitStatus_Default);
  // Entry n - 1 belongs to round n, which CardsOf relies on. Somebody with two outcomes who fights
  // in round 5 first gets blanks for 3 and 4.
  entrant.outcomes[tournament.drawn - 1] = outcome;
}

void Note(Tournament& tournament, std::int64_t winner, std::int64_t loser, int score) {
  Ref<Entrant> won = EntrantOf(tournament, winner);
  SetOutcome(tournament, *won, EConquerUnitStatus_Victory);
  ++won->wins;
  won->score += score;
  // Without an opponent the victory counts, but there is no loser to note and no line for the log.
  if (loser == nobody) return;
  Ref<Entrant> lost = EntrantOf(tournament, loser);
  SetOutcome(tournament, *lost, EConquerUnitStatus_Defeat);
  ++lost->losses;
  lost->score += scoreOfDefeat;
  // Just the log is cut short here; wins, losses and scores have been counted above.
  if (tournament.lines.Count() >= linesKept) return;
  auto line = New<TournamentLine>();
  line->winner = winner;
  line->loser = loser;
  line->score = score;
  tournament.lines.Add(line);
}

int ScoreOfVictory() {
  // Gives at least 20 and at most 30.
  return scoreOfVictory + RandomInt(0, scoreOfVictory / 2);
}

void Settle(Game& game, Tournament& tournament, TournamentFight& fight) {
  // Heroes and luck are stored before Decide, which reads them from the fight. The same fields
  // serve for the replay, so they must stay as they are afterwards.
  fight.heroes = HeroesFor(game, fight.one, fight.round);
  if (fight.other != nobody) fight.rivals = HeroesFor(game, fight.other, fight.round);
  fight.luck = SomeLuck();
  fight.isWon = Decide(fight);
  fight.isFought = true;
  int score = ScoreOfVictory() + (fight.round > lastOfElimination ? moreAtTheEnd : 0);
  // This is the score of the first side. Note gives both entrants theirs, the loser the same 5
  // points.
  fight.score = fight.isWon ? score : scoreOfDefeat;
  fight.isWon ? Note(tournament, fight.one, fight.other, score)
              : Note(tournament, fight.other, fight.one, score);
  // Who gets into the last eight starts with 1 and gains one for each victory there, so the
  // champion ends with 4. Rank looks at this first.
  if (fight.round > lastOfElimination)
    ++EntrantOf(tournament, fight.isWon ? fight.one : fight.other)->reached;
}

// --- Rounds.

List<Ref<TournamentFight>> FightsOf(const Tournament& tournament, int round) {
  return tournament.fights.FindAll([=](const Ref<TournamentFight>& fight) { return fight->round == round; });
}

void Pair(Tournament& tournament, std::int64_t one, std::int64_t other) {
  auto fight = New<TournamentFight>();
  fight->id = ++tournament.lastFight;
  fight->round = tournament.drawn;
  // The player is put first whichever way he was drawn, since BattlesOf, BattleNow and
  // DrawElimination look for him or his rivals by side.
  fight->one = other == thePlayer ? other : one;
  fight->other = other == thePlayer ? one : other;
  tournament.fights.Add(fight);
}

void Open(Game& game, Tournament& tournament) {
  // Until now these lists held the results of the last tournament, so that they could still be
  // looked at during the sign-up.
  tournament.entrants.Clear();
  tournament.fights.Clear();
  tournament.eight.Clear();
  auto enter = [&](std::int64_t id, int level, int power) {
    auto entrant = New<Entrant>();
    entrant->id = id;
    // Level and power are fixed here for the whole tournament; ProfileOfEntrant shows these
    // instead of the present ones.
    entrant->level = level;
    entrant->power = power;
    tournament.entrants.Add(entrant);
  };
  if (tournament.isJoined) enter(thePlayer, game.Player()->player_level_, PowerOfTeam(game));
  for (const Ref<Person>& person : People())
    enter(person->id, LevelOf(game, *person), PowerOf(game, *person));
}

// Who is still in it, those with as many victories beside each other.
std::vector<Ref<Entrant>> Left(const Tournament& tournament) {
  std::vector<std::pair<double, Ref<Entrant>>> drawn;
  for (const Ref<Entrant>& entrant : tournament.entrants) {
    // The luck lies between 0 and 1 and a victory counts a whole one, so three wins come before
    // two, and equals are shuffled among themselves.
    if (entrant->losses < mostLosses) drawn.emplace_back(RandomFloat(0, 1) - entrant->wins, entrant);
  }
  std::sort(drawn.begin(), drawn.end(), [](auto& one, auto& other) { return one.first < other.first; });
  std::vector<Ref<Entrant>> left;
  for (auto& [place, entrant] : drawn) left.push_back(entrant);
  return left;
}

// The player meets nobody twice, and anybody who is about as strong as long as there is one. So the strongest
// mostly has weaker ones before him, as the others do.
void DrawElimination(Tournament& tournament) {
  constexpr double near = 0.2;
  // Draws just the player's battle; the others are paired in FightAmongOthers. Who has not entered
  // or has lost too often gets none.
  Ref<Entrant> own = EntrantOf(tournament, thePlayer);
  if (!own || own->losses >= mostLosses) return;
  auto rivals = Left(tournament);
  std::erase_if(rivals, [&](const Ref<Entrant>& one) {
    auto hasMet = [&](const Ref<TournamentFight>& fight) { return fight->other == one->id; };
    return one == own || tournament.fights.Find(hasMet);
  });
  auto apart = [&](const Ref<Entrant>& one) { return std::abs(one->power - own->power); };
  // The nearest in power come first, so the ones too far off can be dropped from the end. With a
  // power of 1000, rivals of 950 and 1150 stay and one of 1300 goes. The nearest stays even if he
  // is far off.
  std::ranges::sort(rivals, {}, apart);
  while (rivals.size() > 1 && apart(rivals.back()) > near * own->power) rivals.pop_back();
  // When the player has met everybody who is left, he gets a battle against nobody.
  Pair(tournament, thePlayer, rivals.empty() ? nobody : AnyOf(rivals)->id);
}

// The best meet each other as late as can be.
void DrawPeak(Tournament& tournament) {
  if (tournament.drawn == EConquerPeakRound_4) {
    // Needs eight entrants in ranked order. This pairs first with eighth, fourth with fifth,
    // second with seventh and third with sixth, so the first two can't meet before the final.
    for (int place : {0, 7, 3, 4, 1, 6, 2, 5}) {
      tournament.eight.Add(tournament.entrants[place]->id);
      tournament.entrants[place]->reached = 1;
    }
    for (int i = 0; i < best; i += 2) Pair(tournament, tournament.eight[i], tournament.eight[i + 1]);
    return;
  }
  // The round before must have been fought, which GoOn makes sure of. Winners of neighbouring
  // battles meet: the first two pairs give the first battle of the next round.
  auto before = FightsOf(tournament, tournament.drawn - 1);
  for (int i = 0; i + 1 < before.Count(); i += 2)
    Pair(tournament, WinnerOf(*before[i]), WinnerOf(*before[i + 1]));
}

void Draw(Game& game, Tournament& tournament) {
  if (!tournament.drawn) Open(game, tournament);
  // Raised after Open, for which 0 means that nothing was drawn yet, and before the pairing, which
  // stamps the battles with this round.
  ++tournament.drawn;
  tournament.drawn > lastOfElimination ? DrawPeak(tournament) : DrawElimination(tournament);
}

// Others are told apart by their strength and as much luck as battles between single heroes have.
void FightAmongOthers(Tournament& tournament) {
  auto left = Left(tournament);
  auto own = FightsOf(tournament, tournament.drawn);
  std::erase_if(left, [&](const Ref<Entrant>& entrant) {
    // The player and his rival have had their battle in Settle and would otherwise count twice.
    // Without such a battle nobody is taken out.
    return own.Count() && (own[0]->one == entrant->id || own[0]->other == entrant->id);
  });
  // A power of 1000 counts as 650 to 1350, so somebody with more than about 2.1 times the power of
  // the other can't lose.
  auto strength = [](const Entrant& entrant) { return entrant.power * RandomFloat(0.65f, 1.35f); };
  for (std::size_t i = 0; i < left.size(); i += 2) {
    if (i + 1 == left.size()) {
      // With an odd number the last one has nobody beside him and wins without a battle, for the
      // plain 20 points.
      Note(tournament, left[i]->id, nobody, scoreOfVictory);
      continue;
    }
    bool isFirst = strength(*left[i]) > strength(*left[i + 1]);
    Note(tournament, left[isFirst ? i : i + 1]->id, left[isFirst ? i + 1 : i]->id, ScoreOfVictory());
  }
}

void Rank(const Tournament& tournament) {
  // Negative values put the highest first. Each one decides just between those equal in the ones
  // before, and the id at the end leaves no ties.
  SortBy(tournament.entrants,
         [](auto& one) { return std::tuple(-one->reached, -one->score, -one->wins, -one->power, -one->id); });
}

// What the whole tournament has brought comes by letter.
void Close(Game& game, Tournament& tournament) {
  constexpr const char* sender = "天下統一戦";
  if (int place = PlaceOf(tournament, thePlayer)) {
    int last = tournament.entrants.Count();
    // Falls evenly from 75 for the first to 12 for the last: with 101 entrants, place 51 gets 12 +
    // 63 * 50 / 100 = 43, rounded down. A single entrant doesn't lead to a division by 0.
    int badges = badgesOfLast + (badgesOfFirst - badgesOfLast) * (last - place) / std::max(last - 1, 1);
    SendMail(game, sender, "順位の報酬", Str("今回の天下統一戦は", place, "位でした。報酬をお届けします。"),
             {RewardOf({ERewardType_Item, badge, static_cast<double>(badges)})});
  }
  if (!tournament.stake) return;
  // The first in the list is the champion because FightRound ranks just before it calls this.
  std::int64_t champion = tournament.entrants[0]->id;
  if (champion != tournament.betOn)
    return SendMail(game, sender, "賭けの外れ",
                    Str(NameOfEntrant(game, champion), "が優勝しました。賭けた",
                        NameOfEntrant(game, tournament.betOn), "は、今回は届きませんでした。"),
                    nullptr);
  // Odds are in hundredths, so 10000 at 650 bring 65000.
  double coins = tournament.stake / 100.0 * tournament.odds;
  SendMail(game, sender, "賭けの的中",
           Str(NameOfEntrant(game, champion), "が優勝しました。賭けの配当をお届けします。"),
           {RewardOf({ERewardType_Coin, 0, coins})});
}

void FightRound(Game& game, Tournament& tournament) {
  tournament.lines.Clear();
  for (const Ref<TournamentFight>& fight : FightsOf(tournament, tournament.drawn))
    Settle(game, tournament, *fight);
  // In the finals there are no other battles, since those of the last eight are in the list.
  if (tournament.drawn <= lastOfElimination) FightAmongOthers(tournament);
  tournament.round = tournament.drawn;
  // Comes before Close, which reads the places from the order, and before the next draw, which
  // takes the first eight from it.
  Rank(tournament);
  if (tournament.round == lastRound) Close(game, tournament);
}

void GoOn(Game& game, Tournament& tournament) {
  // Each pass draws a round or fights the one drawn, so after days away a single call makes up for
  // the rounds missed. A round is drawn at its beginning and fought half an hour later.
  while (tournament.round < lastRound) {
    int next = tournament.round + 1;
    bool isDrawn = tournament.drawn == next;
    if (BeginOf(tournament, next) + (isDrawn ? preparing : 0) > game.Now()) return;
    isDrawn ? FightRound(game, tournament) : Draw(game, tournament);
  }
}

// Its results, and whom the player sends, stay until the next one's first round. What the battles have
// brought comes by letter then.
void End(Game& game, Tournament& last) {
  auto next = game.Of<Tournament>();
  // Handed over before the last rounds are made up for, because LineUpOf and ProfileOfEntrant read
  // the tournament that the game holds now, not the one given here.
  next->heroes = last.heroes;
  next->entrants = last.entrants;
  next->eight = last.eight;
  next->fights = last.fights;
  next->lines = last.lines;
  GoOn(game, last);
  // Taken after GoOn, which may have drawn more battles. The ids go on from there, so a new battle
  // doesn't get the id of an old one still in the list.
  next->lastFight = last.lastFight;
  auto forgotten = List<Ref<PlayerReward>>::New();
  for (const Ref<TournamentFight>& fight : next->fights) forgotten.AddRange(TakeReward(*fight));
  SendForgotten(game, "天下統一戦", forgotten);
}
const LogOf<Tournament, &Tournament::begin> tournaments(&Present, &End);

// --- What it is like, for the client.

Place& Conf() {
  // Made once and never deleted, so the address given to the client holds until the program ends.
  static auto* conf = new Place;
  return *conf;
}
// When one is over, the times are those of the next.
void ShowConf(Game& game, const Tournament& tournament) {
  auto conf = New<SConquerConf>();
  double begin = tournament.begin + (game.Now() < tournament.begin + wholeTime ? 0 : fortnight);
  conf->max_conqueror_ = mostPlaces;
  conf->max_elimination_round_ = lastOfElimination;
  conf->max_card_ = mostHeroes;
  conf->join_begin_time_ = static_cast<std::int64_t>(begin);
  conf->join_expire_time_ = static_cast<std::int64_t>(begin + signUp) - 1;  // still on that day
  // The fighting begins when the first round has been prepared, not when the sign-up ends.
  conf->conquer_begin_time_ = static_cast<std::int64_t>(begin + signUp + preparing);
  conf->conquer_end_time_ = static_cast<std::int64_t>(begin + wholeTime);
  conf->elim_prepare_time_ = conf->elim_embattle_time_ = static_cast<int>(preparing);
  conf->elim_battle_time_ = static_cast<int>(fighting);
  conf->max_elim_defeat_count_ = mostLosses;
  conf->normal_jackpot_Money_ = stakes[0];
  conf->senior_jackpot_Money_ = stakes[1];
  Conf().Show(conf);
}

}  // namespace

EConquerStage StageOf(int round) {
  return round > lastOfElimination ? EConquerStage_Peak : EConquerStage_Elimination;
}

Stand StandOf(Game& game) {
  auto tournament = game.Of<Tournament>();
  double since = game.Now() - tournament->begin;
  if (since < signUp) return {EConquerStage_Join};
  // After the seventh day there is no round, as during the sign-up.
  if (since >= wholeTime) return {};
  int round = tournament->drawn;
  // The first half hour is for preparing, the second for fighting. After that the round counts as
  // over until the next is drawn.
  double past = game.Now() - BeginOf(*tournament, round);
  return {StageOf(round), round,
          past < preparing              ? EConquerBattleStatus_Prepare
          : past < preparing + fighting ? EConquerBattleStatus_Battling
                                        : EConquerBattleStatus_Over};
}

// Nothing is left to be fought by the player.
static bool IsOut(const Tournament& tournament) {
  Ref<Entrant> entrant = EntrantOf(tournament, thePlayer);
  // Before the first draw the entrants are those of the last tournament and say nothing about this
  // one.
  if (!tournament.drawn || !entrant) return false;
  // Who is still in has one more than the finals fought: after the first of them the winner has 2
  // and the loser 1. Who didn't get into the eight has 0 and is out from the start.
  return tournament.drawn > lastOfElimination ? entrant->reached <= tournament.round - lastOfElimination
                                              : entrant->losses >= mostLosses;
}

std::int64_t SecondsToFights(Game& game) {
  Stand stand = StandOf(game);
  // During the preparing the wait is for this round's fights, afterwards for those of the next.
  // While a battle goes on, and after the last round, the answer is 0.
  int next = stand.status == EConquerBattleStatus_Over ? stand.round + 1 : stand.round;
  bool isWaited = stand.round && stand.status != EConquerBattleStatus_Battling && next <= lastRound;
  return isWaited ? Until(game, BeginOf(*game.Of<Tournament>(), next) + preparing) : 0;
}
std::int64_t SecondsToLineUp(Game& game) {
  auto tournament = game.Of<Tournament>();
  return tournament->isJoined && !IsOut(*tournament) ? Until(game, LineUpEnds(game)) : 0;
}

// People come one after the other, some in the last hours.
int SignedUp(Game& game, const Tournament& tournament) {
  // Half of the people are there at once and the rest come evenly over three days: of 400, after a
  // day and a half, 300. The player is added when he has joined.
  double share = std::clamp((game.Now() - tournament.begin) / signUp, 0.0, 1.0);
  return static_cast<int>(People().Count() * (1 + share) / 2) + tournament.isJoined;
}

Ref<Entrant> EntrantOf(const Tournament& tournament, std::int64_t id) {
  return tournament.entrants.Find([=](const Ref<Entrant>& entrant) { return entrant->id == id; });
}
int PlaceOf(const Tournament& tournament, std::int64_t id) {
  // Counted from 1, so that 0 can mean not taking part; Close relies on this.
  return tournament.entrants.FindIndex([=](const Ref<Entrant>& entrant) { return entrant->id == id; }) + 1;
}
std::int64_t WinnerOf(const TournamentFight& fight) {
  return fight.isWon ? fight.one : fight.other;
}
Text NameOfEntrant(Game& game, std::int64_t id) {
  // The id must be the player's or that of a known person, since the person is not checked.
  return id == thePlayer ? game.Player()->playerName_ : PersonOf(id)->name;
}

Profile ProfileOfEntrant(Game& game, std::int64_t id) {
  Profile profile = ProfileOf(game, id);
  Ref<Entrant> entrant = EntrantOf(*game.Of<Tournament>(), id);
  // An entrant without a level keeps the present figures of the profile.
  if (!entrant || !entrant->level) return profile;
  profile.level = entrant->level;
  profile.power = entrant->power;
  return profile;
}

// Before the player's first one there was another, without the player.
Ref<Tournament> TournamentNow(Game& game) {
  double& begin = game.Of<Tournament>()->begin;
  // A beginning of 0 means that no tournament was held yet. Set a fortnight back, it counts as one
  // gone by, whose rounds End then makes up for, so there are results to show from the start.
  if (!begin) begin = Present(game).begin - fortnight;
  auto tournament = tournaments(game);
  GoOn(game, *tournament);
  ShowConf(game, *tournament);
  return tournament;
}

Address getConquerConf() {
  return Conf().Shown();
}
