// What a feature keeps for one period: a run of an activity, a week, a day. With the next one it begins anew,
// and `end` settles what the last one still owes, by letter:
//
//   const LogOf<LotLog> Log(ActivityType_PrayLots, &RewardPlace);
//   ...
//   int best = Log(game)->best;
//
// All are asked for with each new day, so that nobody waits for it until he looks. The record has a field
// `run`, and `end` if it wants to know when the period is over. What goes on, `end` takes over into the new
// record, which the game has by then.
#pragma once

#include <algorithm>
#include <functional>

#include "clientdll/Game.h"
#include "clientdll/activities/common/Calendar.h"

void AskWithEachDay(std::function<void(Game& game)> settle);

template <class Log, auto begin = &Log::run>
class LogOf {
 public:
  using Period = std::function<Run(Game& game)>;
  using End = std::function<void(Game& game, Log& last)>;

  LogOf(Period period, End end) : m_period(std::move(period)), m_end(std::move(end)) {
    AskWithEachDay([this](Game& game) {
      if ((*game.Of<Log>()).*begin) (*this)(game);
    });
  }
  LogOf(GameClient::ActivityType activity, End end)
      : LogOf([=](Game& game) { return RunOf(game, activity); }, std::move(end)) {}
  LogOf(const LogOf&) = delete;
  LogOf& operator=(const LogOf&) = delete;

  Ref<Log> operator()(Game& game) const {
    auto log = game.Of<Log>();
    Run run = m_period(game);
    if ((*log).*begin == run.begin) return log;
    Ref<Log> last = IsSameRun((*log).*begin, run.begin, run.end - run.begin) ? nullptr : CopyRecord(log);
    if (last) CopyFields(*New<Log>(), *log);
    (*log).*begin = run.begin;
    if constexpr (requires { log->end; }) log->end = run.end;
    if (last && (*last).*begin) m_end(game, *last);
    return log;
  }

 private:
  Period m_period;
  End m_end;
};

// How much of a record's period is over, from 0 to 1.
template <class Log>
double ShareOver(const Game& game, const Log& log) {
  return std::clamp((game.Now() - log.run) / (log.end - log.run), 0.0, 1.0);
}

// For what ends with nothing owed.
constexpr auto owesNothing = [](Game&, const auto&) {};
