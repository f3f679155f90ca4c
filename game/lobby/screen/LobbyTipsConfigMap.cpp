/*
 * Turns CSV rows into level ranges with tips, and looks up the tips for a level.
 */
#include "game/lobby/screen/LobbyTipsConfigMap.h"

#include "engine/base/Numbers.h"

CLIENT_TABLE(LobbyTipsConfigMap);

// An incomplete line has no levels, and so matches nobody.
void LobbyTipsConfigData::initWithStr(Text strData, char splitChar) {
  auto cells = strData.Split(Str(splitChar));
  if (cells.Count() < 3) {
    return EngineLog(LogLevel::Error, "LobbyTipsConfig.csvの中に情報が不完全なエラー行あり");
  }
  // Text that isn't a number counts as 0.
  MinLevel = ParseInt32(cells[0].Trim()).value_or(0);
  MaxLevel = ParseInt32(cells[1].Trim()).value_or(0);
  // Only the third cell is read, so a tip ends at its first comma.
  TipsList = cells[2].Trim().Split("|");
}

void LobbyTipsConfigMap::SetMapCsv(List<Text> rows) {
  m_lobbyTipsData = List<Ref<LobbyTipsConfigData>>::New();
  // Row 0 is skipped as the heading.
  for (int i = 1; i < rows.Count(); ++i) {
    auto row = New<LobbyTipsConfigData>();
    row->initWithStr(rows[i], ',');
    m_lobbyTipsData.Add(row);
  }
}

List<Text> LobbyTipsConfigMap::GetTipsList(int curLevel) const {
  auto found = List<Text>::New();
  for (auto row : m_lobbyTipsData) {
    // A row with 10 and 20 fits levels 10 to 19. Without a fitting row the list stays empty.
    if (row->MinLevel <= curLevel && curLevel < row->MaxLevel) found = row->TipsList;
  }
  return found;
}
