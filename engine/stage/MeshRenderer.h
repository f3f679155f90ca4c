// MeshRenderer: shows one solid at its object's place, in one colour or with its material's picture on it.
// Houses, trees and tools are trees of a few of them.
#pragma once

#include <array>

#include "engine/stage/Renderer.h"
#include "engine/stage/Solid.h"

class MeshRenderer : public Renderer {
 public:
  Solid shape = Solid::Box;
  Vec3 size = {1, 1, 1};
  Color color = {0.8f, 0.8f, 0.8f, 1};
  float gloss = 0;       // of metal and jewels: up to 1
  float behind = 0;      // drawn as if it were so much farther away: below 0 it lies on what is near it
  bool isLayer = false;  // of a drawing: it keeps its order, however it grows and shrinks
  bool isLight = false;  // a sky or a lamp, which nothing shades
  bool isGlow = false;   // light round something: of a Sphere, which is clearer towards its edge

  std::array<Vec3, 8> GetCorners() const;  // of the box round it, in the world
  Bounds GetBounds() const override;
  void Draw(ScenePicture& picture) const override;
};
