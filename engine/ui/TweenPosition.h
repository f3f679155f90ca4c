// TweenPosition: moves an object within its parent.
#pragma once

#include "engine/ui/TweenBetween.h"

class TweenPosition : public TweenBetween<TweenPosition, Vec3> {
 public:
  Vec3 GetValue() const { return Owner()->LocalPosition(); }
  void SetValue(Vec3 position) { Owner()->SetLocalPosition(position); }

 private:
  FIELDS(TweenPosition);
};
