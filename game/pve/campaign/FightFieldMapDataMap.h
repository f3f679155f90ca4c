// The two maps of the campaign: the normal one and that of the elite stages.
#pragma once

#include "engine/base/Math.h"
#include "game/config/LocalDataMapBase.h"
#include "game/core/VNEnum.h"

struct FightFieldMapData : Shared {
  int id = 0;
  VNEnum::FightFieldMapType type = VNEnum::FightFieldMapType::Normal;
  Text mapModel;
  float leftEdge = 0, rightEdge = 0, height = 0;
  Vec3 carmeraPos, carmeraRotation;
};

class FightFieldMapDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // The first that fits, or none.
  Ref<FightFieldMapData> getMapDataByType(VNEnum::FightFieldMapType type) const;
  Ref<FightFieldMapData> getMapDataByID(int mapId) const;

 private:
  List<Ref<FightFieldMapData>> m_rows = List<Ref<FightFieldMapData>>::New();
};
