// The beasts of the four skies as star charts draw them: in thin lines, so that stars can be their joints.
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/LookName.h"

constexpr Vec2 kZodiacSize = {640, 420};
void PaintZodiac(Canvas& canvas,
                 const LookName& name);  // "Zodiac_Dragon", "..Tiger", "..Turtle" or "..Phoenix"
