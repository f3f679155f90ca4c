// LongPressListener: tells when its object has been held for 0.7 seconds without being dragged.
#pragma once

#include "engine/scene/Component.h"

class LongPressListener : public Component {
 public:
  Listeners<Ref<GameObject>> longPressed;  // once a press

  void OnPress(bool down) override;
  void OnDrag(Vec2 pixels) override;
  void OnFrame() override;

 protected:
  void DropReferences() override { longPressed.Clear(); }

 private:
  bool m_pressed = false;
  double m_pressTime = 0;
};
