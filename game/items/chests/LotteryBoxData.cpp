/*
 * Native chest rows are turned into records for the screen, with the returning player's price
 * already worked in, and a table of displayed rewards is read.
 */
#include "game/items/chests/LotteryBoxData.h"

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "game/config/RewardCells.h"
#include "game/core/VornCore.h"
#include "game/native/config/ItemData.h"

CLIENT_TABLE(LotteryBoxConfigDataMap);

using namespace GameClient;

bool LotteryBoxItemDataMap::IsLowerForReturning() {
  // LotteryBoxSys sets goldexplore to 1 once ten of goldChest have brought rewards, which ends the
  // lower price.
  const SBackflowInfo& info = *game_client_->backflow_info;
  return info.is_open == 1 && info.logout_days_ >= info.level2Days && info.goldexplore == 0;
}

Ref<LotteryBoxItemData> LotteryBoxItemDataMap::GetDataById(int id) {
  auto row = getChestData(id);
  // A chest whose key type can't be parsed counts as missing, and GetDataList passes over it.
  auto key = row ? ParseEnum<ERewardType>(row->p_reward_type_, true) : std::nullopt;
  if (!key) return nullptr;
  auto data = New<LotteryBoxItemData>();
  data->id = row->guid_;
  data->title = row->p_title_;
  data->icon = row->p_icon_;
  data->costValue = row->cost_1_;
  // Multiplying comes first, as 3 / 10 alone would be 0 in integers: 255 becomes 765, then 76.
  data->cost10Value = id == goldChest && IsLowerForReturning() ? row->cost_10_ * 3 / 10 : row->cost_10_;
  data->costKeyType = *key;
  data->costKeyValue = row->cost_num_;
  data->limitTimes = row->day_times_;
  data->useKeyType = static_cast<ETreasureChestKeyType>(row->cost_type_);
  data->useFreeCd = row->is_need_cd_ == 1;
  return data;
}

List<Ref<LotteryBoxItemData>> LotteryBoxItemDataMap::GetDataList() {
  auto chests = List<Ref<LotteryBoxItemData>>::New();
  // Ids count from 1, so the last one equals the count.
  for (int id = 1; id <= getChestDataCount(); ++id) {
    if (auto chest = GetDataById(id)) chests.Add(chest);
  }
  return chests;
}

// Each line is a list of rewards: kind, id and count, again and again.
void LotteryBoxConfigDataMap::SetMapCsv(List<Text> rows) {
  m_dataList.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto data = New<LotteryBoxConfigData>();
    data->items = RewardsIn(cells, 0, cells.Count());
    m_dataList.Add(data);
  }
}
