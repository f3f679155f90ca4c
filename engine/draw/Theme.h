// Theme: the look of whatever has no picture of its own yet, by its name. Words in the name decide: "Btn_Buy"
// is a button, "Btn_Close" a cross, "HpBar" a red bar, "Sprite_Coin" a coin, "settinggoods4" the frame of an
// item of the fourth quality. A name without such a word gets an icon, always the same one, that hardly any
// other has.
//
// Names that say nothing are told beside the code that sets them (Names).
//
// Every name has a look with a size above 0. Windows and plates are dark silk, so texts on them are light.
#pragma once

#include <initializer_list>
#include <utility>

#include "engine/draw/Image.h"

namespace Theme {

// The size that it will have on the screen, when known, tells a window from a small plate.
Image Find(const Text& name, Vec2 size = {});

// What a feature's names mean, for the whole game: whatever else has a picture or a look, or after "="
// lettering that comes as a picture, by a brush where it stands large; after "==" the name of a screen or
// panel, in the letters of headings.
//
//   static const Theme::Names names{{"shopsettingtab1", "tab1_1"}, {"header_up_1", "=符石合成"}};
struct Names {
  Names(std::initializer_list<std::pair<const char*, const char*>> names);
};
const Text& MeaningOf(const Text& name);  // the name itself when nobody has told any

const inline Color ink = Color::FromBytes(44, 31, 26), vermilion = Color::FromBytes(196, 62, 42),
                   gold = Color::FromBytes(230, 184, 92),
                   parchment = Color::FromBytes(246, 234, 206);

}  // namespace Theme
