// UprightOnScreen: somebody in a scene that a wide camera sees from above. Those at its sides would lean
// outwards, so they lean as much towards its middle, and are seen to stand straight.
#pragma once

#include "engine/scene/Component.h"

class UprightOnScreen : public Component {
 public:
  void OnLateFrame() override;
};
