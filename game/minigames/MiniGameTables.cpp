/*
 * Fills the tables of three small games from rows of text cells. Each SetMapCsv clears its rows
 * first, so loading again replaces them, and starts at row 1, leaving row 0 unread. The first cell
 * is the id and the last the time, with a list of varying length before it.
 */
#include "game/minigames/MiniGameTables.h"

CLIENT_TABLE(FAQGameDataMap);
CLIENT_TABLE(EquipMasterGameDataMap);
CLIENT_TABLE(CookingWineGameMap);

// All cells from one column to the last but one; the last is the time.
static List<int> NumbersFrom(const Cells& cells, int column) {
  // With seven cells and column 3 this reads cells 3, 4 and 5; cell 6 is the time.
  auto numbers = List<int>::New();
  for (; column < cells.Count() - 1; ++column) numbers.Add(cells.GetInt(column));
  return numbers;
}

void FAQGameDataMap::SetMapCsv(List<Text> rows) {
  m_rows.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto row = New<FAQGameData>();
    row->id = cells.GetInt(0);
    row->rightAnswerID = cells.GetInt(1);
    // In a row of six cells, 2 to 4 are the texts and 5 is the time.
    for (int column = 2; column < cells.Count() - 1; ++column)
      row->quesAndAnswerList.Add(cells.GetText(column));
    row->subTime = cells.GetInt(cells.Count() - 1);
    m_rows.Add(row);
  }
}

void EquipMasterGameDataMap::SetMapCsv(List<Text> rows) {
  m_rows.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto row = New<EquipMasterGameData>();
    row->id = cells.GetInt(0);
    row->itemList = NumbersFrom(cells, 1);
    row->subTime = cells.GetInt(cells.Count() - 1);
    m_rows.Add(row);
  }
}

void CookingWineGameMap::SetMapCsv(List<Text> rows) {
  m_rows.Clear();
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto row = New<CookingWineGameData>();
    row->id = cells.GetInt(0);
    row->subCount = cells.GetInt(1);
    row->canLoseCount = cells.GetInt(2);
    row->itemList = NumbersFrom(cells, 3);
    row->subTime = cells.GetInt(cells.Count() - 1);
    m_rows.Add(row);
  }
}
