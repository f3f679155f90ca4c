/*
 * Answers questions about activities from the list that WelfareSysManager holds. RunningActivity
 * finds the entry of a type, and the run, the time left and the closing of a screen are derived
 * from it. IsNew and MarkAsSeen have to use the same pair of screen name and run, or a visit
 * wouldn't clear the mark.
 */
#include "game/activities/common/RunningActivity.h"

#include "abi/ActivityRecords.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/ShownWhile.h"

namespace {

Text ScreenOf(GameClient::ActivityType type) {
  return Str("activity ", ToInt(type));
}

}  // namespace

// The first entry of the type wins. A list that isn't there yet counts as nothing running, so
// callers have to expect null in both cases.
Ref<ActivityInfo> RunningActivity(GameClient::ActivityType type) {
  auto listed = WelfareSysManager::GetInstance()->activitySortMap;
  if (!listed) return nullptr;
  for (auto [id, activity] : listed) {
    if (activity->activity_type == type) return activity;
  }
  return nullptr;
}

// Runs are told apart by the day on which they begin, and "" stands for none.
Text RunOf(GameClient::ActivityType type) {
  auto activity = RunningActivity(type);
  return activity ? Seen::DayOf(activity->activity_begin_time) : "";
}

// Full hours are rounded down and minutes up: 5 hours 59 minutes give 5 hours, 3599 seconds give
// 60 minutes, and the last half minute still gives 1. Exactly six hours already count as soon.
Text TimeLeft(GameClient::ActivityType type) {
  constexpr int minute = 60, hour = 60 * minute, soon = 6 * hour;
  auto activity = RunningActivity(type);
  double left = activity ? static_cast<double>(activity->activity_end_time) - GameClient::getDateSec() : 0;
  if (left <= 0 || left > soon) return "";
  int seconds = static_cast<int>(left);
  // "{0} hours left (on a button of the town)", "{0} minutes left"
  return seconds >= hour ? Lang(10621, {seconds / hour}) : Lang(10622, {seconds / minute + 1});
}

bool IsNew(GameClient::ActivityType type) {
  auto row = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(type);
  return row && !row->corner_mark_.IsEmpty() && !Seen::Has(ScreenOf(type), RunOf(type));
}

void MarkAsSeen(GameClient::ActivityType type) {
  Seen::Note(ScreenOf(type), RunOf(type));
}

// A screen that is opened while the activity isn't listed stays open: the condition would be false
// from the start and would close it at once. isHeld looks the activity up anew at each call, so it
// notices when the entry goes.
void CloseWith(GameClient::ActivityType type, const Ref<GameObject>& screen, const Callback<>& close) {
  constexpr int isOver = 3283;
  auto isHeld = [type] { return static_cast<bool>(RunningActivity(type)); };
  if (isHeld()) CloseUnless(screen, isHeld, isOver, close);
}
