// The cross-server tournament: ten rounds between one hero each, until somebody has lost three times, then
// the best eight with three heroes each. It goes on by the clock, whether the player is there or not.
#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/battle/Replays.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/NativeHeap.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pvp/tournament/Tournament.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pvp/tournament/Tournament.inc"

using namespace GameClient;

namespace {

constexpr std::int64_t thePlayer = 0, nobody = -1;
constexpr double minute = 60, hour = 3600, day = 86400;
constexpr double fortnight = 14 * day, signUp = 3 * day, wholeTime = 7 * day, peakBegins = 6 * day;
constexpr double betweenRounds = 6 * hour, preparing = 30 * minute, fighting = 30 * minute;
constexpr int lastOfElimination = 10, lastRound = EConquerPeakRound_Final;
constexpr int mostHeroes = 10, mostLosses = 3, heroesOfPeak = 3, best = 8, mostPlaces = 512;
constexpr int mostRounds = 60, slot = 2;  // of one battle, and where its heroes stand
constexpr int field = 360021;
constexpr int scoreOfVictory = 20, scoreOfDefeat = 5;
constexpr std::size_t linesKept = 20, ranked = 50;

constexpr int badge = 30971;
constexpr int badgesOfVictory = 6, badgesOfDefeat = 4, badgesOfFirst = 75, badgesOfLast = 12;
constexpr int stakes[] = {10'000, 50'000};                               // coins, by the kind of bet
constexpr int odds[best] = {500, 600, 700, 800, 900, 1000, 1100, 1200};  // each wins about one time in ten

Table<SConquerShopInfo> shop("tournament-shop", {"item_sid_"},
                             {RecordsIn<PlayerReward>("cost_items_"),
                              RecordsIn<PlayerReward>("reward_items_")});

// --- The clock.

double BeginOf(Game& game) {
  Run run = RunOf(game, ELimitSystemType_Conquer);
  double since = run.phase == Phase::SignUp ? 0 : run.phase == Phase::Battle ? signUp : wholeTime;
  return run.begin - since;
}
double BeginOf(const Tournament& tournament, int round) {
  bool isPeak = round > lastOfElimination;
  int before = round - 1 - (isPeak ? lastOfElimination : 0);
  return tournament.begin + (isPeak ? peakBegins : signUp) + before * betweenRounds;
}
EConquerStage StageOf(int round) {
  return round > lastOfElimination ? EConquerStage_Peak : EConquerStage_Elimination;
}

struct Stand {
  EConquerStage stage = EConquerStage_Idle;
  int round = 0;
  EConquerBattleStatus status = EConquerBattleStatus_Prepare;
};

Stand StandOf(Game& game) {
  auto tournament = game.Of<Tournament>();
  double since = game.Now() - tournament->begin;
  if (since < signUp) return {EConquerStage_Join};
  if (since >= wholeTime) return {};
  int round = tournament->drawn;
  double past = game.Now() - BeginOf(*tournament, round);
  return {StageOf(round), round,
          past < preparing              ? EConquerBattleStatus_Prepare
          : past < preparing + fighting ? EConquerBattleStatus_Battling
                                        : EConquerBattleStatus_Over};
}

// Until then the line-up can be changed.
double LineUpEnds(Game& game) {
  auto tournament = game.Of<Tournament>();
  if (StandOf(game).stage == EConquerStage_Join) return tournament->begin + signUp;
  return tournament->round < lastRound ? BeginOf(*tournament, tournament->round + 1) + preparing : 0;
}
std::int64_t Until(Game& game, double time) {
  return static_cast<std::int64_t>(std::max(time - game.Now(), 0.0));
}

// --- Who takes part.

Ref<Entrant> EntrantOf(const Tournament& tournament, std::int64_t id) {
  return tournament.entrants.Find([=](const Ref<Entrant>& entrant) { return entrant->id == id; });
}
std::int64_t IdOf(Game& game, std::int64_t id) {
  return id == thePlayer ? getPlayerDBId(game.Client()) : id;
}
std::int64_t Meant(Game& game, std::int64_t id) {
  return id == getPlayerDBId(game.Client()) ? thePlayer : id;
}
Text NameOf(Game& game, std::int64_t id) {
  return id == thePlayer ? game.Player()->playerName_ : PersonOf(id)->name;
}

Ref<EnteredHero> Enter(int hero, int star, int level, int rank, int power) {
  auto entered = New<EnteredHero>();
  entered->hero = hero;
  entered->star = star;
  entered->level = level;
  entered->rank = rank;
  entered->power = power;
  return entered;
}

// Heroes who came after the team are less trained.
List<Ref<EnteredHero>> LineUpOf(Game& game, std::int64_t id) {
  auto lineUp = List<Ref<EnteredHero>>::New();
  if (id == thePlayer) {
    for (int sid : game.Of<Tournament>()->heroes) {
      if (Ref<Hero> hero = FindHero(game, sid))
        lineUp.Add(Enter(sid, hero->star, hero->level, hero->rank, PowerOf(game, *hero)));
    }
  } else if (Ref<Person> person = PersonOf(id)) {
    constexpr int team = 6;
    constexpr double ofOthers = 0.8;
    int level = LevelOf(game, *person);
    Ref<ParRow> par = ParAt(level);
    double power = PowerOf(game, *person) / static_cast<double>(team);
    for (int sid : HeroesOf(*person, mostHeroes)) {
      double share = lineUp.Count() < team ? 1 : ofOthers;
      lineUp.Add(Enter(sid, std::max(par->star, +heroes.Get(sid)->init_star_), level, par->rank,
                       static_cast<int>(power * share)));
    }
  }
  return lineUp;
}

// Whoever has too few sends the first ones again.
List<Ref<EnteredHero>> HeroesFor(Game& game, std::int64_t id, int round) {
  auto lineUp = LineUpOf(game, id), sent = lineUp.New();
  bool isPeak = round > lastOfElimination;
  int first = isPeak ? (round - lastOfElimination - 1) * heroesOfPeak : round - 1;
  for (int i = 0; lineUp.Count() && i < (isPeak ? std::min(heroesOfPeak, lineUp.Count()) : 1); ++i)
    sent.Add(lineUp[(first + i) % lineUp.Count()]);
  return sent;
}

// --- Battles. What was entered decides them, so that they go the same way when they are shown.

Fighter FighterOf(const EnteredHero& entered) {
  Fighter fighter{entered.hero, entered.star, entered.level, entered.rank, slot};
  fighter.figures = FiguresOf(*heroes.Get(entered.hero), entered.star, entered.level, entered.rank);
  fighter.skills.fill(entered.level);
  SetPower(fighter, entered.power);
  return fighter;
}

std::vector<std::vector<Fighter>> InTurn(const List<Ref<EnteredHero>>& entered) {
  std::vector<std::vector<Fighter>> fighters;
  for (const Ref<EnteredHero>& one : entered) fighters.push_back({FighterOf(*one)});
  return fighters;
}

BattlePlan PlanOf(const TournamentFight& fight) {
  BattlePlan plan;
  plan.field = stages.At(field);
  plan.followers = InTurn(fight.heroes);
  plan.reinforcements = InTurn(fight.rivals);
  plan.own = plan.followers[0];
  plan.enemies = plan.reinforcements[0];
  plan.followers.erase(plan.followers.begin());
  plan.reinforcements.erase(plan.reinforcements.begin());
  plan.mostRounds = mostRounds;
  plan.luck = fight.luck;
  return plan;
}

bool Decide(const TournamentFight& fight) {
  if (!fight.heroes.Count() || !fight.rivals.Count()) return fight.heroes.Count() > 0;
  return Fight(PlanOf(fight)).Play();
}

void Note(Tournament& tournament, std::int64_t winner, std::int64_t loser, int score) {
  Ref<Entrant> won = EntrantOf(tournament, winner);
  ++won->wins;
  won->score += score;
  if (loser == nobody) return;
  Ref<Entrant> lost = EntrantOf(tournament, loser);
  ++lost->losses;
  lost->score += scoreOfDefeat;
  if (tournament.lines.Count() >= static_cast<int>(linesKept)) return;
  auto line = New<TournamentLine>();
  line->winner = winner;
  line->loser = loser;
  line->score = score;
  tournament.lines.Add(line);
}

int ScoreOfVictory() {
  return scoreOfVictory + RandomInt(0, scoreOfVictory / 2);
}

void Settle(Game& game, Tournament& tournament, TournamentFight& fight) {
  fight.heroes = HeroesFor(game, fight.one, fight.round);
  if (fight.other != nobody) fight.rivals = HeroesFor(game, fight.other, fight.round);
  fight.luck = RandomInt(1, std::numeric_limits<int>::max());
  fight.isWon = Decide(fight);
  fight.isFought = true;
  int score = ScoreOfVictory();
  fight.score = fight.isWon ? score : scoreOfDefeat;
  fight.isWon ? Note(tournament, fight.one, fight.other, score)
              : Note(tournament, fight.other, fight.one, score);
  if (fight.round > lastOfElimination)
    ++EntrantOf(tournament, fight.isWon ? fight.one : fight.other)->reached;
}

// --- Rounds.

List<Ref<TournamentFight>> FightsOf(const Tournament& tournament, int round) {
  return tournament.fights.FindAll([=](const Ref<TournamentFight>& fight) { return fight->round == round; });
}
std::int64_t WinnerOf(const TournamentFight& fight) {
  return fight.isWon ? fight.one : fight.other;
}

void Pair(Tournament& tournament, std::int64_t one, std::int64_t other) {
  auto fight = New<TournamentFight>();
  fight->id = ++tournament.lastFight;
  fight->round = tournament.drawn;
  fight->one = other == thePlayer ? other : one;
  fight->other = other == thePlayer ? one : other;
  tournament.fights.Add(fight);
}

void Open(Game& game, Tournament& tournament) {
  tournament.entrants.Clear();
  tournament.fights.Clear();
  tournament.eight.Clear();
  auto enter = [&](std::int64_t id, int power) {
    auto entrant = New<Entrant>();
    entrant->id = id;
    entrant->power = power;
    tournament.entrants.Add(entrant);
  };
  if (tournament.isJoined) enter(thePlayer, PowerOfTeam(game));
  for (const Ref<Person>& person : People()) enter(person->id, PowerOf(game, *person));
}

// Who is still in it, those with as many victories beside each other.
std::vector<Ref<Entrant>> Left(const Tournament& tournament) {
  std::vector<std::pair<double, Ref<Entrant>>> drawn;
  for (const Ref<Entrant>& entrant : tournament.entrants) {
    if (entrant->losses < mostLosses) drawn.emplace_back(RandomFloat(0, 1) - entrant->wins, entrant);
  }
  std::sort(drawn.begin(), drawn.end(), [](auto& one, auto& other) { return one.first < other.first; });
  std::vector<Ref<Entrant>> left;
  for (auto& [place, entrant] : drawn) left.push_back(entrant);
  return left;
}

void DrawElimination(Tournament& tournament) {
  auto left = Left(tournament);
  for (std::size_t i = 0; i < left.size(); ++i) {
    if (left[i]->id != thePlayer) continue;
    std::size_t rival = i ^ 1;
    Pair(tournament, thePlayer, rival < left.size() ? left[rival]->id : nobody);
  }
}

// The best meet each other as late as can be.
void DrawPeak(Tournament& tournament) {
  if (tournament.drawn == EConquerPeakRound_4) {
    for (int place : {0, 7, 3, 4, 1, 6, 2, 5}) {
      tournament.eight.Add(tournament.entrants[place]->id);
      tournament.entrants[place]->reached = 1;
    }
    for (int i = 0; i < best; i += 2) Pair(tournament, tournament.eight[i], tournament.eight[i + 1]);
    return;
  }
  auto before = FightsOf(tournament, tournament.drawn - 1);
  for (int i = 0; i + 1 < before.Count(); i += 2)
    Pair(tournament, WinnerOf(*before[i]), WinnerOf(*before[i + 1]));
}

void Draw(Game& game, Tournament& tournament) {
  if (!tournament.drawn) Open(game, tournament);
  ++tournament.drawn;
  tournament.drawn > lastOfElimination ? DrawPeak(tournament) : DrawElimination(tournament);
}

// Others are told apart by their strength and some luck.
void FightAmongOthers(Tournament& tournament) {
  auto left = Left(tournament);
  auto own = FightsOf(tournament, tournament.drawn);
  std::erase_if(left, [&](const Ref<Entrant>& entrant) {
    return own.Count() && (own[0]->one == entrant->id || own[0]->other == entrant->id);
  });
  auto strength = [](const Entrant& entrant) { return entrant.power * RandomFloat(0.9f, 1.1f); };
  for (std::size_t i = 0; i < left.size(); i += 2) {
    if (i + 1 == left.size()) {
      Note(tournament, left[i]->id, nobody, scoreOfVictory);
      continue;
    }
    bool isFirst = strength(*left[i]) > strength(*left[i + 1]);
    Note(tournament, left[isFirst ? i : i + 1]->id, left[isFirst ? i + 1 : i]->id, ScoreOfVictory());
  }
}

void Rank(const Tournament& tournament) {
  tournament.entrants.Sort([](const Ref<Entrant>& one, const Ref<Entrant>& other) {
    auto merit = [](const Entrant& entrant) {
      return std::tuple(entrant.reached, entrant.wins, entrant.score, entrant.power, entrant.id);
    };
    return merit(*one) > merit(*other) ? -1 : merit(*one) < merit(*other) ? 1 : 0;
  });
}

int PlaceOf(const Tournament& tournament, std::int64_t id) {
  return tournament.entrants.FindIndex([=](const Ref<Entrant>& entrant) { return entrant->id == id; }) + 1;
}

// What the whole tournament has brought comes by letter.
void Close(Game& game, Tournament& tournament) {
  constexpr const char* sender = "天下統一戦";
  if (int place = PlaceOf(tournament, thePlayer)) {
    int last = tournament.entrants.Count();
    int badges = badgesOfLast + (badgesOfFirst - badgesOfLast) * (last - place) / std::max(last - 1, 1);
    SendMail(game, sender, "順位の報酬", Str("今回の天下統一戦は", place, "位でした。報酬をお届けします。"),
             {RewardOf({ERewardType_Item, badge, static_cast<double>(badges)})});
  }
  if (!tournament.stake) return;
  std::int64_t champion = tournament.entrants[0]->id;
  if (champion != tournament.betOn) return;
  double coins = tournament.stake / 100.0 * tournament.odds;
  SendMail(game, sender, "賭けの的中",
           Str(NameOf(game, champion), "が優勝しました。賭けの配当をお届けします。"),
           {RewardOf({ERewardType_Coin, 0, coins})});
}

void FightRound(Game& game, Tournament& tournament) {
  tournament.lines.Clear();
  for (const Ref<TournamentFight>& fight : FightsOf(tournament, tournament.drawn))
    Settle(game, tournament, *fight);
  if (tournament.drawn <= lastOfElimination) FightAmongOthers(tournament);
  tournament.round = tournament.drawn;
  Rank(tournament);
  if (tournament.round == lastRound) Close(game, tournament);
}

void ShowConf(const Tournament& tournament);

// Before the player's first one there was another, without the player.
Ref<Tournament> Current(Game& game) {
  auto tournament = game.Of<Tournament>();
  double begin = BeginOf(game);
  if (!tournament->begin) tournament->begin = begin - fortnight;
  while (true) {
    int next = tournament->round + 1;
    if (next <= lastRound && tournament->drawn < next && BeginOf(*tournament, next) <= game.Now()) {
      Draw(game, *tournament);
    } else if (tournament->drawn == next && BeginOf(*tournament, next) + preparing <= game.Now()) {
      FightRound(game, *tournament);
    } else if (tournament->begin != begin) {  // later than now after a clock was wrong
      tournament->begin = begin;
      tournament->drawn = tournament->round = tournament->stake = 0;
      tournament->isJoined = false;
      tournament->favourites.Clear();
    } else {
      break;
    }
  }
  ShowConf(*tournament);
  return tournament;
}

// --- What the client sees.

Place& Conf() {
  static auto* conf = new Place;
  return *conf;
}
void ShowConf(const Tournament& tournament) {
  auto conf = New<SConquerConf>();
  conf->max_conqueror_ = mostPlaces;
  conf->max_elimination_round_ = lastOfElimination;
  conf->max_card_ = mostHeroes;
  conf->join_begin_time_ = static_cast<std::int64_t>(tournament.begin);
  conf->join_expire_time_ = static_cast<std::int64_t>(tournament.begin + signUp) - 1;  // still on that day
  conf->conquer_begin_time_ = static_cast<std::int64_t>(BeginOf(tournament, 1) + preparing);
  conf->conquer_end_time_ = static_cast<std::int64_t>(tournament.begin + wholeTime);
  conf->elim_prepare_time_ = conf->elim_embattle_time_ = static_cast<int>(preparing);
  conf->elim_battle_time_ = static_cast<int>(fighting);
  conf->max_elim_defeat_count_ = mostLosses;
  conf->normal_jackpot_Money_ = stakes[0];
  conf->senior_jackpot_Money_ = stakes[1];
  Conf().Show(conf);
}

// People come one after the other, some in the last hours.
int SignedUp(Game& game, const Tournament& tournament) {
  double share = std::clamp((game.Now() - tournament.begin) / signUp, 0.0, 1.0);
  return static_cast<int>(People().Count() * (1 + share) / 2) + tournament.isJoined;
}

Ref<SConquerorInfo> Describe(Game& game, std::int64_t id) {
  if (id != nobody) return Describe<SConquerorInfo>(ProfileOf(game, id));
  auto info = New<SConquerorInfo>();
  info->playerName_ = "";
  return info;
}

std::uint8_t StatusOf(bool isFought, bool isWon) {
  return isFought ? isWon ? EConquerUnitStatus_Victory : EConquerUnitStatus_Defeat
                  : EConquerUnitStatus_Default;
}

Ref<SConquerCardInfo> Describe(const EnteredHero& hero, std::uint8_t status) {
  auto card = New<SConquerCardInfo>();
  card->card_sid_ = hero.hero;
  card->level_ = static_cast<std::uint8_t>(hero.level);
  card->rank_ = static_cast<std::uint8_t>(hero.rank);
  card->star_ = static_cast<std::uint8_t>(hero.star);
  card->fight_ability_ = hero.power;
  card->status_ = status;
  return card;
}

// Each hero with how it did in the present stage.
std::vector<Ref<SConquerCardInfo>> CardsOf(Game& game, std::int64_t id) {
  auto tournament = game.Of<Tournament>();
  std::vector<std::uint8_t> states(mostHeroes, EConquerUnitStatus_Default);
  bool isPeak = tournament->drawn > lastOfElimination;
  for (const Ref<TournamentFight>& fight : tournament->fights) {
    bool isOne = fight->one == id, isThere = isOne || fight->other == id;
    if (!isThere || !tournament->drawn || (fight->round > lastOfElimination) != isPeak) continue;
    int first = isPeak ? (fight->round - lastOfElimination - 1) * heroesOfPeak : fight->round - 1;
    for (int i = first; i < first + (isPeak ? heroesOfPeak : 1); ++i)
      states[i] = StatusOf(fight->isFought, fight->isWon == isOne);
  }
  std::vector<Ref<SConquerCardInfo>> cards;
  for (const Ref<EnteredHero>& hero : LineUpOf(game, id))
    cards.push_back(Describe(*hero, states[cards.size()]));
  return cards;
}

Address Unit(const List<Ref<EnteredHero>>& heroes, std::uint8_t status, NativeHeap& memory) {
  return memory.Place<SConquerBattleUnit>([&](SConquerBattleUnit& unit) {
    unit.status_ = status;
    for (int i = 0; i < std::min(heroes.Count(), heroesOfPeak); ++i)
      unit.cards_[i] = KeepNative(Describe(*heroes[i], status), memory);
  });
}

Text RecordOf(const TournamentFight& fight) {
  return fight.isFought && fight.rivals.Count() && fight.heroes.Count() ? Str(fight.id) : Text("");
}

Ref<SConquerorBattleResult> ResultOf(const TournamentFight& fight) {
  auto result = New<SConquerorBattleResult>();
  result->status_ = EConquerUnitStatus(StatusOf(fight.isFought, fight.isWon));
  result->score_ = fight.score;
  result->drawed_reward_ = fight.isTaken;
  result->record_id_ = RecordOf(fight);
  return result;
}

Address Describe(Game& game, const TournamentFight& fight, NativeHeap& memory) {
  Stand stand = StandOf(game);
  bool isNow = fight.round == stand.round;
  auto lineUp = [&](std::int64_t id, const List<Ref<EnteredHero>>& sent) {
    return fight.isFought || id == nobody ? sent : HeroesFor(game, id, fight.round);
  };
  return memory.Place<SConquerBattleInfo>([&](SConquerBattleInfo& info) {
    info.base_info_ = memory.Place<SConquerorBattleBaseInfo>([&](SConquerorBattleBaseInfo& base) {
      base.id_ = fight.id;
      base.stage_ = StageOf(fight.round);
      base.round_ = static_cast<std::uint8_t>(fight.round);
      base.status_ = isNow ? stand.status : EConquerBattleStatus_Over;
    });
    info.conqueror1_ = KeepNative(Describe(game, fight.one), memory);
    info.conqueror2_ = KeepNative(Describe(game, fight.other), memory);
    info.unit1_ = Unit(lineUp(fight.one, fight.heroes), StatusOf(fight.isFought, fight.isWon), memory);
    info.unit2_ = Unit(lineUp(fight.other, fight.rivals), StatusOf(fight.isFought, !fight.isWon), memory);
    info.result_ = KeepNative(ResultOf(fight), memory);
  });
}

// Nothing is left to be fought by the player.
bool IsOut(const Tournament& tournament) {
  if (tournament.drawn > lastOfElimination) return !tournament.eight.Contains(thePlayer);
  Ref<Entrant> entrant = EntrantOf(tournament, thePlayer);
  return tournament.drawn && entrant && entrant->losses >= mostLosses;
}

Ref<SConquerBattleList> BattlesOf(Game& game, NativeHeap& memory) {
  auto tournament = game.Of<Tournament>();
  auto list = New<SConquerBattleList>();
  std::size_t count = 0;
  for (const Ref<TournamentFight>& fight : tournament->fights) {
    if (fight->one == thePlayer) list->batt_list_[count++] = Describe(game, *fight, memory);
  }
  Stand stand = StandOf(game);
  if (stand.round && stand.status == EConquerBattleStatus_Prepare)
    list->prepare_time_ = Until(game, BeginOf(*tournament, stand.round) + preparing);
  if (tournament->isJoined && !IsOut(*tournament)) list->embattle_time_ = Until(game, LineUpEnds(game));
  return list;
}

Ref<TournamentFight> BattleNow(Game& game) {
  auto tournament = game.Of<Tournament>();
  return tournament->fights.Find([&](const Ref<TournamentFight>& fight) {
    return fight->round == tournament->drawn && fight->one == thePlayer;
  });
}

Ref<SConquerPeakInfo> PeakOf(Game& game, NativeHeap& memory) {
  auto tournament = game.Of<Tournament>();
  if (!tournament->eight.Count()) return nullptr;
  auto peak = New<SConquerPeakInfo>();
  for (int i = 0; i < best; ++i)
    peak->conquerors_[i] = KeepNative(Describe(game, tournament->eight[i]), memory);
  auto pair = [&](const TournamentFight& fight) {
    return memory.Place<SConquerPeakClasliInfo>([&](SConquerPeakClasliInfo& info) {
      info.conquerorID_1_ = IdOf(game, fight.one);
      info.conquerorID_2_ = IdOf(game, fight.other);
      info.winner_id_ = fight.isFought ? IdOf(game, WinnerOf(fight)) : 0;
      info.battle_id_ = fight.id;
      info.record_id_ = RecordOf(fight);
    });
  };
  int quarter = 0, half = 0;
  peak->clasli_final_ = memory.Place<SConquerPeakClasliInfo>([](SConquerPeakClasliInfo&) {});
  for (const Ref<TournamentFight>& fight : tournament->fights) {
    if (fight->round == EConquerPeakRound_4) peak->clasli_4_[quarter++] = pair(*fight);
    if (fight->round == EConquerPeakRound_2) peak->clasli_2_[half++] = pair(*fight);
    if (fight->round != EConquerPeakRound_Final) continue;
    peak->clasli_final_ = pair(*fight);
    peak->top1_ = fight->isFought ? IdOf(game, WinnerOf(*fight)) : 0;
  }
  peak->round_ = EConquerRound(tournament->drawn ? tournament->drawn : lastRound);
  return peak;
}

Ref<SconquerRankList> RankOf(Game& game, const Entrant& entrant, int place) {
  auto row = Describe<SconquerRankList>(ProfileOf(game, entrant.id));
  row->billboard_prop1_ = row->player_level;
  row->billboard_type_ = EBillBoardType_Conquer;
  row->sort_index = place;
  row->billboard_prop2_ = entrant.score;
  return row;
}

// The best three of the last tournament are honoured until the next one begins.
Ref<SConquerPeakTop3Info> TopOf(Game& game, NativeHeap& memory) {
  constexpr int honoured = 3;
  auto tournament = game.Of<Tournament>();
  auto top = New<SConquerPeakTop3Info>();
  for (int i = 0; i < honoured; ++i)
    top->top3_[i] = KeepNative(RankOf(game, *tournament->entrants[i], i + 1), memory);
  return top;
}

// --- Commands.

// What the client knows; who has never asked about the tournament hears nothing of it.
struct Told : Shared {
  bool hasAsked = false;
  Stand stand;
  double minute = 0;  // in which that was so
};

Verb syncInfo("conquerSyncInfo", [](Game& game, Words&) {
  Ref<Tournament> tournament = Current(game);
  Stand stand = StandOf(game);
  auto told = game.Of<Told>();
  told->hasAsked = true;
  told->stand = stand;
  NativeHeap memory;
  auto info = New<SConquerInfo>();
  info->token_ = static_cast<std::int64_t>(tournament->begin) + tournament->drawn;
  info->stage_ = static_cast<std::uint8_t>(stand.stage);
  info->peak_info_ = KeepNative(PeakOf(game, memory), memory);
  info->my_retrospect_ = KeepNative(BattlesOf(game, memory), memory);
  info->joined_ = tournament->isJoined;
  info->conqueror_count_ = SignedUp(game, *tournament);
  info->round_ = static_cast<std::uint8_t>(stand.round);
  Raise::handleConquerSyncInfo(game.Client(), info, TopOf(game, memory), PlaceOf(*tournament, thePlayer));
});

// The strongest come first, until the player changes it.
void LineUpStrongest(Game& game, Tournament& tournament) {
  std::vector<std::pair<int, int>> strongest;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) {
    if (hero->star) strongest.emplace_back(-PowerOf(game, *hero), hero->sid);
  }
  std::sort(strongest.begin(), strongest.end());
  tournament.heroes.Clear();
  for (auto [power, sid] : strongest) {
    if (tournament.heroes.Count() < mostHeroes) tournament.heroes.Add(sid);
  }
}

Verb join("conquerJoin", [](Game& game, Words&) {
  Ref<Tournament> tournament = Current(game);
  int result = StandOf(game).stage != EConquerStage_Join ? EConquerErrorCode_NotJoinStage
               : tournament->isJoined                    ? EConquerErrorCode_AlreadyJoined
               : game.Player()->player_level_ < systems.Get(+ELimitSystemType_Conquer)->limit_level_
                   ? EConquerErrorCode_SystemLimit
                   : EConquerErrorCode_OK;
  if (result == EConquerErrorCode_OK) {
    tournament->isJoined = true;
    LineUpStrongest(game, *tournament);
  }
  Raise::handleConquerJoin(game.Client(), result, tournament->isJoined, SignedUp(game, *tournament));
});

Verb getFormation("conquerGetFormation", [](Game& game, Words&) {
  Ref<Tournament> tournament = Current(game);
  if (!tournament->isJoined) {
    return Raise::handleConquerGetFormation(game.Client(), EConquerErrorCode_NotJoined, 0, 0, nullptr);
  }
  NativeHeap memory;
  auto cards = CardsOf(game, thePlayer);
  Raise::handleConquerGetFormation(game.Client(), EConquerErrorCode_OK,
                                   BattlesOf(game, memory)->embattle_time_, static_cast<int>(cards.size()),
                                   cards);
});

Verb getConqueror("conquerGetConqueror", [](Game& game, Words& words) {
  std::int64_t id = Meant(game, words.Long());
  Current(game);
  int stage = StandOf(game).stage;
  if (stage == EConquerStage_Join) stage = EConquerStage_Idle;  // who looks back sees the last final
  if (id != thePlayer && !PersonOf(id)) {
    return Raise::handleConquerGetConqueror(game.Client(), EConquerErrorCode_NotJoined, stage, nullptr, 0,
                                            nullptr);
  }
  auto cards = CardsOf(game, id);
  Raise::handleConquerGetConqueror(game.Client(), EConquerErrorCode_OK, stage, Describe(game, id),
                                   static_cast<int>(cards.size()), cards);
});

// Who has fought already keeps the place.
int CheckLineUp(Game& game, const List<int>& lineUp) {
  Ref<Tournament> tournament = Current(game);
  NativeHeap memory;
  if (!tournament->isJoined) return EConquerErrorCode_NotJoined;
  if (BattlesOf(game, memory)->embattle_time_ <= 0) return EConquerErrorCode_Over;
  if (!lineUp.Count() || lineUp.Count() > mostHeroes) return EConquerErrorCode_InvalidCard;
  for (int i = 0; i < lineUp.Count(); ++i) {
    Ref<Hero> hero = FindHero(game, lineUp[i]);
    if (!hero || !hero->star || lineUp.IndexOf(lineUp[i]) != i) return EConquerErrorCode_InvalidCard;
  }
  auto cards = CardsOf(game, thePlayer);
  for (int i = 0; i < static_cast<int>(cards.size()); ++i) {
    bool isKept = i < lineUp.Count() && lineUp[i] == cards[i]->card_sid_;
    if (cards[i]->status_ != EConquerUnitStatus_Default && !isKept) return EConquerErrorCode_InvalidCard;
  }
  return EConquerErrorCode_OK;
}

Verb embattle("conquerEmbattle", [](Game& game, Words& words) {
  auto lineUp = List<int>::New();
  for (int count = std::min(words.Int(), mostHeroes + 1); count > 0; --count) lineUp.Add(words.Int());
  int result = CheckLineUp(game, lineUp);
  if (result == EConquerErrorCode_OK) {
    NativeHeap memory;
    game.Of<Tournament>()->heroes = lineUp;
    Raise::handleConquerSyncBattleInfo(game.Client(), result, 0, BattlesOf(game, memory));
  }
  Raise::handleConquerEmbattle(game.Client(), result);
});

Verb syncBattles("conquerSyncBattleInfo", [](Game& game, Words& words) {
  int id = words.Int();
  Current(game);
  NativeHeap memory;
  Raise::handleConquerSyncBattleInfo(game.Client(), EConquerErrorCode_OK, id, BattlesOf(game, memory));
});

Ref<TournamentFight> FightOf(Game& game, int id) {
  return game.Of<Tournament>()->fights.Find(
      [=](const Ref<TournamentFight>& fight) { return fight->id == id; });
}

Verb syncResult("conquerSyncBattleResult", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<TournamentFight> fight = FightOf(game, id);
  if (!fight) {
    return Raise::handleConquerSyncBattleResult(game.Client(), EConquerErrorCode_NoBattle, id, nullptr);
  }
  Raise::handleConquerSyncBattleResult(game.Client(), EConquerErrorCode_OK, id, ResultOf(*fight));
});

Verb syncPeak("conquerSyncPeakInfo", [](Game& game, Words&) {
  Current(game);
  NativeHeap memory;
  auto peak = PeakOf(game, memory);
  Raise::handleConquerSyncPeakInfo(game.Client(), peak ? EConquerErrorCode_OK : EConquerErrorCode_NoHistory,
                                   peak);
});

Verb drawReward("conquerDrawReward", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<TournamentFight> fight = FightOf(game, id);
  bool isMine = fight && fight->isFought && fight->one == thePlayer;
  int result = !isMine          ? EConquerErrorCode_NoBattle
               : fight->isTaken ? EConquerErrorCode_RewardSendOver
                                : EConquerErrorCode_OK;
  Rewards rewards = Rewards::New();
  if (result == EConquerErrorCode_OK) {
    fight->isTaken = true;
    double badges = fight->isWon ? badgesOfVictory : badgesOfDefeat;
    rewards.Add(RewardOf({ERewardType_Item, badge, badges}));
    Give(game, rewards);
  }
  Raise::handleConquerDrawReward(game.Client(), result, id, rewards.Count(), rewards);
});

Verb rankList("conquerSyncRankList", [](Game& game, Words&) {
  Ref<Tournament> tournament = Current(game);
  std::vector<Ref<SconquerRankList>> rows;
  for (const Ref<Entrant>& entrant : tournament->entrants) {
    if (rows.size() < ranked) rows.push_back(RankOf(game, *entrant, static_cast<int>(rows.size()) + 1));
  }
  Ref<Entrant> own = EntrantOf(*tournament, thePlayer);
  auto ownRow = own ? RankOf(game, *own, PlaceOf(*tournament, thePlayer)) : nullptr;
  Raise::handleConquerRankList(game.Client(), EConquerErrorCode_OK, static_cast<int>(rows.size()), ownRow,
                               rows);
});

// The log of a round that is still being prepared is empty.
Verb log("conquerLogInfo", [](Game& game, Words& words) {
  int first = std::max(words.Int(), 0), count = std::clamp(words.Int(), 0, static_cast<int>(linesKept));
  Ref<Tournament> tournament = Current(game);
  std::vector<Ref<SConquerLogInfo>> lines;
  int end = tournament->round == tournament->drawn ? tournament->lines.Count() : 0;
  for (int i = first; i < std::min(end, first + count); ++i) {
    const TournamentLine& line = *tournament->lines[i];
    auto shown = New<SConquerLogInfo>();
    shown->name1_ = NameOf(game, line.winner);
    shown->name2_ = NameOf(game, line.loser);
    shown->score_ = line.score;
    lines.push_back(shown);
  }
  Raise::handleConquerLogInfo(game.Client(), first, first + static_cast<int>(lines.size()), lines);
});

// --- Bets on who will win.

// The strongest, as they were when somebody first asked.
List<std::int64_t> Favourites(Game& game) {
  auto favourites = game.Of<Tournament>()->favourites;
  if (favourites.Count()) return favourites;
  std::vector<std::pair<int, std::int64_t>> people;
  for (const Ref<Person>& person : People()) people.emplace_back(-PowerOf(game, *person), person->id);
  std::partial_sort(people.begin(), people.begin() + best, people.end());
  for (int i = 0; i < best; ++i) favourites.Add(people[i].second);
  return favourites;
}

Verb betInfo("conquerGetBetInfo", [](Game& game, Words&) {
  Ref<Tournament> tournament = Current(game);
  if (StandOf(game).stage != EConquerStage_Join) {
    return Raise::handleConquerGetBetInfo(game.Client(), EConquerErrorCode_CanNotBet, -1, 0, 0, 0, nullptr);
  }
  NativeHeap memory;
  auto favourites = Favourites(game);
  std::vector<Ref<SConquerBetInfo>> rows;
  for (int i = 0; i < best; ++i) {
    auto row = New<SConquerBetInfo>();
    row->theOdds_ = odds[i];
    row->jackpot_Money_ = tournament->stake / 100 * odds[i];
    row->info_ = KeepNative(Describe(game, favourites[i]), memory);
    rows.push_back(row);
  }
  int chosen = tournament->stake ? favourites.IndexOf(tournament->betOn) : -1;
  Raise::handleConquerGetBetInfo(game.Client(), EConquerErrorCode_OK, chosen, stakes[0], stakes[1], best,
                                 rows);
});

Verb betIn("conquerBetIn", [](Game& game, Words& words) {
  int index = words.Int(), type = words.Int();
  Ref<Tournament> tournament = Current(game);
  bool isKnown = index >= 0 && index < best && (type == 1 || type == 2);
  int result = StandOf(game).stage != EConquerStage_Join || !isKnown ? EConquerErrorCode_CanNotBet
               : tournament->stake                                   ? EConquerErrorCode_AlreadyBet
                                                                     : EConquerErrorCode_OK;
  if (result == EConquerErrorCode_OK) {
    std::vector<Good> price = {{ECostType_Coin, 0, static_cast<double>(stakes[type - 1])}};
    if (CanPay(game, price)) {
      Charge(game, price);
      tournament->stake = stakes[type - 1];
      tournament->odds = odds[index];
      tournament->betOn = Favourites(game)[index];
    } else {
      result = EConquerErrorCode_NotEnoughMoney;
    }
  }
  Raise::handleConquerBetIn(game.Client(), index, type, result);
});

// --- The shop.

Verb shopInfo("conquerShopInfo", [](Game& game, Words&) {
  auto rows = shop.GetAll();
  Raise::handleConquerShopInfo(game.Client(), EConquerErrorCode_OK, rows.Count(), rows);
});

Verb shopBuy("conquerShopBuy", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<SConquerShopInfo> row = shop.Get(id);
  if (!row) return Raise::handleConquerShopBuy(game.Client(), EConquerErrorCode_IllegalOperator, id);
  Ref<PlayerReward> cost = row->getShopCost();
  std::vector<Good> price = {{ECostType_Item, cost->reward_id_, cost->reward_count_}};
  bool canPay = CanPay(game, price);
  if (canPay) {
    Charge(game, price);
    Give(game, Rewards{row->getShopReward()});
  }
  Raise::handleConquerShopBuy(game.Client(),
                              canPay ? EConquerErrorCode_OK : EConquerErrorCode_NotEnoughExchangeItems, id);
});

// --- Battles shown again, also from a line of the chat.

Ref<TournamentFight>& Shown(Game& game) {
  struct Last : Shared {
    Ref<TournamentFight> fight;
  };
  return game.Of<Last>()->fight;
}

Replay ofTournament(EServerBattleType_Conquer, [](Game& game, Words& words) {
  Ref<TournamentFight> fight = FightOf(game, words.Int());
  if (!fight || RecordOf(*fight).IsEmpty()) Refuse("この対戦の記録はもうありません");
  Shown(game) = fight;
  BattlePlan plan = PlanOf(*fight);
  plan.end = [](Game& game, const BattleResult& result) { Notes(game).Tell(result.stars); };
  StartBattle(game, plan);
});

Verb share("conquerShareVideo", [](Game& game, Words& words) {
  Ref<TournamentFight> fight = FightOf(game, words.Int());
  int channel = words.Int();
  bool isKnown = fight && !RecordOf(*fight).IsEmpty();
  if (isKnown) {
    Text own = NameOf(game, fight->one).Replace("[", "［");
    Announce(game, channel,
             Str("[url=FightingBack#", RecordOf(*fight), "]", own, " 対 ", NameOf(game, fight->other),
                 "：[5aff7d]対戦を見る[-][/url]"));
  }
  Raise::handleConquerShareVideo(game.Client(),
                                 isKnown ? EConquerErrorCode_OK : EConquerErrorCode_NoFightHistory);
});

// --- As time goes by.

During tick(Moment::Tick, [](Game& game) {
  auto told = game.Of<Told>();
  double now = std::floor(game.Now() / minute);
  if (now == std::exchange(told->minute, now) || !told->hasAsked) return;
  Current(game);
  Stand is = StandOf(game), before = std::exchange(told->stand, is);
  auto stage = static_cast<std::uint8_t>(is.stage), round = static_cast<std::uint8_t>(is.round);
  Ref<TournamentFight> own = BattleNow(game);
  int battle = own ? own->id : 0;
  if (is.stage != before.stage) {
    Raise::handleConquerEndStage(game.Client(), static_cast<std::uint8_t>(before.stage));
    Raise::handleConquerBeginStage(game.Client(), stage);
  }
  if (!is.round) return;
  if (is.round != before.round) Raise::handleConquerBeginRound(game.Client(), stage, round, battle);
  if (is.round == before.round && is.status == before.status) return;
  if (is.status == EConquerBattleStatus_Battling) Raise::handleConquerStartBattle(game.Client(), battle);
  if (is.status == EConquerBattleStatus_Over)
    Raise::handleConquerEndRound(game.Client(), stage, round, battle);
});

}  // namespace

// --- What the client asks.

Address getConquerConf() {
  return Conf().Shown();
}

int getPvpFieldCardsReplay(int local_client_id, int, Slots<Address, 8> src_cards,
                           Slots<Address, 8> tar_cards) {
  return Ask(local_client_id, [&](Game& game) {
    static std::array<Place, 2 * heroesOfPeak> places;  // read at once
    Ref<TournamentFight> fight = Shown(game);
    if (!fight) return 0;
    auto show = [&](const List<Ref<EnteredHero>>& heroes, Slots<Address, 8> cards, int first) {
      for (int i = 0; i < heroes.Count(); ++i) {
        cards[i] = places[first + i].Show(DisplayOf(FighterOf(*heroes[i])));
      }
    };
    show(fight->heroes, src_cards, 0);
    show(fight->rivals, tar_cards, heroesOfPeak);
    return 1;
  });
}

Address getPvpPlayersReplay(int local_client_id, int side) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    static std::array<Place, 2> places;
    Ref<TournamentFight> fight = Shown(game);
    if (!fight || side < 0 || side > 1) return 0;
    auto player = New<SGamePlayer>();
    player->playerName_ = NameOf(game, side ? fight->other : fight->one);
    return places[side].Show(player);
  });
}
