/*
 * Answers two questions from the level table: which news falls within a range of levels, and which
 * is foretold next. All searches go through the rows in table order.
 */
#include "game/guide/LeadLevelUpConfigMap.h"

CLIENT_TABLE(LeadLevelUpConfigMap);

void LeadLevelUpConfigMap::SetMapCsv(List<Text> rows) {
  using Row = LeadLevelUpConfigData;
  m_leadLevelUpDataList =
      ReadRows<Row>(rows, &Row::Level, &Row::Icon, &Row::Title, &Row::Content, &Row::Content1,
                    &Row::LevelLimit, &Row::TitleIcon1, &Row::TitleIcon2, &Row::Content2, &Row::SameTag);
}

LeadLevelUpConfigMap::Rows LeadLevelUpConfigMap::GetLevelData(int minLevel, int maxLevel, bool noSame) const {
  auto rows = m_leadLevelUpDataList.FindAll(
      [=](const auto& row) { return row->Level >= minLevel && row->Level <= maxLevel; });
  if (!noSame) return rows;
  // Untagged rows come first, then the first row of each tag. Tags 0, 5, 5, 0 on rows A to D give
  // A, D, B.
  auto chosen = rows.FindAll([](const auto& row) { return !row->SameTag; });
  for (auto row : rows) {
    bool isKnown =
        static_cast<bool>(chosen.Find([&](const auto& other) { return other->SameTag == row->SameTag; }));
    if (row->SameTag && !isKnown) chosen.Add(row);
  }
  return chosen;
}

Ref<LeadLevelUpConfigData> LeadLevelUpConfigMap::GetNearestLevelData(int curLevel) const {
  Ref<LeadLevelUpConfigData> nearest;
  for (auto row : m_leadLevelUpDataList) {
    // Strictly ahead, and never below 1, so a limit of 0 is passed over even for a negative level.
    // With limits 0, 10 and 20, level 10 gets 20.
    bool isAhead = row->LevelLimit > std::max(curLevel, 0);
    if (isAhead && (!nearest || row->LevelLimit < nearest->LevelLimit)) nearest = row;
  }
  return nearest;
}

LeadLevelUpConfigMap::Rows LeadLevelUpConfigMap::GetNearestLevelDataList(int curLevel) const {
  auto nearest = GetNearestLevelData(curLevel);
  // Several rows may share the nearest limit; with nothing ahead the result is empty.
  return m_leadLevelUpDataList.FindAll(
      [&](const auto& row) { return nearest && row->LevelLimit == nearest->LevelLimit; });
}
