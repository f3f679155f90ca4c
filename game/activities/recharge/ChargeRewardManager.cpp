// The welfare page of goals that are reached by recharging.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/RechargeRecords.h"
#include "game/activities/hub/GoalPage.h"
#include "game/core/TheOne.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {

// Describes the welfare page of recharge goals to GoalPage, which does the work. The constructor
// hands over the activity, the templates and the commands, and ties three server events to
// handlers that aren't defined here but inherited. Rows turns the config records into the page's
// rows.
class ChargeRewardManager : public GoalPage {
 public:
  ChargeRewardManager()
      : GoalPage({.activity = ActivityType_RechargeGift,
                  .closed = 3360,
                  .refused = 3361,
                  .tree = "WelfareSys/ChargeReward/ChargeRewardPanel",
                  .row = "WelfareSys/ChargeReward/ChargeRewardItem",
                  .asks = "GetRechargeActivityInfo 48",
                  .collects = "GetRechargeRewardByIndex 48"}) {
    On("handle_CE_ChargeInfo", &ChargeRewardManager::HandleInfo);
    On(ServerEvents::freshRechargeActItems, &ChargeRewardManager::HandleItemsRefresh);
    On(ServerEvents::handleRechargeRewardRet, &ChargeRewardManager::HandleItemOperate);
  }

 private:
  // Takes the ids from config and maps each record to a Row. The row's id is the record's guid_,
  // and the jump target is passed on unchanged.
  List<Row> Rows() override {
    return RowsOf(getRechargeHaveGiftDataIds(), getRechargeHaveGiftItmeData, [](auto& data) {
      return Row{.id = data.guid_, .description = data.desc, .rewards = data.getRewards(), .jump = data.jump};
    });
  }
};

// Being a global, it is constructed at start-up. It gets the address of the accessor, not a page.
const WelfareTab tab({ActivityType_RechargeGift}, &TheOne<ChargeRewardManager>);

}  // namespace
