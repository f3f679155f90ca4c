// Font: the letters of all texts: Latin, Japanese and Chinese from one font, emoji from a coloured one.
//
// Sizes need no window and are the same on every screen, so a text can be measured as soon as it is set.
#pragma once

#include "engine/draw/Image.h"

namespace Font {

// The size of one line, without markup, in UI units.
Vec2 Measure(std::string_view line, int size);
float LineHeight(int size);

// What a letter looks like. The corner is the image's upper left, from the letter's place on the upper edge
// of its line; y goes up.
struct Glyph {
  Image image;
  Vec2 corner;
};

// One letter of a size. It stays where it is for as long as the program runs.
class Letter {
 public:
  Letter(char32_t code, int size);

  float GetAdvance() const { return m_advance; }  // to where the next letter begins
  bool IsColored() const { return m_colored; }    // an emoji, which keeps its own colours
  const Glyph& GetGlyph() const;                  // drawn when it is first asked for
  const Glyph& GetOutline() const;                // the same, a little fatter

 private:
  char32_t m_code;
  int m_size;
  float m_advance;
  bool m_colored;
  mutable Glyph m_glyph, m_outline;
};
const Letter& Find(char32_t code, int size);

// A single emoji as a picture of its own, so many pixels wide and high.
Ref<Picture> Emoji(char32_t code, int pixels);

}  // namespace Font
