#include "game/ui/RewardSpecialShowConfigMap.h"

CLIENT_TABLE(RewardSpecialShowConfigMap);

void RewardSpecialShowConfigMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto row = New<RewardSpeciallShowData>();
    row->RewardType = cells.GetEnum<GameClient::ERewardType>(0);
    row->Plan = cells.GetText(1);
    row->MaxCount = cells.GetInt(2);
    row->Atlas = cells.GetText(3);
    row->Icon = cells.GetText(4).Trim();
    m_rows.Add(row);
  }
}

Ref<RewardSpeciallShowData> RewardSpecialShowConfigMap::GetShowData(GameClient::ERewardType rewardType, Text plan,
                                                                    int count) const {
  Ref<RewardSpeciallShowData> largest;
  for (auto row : m_rows) {
    if (row->RewardType != rewardType || row->Plan.View() != plan.View()) continue;
    if (row->MaxCount >= count) return row;
    if (!largest || row->MaxCount > largest->MaxCount) largest = row;
  }
  return largest;
}
