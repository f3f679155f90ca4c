// The cross-server tournament: ten rounds between one hero each, until somebody has lost three times, then
// the best eight with three heroes each. It goes on by the clock, whether the player is there or not.
//
// Tournament.cpp knows when each round is, who meets whom, and what comes of it. LineUps.cpp has the heroes
// whom everybody sends, Battles.cpp lets them fight and shows it again. Standings.cpp tells the client of it
// all, Bets.cpp takes bets, and Badges.cpp what the battles have brought.
//
//   Ref<Tournament> tournament = TournamentNow(game);
//   if (StandOf(game).stage != EConquerStage_Join) ...
#pragma once

#include <vector>

#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/DuelResults.h"
#include "clientdll/Game.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/NativeHeap.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pvp/tournament/Tournament.inc"

constexpr std::int64_t thePlayer = 0, nobody = -1;  // among those who take part
constexpr int lastOfElimination = 10, lastRound = EConquerPeakRound_Final;
constexpr int mostHeroes = mostTournamentHeroes, heroesOfPeak = 3, best = 8;
constexpr int badge = 30971;
constexpr double minute = 60;
constexpr int stakes[] = {10'000, 50'000};  // coins, by the kind of bet

// --- Its course.

struct Stand {
  EConquerStage stage = EConquerStage_Idle;
  int round = 0;
  EConquerBattleStatus status = EConquerBattleStatus_Prepare;
};

Ref<Tournament> TournamentNow(Game& game);  // with all that was fought by now
Stand StandOf(Game& game);
EConquerStage StageOf(int round);
std::int64_t SecondsToFights(Game& game);  // of the next round; 0 while one is fought, and after the last
std::int64_t SecondsToLineUp(Game& game);  // in which the player can still change it
int SignedUp(Game& game, const Tournament& tournament);

Ref<Entrant> EntrantOf(const Tournament& tournament, std::int64_t id);
int PlaceOf(const Tournament& tournament, std::int64_t id);  // 0 for who didn't take part
std::int64_t WinnerOf(const TournamentFight& fight);
Text NameOfEntrant(Game& game, std::int64_t id);
Profile ProfileOfEntrant(Game& game, std::int64_t id);  // with the level and power of that time

// --- Line-ups.

int FirstHeroOf(int round);  // its place in the line-up
List<Ref<EnteredHero>> HeroesFor(Game& game, std::int64_t id, int round);
Ref<SConquerCardInfo> Describe(const EnteredHero& hero, std::uint8_t status);
std::uint8_t StatusOf(bool isFought, bool isWon);

// --- Battles.

bool Decide(const TournamentFight& fight);  // whether the first one wins
Ref<TournamentFight> TournamentFightOf(Game& game, int id);
Text RecordOf(const TournamentFight& fight);  // by which it can be seen again; "" where nobody fought
List<Ref<GameClient::PlayerReward>> TakeReward(TournamentFight& fight);  // the player's, once

// --- What the client sees.

Ref<SConquerBattleList> BattlesOf(Game& game, NativeHeap& memory);
Ref<SConquerorInfo> DescribeEntrant(Game& game, std::int64_t id);  // an empty one for nobody
