// How places read where a test fails; each test has this by itself.
#pragma once

#include <ostream>

#include "engine/base/Math.h"

inline void PrintTo(Vec2 at, std::ostream* out) {
  *out << "(" << at.x << ", " << at.y << ")";
}
inline void PrintTo(Vec3 at, std::ostream* out) {
  *out << "(" << at.x << ", " << at.y << ", " << at.z << ")";
}
