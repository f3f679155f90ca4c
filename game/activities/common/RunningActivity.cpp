#include "game/activities/common/RunningActivity.h"

#include "abi/ActivityRecords.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"

Ref<ActivityInfo> RunningActivity(GameClient::ActivityType type) {
  auto listed = WelfareSysManager::getInstance()->activitySortMap;
  if (!listed) return nullptr;
  for (auto [id, activity] : listed) {
    if (activity->activity_type == type) return activity;
  }
  return nullptr;
}

bool IsNew(GameClient::ActivityType type) {
  auto row = WelfareSysManager::getInstance()->GetActivityIndexDataByActivityType(type);
  return row && !row->corner_mark_.IsEmpty() && !PreserveSetting::GetInstance()->GetActivityNewMark(type);
}

void MarkAsSeen(GameClient::ActivityType type) {
  auto settings = PreserveSetting::GetInstance();
  if (settings->GetActivityNewMark(type)) return;
  settings->SetActivityNewMark(type);
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::LobbyRefreshNewMark, Value()));
}
