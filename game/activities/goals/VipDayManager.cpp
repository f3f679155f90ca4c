// The welfare page of gifts for VIP levels, on one day.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "game/activities/hub/GoalPage.h"
#include "game/core/TheOne.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {

// Differs from a plain GoalPage in its settings and rows alone; collecting stays as GoalPage does
// it, with no second question for the state afterwards.
class VipDayManager : public GoalPage {
 public:
  VipDayManager()
      : GoalPage({.activity = ActivityType_DailyVip,
                  .open = RunningState::Running,
                  .closed = 3385,
                  .tree = "WelfareSys/VipDay/VipDayPanel",
                  .row = "WelfareSys/VipDay/VipDayItem",
                  .asks = "dailyvip_reqstat",
                  .collects = "commerceAct_singleoperate 51 1"}) {
    // The whole state and the single item have separate events and inherited handlers. The reward
    // event goes straight to ShowRewardsOf, which needs no step of this class in between.
    On(ServerEvents::handleSynDailyVipStat, &VipDayManager::HandleInfo);
    On(ServerEvents::handleSynDailyVipUnit, &VipDayManager::HandleItemRefresh);
    On(ServerEvents::handleDailyVipReward, &VipDayManager::ShowRewardsOf);
  }

 private:
  List<Row> Rows() override {
    return RowsOf(getDailyVipDataIds(), getDailyVipData, [](auto& data) {
      // The VIP level of the gift is handed over as the row's target, and no limit is named, so
      // that keeps its default.
      return Row{.id = data.guid_,
                 .description = data.desc_,
                 .rewards = data.getRewards(),
                 .jump = data.jumpSys_,
                 .target = data.vip_lvl_};
    });
  }
};

const WelfareTab vipDayTab({ActivityType_DailyVip}, &TheOne<VipDayManager>);

}  // namespace
