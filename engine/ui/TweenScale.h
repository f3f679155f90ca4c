// TweenScale: scales an object.
#pragma once

#include "engine/ui/TweenBetween.h"

// TweenBetween calls GetValue and SetValue by a static cast, so both keep these names.
class TweenScale : public TweenBetween<TweenScale, Vec3> {
 public:
  Vec3 GetValue() const { return Owner()->LocalScale(); }
  void SetValue(Vec3 scale) { Owner()->SetLocalScale(scale); }

 private:
  FIELDS(TweenScale);
};
