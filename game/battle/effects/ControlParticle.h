// ControlParticle: puts everything below its object before or behind other things, by its materials' render
// queue. The materials are shared, so it holds for all who use them.
#pragma once

#include "engine/scene/Component.h"

class ControlParticle : public Component {
 public:
  int renderQueue = 31000;
  bool runOnlyOnce = false;

  void OnEnabled() override { Apply(); }
  void OnFrame() override;

 private:
  void Apply();
};
