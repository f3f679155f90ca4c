/*
 * Turns each filled line into a record by scene name: cell 0 is the scene, 1 the quality, and 2 to
 * 7 the six hero ids.
 */
#include "game/battle/formation/RecommendFormationDataMap.h"

CLIENT_TABLE(RecommendFormationDataMap);

void RecommendFormationDataMap::SetMapCsv(List<Text> rows) {
  constexpr int firstCard = 2, cards = 6;
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<RecommendFormationData>();
    row->sceneName = cells.GetText(0);
    row->quality = cells.GetEnum<GameClient::EQualityLevel>(1);
    for (int card = 0; card < cards; ++card) row->cards.Add(cells.GetInt(firstCard + card));
    m_list.Set(row->sceneName, row);
  }
}
