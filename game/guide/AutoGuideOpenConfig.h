// Which lesson a stage opens once it is won, and which one begins with a level.
#pragma once

#include "game/config/LocalDataMapBase.h"

class AutoGuideOpenConfig : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text>) override { NotBuilt("AutoGuideOpenConfig::SetMapCsv"); }
  int GetAutoGuideId(int /*sceneId*/, int /*nodeId*/, int /*days*/) const { return -1; }  // -1: none
  int GetAutoGuideId(int /*level*/, int /*days*/) const { return -1; }
};
