#include "engine/draw/Font.h"

#include <memory>
#include <unordered_map>

namespace Font {

Letter::Letter(char32_t code, int size)
    : m_code(code), m_size(size), m_advance(code < 128 ? size * 0.5f : size), m_colored(false) {}

const Glyph& Letter::GetGlyph() const {
  return m_glyph;
}

const Glyph& Letter::GetOutline() const {
  return m_outline;
}

const Letter& Find(char32_t code, int size) {
  static std::unordered_map<std::uint64_t, std::unique_ptr<Letter>> letters;
  auto& letter = letters[static_cast<std::uint64_t>(size) << 32 | code];
  if (!letter) letter = std::make_unique<Letter>(code, size);
  return *letter;
}

float LineHeight(int size) {
  return std::round(size * 1.2f);
}

Vec2 Measure(std::string_view line, int size) {
  Vec2 total = {0, LineHeight(size)};
  for (char16_t unit : ToUtf16(line)) total.x += Find(unit, size).GetAdvance();
  return total;
}

Ref<Picture> Emoji(char32_t, int pixels) {
  return New<Picture>(pixels, pixels);
}

}  // namespace Font
