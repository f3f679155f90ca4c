#include "game/activities/goals/SpurtRewardManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"

using namespace GameClient;

namespace {

const WelfareTab tab({ActivityType_Spurt}, &SpurtRewardManager::GetInstance);

}  // namespace

Ref<SpurtRewardManager> SpurtRewardManager::GetInstance() {
  return TheOne<SpurtRewardManager>();
}

SpurtRewardManager::SpurtRewardManager()
    : GoalPage(ActivityType_Spurt, 0, {3375, 3376}, "WelfareSys/SpurtReward/SpurtRewardPanel",
               "WelfareSys/SpurtReward/SpurtRewardItem") {
  On(ServerEvents::handleSpurtInfo, &SpurtRewardManager::HandleInfo);
  On(ServerEvents::freshItemsComplete, &SpurtRewardManager::HandleItemsRefresh);
  On(ServerEvents::handleSpurtRewardRet, &SpurtRewardManager::HandleItemOperate);
  AskState();
}

void SpurtRewardManager::AskState() {
  VornCore::HandleGMCmd("requestSpurtInfo");
}

List<GoalPage::Row> SpurtRewardManager::Rows() {
  auto rows = List<Row>::New();
  for (int id : getSpurtGiftDataIds()) {
    auto data = getSpurtGiftData(id);
    if (!data) continue;
    Row row{data->guid_, data->desc_, data->getRewards()};
    if (auto entry = GetActivityData(row.id)) row.progress = Str(entry->cur_, "/", entry->total_);
    rows.Add(row);
  }
  return rows;
}
void SpurtRewardManager::CSGetAward(int id) {
  VornCore::HandleGMCmd(Str("getRewardByIndex ", id));
}
