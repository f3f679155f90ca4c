/*
 * Reads the table of models for shared scenes and finds its rows by kind of scene, alone or
 * together with a stage.
 */
#include "game/pve/dungeon/ShowModelFieldDataMap.h"

#include "abi/BattleEnums.h"

CLIENT_TABLE(ShowModelFieldDataMap);

Ref<ShowModelFieldData> ShowModelFieldDataMap::Empty() {
  // One object stands for everything missing and is shared by its users, so it must not be written
  // to.
  static auto* empty = new Ref<ShowModelFieldData>(New<ShowModelFieldData>());
  return *empty;
}

void ShowModelFieldDataMap::SetMapCsv(List<Text> rows) {
  using Row = ShowModelFieldData;
  // The members are listed in the order of the table's columns.
  m_showModelFieldDataList = ReadRows<Row>(rows, &Row::SceneType, &Row::FieldId, &Row::ModelRes,
                                           &Row::ShowLabelName, &Row::ShowSpriteName, &Row::UseAtlas);
}

Ref<ShowModelFieldData> ShowModelFieldDataMap::GetFieldData(GameClient::ESceneType sceneType,
                                                            int fieldId) const {
  // Scene and stage must both match; otherwise the caller gets Empty() and needs no check for
  // null.
  auto found = m_showModelFieldDataList.Find(
      [=](auto& row) { return row->SceneType == sceneType && row->FieldId == fieldId; });
  return found ? found : Empty();
}

List<Ref<ShowModelFieldData>> ShowModelFieldDataMap::GetDataList(GameClient::ESceneType sceneType) const {
  return m_showModelFieldDataList.FindAll([=](auto& row) { return row->SceneType == sceneType; });
}
