// How a VNQuadtree divides its scene, and how often it looks at it.
#pragma once

#include "engine/base/Ref.h"

struct VNQtConfig : Shared {
  float CellSizeThreshold = 50;  // cells are divided while their halves are at least this long
  float CellSwapInDist = 300;    // what lies that near is shown
  float CellSwapOutDist = 400;
  float SwapTriggerInterval = 0.2f;  // seconds between two looks at the point
  float SwapPrecessInterval = 0.1f;  // seconds between two looks at what comes and goes
};
