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

void MarkAsSeen(GameClient::ActivityType type) {
  auto settings = PreserveSetting::GetInstance();
  if (settings->GetActivityNewMark(type)) return;
  settings->SetActivityNewMark(type);
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::LobbyRefreshNewMark, Value()));
}
