/*
 * Reads weighted rewards from a table and draws among them; the index that Pick returns is the one
 * operator[] takes.
 */
#include "clientdll/activities/lots/Prizes.h"

#include "engine/base/Numbers.h"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/Prizes.inc"

using namespace GameClient;

Prizes::Prizes(const char* table) : m_rows(table, {"id"}, {RecordsIn<PlayerReward>("reward")}) {}

Ref<PlayerReward> Prizes::operator[](int index) {
  return CopyUntilNull<PlayerReward>(m_rows.GetAll()[index]->reward)[0];
}

Address Prizes::At(int id) {
  Ref<PrizeRow> row = m_rows.Get(id);
  return row ? row->reward[0] : 0;
}

int Prizes::Pick() {
  auto rows = m_rows.GetAll();
  int all = 0;
  for (const Ref<PrizeRow>& row : rows) all += row->chance;
  // With chances of 50, 30 and 20, a draw of 60 passes the first row and leaves 10, so index 1.
  int left = RandomInt(0, all), index = 0;
  while (left >= rows[index]->chance) left -= rows[index++]->chance;
  return index;
}
