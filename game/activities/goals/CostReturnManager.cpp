#include "game/activities/goals/CostReturnManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {

const WelfareTab tab({ActivityType_SingleConsume}, &CostReturnManager::GetInstance);

}  // namespace

Ref<CostReturnManager> CostReturnManager::GetInstance() {
  return TheOne<CostReturnManager>();
}

CostReturnManager::CostReturnManager()
    : GoalPage(ActivityType_SingleConsume, 1, {3364}, "WelfareSys/CostReturn/CostReturnPanel",
               "WelfareSys/CostReturn/CostReturnItem") {
  On(ServerEvents::handleSynSingleConsumeStat, &CostReturnManager::HandleInfo);
  On(ServerEvents::handleSynSingleConsumeUnit, &CostReturnManager::HandleItemRefresh);
  On(ServerEvents::handleSingleConsumeReward, &CostReturnManager::ShowRewardsOf);
  AskState();
}

void CostReturnManager::AskState() {
  VornCore::HandleGMCmd("singleconsume_reqstat");
}

List<GoalPage::Row> CostReturnManager::Rows() {
  auto rows = List<Row>::New();
  for (int id : getSingleConsumeDataIds()) {
    auto data = getSingleConsumeData(id);
    if (!data) continue;
    Row row{data->guid_, data->desc_, data->getRewards(), data->jumpSys_};
    if (auto entry = GetActivityData(row.id))
      row.left = Str(data->gift_limit_ - entry->total_, "/", data->gift_limit_);
    rows.Add(row);
  }
  return rows;
}
void CostReturnManager::CSGetAward(int id) {
  VornCore::HandleGMCmd(Str("commerceAct_singleoperate ", ToInt(ActivityType_SingleConsume), " 1 ", id));
  AskState();
}
