// UIRoot: the virtual screen that a UI tree is laid out on: 1280 x 720 units, the origin in the centre, y up,
// fitted into the real screen.
#pragma once

#include "engine/scene/Component.h"

class UIRoot : public Component {
 public:
  static constexpr float Width = 1280;
  static constexpr float Height = 720;

  // The part of the real screen that it covers, in pixels from the lower left corner.
  static Rect GetArea();
  // UI units for one pixel: turns a drag into a way.
  static float GetPixelSizeAdjustment() { return Height / GetArea().height; }
};
