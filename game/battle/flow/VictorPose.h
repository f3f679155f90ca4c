// VictorPose: how one sees who has won, before those whom he has felled. CutIns.csv says which one a hero
// has.
#pragma once

#include <array>

#include "engine/base/Math.h"
#include "engine/base/Text.h"

struct VictorPose {
  // Somebody whom he has felled: where he lies, and how he is turned.
  struct Fallen {
    Vec3 at;
    float turn;
  };
  const char* name;
  const char* movement;
  float turn;      // degrees, from who watches
  Vec3 eye, sees;  // of who watches
  // Places are seen from his own: to the right, up, nearer.
  std::array<Fallen, 4> fallen;

  static const VictorPose& Of(const Text& model);
};
