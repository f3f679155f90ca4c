// TakesEnter: Enter and Space touch its object, as they do the answer of a question at a desktop: where no
// text is being entered, and nothing lies over it. On a text that can't be touched itself, "touch the screen
// to go on", they touch the screen there.
#pragma once

#include "engine/scene/Component.h"

class TakesEnter : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

  static Ref<GameObject> Touched();  // of several the one that was shown last; or none
};
