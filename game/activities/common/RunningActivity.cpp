#include "game/activities/common/RunningActivity.h"

#include "abi/ActivityRecords.h"
#include "game/activities/WelfareSysManager.h"

Ref<ActivityInfo> RunningActivity(GameClient::ActivityType type) {
  auto listed = WelfareSysManager::getInstance()->activitySortMap;
  if (!listed) return nullptr;
  for (auto [id, activity] : listed) {
    if (activity->activity_type == type) return activity;
  }
  return nullptr;
}
