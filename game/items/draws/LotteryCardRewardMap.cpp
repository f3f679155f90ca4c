/*
 * Keeps the rows of the reward table and answers questions about them. SetMapCsv fills m_dataList,
 * and RewardsThat picks the rewards whose row passes a test; GetItems builds on it with the tests
 * near the top. Those look at the running activities, the day's god card and the player's level,
 * so the same question can get another answer later. GetAllUnlockLevelItemByType joins GetItems,
 * GetAllUnlockLevel and GetRewardData into lists by level.
 */
#include "game/items/draws/LotteryCardRewardMap.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/config/RewardCells.h"
#include "game/native/Client.h"

CLIENT_TABLE(LotteryCardRewardMap);

using namespace GameClient;

namespace {

bool IsShownBy(const LotteryCardRewardData& row, ShowRewardPanelType type) {
  return row.item->reward_count_ == static_cast<float>(ToInt(type));
}

// Lists of activities show only what belongs to the one that runs.
bool RunsNow(const LotteryCardRewardData& row, ShowRewardPanelType type) {
  auto isOf = [&](ActivityType activity) {
    return row.activity_id == WelfareSysManager::GetInstance()->getActivityIDByActivityType(activity);
  };
  if (type == ShowRewardPanelType::LotterySoul) return isOf(ActivityType_SoulBox);
  if (type == ShowRewardPanelType::TimeGod) return isOf(ActivityType_TimeLimitedGodCard);
  return true;
}

// What only beginners get isn't promised to others.
bool StillComes(const LotteryCardRewardData& row) {
  // A last_level of 20 still passes a player at 20 and stops one at 21. The player is read just
  // for rows with such a limit.
  return !row.last_level || game_client_->player_->player_level_ <= row.last_level;
}

bool IsTodaysGodCard(const LotteryCardRewardData& row) {
  int today = 0;
  List<int> week;
  CommonActivityMgr::GetInstance()->GetDailyGodCardInfo(today, week);
  return IsShownBy(row, ShowRewardPanelType::DailyGodLottery) && row.item->reward_id_ == today &&
         row.activity_id ==
             WelfareSysManager::GetInstance()->getActivityIDByActivityType(ActivityType_GodLottery);
}

}  // namespace

void LotteryCardRewardMap::SetMapCsv(List<Text> rows) {
  m_dataList.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<LotteryCardRewardData>();
    row->id = cells.GetInt(0);
    row->item = RewardIn(cells, 1);
    row->rare = cells.GetText(4);
    row->unlock_level = cells.GetInt(5);
    // Shorter lines are allowed: what is missing stays 0, which means no activity and no last
    // level.
    if (cells.Count() > 6) row->activity_id = cells.GetInt(6);
    if (cells.Count() > 7) row->last_level = cells.GetInt(7);
    m_dataList.Add(row);
  }
}

template <class Test>
LotteryCardRewardMap::Rewards LotteryCardRewardMap::RewardsThat(Test passes) const {
  Rewards rewards = Rewards::New();
  for (auto row : m_dataList) {
    if (passes(*row)) rewards.Add(row->item);
  }
  return rewards;
}

LotteryCardRewardMap::Rewards LotteryCardRewardMap::GetItems(ShowRewardPanelType type) const {
  Rewards items = Rewards::New();
  // Today's god card stands in the table under DailyGodLottery, not LotteryRight, so the test
  // below wouldn't find it.
  if (type == ShowRewardPanelType::LotteryRight) items = RewardsThat(&IsTodaysGodCard);
  items.AddRange(RewardsThat(
      [&](const auto& row) { return IsShownBy(row, type) && RunsNow(row, type) && StillComes(row); }));
  return items;
}

// Levels come in the order of the table, once each. They aren't filtered by activity or player, so
// some may end up with an empty list.
List<int> LotteryCardRewardMap::GetAllUnlockLevel(ShowRewardPanelType type) const {
  auto levels = List<int>::New();
  for (auto row : m_dataList) {
    if (IsShownBy(*row, type) && !levels.Contains(row->unlock_level)) levels.Add(row->unlock_level);
  }
  return levels;
}

Ref<LotteryCardRewardData> LotteryCardRewardMap::GetRewardData(const Ref<PlayerReward>& item,
                                                               ShowRewardPanelType type) const {
  // The first match wins. The same reward can stand in rows of several activities, so the last
  // condition picks the one that runs now.
  return m_dataList.Find([&](const Ref<LotteryCardRewardData>& row) {
    return row->item->reward_type_ == item->reward_type_ && row->item->reward_id_ == item->reward_id_ &&
           row->item->reward_count_ == item->reward_count_ &&
           (type == ShowRewardPanelType::DailyGodLottery ? IsTodaysGodCard(*row) : RunsNow(*row, type));
  });
}

Map<int, LotteryCardRewardMap::Rewards> LotteryCardRewardMap::GetAllUnlockLevelItemByType(
    ShowRewardPanelType type) const {
  auto byLevel = Map<int, Rewards>::New();
  for (int level : GetAllUnlockLevel(type)) byLevel.Add(level, Rewards::New());
  for (auto item : GetItems(type)) {
    auto row = GetRewardData(item, type);
    // Today's god card may bring a level that no row of LotteryRight has. There is no list for it
    // then, and it is left out.
    if (row && byLevel.Contains(row->unlock_level)) byLevel[row->unlock_level].Add(item);
  }
  return byLevel;
}

// The first row with this thing decides, whichever draw it belongs to; without one the answer is
// empty.
Text LotteryCardRewardMap::GetRareById(int id, int type) const {
  auto row = m_dataList.Find([=](const Ref<LotteryCardRewardData>& row) {
    return row->item->reward_id_ == id && row->item->reward_type_ == type;
  });
  return row ? row->rare : Text("");
}

LotteryCardRewardMap::Rewards LotteryCardRewardMap::GetDataByType(int type) const {
  int wanted = type == 1 ? ERewardType_Card : ERewardType_Item;
  return RewardsThat([=](const auto& row) { return row.item->reward_type_ == wanted; });
}
LotteryCardRewardMap::Rewards LotteryCardRewardMap::GetItemsByActivityID(int activityID) const {
  return RewardsThat([=](const auto& row) { return row.activity_id == activityID; });
}
