/*
 * Keeps the rows as a plain list, which each new table replaces, and searches it for the exact
 * name of a scene.
 */
#include "game/scene/SceneRectDataMap.h"

CLIENT_TABLE(SceneRectDataMap);

void SceneRectDataMap::SetMapCsv(List<Text> rows) {
  using Row = SceneRectData;
  m_dataList = ReadRows<Row>(rows, &Row::id, &Row::sceneName, &Row::leftEdge, &Row::rightEdge, &Row::topEdge,
                             &Row::bottomEdge);
}

Ref<SceneRectData> SceneRectDataMap::getDataByName(Text sceneName) const {
  return m_dataList.Find([&](auto& row) { return row->sceneName == sceneName; });
}
