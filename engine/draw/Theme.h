// Theme: the look of whatever has no picture of its own yet, by its name. Words in the name decide: "Btn" is
// a button, "Btn_Close" a close cross, "Bar" a bar, "Coin" a coin. Anything else is an icon that is always
// the same for one name and differs between most.
//
// Every name has a look with a size above 0; a look is drawn once and kept.
#pragma once

#include "engine/draw/Image.h"

namespace Theme {

// A size tells a large "Sprite_Bg", which is a window, from a small one, which is a plate.
Image Find(const Text& name, Vec2 size = {});

// The colours of items and heroes from common to legendary, 0 to 6.
Color Quality(int level);

// The palette.
inline const Color ink = Color::FromBytes(46, 34, 28), vermilion = Color::FromBytes(190, 52, 36),
                   gold = Color::FromBytes(226, 178, 84), jade = Color::FromBytes(72, 142, 104),
                   parchment = Color::FromBytes(244, 230, 200);

}  // namespace Theme
