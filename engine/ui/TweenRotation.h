// TweenRotation: turns an object within its parent. Degrees aren't wrapped: from 0 to -7200 are twenty turns.
#pragma once

#include "engine/ui/TweenBetween.h"

class TweenRotation : public TweenBetween<TweenRotation, Vec3> {
 public:
  Vec3 GetValue() const { return Owner()->LocalEuler(); }
  void SetValue(Vec3 degrees) { Owner()->SetLocalEuler(degrees); }

 private:
  FIELDS(TweenRotation);
};
