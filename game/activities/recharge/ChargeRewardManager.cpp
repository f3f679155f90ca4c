#include "game/activities/recharge/ChargeRewardManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/RechargeRecords.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/RechargeData.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

const WelfareTab tab({ActivityType_RechargeGift}, &ChargeRewardManager::Instance);

}  // namespace

Ref<ChargeRewardManager> ChargeRewardManager::Instance() {
  return TheOne<ChargeRewardManager>();
}

ChargeRewardManager::ChargeRewardManager()
    : GoalPage({3360, 3362, 3363}, 0, 1, 2, "WelfareSys/ChargeReward/ChargeRewardPanel",
               "WelfareSys/ChargeReward/ChargeRewardItem") {
  Handle("handle_CE_ChargeInfo", &ChargeRewardManager::HandleInfo);
  Handle("handle_CE_ChargeItemRefresh", &ChargeRewardManager::HandleItemRefresh);
  Handle("handle_CE_ChargeItemOperate", &ChargeRewardManager::HandleItemOperate);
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

void ChargeRewardManager::HandleInfo(int type, int state, std::int64_t endTime,
                                     List<Ref<SActivityReward>> entries) {
  if (type == ActivityType_RechargeGift) TakeState(state > 0, endTime, entries);
}
void ChargeRewardManager::HandleItemRefresh(List<Ref<SActivityReward>> entries) {
  for (const Ref<SActivityReward>& entry : entries) TakeEntry(entry);
  Refresh();
}
void ChargeRewardManager::HandleItemOperate(int id, int result) {
  enum { Taken = 2, Refused = 3 };
  auto entry = GetActivityData(id);
  if (!entry) return;
  if (result == Refused) return Toast(3361);
  if (result == Taken) ShowRewardsOf(id);
  entry->state_ = result;
  Refresh();
}
