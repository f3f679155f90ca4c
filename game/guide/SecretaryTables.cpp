/*
 * Turns the rows of the three tables into records. Each SetMapCsv empties its table first, so a
 * second load replaces the first. Topics stay in a list in row order, while advice and tips are
 * kept by id, where a later row replaces an earlier one. The ids at the end of a row lead from
 * topic to advice and from advice to tips.
 */
#include "game/guide/SecretaryTables.h"

CLIENT_TABLE(SecretaryDataMap);
CLIENT_TABLE(SecretaryTitleDataMap);
CLIENT_TABLE(SecretaryItemDataMap);

namespace {

// Up to the first empty cell.
List<int> IdsFrom(const Cells& cells, int column) {
  // Cells 12, 15, blank, 20 give 12 and 15; the 20 behind the gap is not read.
  auto ids = List<int>::New();
  for (; column < cells.Count() && !cells.GetText(column).Trim().IsEmpty(); ++column) {
    ids.Add(cells.GetInt(column));
  }
  return ids;
}

// Throws on a name that ParseEnum doesn't know, so that a wrong cell is not taken for None.
GameClient::ELimitSystemType SystemIn(const Cells& cells, int column) {
  auto system = ParseEnum<GameClient::ELimitSystemType>(cells.GetText(column));
  if (!system) Throw(Str("no such system: ", cells.GetText(column)).String());
  return *system;
}

}  // namespace

void SecretaryDataMap::SetMapCsv(List<Text> rows) {
  m_rows.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto topic = New<SecretaryData>();
    topic->id = cells.GetInt(0);
    topic->icon = cells.GetText(1);
    topic->desc = cells.GetText(2);
    topic->titleList = IdsFrom(cells, 3);
    m_rows.Add(topic);
  }
}

void SecretaryTitleDataMap::SetMapCsv(List<Text> rows) {
  m_rows.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto advice = New<SecretaryTitleData>();
    advice->id = cells.GetInt(0);
    advice->title = cells.GetText(1);
    advice->icon = cells.GetText(3);
    advice->isRecommend = cells.GetInt(4) == 1;
    advice->desc = cells.GetText(5);
    advice->sysType = SystemIn(cells, 6);
    advice->itemList = IdsFrom(cells, 7);
    m_rows.Set(advice->id, advice);
  }
}

void SecretaryItemDataMap::SetMapCsv(List<Text> rows) {
  m_rows.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto tip = New<SecretaryItemData>();
    tip->id = cells.GetInt(0);
    tip->title = cells.GetText(1);
    tip->desc = cells.GetText(2);
    tip->sysType = SystemIn(cells, 3);
    tip->cardList = IdsFrom(cells, 4);
    m_rows.Set(tip->id, tip);
  }
}
