/*
 * Turns the rows of the table into a list of nodes, which the other methods search by id, by path
 * or by feature system. SetMapCsv only appends, so a second call would add its rows to the earlier
 * ones.
 */
#include "game/resources/AssetBundleLoadPathMap.h"

#include "engine/base/Numbers.h"

CLIENT_TABLE(AssetBundleLoadPathMap);

using Row = AssetBundleLoadPathNode;

void AssetBundleLoadPathMap::SetMapCsv(List<Text> rows) {
  // The first two rows are skipped, so rows[2] is the first with data.
  for (int i = 2; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    Ref<Row> row = New<Row>();
    row->id = cells.GetInt(0);
    row->m_Des = cells.GetText(1);
    row->m_AbPath = cells.GetText(2);
    // A cell of "3#-1#7" leaves 3 and 7.
    row->m_otherList = cells.GetInts(3, "#").FindAll([](int other) { return other >= 0; });
    row->m_level = cells.GetInt(4);
    row->m_eSubSys = cells.GetInt(5);
    row->m_type = cells.GetInt(6);
    // Text that doesn't parse as a number becomes -1.
    row->m_waitSec = ParseInt32(cells.GetText(7)).value_or(-1);
    m_dataList.Add(row);
  }
}

Ref<Row> AssetBundleLoadPathMap::GetDataById(int id) const {
  return m_dataList.Find([id](const Ref<Row>& row) { return row->id == id; });
}

Ref<Row> AssetBundleLoadPathMap::GetDataByPath(Text path) const {
  return m_dataList.Find([&](const Ref<Row>& row) { return row->m_AbPath == path; });
}

List<Text> AssetBundleLoadPathMap::GetPathListBySubSys(int SubSys) const {
  List<Text> paths = List<Text>::New();
  for (const Ref<Row>& row : m_dataList) {
    if (row->m_eSubSys == SubSys && !paths.Contains(row->m_AbPath)) paths.Add(row->m_AbPath);
  }
  return paths;
}

int AssetBundleLoadPathMap::GetTpyeByPath(Text path) const {
  Ref<Row> row = GetDataByPath(path);
  return row ? row->m_type : -1;
}
