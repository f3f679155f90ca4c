// TweenAlpha: fades the widget on its object, else the panel there, and with it everything below.
#pragma once

#include "engine/ui/TweenBetween.h"

class TweenAlpha : public TweenBetween<TweenAlpha, float> {
 public:
  float GetValue() const { return AlphaOf(*Owner()); }
  void SetValue(float alpha) { Fade(*Owner(), alpha); }

  // The same without a tween.
  static float AlphaOf(const GameObject& object);
  static void Fade(const GameObject& object, float alpha);

 private:
  FIELDS(TweenAlpha);
};
