// Models in battle, by the name that heroes' data have for them: which template really stands for one, and
// what it lends from another.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct FingureMapData : Shared {
  Text PrefabName, RealPrefabName, BasePrefabName;
};

class FingureMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text>) override { NotBuilt("FingureMap::SetMapCsv"); }

  Map<Text, Ref<FingureMapData>> m_finfureMapDataDic = Map<Text, Ref<FingureMapData>>::New();
};
