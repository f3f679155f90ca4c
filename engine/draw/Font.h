// Font: the letters of all texts: Latin and Japanese from one font in two weights, what it lacks from a
// Chinese one, emoji from a coloured one. Words that stand large may be written with a brush.
//
// Sizes need no window and are the same on every screen, so a text can be measured as soon as it is set.
#pragma once

#include <array>
#include <memory>

#include "engine/draw/Sheet.h"

namespace Font {

enum class Pen : std::uint8_t { Thin, Bold, Brush };
// Bold for a text with letters that nobody has written with a brush.
Pen PenFor(std::string_view text, Pen wanted);

// The size of one line, without markup, in UI units.
Vec2 Measure(std::string_view line, int size, Pen pen = Pen::Thin);
float LineHeight(int size);

// What a letter looks like, in the pixels of its picture, and where: from the letter's place on the upper
// edge of its line. Blanks have none.
struct Glyph {
  Ref<Picture> picture;
  Rect at, pixels;
  float sharpness = 0;
};

// One letter of a size and pen. It stays where it is for as long as the program runs.
class Letter {
 public:
  Letter(char32_t code, int size, Pen pen);

  char32_t GetCode() const { return m_code; }
  Pen GetPen() const { return m_pen; }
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
  Pen m_pen;
  const char* m_font;  // its file
  float m_advance;
  bool m_colored;
  mutable Glyph m_glyphs[2];
};

// The letters of a size and pen whose codes differ only in the last byte, for who looks up many of them.
class Page {
 public:
  Page(int size, Pen pen) : m_size(size), m_pen(pen) {}
  const Letter& operator[](char32_t code) {
    const auto& letter = m_letters[code & 255];
    return letter ? *letter : Make(code);
  }

 private:
  const Letter& Make(char32_t code);

  int m_size;
  Pen m_pen;
  std::array<std::unique_ptr<Letter>, 256> m_letters;
};
Page& PageOf(char32_t code, int size, Pen pen);
inline const Letter& Find(char32_t code, int size, Pen pen) {
  return PageOf(code, size, pen)[code];
}

std::u32string CodesOf(std::string_view text);

// A letter or an emoji as a picture of its own, so many pixels high. Letters are white, and may be fatter by
// some pixels.
Ref<Picture> Paint(char32_t code, int pixels, int fatter = 0, Pen pen = Pen::Bold);

}  // namespace Font
