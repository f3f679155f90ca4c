/*
 * Rows become records in the order of the table, and two lookups find one by reward type or by
 * cost type. Both fetch the loaded table and share one search from its end, so a later row
 * overrides an earlier one.
 */
#include "game/items/bag/SpecialItemInfoDataMap.h"

#include "abi/ActivityEnums.h"
#include "abi/HeroEnums.h"
#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(SpecialItemInfoDataMap);

using namespace GameClient;

void SpecialItemInfoDataMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    auto info = New<SpecialItemInfo>();
    info->RewardType = cells.GetEnum<ERewardType>(0);
    info->CostType = cells.GetEnum<ECostType>(1);
    info->Atlas = cells.GetText(2);
    info->Icon = cells.GetText(3);
    info->quality = ToInt(cells.GetEnum<EQualityLevel>(4));
    info->Name = cells.GetText(5);
    info->Des = cells.GetText(6);
    // Several sources stand in one cell, divided by "|". An unknown name throws instead of being
    // left out.
    for (Text system : cells.GetText(7).SplitFilled("|")) {
      auto type = ParseEnum<ELimitSystemType>(system, true);
      if (!type) Throw(Str("no such system: ", system).String());
      info->dropSysList.Add(*type);
    }
    info->dropDesc = cells.GetText(8).Trim();
    m_dataList.Add(info);
  }
}

namespace {

// The member pointer chooses the column to compare. With matches in rows 1 and 3, row 3 is
// returned.
template <class Type>
Ref<SpecialItemInfo> Last(const List<Ref<SpecialItemInfo>>& rows, Type SpecialItemInfo::*field, Type type) {
  for (int i = rows.Count() - 1; i >= 0; --i) {
    if ((*rows[i]).*field == type) return rows[i];
  }
  return nullptr;
}

}  // namespace

Ref<SpecialItemInfo> SpecialItemInfoDataMap::Of(ERewardType rewardType) {
  auto table = VNLocalDataManager::GetLocalDataMap<SpecialItemInfoDataMap>();
  return table ? Last(table->m_dataList, &SpecialItemInfo::RewardType, rewardType) : nullptr;
}

Ref<SpecialItemInfo> SpecialItemInfoDataMap::Of(ECostType costType) {
  auto table = VNLocalDataManager::GetLocalDataMap<SpecialItemInfoDataMap>();
  return table ? Last(table->m_dataList, &SpecialItemInfo::CostType, costType) : nullptr;
}
