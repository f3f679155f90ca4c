/*
 * Puts a marker for today on a picture of two weeks, worked out from the server's clock. Opened
 * goes by a flag in the activity's index row, while HaveReward goes by a note that Enter leaves
 * behind, so the page calls for attention just until it is entered.
 */
#include "game/activities/hub/ActivityShowSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "engine/base/DateTime.h"
#include "engine/ui/TextureWidget.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"

using namespace GameClient;

namespace {

const WelfareTab showTab({ActivityType_ActivityShow}, &ActivityShowSysManager::GetInstance);

// The picture has a column for each week, and a row for each day.
Vec3 PlaceOfToday() {
  constexpr int week = 7;
  constexpr float weeksApart = 480, daysApart = 70;
  const DateTime firstMonday(2000, 1, 3);
  // The remainder keeps the day within 0 to 13, so the picture comes round every two weeks,
  // counted from that Monday. Day 9 gives column 9 / 7 = 1 and row 9 % 7 = 2, hence x 480 and y
  // -140.
  int day = (server_time() - firstMonday).Days() % (2 * week);
  return {static_cast<float>(day / week) * weeksApart, -static_cast<float>(day % week) * daysApart, 0};
}

}  // namespace

bool ActivityShowSysManager::Opened(ActivityType type) {
  auto row = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(type);
  // A type without an index row counts as closed.
  return row && row->activity_show_ == 1;
}

bool ActivityShowSysManager::HaveReward(ActivityType) {
  return !Seen::Has("ActivityShow");
}
void ActivityShowSysManager::Enter(ActivityType type) {
  WelfarePage::Enter(type);
  Seen::Note("ActivityShow");
}

void ActivityShowSysManager::Draw() {
  VNCommonFunc::GetComponentByName<TextureWidget>(m_root, "Texture_Show")
      ->SetMainTexture(VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Picture>(
          "ActivityShowSys/ActivityShow_1"));
  m_root->Find("Today")->SetLocalPosition(PlaceOfToday());
}
