// The list of activities: what each is called and about, and which are held now.
#include "clientdll/activities/common/ActivityList.h"
#include "abi/ActivityRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

Table<SActivityIndexItem> activities("activities", {"activity_id_"});

}  // namespace

// The first row of the type wins, even where several exist; IdNow is the one that tells them
// apart.
int IdOf(ActivityType type) {
  for (const Ref<SActivityIndexItem>& row : activities.GetAll()) {
    if (row->activity_type_ == type) return row->activity_id_;
  }
  return -1;
}

int IdNow(Game& game, ActivityType type) {
  constexpr double secondsOfFortnight = 14 * 86400;
  auto rows = activities.GetAll().FindAll([=](const auto& row) { return row->activity_type_ == type; });
  if (!rows.Count()) return -1;
  // Counts fortnights up to the run's beginning, not up to now, so the id can't change in the
  // middle of a run. A run that begins at 1209600000 has number 1000, and one that begins 14 days
  // later has 1001.
  return OneOf(rows, static_cast<std::int64_t>(RunOf(game, type).begin / secondsOfFortnight))->activity_id_;
}

void TellActivities(Game& game) {
  std::vector<std::tuple<int, int, std::int64_t, std::int64_t>> held;
  for (const Ref<SActivityIndexItem>& row : activities.GetAll()) {
    auto type = static_cast<ActivityType>(row->activity_type_);
    // Where a type has several rows, only the one chosen for this run passes, so no activity is
    // listed twice under different ids.
    if (!IsHeld(game, type) || row->activity_id_ != IdNow(game, type)) continue;
    Run run = RunOf(game, type);
    held.emplace_back(row->activity_id_, row->activity_type_, static_cast<std::int64_t>(run.begin),
                      static_cast<std::int64_t>(run.end));
  }
  SendMessage(game, MessageCode::ActivityOrder, 0, held);
}

namespace {

During arrive(Moment::Arrival, &TellActivities);
During listStart(Moment::NewProgram, &TellActivities);
Verb requestList("reqActivitSortIndex", [](Game& game, Words&) { TellActivities(game); });

}  // namespace

int getActivityIndexItemSum() {
  return activities.GetAll().Count();
}
// Rows beyond the given length are left out, so the caller should make room for as many as
// getActivityIndexItemSum says.
void getActivityIndexIDs(int* activity_ids, int activity_id_length) {
  int i = 0;
  for (const Ref<SActivityIndexItem>& row : activities.GetAll()) {
    if (i < activity_id_length) activity_ids[i++] = row->activity_id_;
  }
}
Address getActivityIndexItemByActivityID(int activity_id) {
  return activities.At(activity_id);
}
