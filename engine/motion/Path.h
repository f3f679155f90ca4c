// Path: points in the world, for what walks along them. Its object's name says what it is for: "IdlePath" is
// a place to rest at.
#pragma once

#include "engine/scene/Component.h"

class Path : public Component {
 public:
  List<Vec3> points = List<Vec3>::New();  // in the space of its object: "0 0 0, 3 0 2"

  List<Vec3> GetPoints() const;  // in the world
};
