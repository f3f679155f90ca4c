// StandsClear: the plate of a passing text, which is as wide as the text and stands at the height where it
// spoils least of what matters below. When that changes, it moves on.
#pragma once

#include "engine/scene/Component.h"

class StandsClear : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override { CancelCalls(); }

 private:
  void MoveWhenSpoiling(float bearable);
};
