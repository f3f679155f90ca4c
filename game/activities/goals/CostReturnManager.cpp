// The welfare page of rewards for spending much at once, each a few times.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "game/activities/hub/GoalPage.h"
#include "game/core/TheOne.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {

// Supplies GoalPage with its commands, trees and rows; the handlers registered below are inherited
// from it. The server's events reach those directly, so this class keeps no state of its own.
class CostReturnManager : public GoalPage {
 public:
  CostReturnManager()
      : GoalPage({.activity = ActivityType_SingleConsume,
                  .open = RunningState::Running,
                  .closed = 3364,
                  .tree = "WelfareSys/CostReturn/CostReturnPanel",
                  .row = "WelfareSys/CostReturn/CostReturnItem",
                  .asks = "singleconsume_reqstat",
                  .collects = "commerceAct_singleoperate 49 1"}) {
    // The first event goes to the handler for the whole activity, the second to the one for a
    // single item, and the third shows what was won.
    On(ServerEvents::handleSynSingleConsumeStat, &CostReturnManager::HandleInfo);
    On(ServerEvents::handleSynSingleConsumeUnit, &CostReturnManager::HandleItemRefresh);
    On(ServerEvents::handleSingleConsumeReward, &CostReturnManager::ShowRewardsOf);
  }

 private:
  List<Row> Rows() override {
    return RowsOf(getSingleConsumeDataIds(), getSingleConsumeData, [](auto& data) {
      // The target is not named here and so keeps the default of Row.
      return Row{.id = data.guid_,
                 .description = data.desc_,
                 .rewards = data.getRewards(),
                 .jump = data.jumpSys_,
                 .limit = data.gift_limit_};
    });
  }
  // Collecting goes out first and the question second, so the state is asked for again after every
  // attempt to collect.
  void CSGetAward(int id) override {
    GoalPage::CSGetAward(id);
    AskState();
  }
};

const WelfareTab costReturnTab({ActivityType_SingleConsume}, &TheOne<CostReturnManager>);

}  // namespace
