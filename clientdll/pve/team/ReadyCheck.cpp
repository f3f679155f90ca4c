/*
 * Takes a full team from the question whether all are ready to the beginning of a dungeon. The
 * question is put by the player's command if he leads, or by WaitForLeader if another does. The
 * answers gather in a map until there are enough for the whole team; a refusal, or the player's
 * silence, ends the round. Then a short search runs out and BeginDungeon gets the opponents. The
 * clocks move only when the team's life calls IsSettingOut or WaitForLeader, and the state is
 * shared by all functions here, so a new team has to begin with ForgetReadyCheck.
 */
#include "clientdll/pve/team/ReadyCheck.h"

#include <map>

#include "abi/CompetitionEnums.h"
#include "abi/TeamResults.h"
#include "clientdll/Commands.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/pve/dungeon/Dungeons.h"
#include "clientdll/pve/team/Teams.h"
#include "clientdll/pvp/liveduels/LiveDuels.h"
#include "clientdll/raise/Dungeon.h"
#include "clientdll/raise/Team.h"

using namespace GameClient;

namespace {

enum Stage { Idle, Asking, Matching };

constexpr double secondsOfSearch = 5, secondsToAnswer = 30;
// The first three count steps of the team, not seconds as the line above does; the last is a
// number of refusals.
constexpr int untilFirstAsked = 5, untilNextAsked = 30, patience = 60, mostRefusals = 2;

struct ReadyCheck : Shared {
  Stage stage = Idle;
  // In seconds; set on entering Asking or Matching, and without meaning while Idle.
  double untilNext = 0;              // of the stage
  int untilAsked = untilFirstAsked;  // steps until a leader asks the player
  std::map<std::int64_t, TeamReady::Answer> ready;
  int refusals = 0;  // of the player; no leader bears many
};

void TellReady(Game& game) {
  auto all = DescribeMembers(game);
  Raise::handleTeamReadyUpdate(game.Client(), static_cast<int>(all.size()), all);
}

void TellDungeon(Game& game, int message, int result = 0, std::int64_t about = 0, std::int64_t who = 0) {
  Raise::handleDungeonMsg(game.Client(), message, result, about, who, 0, 0);
}

// Whoever still waits for answers, or is asked, hears that nobody has answered any more.
void Stop(Game& game) {
  auto check = game.Of<ReadyCheck>();
  Stage stage = std::exchange(check->stage, Idle);
  // Cleared before the client is told, because the members' records take their answers from this
  // map.
  check->ready.clear();
  if (stage == Asking) TellReady(game);
}

void Ask(Game& game, std::int64_t leader) {
  auto check = game.Of<ReadyCheck>();
  check->stage = Asking;
  // Replaces the answers of an earlier round; who asks counts as ready.
  check->ready = {{leader, TeamReady::Yes}};
  check->untilNext = secondsToAnswer;
  auto all = DescribeMembers(game);
  Raise::handleTeamShowReadyCheck(game.Client(), static_cast<int>(all.size()), all);
}

void Decline(Game& game, std::int64_t who) {
  auto check = game.Of<ReadyCheck>();
  // Set whoever refused, so another leader waits 60 steps before he asks again.
  check->untilAsked = patience;
  Stop(game);
  // The count goes up only if the player himself refused in another's team. At the first refusal 1
  // is less than 2 and he stays; at the second he loses his place. Letting the time run out counts
  // too, as WaitForAnswers then answers No for him.
  if (who != OwnId(game) || Leads(game) || ++check->refusals < mostRefusals) return;
  game.Of<Team>()->id = 0;
  Raise::handleTeamKicked(game.Client(), TeamResult::Done);
}

void Answer(Game& game, std::int64_t who, TeamReady::Answer answer) {
  auto check = game.Of<ReadyCheck>();
  if (check->stage != Asking) return;
  check->ready[who] = answer;
  TellReady(game);
  if (answer == TeamReady::No) return Decline(game, who);
  // The map has one entry for each member, so a repeated answer doesn't count twice. A No has left
  // above, so a full map means that all agreed.
  if (check->ready.size() < membersOfTeam) return;
  check->stage = Matching;
  check->untilNext = secondsOfSearch;
  TellDungeon(game, EGCDungeonMsg_MatchWaiting);
}

Verb readyCheck("team_init_readyCheck", [](Game& game, Words&) {
  auto team = game.Of<Team>();
  auto result = !Leads(game)                            ? TeamResult::NotFound
                : game.Of<ReadyCheck>()->stage != Idle  ? TeamResult::Busy
                : !team->scene                          ? TeamResult::NoGoal
                : team->members.Count() < membersOfTeam ? TeamResult::TooFew
                                                        : TeamResult::Done;
  Raise::handleTeamInitReadyCheckRsp(game.Client(), result, OwnId(game));
  if (result == TeamResult::Done) Ask(game, OwnId(game));
});
Verb setReady("team_setReadyFlag", [](Game& game, Words& words) {
  Answer(game, OwnId(game), words.Int() == TeamReady::Yes ? TeamReady::Yes : TeamReady::No);
});

Verb cancel("dungeon_cancel_match", [](Game& game, Words& words) {
  int team = words.Int();
  // Once the search is over the stage is Idle again, and the call comes too late.
  bool may = Leads(game) && game.Of<ReadyCheck>()->stage == Matching;
  if (may) Stop(game);
  TellDungeon(game, EGCDungeonMsg_CancelMatchRsp, may ? DungeonResult::Done : DungeonResult::TooLate, team);
});

// One of the others answers, or the player's time runs out.
void WaitForAnswers(Game& game) {
  auto check = game.Of<ReadyCheck>();
  for (std::int64_t member : game.Of<Team>()->members) {
    // One member answers per step, and the step ends with that. The player's 30 seconds don't run
    // meanwhile: with three others still to answer, they start with the fourth step.
    if (member != OwnId(game) && !check->ready.contains(member)) return Answer(game, member, TeamReady::Yes);
  }
  if ((check->untilNext -= secondsOfTeamStep) <= 0) Answer(game, OwnId(game), TeamReady::No);
}

void Search(Game& game) {
  auto check = game.Of<ReadyCheck>();
  if ((check->untilNext -= secondsOfTeamStep) > 0) return;
  // Puts the stage back to Idle before the dungeon begins, or the next step would still find a
  // search under way.
  Stop(game);
  check->untilAsked = untilNextAsked;
  BeginDungeon(game, FindOpponents(game));
}

bool IsBusy(Game& game) {
  return IsFighting(game) || IsLiningUp(game);
}

}  // namespace

int AnswerOf(Game& game, std::int64_t member) {
  auto& ready = game.Of<ReadyCheck>()->ready;
  auto answer = ready.find(member);
  return answer == ready.end() ? TeamReady::NotYet : answer->second;
}

// Nobody is asked in a battle, nor on the way into it or out of it.
void WaitForLeader(Game& game) {
  int& left = game.Of<ReadyCheck>()->untilAsked;
  if (IsBusy(game)) {
    // Leaves at least 5 steps after a battle: 2 left become 5, while 40 stay 40. This also renews
    // a count that had run out when a battle broke off the question.
    left = std::max(left, untilFirstAsked);
  } else if (--left <= 0) {
    Ask(game, game.Of<Team>()->leader);
  }
}

// Who is busy can't answer. Once the search has begun the team sets out, but nobody is called away from a
// battle.
bool IsSettingOut(Game& game) {
  Stage stage = game.Of<ReadyCheck>()->stage;
  if (stage == Idle) return false;
  if (stage == Asking) {
    // Being called away by a battle just stops the question and isn't counted as a refusal.
    IsBusy(game) ? Stop(game) : WaitForAnswers(game);
  } else if (!IsFighting(game)) {
    Search(game);
  }
  return true;
}

void CallOff(Game& game, std::int64_t who) {
  // Looked at before Stop, which sets the stage to Idle. In the Asking stage Stop itself tells the
  // client.
  if (game.Of<ReadyCheck>()->stage == Matching)
    TellDungeon(game, EGCDungeonMsg_CancelMatchReason, 0, ownTeam, who);
  Stop(game);
}

// Tells the client nothing, unlike Stop, since MakeTeam calls it while the new team is still being
// set up. The refusals start anew with the new leader.
void ForgetReadyCheck(Game& game) {
  auto check = game.Of<ReadyCheck>();
  check->stage = Idle;
  check->ready.clear();
  check->refusals = 0;
}
