// Font: the letters of all texts: Latin, Japanese and Chinese from one font, emoji from a coloured one.
//
// Sizes need no window and are the same on every screen, so a text can be measured as soon as it is set.
#pragma once

#include <array>
#include <memory>

#include "engine/draw/Sheet.h"

namespace Font {

// The size of one line, without markup, in UI units.
Vec2 Measure(std::string_view line, int size);
float LineHeight(int size);

// What a letter looks like, in the pixels of its picture, and where: from the letter's place on the upper
// edge of its line. Blanks have none.
struct Glyph {
  Ref<Picture> picture;
  Rect at, pixels;
  float sharpness = 0;
};

// One letter of a size. It stays where it is for as long as the program runs.
class Letter {
 public:
  Letter(char32_t code, int size);

  char32_t GetCode() const { return m_code; }
  float GetAdvance() const { return m_advance; }  // to where the next letter begins
  bool IsColored() const { return m_colored; }    // an emoji, which keeps its own colours
  // Made when it is first asked for; the outline is the same, a little fatter.
  const Glyph& GetGlyph(bool outline) const {
    const Glyph& glyph = m_glyphs[outline];
    return glyph.sharpness == Sheet::sharpness ? glyph : MakeGlyph(outline);
  }

 private:
  const Glyph& MakeGlyph(bool outline) const;

  char32_t m_code;
  int m_size;
  float m_advance;
  bool m_colored;
  mutable Glyph m_glyphs[2];
};

// The letters of a size whose codes differ only in the last byte, for who looks up many of them.
class Page {
 public:
  explicit Page(int size) : m_size(size) {}
  const Letter& operator[](char32_t code) {
    const auto& letter = m_letters[code & 255];
    return letter ? *letter : Make(code);
  }

 private:
  const Letter& Make(char32_t code);

  int m_size;
  std::array<std::unique_ptr<Letter>, 256> m_letters;
};
Page& PageOf(char32_t code, int size);
inline const Letter& Find(char32_t code, int size) {
  return PageOf(code, size)[code];
}

std::u32string CodesOf(std::string_view text);

// A letter or an emoji as a picture of its own, so many pixels high. Letters are white, and may be fatter by
// some pixels.
Ref<Picture> Paint(char32_t code, int pixels, int fatter = 0);

}  // namespace Font
