// A VNQtConfig on an object of the scene, to be tuned while the game runs.
#pragma once

#include "engine/scene/Component.h"
#include "game/scene/VNQtConfig.h"

class VNQtConfigComp : public Component {
 public:
  float CellSizeThreshold = 0, CellSwapInDist = 0, CellSwapOutDist = 0, SwapTriggerInterval = 0,
        SwapPrecessInterval = 0;
  Ref<VNQtConfig> config;

  void OnStart() override;
  void OnFrame() override;
};
