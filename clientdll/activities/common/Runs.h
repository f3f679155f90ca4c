// What a feature keeps for one run of an activity. With each new run it begins anew, and `end` settles what the
// last one still owes:
//
//   Ref<LotLog> Log(Game& game) { return LogOf<LotLog>(game, ActivityType_PrayLots, &RewardPlace); }
//
// The record has a field `run`, and `end` if it wants to know when the run is over. Whoever owes something asks
// for it with each new day, so that nobody waits for it until the next run.
#pragma once

#include "clientdll/Game.h"
#include "clientdll/activities/common/Calendar.h"

template <class Log>
Ref<Log> LogOf(Game& game, GameClient::ActivityType activity,
               void (*end)(Game& game, const Log& last) = nullptr) {
  auto log = game.Of<Log>();
  Run run = RunOf(game, activity);
  if (log->run == run.begin) return log;
  Ref<Log> last = CopyRecord(log);
  CopyFields(*New<Log>(), *log);
  log->run = run.begin;
  if constexpr (requires { log->end; }) log->end = run.end;
  if (last->run && end) end(game, *last);
  return log;
}
