// How the tournament stands, as the client asks for it and hears of it: the player's battles, the final, the
// ranking, and the log of a round.
#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/DuelResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/pvp/tournament/Tournament.h"
#include "clientdll/raise/Conquer.h"
#include "clientdll/social/players/Profile.h"

using namespace GameClient;

namespace {

constexpr int linesOfPage = linesOfTournamentLog;
constexpr std::size_t ranked = 50;

// Writes at most heroesOfPeak cards, all with the outcome of their side. The address belongs to
// memory, which must last until the client has been called.
Address Unit(const List<Ref<EnteredHero>>& heroes, std::uint8_t status, NativeHeap& memory) {
  return memory.Place<SConquerBattleUnit>([&](SConquerBattleUnit& unit) {
    unit.status_ = status;
    for (int i = 0; i < std::min(heroes.Count(), heroesOfPeak); ++i)
      unit.cards_[i] = KeepNative(Describe(*heroes[i], status), memory);
  });
}

// Works for a battle still to come as well: the outcome is then the default one and the record is
// empty.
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
    // A battle that was fought shows who was sent then. One still to come shows who would be sent
    // now, so a changed line-up is seen at once. Nobody has no heroes to look up.
    return fight.isFought || id == nobody ? sent : HeroesFor(game, id, fight.round);
  };
  return memory.Place<SConquerBattleInfo>([&](SConquerBattleInfo& info) {
    info.base_info_ = memory.Place<SConquerorBattleBaseInfo>([&](SConquerorBattleBaseInfo& base) {
      base.id_ = fight.id;
      base.stage_ = StageOf(fight.round);
      base.round_ = static_cast<std::uint8_t>(fight.round);
      // Just the battle of the present round can still be going on; those of earlier rounds are
      // over.
      base.status_ = isNow ? stand.status : EConquerBattleStatus_Over;
    });
    info.conqueror1_ = KeepNative(DescribeEntrant(game, fight.one), memory);
    info.conqueror2_ = KeepNative(DescribeEntrant(game, fight.other), memory);
    info.unit1_ = Unit(lineUp(fight.one, fight.heroes), StatusOf(fight.isFought, fight.isWon), memory);
    // The other side has won when the first has not. StatusOf ignores this until the battle is
    // fought.
    info.unit2_ = Unit(lineUp(fight.other, fight.rivals), StatusOf(fight.isFought, !fight.isWon), memory);
    info.result_ = KeepNative(ResultOf(fight), memory);
  });
}

}  // namespace

Ref<SConquerorInfo> DescribeEntrant(Game& game, std::int64_t id) {
  // An empty opponent has no profile to ask for, but the client still gets a record, with an empty
  // name.
  if (id != nobody) return Describe<SConquerorInfo>(ProfileOfEntrant(game, id));
  auto info = New<SConquerorInfo>();
  info->playerName_ = "";
  return info;
}

Ref<SConquerBattleList> BattlesOf(Game& game, NativeHeap& memory) {
  auto tournament = game.Of<Tournament>();
  auto list = New<SConquerBattleList>();
  std::size_t count = 0;
  for (const Ref<TournamentFight>& fight : tournament->fights) {
    // Looking at the first side is enough, because Pair puts the player there. He has at most one
    // battle a round.
    if (fight->one == thePlayer) list->batt_list_[count++] = Describe(game, *fight, memory);
  }
  list->prepare_time_ = SecondsToFights(game);
  list->embattle_time_ = SecondsToLineUp(game);
  return list;
}

namespace {

// Empty if the player is not in the round that was drawn last, for example after dropping out.
Ref<TournamentFight> BattleNow(Game& game) {
  auto tournament = game.Of<Tournament>();
  return tournament->fights.Find([&](const Ref<TournamentFight>& fight) {
    return fight->round == tournament->drawn && fight->one == thePlayer;
  });
}

// The way back from thePlayer to the id by which the client knows the account.
std::int64_t IdOf(Game& game, std::int64_t id) {
  return id == thePlayer ? getPlayerDBId(game.Client()) : id;
}

Ref<SConquerPeakInfo> PeakOf(Game& game, NativeHeap& memory) {
  auto tournament = game.Of<Tournament>();
  // Without the last eight there is no diagram, and TellPeak turns the missing record into an
  // answer of its own.
  if (!tournament->eight.Count()) return nullptr;
  auto peak = New<SConquerPeakInfo>();
  for (int i = 0; i < best; ++i)
    peak->conquerors_[i] = KeepNative(DescribeEntrant(game, tournament->eight[i]), memory);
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
  // An empty record stands here until the final has been drawn and its pair takes the place.
  peak->clasli_final_ = memory.Place<SConquerPeakClasliInfo>([](SConquerPeakClasliInfo&) {});
  for (const Ref<TournamentFight>& fight : tournament->fights) {
    // The battles are in the order of their drawing, so the winners of the first two
    // quarter-finals meet in the first half-final.
    if (fight->round == EConquerPeakRound_4) peak->clasli_4_[quarter++] = pair(*fight);
    if (fight->round == EConquerPeakRound_2) peak->clasli_2_[half++] = pair(*fight);
    if (fight->round != EConquerPeakRound_Final) continue;
    peak->clasli_final_ = pair(*fight);
    peak->top1_ = fight->isFought ? IdOf(game, WinnerOf(*fight)) : 0;
  }
  // Once a round is over, the diagram shows who comes into the next one.
  int round = tournament->drawn ? tournament->drawn : lastRound;
  if (StandOf(game).status == EConquerBattleStatus_Over && tournament->drawn) ++round;
  // After the final there is no next round, so the number stays at the last one.
  peak->round_ = EConquerRound(std::min(round, lastRound));
  return peak;
}

Ref<SconquerRankList> RankOf(Game& game, const Entrant& entrant, int place) {
  auto row = Describe<SconquerRankList>(ProfileOfEntrant(game, entrant.id));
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
  // Needs at least three entrants, in the order in which Rank left them; the first in the list has
  // place 1.
  for (int i = 0; i < honoured; ++i)
    top->top3_[i] = KeepNative(RankOf(game, *tournament->entrants[i], i + 1), memory);
  return top;
}

// What the client knows; who has never asked about the tournament hears nothing of it.
struct Told : Shared {
  // Set when the client asks for conquerSyncInfo, and until then tick sends nothing.
  bool hasAsked = false;
  // What the client was last told. The tick compares it with the present state to find out what to
  // announce.
  Stand stand;
  double minute = 0;  // in which that was so
};

void TellAll(Game& game) {
  Ref<Tournament> tournament = TournamentNow(game);
  // Remembered here too, so that the next tick doesn't announce as news what this message already
  // says.
  Stand stand = game.Of<Told>()->stand = StandOf(game);
  NativeHeap memory;
  auto info = New<SConquerInfo>();
  // Changes with each draw and each tournament. As tournaments are two weeks apart and the rounds
  // are few, two states don't share a number.
  info->token_ = static_cast<std::int64_t>(tournament->begin) + tournament->drawn;
  info->stage_ = static_cast<std::uint8_t>(stand.stage);
  info->peak_info_ = KeepNative(PeakOf(game, memory), memory);
  info->my_retrospect_ = KeepNative(BattlesOf(game, memory), memory);
  info->joined_ = tournament->isJoined;
  info->conqueror_count_ = SignedUp(game, *tournament);
  info->round_ = static_cast<std::uint8_t>(stand.round);
  Raise::handleConquerSyncInfo(game.Client(), info, TopOf(game, memory), PlaceOf(*tournament, thePlayer));
}

Verb syncInfo("conquerSyncInfo", [](Game& game, Words&) {
  game.Of<Told>()->hasAsked = true;
  TellAll(game);
});

Verb syncBattles("conquerSyncBattleInfo", [](Game& game, Words& words) {
  int id = words.Int();
  // Called for its effect: battles that are due get fought before they are described.
  TournamentNow(game);
  NativeHeap memory;
  Raise::handleConquerSyncBattleInfo(game.Client(), EConquerErrorCode_OK, id, BattlesOf(game, memory));
});

Verb syncResult("conquerSyncBattleResult", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<TournamentFight> fight = TournamentFightOf(game, id);
  if (!fight) {
    return Raise::handleConquerSyncBattleResult(game.Client(), EConquerErrorCode_NoBattle, id, nullptr);
  }
  Raise::handleConquerSyncBattleResult(game.Client(), EConquerErrorCode_OK, id, ResultOf(*fight));
});

void TellPeak(Game& game) {
  TournamentNow(game);
  NativeHeap memory;
  auto peak = PeakOf(game, memory);
  Raise::handleConquerSyncPeakInfo(game.Client(), peak ? EConquerErrorCode_OK : EConquerErrorCode_NoHistory,
                                   peak);
}
Verb syncPeak("conquerSyncPeakInfo", [](Game& game, Words&) { TellPeak(game); });

Verb rankList("conquerSyncRankList", [](Game& game, Words&) {
  Ref<Tournament> tournament = TournamentNow(game);
  std::vector<Ref<SconquerRankList>> rows;
  for (const Ref<Entrant>& entrant : tournament->entrants) {
    // The entrants are already ranked, so the number of rows so far gives the place. Those after
    // the fiftieth are passed over.
    if (rows.size() < ranked) rows.push_back(RankOf(game, *entrant, static_cast<int>(rows.size()) + 1));
  }
  Ref<Entrant> own = EntrantOf(*tournament, thePlayer);
  // The player gets a row of his own, even far below the ones listed, and none if he is not taking
  // part.
  auto ownRow = own ? RankOf(game, *own, PlaceOf(*tournament, thePlayer)) : nullptr;
  Raise::handleConquerRankList(game.Client(), EConquerErrorCode_OK, static_cast<int>(rows.size()), ownRow,
                               rows);
});

// Of the last round that was fought in this tournament. It is asked for again and again.
Verb log("conquerLogInfo", [](Game& game, Words& words) {
  int first = std::max(words.Int(), 0), count = std::clamp(words.Int(), 0, linesOfPage);
  Ref<Tournament> tournament = TournamentNow(game);
  std::vector<Ref<SConquerLogInfo>> lines;
  // Until a round has been fought, the lines are still those of the last tournament and are not
  // shown.
  int end = tournament->round ? tournament->lines.Count() : 0;
  for (int i = first; i < std::min(end, first + count); ++i) {
    const TournamentLine& line = *tournament->lines[i];
    auto shown = New<SConquerLogInfo>();
    shown->name1_ = NameOfEntrant(game, line.winner);
    shown->name2_ = NameOfEntrant(game, line.loser);
    shown->score_ = line.score;
    lines.push_back(shown);
  }
  // Says which part was really sent: of 20 lines, a request for 10 from 15 on gives 15 to 20. A
  // start beyond the end gives an empty page.
  Raise::handleConquerLogInfo(game.Client(), first, first + static_cast<int>(lines.size()), lines);
}, false);

// --- As time goes by.

During tick(Moment::Tick, [](Game& game) {
  auto told = game.Of<Told>();
  double now = std::floor(game.Now() / minute);
  // Does the rest at most once a minute. The new minute is stored before hasAsked is looked at, so
  // both cases keep the time.
  if (now == std::exchange(told->minute, now) || !told->hasAsked) return;
  // Rounds that have become due are drawn and fought here. StandOf and BattleNow below depend on
  // it.
  TournamentNow(game);
  Stand is = StandOf(game), before = std::exchange(told->stand, is);
  auto stage = static_cast<std::uint8_t>(is.stage), round = static_cast<std::uint8_t>(is.round);
  Ref<TournamentFight> own = BattleNow(game);
  // 0 tells the client that the player has no battle in this round.
  int battle = own ? own->id : 0;
  if (is.stage != before.stage) {
    // The old stage is closed before the new one opens, and both before the round is announced.
    Raise::handleConquerEndStage(game.Client(), static_cast<std::uint8_t>(before.stage));
    Raise::handleConquerBeginStage(game.Client(), stage);
  }
  if (!is.round && is.stage != before.stage) TellAll(game);  // another one has begun, or this one is over
  // There is no round while people sign up or after the tournament, so nothing below applies.
  if (!is.round) return;
  if (is.round != before.round) Raise::handleConquerBeginRound(game.Client(), stage, round, battle);
  // From here on the client hears of a change once, not every minute while it lasts.
  if (is.round == before.round && is.status == before.status) return;
  if (is.status == EConquerBattleStatus_Battling && battle)
    Raise::handleConquerStartBattle(game.Client(), battle);
  // The battles are decided when the fighting begins, so the diagram sent now already has the
  // winners.
  if (is.status == EConquerBattleStatus_Battling && is.stage == EConquerStage_Peak) TellPeak(game);
  if (is.status == EConquerBattleStatus_Over)
    Raise::handleConquerEndRound(game.Client(), stage, round, battle);
});

}  // namespace
