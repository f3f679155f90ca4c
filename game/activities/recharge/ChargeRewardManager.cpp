#include "game/activities/recharge/ChargeRewardManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/RechargeRecords.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {

const WelfareTab tab({ActivityType_RechargeGift}, &ChargeRewardManager::GetInstance);

}  // namespace

Ref<ChargeRewardManager> ChargeRewardManager::GetInstance() {
  return TheOne<ChargeRewardManager>();
}

ChargeRewardManager::ChargeRewardManager()
    : GoalPage(ActivityType_RechargeGift, 0, {3360, 3361}, "WelfareSys/ChargeReward/ChargeRewardPanel",
               "WelfareSys/ChargeReward/ChargeRewardItem") {
  On("handle_CE_ChargeInfo", &ChargeRewardManager::HandleInfo);
  On(ServerEvents::freshRechargeActItems, &ChargeRewardManager::HandleItemsRefresh);
  On(ServerEvents::handleRechargeRewardRet, &ChargeRewardManager::HandleItemOperate);
  AskState();
}

void ChargeRewardManager::AskState() {
  VornCore::HandleGMCmd(Str("GetRechargeActivityInfo ", ToInt(ActivityType_RechargeGift)));
}

List<GoalPage::Row> ChargeRewardManager::Rows() {
  auto rows = List<Row>::New();
  for (int id : getRechargeHaveGiftDataIds()) {
    auto data = getRechargeHaveGiftItmeData(id);
    if (!data) continue;
    Row row{data->guid_, data->desc, data->getRewards(), data->jump};
    if (auto entry = GetActivityData(row.id)) row.progress = Str(entry->cur_, "/", entry->total_);
    rows.Add(row);
  }
  return rows;
}
void ChargeRewardManager::CSGetAward(int id) {
  VornCore::HandleGMCmd(Str("GetRechargeRewardByIndex ", ToInt(ActivityType_RechargeGift), " ", id));
}
