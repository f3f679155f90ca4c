/*
 * Fills the rows of the small games' tables. Each Read takes just the columns between the id and
 * the time, which SetMapCsv reads itself.
 */
#include "game/minigames/adventures/MiniGameTables.h"

CLIENT_TABLE(FAQGameDataMap);
CLIENT_TABLE(EquipMasterGameDataMap);
CLIENT_TABLE(CookingWineGameMap);

// All cells from one column to the last but one; the last is the time.
static List<int> NumbersFrom(const Cells& cells, int column) {
  auto numbers = List<int>::New();
  for (; column < cells.Count() - 1; ++column) numbers.Add(cells.GetInt(column));
  return numbers;
}

void FAQGameDataMap::Read(FAQGameData& row, const Cells& cells) {
  row.rightAnswerID = cells.GetInt(1);
  // The question comes first, then its answers. Cells 7, 2, Q, A, B, C, 30 make C the right one,
  // as answers count from 0.
  for (int column = 2; column < cells.Count() - 1; ++column) {
    row.quesAndAnswerList.Add(cells.GetText(column));
  }
}

void EquipMasterGameDataMap::Read(EquipMasterGameData& row, const Cells& cells) {
  row.itemList = NumbersFrom(cells, 1);
}

void CookingWineGameMap::Read(CookingWineGameData& row, const Cells& cells) {
  row.subCount = cells.GetInt(1);
  row.canLoseCount = cells.GetInt(2);
  row.itemList = NumbersFrom(cells, 3);
}
