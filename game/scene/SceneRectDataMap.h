// The table "SceneRect": how far the camera may go in each scene.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct SceneRectData : Shared {
  int id = 0;
  Text sceneName;
  float leftEdge = 0, rightEdge = 0, topEdge = 0, bottomEdge = 0;
};

class SceneRectDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<SceneRectData> getDataByName(Text sceneName) const;

 private:
  List<Ref<SceneRectData>> m_dataList = List<Ref<SceneRectData>>::New();
};
