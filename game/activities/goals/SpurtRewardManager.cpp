// The welfare page of the spurt: goals for growing strong in a newcomer's second week.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "game/activities/hub/GoalPage.h"
#include "game/core/TheOne.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"

using namespace GameClient;

namespace {

// A GoalPage described wholly by its settings and its rows: asking, collecting and the handlers
// are all inherited. It names its own text for a refusal and leaves the open value at GoalPage's
// default.
class SpurtRewardManager : public GoalPage {
 public:
  SpurtRewardManager()
      : GoalPage({.activity = ActivityType_Spurt,
                  .closed = 3375,
                  .refused = 3376,
                  .tree = "WelfareSys/SpurtReward/SpurtRewardPanel",
                  .row = "WelfareSys/SpurtReward/SpurtRewardItem",
                  .asks = "requestSpurtInfo",
                  .collects = "getRewardByIndex"}) {
    // Three inherited handlers share the work: one for the whole state, one for a refresh of
    // items, one for the answer to an operation.
    On(ServerEvents::handleSpurtInfo, &SpurtRewardManager::HandleInfo);
    On(ServerEvents::freshItemsComplete, &SpurtRewardManager::HandleItemsRefresh);
    On(ServerEvents::handleSpurtRewardRet, &SpurtRewardManager::HandleItemOperate);
  }

 private:
  List<Row> Rows() override {
    return RowsOf(getSpurtGiftDataIds(), getSpurtGiftData, [](auto& data) {
      // Jump, limit and target are not named, so they keep the defaults of Row.
      return Row{.id = data.guid_, .description = data.desc_, .rewards = data.getRewards()};
    });
  }
};

const WelfareTab spurtTab({ActivityType_Spurt}, &TheOne<SpurtRewardManager>);

}  // namespace
