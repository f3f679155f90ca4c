// Where a caret can stand in a text that was laid out without markup: before each of its characters, and at
// its end.
#pragma once

#include "engine/draw/TextLayout.h"

struct TextStop {
  int byte;  // of the text
  // Of the character that follows, from the layout's upper left corner; at the end without a width.
  Rect area;
};
std::vector<TextStop> StopsOf(const Text& text, const TextLayout& layout);
