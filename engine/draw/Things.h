// Things of the game's own time, painted where the emoji font only has those of ours: a coin has a hole, a
// helmet is no soldier's of today.
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/LookName.h"

// An emoji, or the thing that is painted in its place, so high. The name tells one chest or stone from another.
void PaintThing(Canvas& canvas, char32_t sign, Vec2 centre, float height, const LookName& name);
