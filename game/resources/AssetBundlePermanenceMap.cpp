#include "game/resources/AssetBundlePermanenceMap.h"

CLIENT_TABLE(AssetBundlePermanenceMap);

void AssetBundlePermanenceMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) m_dataList.Add(rows[i].Split(",")[0].Trim());
}
