// TweenAlpha: fades the widget on its object, else the panel there, and with it everything below.
#pragma once

#include "engine/ui/TweenBetween.h"

class TweenAlpha : public TweenBetween<TweenAlpha, float> {
 public:
  float GetValue() const;
  void SetValue(float alpha);

 private:
  FIELDS(TweenAlpha);
};
