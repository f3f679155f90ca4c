#include "game/activities/goals/VipDayManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {

const WelfareTab tab({ActivityType_DailyVip}, &VipDayManager::GetInstance);

}  // namespace

Ref<VipDayManager> VipDayManager::GetInstance() {
  return TheOne<VipDayManager>();
}

VipDayManager::VipDayManager()
    : GoalPage(ActivityType_DailyVip, 1, {3385}, "WelfareSys/VipDay/VipDayPanel",
               "WelfareSys/VipDay/VipDayItem") {
  On(ServerEvents::handleSynDailyVipStat, &VipDayManager::HandleInfo);
  On(ServerEvents::handleSynDailyVipUnit, &VipDayManager::HandleItemRefresh);
  On(ServerEvents::handleDailyVipReward, &VipDayManager::ShowRewardsOf);
  AskState();
}

void VipDayManager::AskState() {
  VornCore::HandleGMCmd("dailyvip_reqstat");
}

List<GoalPage::Row> VipDayManager::Rows() {
  auto rows = List<Row>::New();
  for (int id : getDailyVipDataIds()) {
    auto data = getDailyVipData(id);
    if (!data) continue;
    Row row{data->guid_, data->desc_, data->getRewards(), data->jumpSys_};
    if (auto entry = GetActivityData(row.id)) row.progress = Str(entry->cur_, "/", data->vip_lvl_);
    rows.Add(row);
  }
  return rows;
}
void VipDayManager::CSGetAward(int id) {
  VornCore::HandleGMCmd(Str("commerceAct_singleoperate ", ToInt(ActivityType_DailyVip), " 1 ", id));
}
