// View: how a camera maps the world to its picture. Kept apart from the camera, since a picture maps
// thousands of points.
#pragma once

#include <cmath>

#include "engine/base/Math.h"

struct View {
  Vec3 position, right, up, forward;
  bool orthographic = false;
  float scale = 1;  // pixels for each unit: everywhere, or one unit in front of it
  float near = 0, far = 0;
  float detail = 1;            // round things get as many sides as if they were so much larger
  Vec2 centre;                 // in pixels
  Vec2 halfSize = {1e6, 1e6};  // of the picture, in pixels

  // x to the right, y up, z in front.
  Vec3 ToCamera(Vec3 world) const { return Turn(world - position); }
  Vec3 Turn(Vec3 way) const { return {Dot(way, right), Dot(way, up), Dot(way, forward)}; }
  Vec3 ToWorld(Vec3 seen) const { return position + right * seen.x + up * seen.y + forward * seen.z; }
  float ScaleAt(float depth) const { return orthographic ? scale : scale / depth; }
  Vec2 ToPixels(Vec3 seen) const { return centre + seen.XY() * ScaleAt(seen.z); }
  // A short way that begins there.
  Vec2 ToPixels(Vec3 seen, Vec3 way) const {
    return (orthographic ? way.XY() : way.XY() - seen.XY() * (way.z / seen.z)) * ScaleAt(seen.z);
  }
  // Its pixels, and how far in front it lies.
  Vec3 ToScreen(Vec3 world) const {
    Vec3 seen = ToCamera(world);
    if (!orthographic && seen.z == 0) seen.z = 1e-6f;
    Vec2 pixels = ToPixels(seen);
    return {pixels.x, pixels.y, seen.z};
  }
  // Where one looks to see it: at the sides of a wide picture, aslant.
  Vec3 WayTo(Vec3 seen) const { return orthographic ? Vec3{0, 0, 1} : seen.Normalised(); }
  // Whether what lies in the same place before the camera is seen in the same way, and lit by the same sky.
  bool SeesLike(const View& other) const {
    return orthographic == other.orthographic && scale == other.scale && near == other.near &&
           far == other.far && detail == other.detail && centre == other.centre &&
           halfSize == other.halfSize && right.y == other.right.y && up.y == other.up.y &&
           forward.y == other.forward.y;
  }
  // Whether something of a ball can be in the picture: each of its six sides is a plane.
  bool CanShow(Vec3 seen, float radius) const {
    if (seen.z + radius < near || seen.z - radius > far) return false;
    auto isBeside = [&](float away, float half) {
      if (orthographic) return std::abs(away) - radius > half / scale;
      return std::abs(away) * scale - seen.z * half > radius * std::hypot(scale, half);
    };
    return !isBeside(seen.x, halfSize.x) && !isBeside(seen.y, halfSize.y);
  }
};
