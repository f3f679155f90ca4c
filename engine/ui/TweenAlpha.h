// TweenAlpha: fades the widget on its object, else the panel there, and with it everything below.
#pragma once

#include "engine/ui/Tweener.h"

class TweenAlpha : public Tweener {
 public:
  float GetFrom() const { return m_from; }
  void SetFrom(float from) { m_from = from; }
  float GetTo() const { return m_to; }
  void SetTo(float to) { m_to = to; }
  float GetValue() const;
  void SetValue(float value);

  // From the present value, now.
  static Ref<TweenAlpha> Begin(const Ref<GameObject>& object, float seconds, float to);

  void OnCreated() override;
  void OnUpdate(float factor, bool finished) override;

 private:
  float m_from = 1, m_to = 1;
};
