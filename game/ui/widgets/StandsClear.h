// StandsClear: the plate of a passing text, which is as wide as the text and stands at the height where it
// covers least of what the screen below says. When that changes, it moves on.
#pragma once

#include "engine/scene/Component.h"

class StandsClear : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override { CancelCalls(); }

 private:
  void Move();
};
