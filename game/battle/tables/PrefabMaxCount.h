// How many copies of an effect's template a battle has ready.
#pragma once

#include "game/config/LocalDataMapBase.h"

class PrefabMaxCount : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<Text, int> m_prefabMaxCount = Map<Text, int>::New();
};
