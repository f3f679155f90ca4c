// Slider: a value from 0 to 1, shown by a fill sprite and, if there is one, a thumb. With a collider the
// player sets it by pressing and dragging, or by the wheel and the arrow keys while the pointer is on it;
// without one it is a progress bar. It also serves as a scroll view's bar.
#pragma once

#include "engine/ui/Sprite.h"

class Slider : public Component {
 public:
  float GetValue() const { return m_value; }
  void SetValue(float value);  // kept within 0 and 1; not-a-number gives 0
  Listeners<> changes;         // a new value, by code too; an equal one calls nothing

  void SetSteps(int steps) { m_steps = steps; }  // values that the player can choose; below 2: any
  void SetVertical(bool vertical);               // from the bottom to the top
  void Turn(float notches);                      // up, or to the right, above 0
  Ref<Sprite> GetFill() const { return m_fill; }
  void SetFill(Ref<Sprite> fill);

  void OnCreated() override { Show(); }
  void OnPress(bool down) override;
  void OnDrag(Vec2 pixels) override;
  bool TakesDrags() const override { return true; }

 protected:
  void DropReferences() override { changes.Clear(); }

 private:
  FIELDS(Slider);

  void Show();
  void FollowPointer();

  float m_value = 1;
  int m_steps = 0;
  bool m_vertical = false;
  Ref<Sprite> m_fill;
  Ref<GameObject> m_thumb;  // moves along the fill sprite
};
