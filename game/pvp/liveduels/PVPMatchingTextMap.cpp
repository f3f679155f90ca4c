/*
 * Sorts table rows into ordered lists of lines by type, and answers for a type or position that
 * isn't there with 0 or an empty text.
 */
#include "game/pvp/liveduels/PVPMatchingTextMap.h"

CLIENT_TABLE(PVPMatchingTextMap);

void PVPMatchingTextMap::SetMapCsv(List<Text> rows) {
  using Row = PVPMatchingTextData;
  m_matchingTextDict.Clear();
  for (auto row : ReadRows<Row>(rows, &Row::type, &Row::index, &Row::content)) {
    auto texts = m_matchingTextDict.At(row->type);
    // Judged by what is there already: with two lines, index 1 goes before both and index 3 to the
    // end.
    bool isPlaced = row->index >= 1 && row->index <= texts.Count();
    texts.Insert(isPlaced ? row->index - 1 : texts.Count(), row->content);
  }
}

int PVPMatchingTextMap::GetMatchingTextCount(int type) const {
  auto texts = m_matchingTextDict.Find(type);
  return texts ? texts.Count() : 0;
}

Text PVPMatchingTextMap::GetMatchingText(int type, int index) const {
  return index >= 0 && index < GetMatchingTextCount(type) ? m_matchingTextDict[type][index] : Text("");
}
