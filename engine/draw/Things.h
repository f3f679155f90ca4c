// Things of the game's own time, painted where the emoji font only has those of ours: a coin has a hole, a
// helmet is no soldier's of today.
#pragma once

#include "engine/draw/Canvas.h"

// An emoji, or the thing that is painted in its place, so high.
void PaintThing(Canvas& canvas, char32_t sign, Vec2 centre, float height);
