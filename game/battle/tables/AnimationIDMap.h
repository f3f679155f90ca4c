// The movements of heroes: what an animator knows by a number has a name here.
#pragma once

#include "game/config/LocalDataMapBase.h"

class AnimationIDMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<Text, int> m_animationIDMap = Map<Text, int>::New();
  Map<int, Text> m_animationNameMap = Map<int, Text>::New();
};
