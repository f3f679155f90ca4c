// Ease: the way of what starts softly and comes softly to rest, 0 to 1, as its time does.
#pragma once

#include "engine/base/Math.h"

inline float Ease(float part) {
  part = Clamp01(part);
  return part * part * (3 - 2 * part);
}
