/*
 * Loads the icon rows and picks one by reward type, plan and amount. SetMapCsv appends to m_rows
 * in the order of the table, and GetShowData takes the first fit from what GetDataList filters, so
 * the order of the lines decides the result.
 */
#include "game/ui/RewardSpecialShowConfigMap.h"

CLIENT_TABLE(RewardSpecialShowConfigMap);

void RewardSpecialShowConfigMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    // Cells 0 to 4 are read below; a shorter line is skipped with a warning and the others still
    // load.
    if (cells.Count() < 5) {
      EngineLog(LogLevel::Warning, Str("icons by amount: a line is too short: ", cells.GetText(0)));
      continue;
    }
    auto row = New<RewardSpeciallShowData>();
    row->RewardType = cells.GetEnum<GameClient::ERewardType>(0);
    row->Plan = cells.GetText(1);
    row->MaxCount = cells.GetInt(2);
    row->Atlas = cells.GetText(3);
    row->Icon = cells.GetText(4);
    m_rows.Add(row);
  }
}

List<Ref<RewardSpeciallShowData>> RewardSpecialShowConfigMap::GetDataList(GameClient::ERewardType rewardType,
                                                                          Text plan) const {
  return m_rows.FindAll(
      [&](auto& row) { return row->RewardType == rewardType && row->Plan.View() == plan.View(); });
}

Ref<RewardSpeciallShowData> RewardSpecialShowConfigMap::GetShowData(GameClient::ERewardType rewardType,
                                                                    Text plan, int count) const {
  Ref<RewardSpeciallShowData> largest;
  for (auto row : GetDataList(rewardType, plan)) {
    // With limits 10, 100 and 1000, a count of 50 gives the row for 100, and 5000 falls through to
    // the row for 1000. Limits have to rise within a plan: were 100 listed before 10, a count of 5
    // would get 100.
    if (row->MaxCount >= count) return row;
    if (!largest || row->MaxCount > largest->MaxCount) largest = row;
  }
  return largest;
}
