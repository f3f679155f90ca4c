/*
 * Joins a local table of goals with the progress the server reports. SetMapCsv reads the table
 * into ItemDataList, Rows turns that into rows for GoalPage, and the two handlers keep the entries
 * current. A refresh names one entry, but its count of stamina is copied to all of them.
 */
#include "game/activities/goals/PlayPointRewardManager.h"

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "game/config/RewardCells.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/Say.h"

using namespace GameClient;

CLIENT_TABLE(PlayPointItemDataMap);

// Columns: id, type, description, two that nobody reads, five rewards of three columns each, systems to go
// to.
void PlayPointItemDataMap::SetMapCsv(List<Text> rows) {
  // Five rewards of three columns fill 5 to 19, since 5 + 5 * 3 = 20, which is where the systems
  // begin. A further reward would move jump as well.
  constexpr int firstReward = 5, jump = 20;
  // Without this, loading the table a second time would append its rows again.
  ItemDataList.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<PlayPointItemData>();
    row->id = cells.GetInt(0);
    row->Type = cells.GetEnum<ActivityType>(1);
    row->Desc = cells.GetText(2);
    row->JumpSys = cells.GetText(jump).Trim();
    row->AwardList = RewardsIn(cells, firstReward, jump);
    ItemDataList.Add(row);
  }
}

namespace {

const WelfareTab playPointTab({ActivityType_ExpendedPlayerPoint}, &PlayPointRewardManager::GetInstance);

}  // namespace

PlayPointRewardManager::PlayPointRewardManager()
    : GoalPage({.activity = ActivityType_ExpendedPlayerPoint,
                .closed = 3371,
                .tree = "WelfareSys/PlayPointReward/PlayPointRewardPanel",
                .row = "WelfareSys/PlayPointReward/PlayPointRewardItem",
                .asks = "getCompetitiveActivityInfo 44",
                .collects = "getActivityReward 44"}) {
  On("handlePlayPointInfo", &PlayPointRewardManager::HandleInfo);
  On("handlePlayPointItemRefresh", &PlayPointRewardManager::HandlePlayPointItemRefresh);
}

List<GoalPage::Row> PlayPointRewardManager::Rows() {
  auto rows = List<Row>::New();
  auto table = VNLocalDataManager::GetLocalDataMap<PlayPointItemDataMap>();
  // A table that is not there gives a page without rows.
  if (!table) return rows;
  for (const Ref<PlayPointItemData>& data : table->ItemDataList)
    rows.Add({data->id, data->Desc, data->AwardList, data->JumpSys});
  return rows;
}

// The one who collected it hears of it by the new state. All count the same stamina.
void PlayPointRewardManager::HandlePlayPointItemRefresh(Ref<SActivityReward> entry) {
  auto known = GetActivityData(entry->item_id_);
  // An entry that the page was not told of before is dropped.
  if (!known) return;
  // Returns before TakeEntry, so a refusal does not replace the state that is known.
  if (entry->state_ == RewardState::Refused) return Toast(3372);  // "The reward could not be taken"
  // Compares with the old state, so it has to precede TakeEntry. Going from Reached to Taken shows
  // the rewards; a second message of Taken shows nothing.
  if (entry->state_ == RewardState::Taken && known->state_ != RewardState::Taken)
    ShowRewardsOf(entry->item_id_);
  TakeEntry(entry);
  // If this entry now counts 30, the others are set to 30 too, though the message did not name
  // them.
  for (const Ref<SActivityReward>& other : Entries()) other->cur_ = entry->cur_;
}
