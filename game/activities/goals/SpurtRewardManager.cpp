#include "game/activities/goals/SpurtRewardManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

const WelfareTab tab({ActivityType_Spurt}, &SpurtRewardManager::Instance);

}  // namespace

Ref<SpurtRewardManager> SpurtRewardManager::Instance() {
  return TheOne<SpurtRewardManager>();
}

SpurtRewardManager::SpurtRewardManager()
    : GoalPage({3375, 3377, 3378}, 0, 1, 2, "WelfareSys/SpurtReward/SpurtRewardPanel",
               "WelfareSys/SpurtReward/SpurtRewardItem") {
  Handle("handleSpurtInfo", &SpurtRewardManager::HandleSpurtInfo);
  Handle("handleSpurtItemRefresh", &SpurtRewardManager::HandleSpurtItemRefresh);
  Handle("handleSpurtItemOperate", &SpurtRewardManager::HandleSpurtItemOperate);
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

void SpurtRewardManager::HandleSpurtInfo(int type, int state, std::int64_t endTime,
                                         List<Ref<SActivityReward>> entries) {
  if (type == ActivityType_Spurt) TakeState(state > 0, endTime, entries);
}
void SpurtRewardManager::HandleSpurtItemRefresh(List<Ref<SActivityReward>> entries) {
  for (const Ref<SActivityReward>& entry : entries) TakeEntry(entry);
  Refresh();
}
void SpurtRewardManager::HandleSpurtItemOperate(int id, int result) {
  enum { Taken = 2, Refused = 3 };
  auto entry = GetActivityData(id);
  if (!entry) return;
  if (result == Refused) return Toast(3376);
  if (result == Taken) ShowRewardsOf(id);
  entry->state_ = result;
  Refresh();
}
