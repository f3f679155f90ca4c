/*
 * Works out when activities are held and which phase a system is in, from two tables whose rows
 * repeat by cycle or count from a player's own first day. A row becomes a run around a given time,
 * the runs of one id are narrowed to the present or next one, and a last check compares that run
 * with the clock and the player's level. A run that is returned may therefore still lie ahead, and
 * whoever needs the present must ask IsHeld or PhaseOf. Nothing is stored, so each answer follows
 * the game's clock.
 */
#include "clientdll/activities/common/Calendar.h"

#include <algorithm>
#include <cmath>

#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/returning/Returning.h"
#include "engine/base/DateTime.h"

ENUM(Cycle, int, Always, Week, Fortnight, Newcomer, Return)

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/common/Calendar.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/common/Calendar.inc"

using namespace GameClient;

namespace {

constexpr double secondsOfHour = 3600, hoursOfDay = 24, secondsOfDay = 86400;
constexpr int firstMonday = 10959;  // 2000-01-03
constexpr int forever = 36500;      // days

Table<CalendarRow> calendar("calendar", {"id", "from"}, {NamesIn<Cycle>("cycle")});
Table<CalendarRow> weekdays("weekdays", {"id", "from"}, {NamesIn<Cycle>("cycle"), NamesIn<Phase>("phase")});

int LengthOf(Cycle cycle) {
  return cycle == Cycle::Week ? 7 : cycle == Cycle::Fortnight ? 14 : 0;
}

// The row's run that is on at that time, or its next. What begins in one cycle may end in the following one.
Run RunOf(Game& game, const CalendarRow& row, double time) {
  int length = LengthOf(row.cycle), day = game.DayOf(time);
  // The day on which the player's day count was 1. Newcomer and Always rows count from it.
  int first = game.Today() - game.Day() + 1;
  if (row.cycle == Cycle::Return) first = DayOfReturn(game);
  // Without a return there is no run. NextOf takes the empty one as over, so any real run replaces
  // it.
  if (!first) return {};
  // Begins one cycle early, so that a run reaching over from the last cycle is found; the loop
  // below then moves on to the first that isn't over. For day 10970 and a week, 11 % 7 is 4, so
  // the present week began on 10966 and the search starts at 10959.
  if (length) first = day - (day - firstMonday) % length - length;
  auto at = [&](double days) {
    days = std::fmin(std::fmax(days, 0), forever);  // as far as an update's damaged table may lead
    double whole = std::floor(days);
    // The fraction is the time of day, rounded to whole hours: 1.5 is noon of the second day, and
    // 0.33 is 8 o'clock.
    return MidnightOf(game, first + static_cast<int>(whole)) +
           std::round((days - whole) * hoursOfDay) * secondsOfHour;
  };
  double end = row.cycle == Cycle::Always ? forever : row.to;
  while (length && at(end) <= time) first += length;
  return {at(row.from), at(end), row.phase, row.about, row.level};
}

Run NextOf(Game& game, Table<CalendarRow>& table, int id, double time) {
  Run next;
  for (const Ref<CalendarRow>& row : table.GetAll()) {
    if (row->id != id) continue;
    Run run = RunOf(game, *row, time);
    bool isOver = next.end <= time;
    // A run that is over gives way to whatever comes next in the table; otherwise only an
    // unfinished one that begins earlier replaces it.
    if (isOver || (run.end > time && run.begin < next.begin)) next = run;
  }
  return next;
}

bool IsOn(Game& game, const Run& run, double time) {
  // The end itself no longer belongs to the run. For a player below the row's level it isn't on at
  // all.
  return run.begin <= time && time < run.end && run.level <= game.Player()->player_level_;
}

}  // namespace

double MidnightOf(Game& game, int day) {
  // The offset from UTC may differ between now and that day, so today's offset gives a first
  // guess, and the offset at that guess gives the midnight.
  double local = day * secondsOfDay, midnight = local - game.SecondsAhead(local - game.SecondsAhead());
  // Where clocks are set forward at midnight, there is none: the day begins at one.
  return game.DayOf(midnight) < day ? local - game.SecondsAhead(midnight) : midnight;
}

int ThisMonth(Game& game) {
  constexpr int months = 12;
  DateTime today = DateTime::FromUnix(game.Now() + game.SecondsAhead());
  // Numbers months without a gap over the turn of the year, so neighbouring months differ by 1.
  return today.Year() * months + today.Month();
}

Run RunOf(Game& game, ActivityType activity) {
  return NextOf(game, calendar, activity, game.Now());
}
Run RunOf(Game& game, ELimitSystemType system) {
  return NextOf(game, weekdays, system, game.Now());
}

bool IsSameRun(double one, double other, double length) {
  // Beginnings may shift by an hour when clocks change, so they needn't be equal. The limit is a
  // day, or half the length for short cycles, so that neighbouring runs aren't taken for one.
  return std::abs(one - other) < std::min(length / 2, secondsOfDay);
}

bool IsHeld(Game& game, ActivityType activity) {
  return WasHeld(game, activity, game.Now());
}
bool WasHeld(Game& game, ActivityType activity, double time) {
  // Only the time is that of the past: the level checked is the player's present one.
  return IsOn(game, NextOf(game, calendar, activity, time), time);
}
Text NameOf(ActivityType activity) {
  Ref<CalendarRow> row = calendar.GetAll().Find([=](const auto& row) { return row->id == activity; });
  return row ? row->name : Text("");
}
std::vector<Text> HeldToday(Game& game) {
  std::vector<Text> names;
  for (const Ref<CalendarRow>& row : calendar.GetAll()) {
    // Only weekly and fortnightly rows have a length, so what is always on or counts from a
    // player's own day isn't named.
    if (LengthOf(row->cycle) && IsOn(game, RunOf(game, *row, game.Now()), game.Now()))
      names.push_back(row->name);
  }
  return names;
}
Phase PhaseOf(Game& game, ELimitSystemType system) {
  Run run = RunOf(game, system);
  return IsOn(game, run, game.Now()) ? run.phase : Phase::Closed;
}
std::vector<Date> Dates(Game& game) {
  std::vector<Date> dates;
  auto add = [&](const CalendarRow& row, const Text& name) {
    if (!LengthOf(row.cycle)) return;
    Run run = RunOf(game, row, game.Now());
    // Several rows may share a name; the list keeps one entry for each, with the run that begins
    // first.
    auto known = std::ranges::find(dates, name, &Date::name);
    if (known == dates.end()) {
      dates.push_back({name, run});
    } else if (run.begin < known->run.begin) {
      known->run = run;
    }
  };
  for (const Ref<CalendarRow>& row : calendar.GetAll()) add(*row, row->name);
  for (const Ref<CalendarRow>& row : weekdays.GetAll()) {
    if (row->phase == Phase::Battle) add(*row, systems.Get(row->id)->system_name_);
  }
  return dates;
}
