// UIButtonState: shows one picture while its object is pressed and another while it is not. Either may be
// missing.
#pragma once

#include "engine/scene/Component.h"

class UIButtonState : public Component {
 public:
  Ref<GameObject> m_normalSprite, m_pressSprite;

  void OnStart() override { SetState(true); }
  void OnPress(bool down) override { SetState(!down); }
  void SetState(bool isNormal);
};
