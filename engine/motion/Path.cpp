/*
 * Converts the points anew at each call, so they follow the object when it moves.
 */
#include "engine/motion/Path.h"

COMPONENT(Path).Field("points", &Path::points);

List<Vec3> Path::GetPoints() const {
  List<Vec3> inWorld = List<Vec3>::New();
  for (Vec3 point : points) inWorld.Add(Owner()->ToWorld(point));
  return inWorld;
}
