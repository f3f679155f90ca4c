// View: how a camera maps the world to its picture. Kept apart from the camera, since a picture maps
// thousands of points.
#pragma once

#include "engine/base/Math.h"

struct View {
  Vec3 position, right, up, forward;
  bool orthographic = false;
  float scale = 1;  // pixels for each unit: everywhere, or one unit in front of it
  float near = 0, far = 0;
  Vec2 centre;  // in pixels

  // x to the right, y up, z in front.
  Vec3 ToCamera(Vec3 world) const { return Turn(world - position); }
  Vec3 Turn(Vec3 way) const { return {Dot(way, right), Dot(way, up), Dot(way, forward)}; }
  Vec3 ToWorld(Vec3 seen) const { return position + right * seen.x + up * seen.y + forward * seen.z; }
  float ScaleAt(float depth) const { return orthographic ? scale : scale / depth; }
  Vec2 ToPixels(Vec3 seen) const { return centre + seen.XY() * ScaleAt(seen.z); }
};
