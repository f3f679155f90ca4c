#include "game/activities/common/RunningActivity.h"

#include "abi/ActivityRecords.h"
#include "engine/scene/Component.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/config/PreserveSetting.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/Suspense.h"

namespace {

class EndsWithActivity : public Component {
 public:
  void OnFrame() override {
    if (m_seen == Changes::Count() || Suspense::IsOn()) return;
    m_seen = Changes::Count();
    if (RunningActivity(type)) return;
    Toast(3283);
    std::exchange(close, {})();
  }
  void DropReferences() override { close.Clear(); }

  GameClient::ActivityType type{};
  Callback<> close;

 private:
  int m_seen = Changes::Count();
};
COMPONENT(EndsWithActivity);

}  // namespace

Ref<ActivityInfo> RunningActivity(GameClient::ActivityType type) {
  auto listed = WelfareSysManager::GetInstance()->activitySortMap;
  if (!listed) return nullptr;
  for (auto [id, activity] : listed) {
    if (activity->activity_type == type) return activity;
  }
  return nullptr;
}

Text TimeLeft(GameClient::ActivityType type) {
  constexpr int minute = 60, hour = 60 * minute, soon = 6 * hour;
  auto activity = RunningActivity(type);
  double left = activity ? static_cast<double>(activity->activity_end_time) - GameClient::getDateSec() : 0;
  if (left <= 0 || left > soon) return "";
  int seconds = static_cast<int>(left);
  return seconds >= hour ? Lang(10621, {seconds / hour}) : Lang(10622, {seconds / minute + 1});
}

bool IsNew(GameClient::ActivityType type) {
  auto row = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(type);
  return row && !row->corner_mark_.IsEmpty() && !PreserveSetting::GetInstance()->GetActivityNewMark(type);
}

void MarkAsSeen(GameClient::ActivityType type) {
  auto settings = PreserveSetting::GetInstance();
  if (settings->GetActivityNewMark(type)) return;
  settings->SetActivityNewMark(type);
  Changes::Tell();
}

void CloseWith(GameClient::ActivityType type, const Ref<GameObject>& screen, const Callback<>& close) {
  if (!RunningActivity(type)) return;
  auto end = screen->Add<EndsWithActivity>();
  end->type = type;
  end->close = close;
}
