// Landscape: what lies behind a screen that shows no scene: a sky, five ridges in the mist, and what stands on
// them. Each place has its own, by a word of the name ("Background_Camp") or its number ("background_Map12").
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/LookName.h"

void PaintLandscape(Canvas& canvas, const LookName& name);

// A hill of that land, for those who stand before it: "Hill_background_Map12".
void PaintHill(Canvas& canvas, const LookName& name);
