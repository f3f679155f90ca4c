// How the opponents of a stage look in a scene that players share.
#pragma once

#include "abi/EnumNames.h"
#include "game/config/LocalDataMapBase.h"

struct ShowModelFieldData : Shared {
  GameClient::ESceneType SceneType{};
  int FieldId = 0;
  Text ModelRes = "", ShowLabelName = "";
  Text ShowSpriteName = "", UseAtlas = "";
};

class ShowModelFieldDataMap : public LocalDataMapBase {
 public:
  static Ref<ShowModelFieldData> Empty();  // what isn't there

  void SetMapCsv(List<Text> rows) override;
  Ref<ShowModelFieldData> GetFieldData(GameClient::ESceneType sceneType, int fieldId) const;
  List<Ref<ShowModelFieldData>> GetDataList(GameClient::ESceneType sceneType) const;

 private:
  List<Ref<ShowModelFieldData>> m_showModelFieldDataList = List<Ref<ShowModelFieldData>>::New();
};
