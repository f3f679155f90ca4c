#include "engine/draw/Font.h"

#include <SDL2/SDL_ttf.h>

#include <algorithm>
#include <map>
#include <memory>
#include <unordered_map>

#include "engine/draw/Sheet.h"

namespace {

constexpr const char* kLetters = "/usr/share/fonts/truetype/wqy/wqy-zenhei.ttc";
constexpr const char* kEmoji = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int kEmojiSize = 109;  // the one size that font has
constexpr int kMeasured =
    1000;  // sizes are taken from letters as large as this, so that none is rounded early

// Opened once for each size.
TTF_Font* Open(const char* path, int size) {
  static std::map<std::pair<const char*, int>, TTF_Font*> fonts;
  TTF_Font*& font = fonts[{path, size}];
  if (!font) {
    if (!TTF_WasInit()) TTF_Init();
    font = TTF_OpenFont(path, size);
    if (!font) Throw(Str("the font ", path, " is missing: ", TTF_GetError()).String());
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
  }
  return font;
}

Ref<Picture> Render(TTF_Font* font, char32_t code) {
  std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> drawn(
      TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255}), SDL_FreeSurface);
  if (!drawn) return New<Picture>(1, 1);
  drawn.reset(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));
  return New<Picture>(drawn->w, drawn->h, drawn->pixels, drawn->pitch);
}

bool IsBlank(char32_t code) {
  return code <= ' ' || code == 0x3000 || code == 0xa0 || code == 0x200b;
}

// Each pixel takes the strongest one within the radius.
Ref<Picture> Fattened(const Picture& picture, int radius) {
  int width = picture.GetWidth() + 2 * radius, height = picture.GetHeight() + 2 * radius;
  auto fat = New<Picture>(width, height);
  std::vector<float> alphas(static_cast<std::size_t>(width) * height);
  for (int y = 0; y < picture.GetHeight(); ++y) {
    for (int x = 0; x < picture.GetWidth(); ++x) {
      int alpha = picture.GetPixel(x, y).a;
      if (alpha == 0) continue;
      for (int up = -radius; up <= radius; ++up) {
        for (int right = -radius; right <= radius; ++right) {
          float near = Clamp01(radius + 0.5f - std::hypot(up * 1.f, right * 1.f));
          float& strongest = alphas[(y + radius + up) * width + x + radius + right];
          strongest = std::max(strongest, alpha * near);
        }
      }
    }
  }
  for (int i = 0; i < width * height; ++i)
    fat->SetPixel(i % width, i / width, Pixel(255, 255, 255, static_cast<int>(alphas[i])));
  return fat;
}

}  // namespace

namespace Font {

Letter::Letter(char32_t code, int size) : m_code(code), m_size(size) {
  TTF_Font* font = Open(kLetters, kMeasured);
  m_colored = !IsBlank(code) && !TTF_GlyphIsProvided32(font, code) &&
              TTF_GlyphIsProvided32(Open(kEmoji, kEmojiSize), code);
  int advance = kMeasured;
  if (!m_colored) TTF_GlyphMetrics32(font, code, nullptr, nullptr, nullptr, nullptr, &advance);
  if (std::abs(advance - kMeasured) < 30) advance = kMeasured;  // columns of full-width letters stay straight
  m_advance = code == 0x200b ? 0 : std::round(advance * size / static_cast<float>(kMeasured));
}

const Glyph& Letter::GetGlyph(bool outline) const {
  Glyph& glyph = m_glyphs[outline];
  float sharpness = Sheet::GetSharpness();
  if (IsBlank(m_code) || (glyph.image && glyph.image.sharpness == sharpness)) return glyph;
  int pixels = std::max(1, static_cast<int>(std::round(m_size * sharpness)));
  Ref<Picture> picture;
  if (m_colored) {
    picture = Emoji(m_code, pixels);
    glyph.corner = {0, -0.12f * m_size};
  } else {
    TTF_Font* font = Open(kLetters, pixels);
    int left = 0;
    TTF_GlyphMetrics32(font, m_code, &left, nullptr, nullptr, nullptr, nullptr);
    picture = Render(font, m_code);
    glyph.corner = {std::min(left, 0) / sharpness, 0};
  }
  if (outline) {
    int radius = std::max(1, pixels / 14);
    picture = Fattened(*picture, radius);
    glyph.corner = glyph.corner + Vec2{-1, 1} * (radius / sharpness);
  }
  glyph.image = Sheet::Add(*picture);
  return glyph;
}

const Letter& Find(char32_t code, int size) {
  static std::unordered_map<std::uint64_t, std::unique_ptr<Letter>> letters;
  auto& letter = letters[static_cast<std::uint64_t>(size) << 32 | code];
  if (!letter) letter = std::make_unique<Letter>(code, size);
  return *letter;
}

float LineHeight(int size) {
  return std::round(size * 1.25f);
}

Vec2 Measure(std::string_view line, int size) {
  Vec2 total = {0, LineHeight(size)};
  for (char32_t code : CodesOf(line)) total.x += Find(code, size).GetAdvance();
  return total;
}

std::u32string CodesOf(std::string_view text) {
  std::u32string codes;
  for (char16_t unit : ToUtf16(text)) {
    if (unit >= 0xdc00 && unit < 0xe000) {
      codes.back() = 0x10000 + ((codes.back() - 0xd800) << 10) + (unit - 0xdc00);
    } else {
      codes += unit;
    }
  }
  return codes;
}

Ref<Picture> Emoji(char32_t code, int pixels) {
  // The font leaves a little room left and right of its square pictures.
  Ref<Picture> drawn = Render(Open(kEmoji, kEmojiSize), code);
  auto square = New<Picture>(drawn->GetHeight(), drawn->GetHeight());
  square->Paste(*drawn, (drawn->GetHeight() - drawn->GetWidth()) / 2, 0);
  return square->Scaled(pixels, pixels);
}

}  // namespace Font
