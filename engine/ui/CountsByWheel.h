// CountsByWheel: over its object the wheel touches the button that counts up, or the one that counts down,
// once for each notch.
#pragma once

#include "engine/scene/Component.h"

class CountsByWheel : public Component {
 public:
  void Turn(float notches);

 private:
  FIELDS(CountsByWheel);

  Ref<GameObject> m_up, m_down;
  float m_turned = 0;  // of a notch
};
