#include "engine/draw/Font.h"

#include <SDL2/SDL_ttf.h>

#include <algorithm>
#include <map>
#include <unordered_map>

#include "engine/device/Files.h"

namespace {

constexpr const char* kRegular = "/usr/share/fonts/truetype/migmix/migmix-1p-regular.ttf";
constexpr const char* kBold = "/usr/share/fonts/truetype/migmix/migmix-1p-bold.ttf";
constexpr const char* kBrush = "/usr/share/fonts/truetype/kouzan-mouhitsu/kouzan-mouhitsu.ttf";
constexpr const char* kRare = "/usr/share/fonts/truetype/wqy/wqy-zenhei.ttc";  // has what those lack
constexpr const char* kEmoji = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int kEmojiSize = 109;  // the one size that font has
// Sizes are taken from letters as large as this, so that none is rounded early.
constexpr int kMeasured = 1000;
// From the upper edge of a line to where its letters stand, for each unit of size: the same for all fonts.
constexpr float kBaseline = 0.985f;

// Letters of the game's names that the Japanese fonts lack, or draw too thin in bold: the left part of one,
// and the right part of another.
struct Parts {
  char32_t whole, left, right;
  float end, begin;  // of these parts, in letters' widths
};
constexpr Parts kPutTogether[] = {{U'騄', U'駆', U'録', 0.455f, 0.455f},
                                  {U'汜', U'氾', U'祀', 0.361f, 0.46f}};

const Parts* PartsOf(char32_t code) {
  auto found = std::ranges::find(kPutTogether, code, &Parts::whole);
  return found == std::end(kPutTogether) ? nullptr : found;
}

// The letter of the font that takes the same room.
char32_t AsWideAs(char32_t code) {
  const Parts* parts = PartsOf(code);
  return parts ? parts->left : code;
}

// Opened once for each size. The file is mapped: one that is read piece by piece has a place where it is
// read, which forked processes share, so that tests would spoil each other's letters.
TTF_Font* Open(const char* path, int size) {
  static std::map<std::pair<const char*, int>, TTF_Font*> fonts;
  static std::map<const char*, FileView> files;
  TTF_Font*& font = fonts[{path, size}];
  if (!font) {
    if (!TTF_WasInit()) TTF_Init();
    std::string_view bytes = files.try_emplace(path, path).first->second;
    font = TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, size);
    if (!font) Throw(Str("the font ", path, " is missing: ", TTF_GetError()).String());
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
  }
  return font;
}

Ref<Picture> Render(TTF_Font* font, char32_t code) {
  if (const Parts* parts = PartsOf(code)) {
    Ref<Picture> letter = Render(font, parts->left), right = Render(font, parts->right);
    int width = letter->GetWidth(), height = letter->GetHeight();
    int end = static_cast<int>(std::round(parts->end * width));
    int begin = static_cast<int>(std::round(parts->begin * width));
    letter->Paste(*right->Cut(begin, 0, width - end, height), end, 0);
    return letter;
  }
  std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> drawn(
      TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255}), SDL_FreeSurface);
  if (!drawn) return New<Picture>(1, 1);
  drawn.reset(SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0));
  return New<Picture>(drawn->w, drawn->h, drawn->pixels, drawn->pitch);
}

// The font leaves a little room left and right of its square pictures.
Ref<Picture> RenderEmoji(char32_t code, int pixels) {
  Ref<Picture> drawn = Render(Open(kEmoji, kEmojiSize), code);
  auto square = New<Picture>(drawn->GetHeight(), drawn->GetHeight());
  square->Paste(*drawn, (drawn->GetHeight() - drawn->GetWidth()) / 2, 0);
  return square->Scaled(pixels, pixels);
}

bool IsBlank(char32_t code) {
  return code <= ' ' || code == 0x3000 || code == 0xa0 || code == 0x200b;
}

// The font that has the letter.
const char* FontOf(char32_t code, Font::Pen pen) {
  const char* const fonts[] = {kRegular, kBold, kBrush};
  const char* usual = fonts[static_cast<int>(pen)];
  if (IsBlank(code) || PartsOf(code) || TTF_GlyphIsProvided32(Open(usual, kMeasured), code)) return usual;
  if (TTF_GlyphIsProvided32(Open(kRare, kMeasured), code)) return kRare;
  return TTF_GlyphIsProvided32(Open(kEmoji, kEmojiSize), code) ? kEmoji : usual;
}

// Each value where the other one, of so many 256ths, is stronger.
void TakeStronger(std::uint8_t* to, const std::uint8_t* from, int count, std::uint16_t part = 256) {
  if (part == 256) {
    for (int i = 0; i < count; ++i) to[i] = std::max(to[i], from[i]);
    return;
  }
  for (int i = 0; i < count; ++i)
    to[i] = std::max(to[i], static_cast<std::uint8_t>(static_cast<std::uint16_t>(from[i] * part) >> 8));
}

// The shape a little fatter: each pixel takes the strongest one on a disc round it, whose rim counts in part.
Ref<Picture> Fattened(Picture& picture, int radius) {
  if (radius == 0) return &picture;
  int width = picture.GetWidth(), height = picture.GetHeight();
  // With clear pixels round its rows the shape moves as a whole.
  int stride = width + radius, size = stride * height, margin = (radius + 1) * stride;
  std::vector<std::uint8_t> shape(size + 2 * margin), pair(shape.size()), stretch(shape.size()), fat(size);
  const Pixel* before = picture.Rows().data();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) shape[margin + y * stride + x] = before[y * width + x].a;
  }
  // Each row of the disc is a stretch, which is widened step by step for all of them, and two ends.
  auto covered = [=](int x, int y) { return Clamp01(radius + 0.5f - std::hypot(x * 1.f, y * 1.f)); };
  for (int x = 0; x <= radius; ++x) {
    std::copy_n(&shape[margin + x], size, &pair[margin]);
    TakeStronger(&pair[margin], &shape[margin - x], size);
    TakeStronger(&stretch[margin], &pair[margin], size);
    for (int y = -radius; y <= radius; ++y) {
      float here = covered(x, y);
      if (here == 1 && covered(x + 1, y) == 1) continue;  // the stretch gets wider
      const std::vector<std::uint8_t>& from = here == 1 ? stretch : pair;
      if (here > 0)
        TakeStronger(fat.data(), &from[margin + y * stride], size, static_cast<std::uint16_t>(here * 256));
    }
  }
  auto fattened = New<Picture>(width, height);
  Pixel* after = fattened->Change().data();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) after[y * width + x] = Pixel(255, 255, 255, fat[y * stride + x]);
  }
  return fattened;
}

}  // namespace

namespace Font {

Pen PenFor(std::string_view text, Pen wanted) {
  auto isThere = [](char32_t code) { return FontOf(code, Pen::Brush) == kBrush; };
  bool isBold = wanted == Pen::Brush && !std::ranges::all_of(CodesOf(text), isThere);
  return isBold ? Pen::Bold : wanted;
}

Letter::Letter(char32_t code, int size, Pen pen)
    : m_code(code), m_size(size), m_pen(pen), m_font(FontOf(code, pen)), m_colored(m_font == kEmoji) {
  int advance = kMeasured;
  if (!m_colored)
    TTF_GlyphMetrics32(Open(m_font, kMeasured), AsWideAs(code), nullptr, nullptr, nullptr, nullptr, &advance);
  if (std::abs(advance - kMeasured) < 30) advance = kMeasured;  // columns of full-width letters stay straight
  m_advance = code == 0x200b ? 0 : std::round(advance * size / static_cast<float>(kMeasured));
}

const Glyph& Letter::MakeGlyph(bool outline) const {
  Glyph& glyph = m_glyphs[outline];
  float sharpness = glyph.sharpness = Sheet::sharpness;
  if (IsBlank(m_code)) return glyph;
  int pixels = std::max(1, static_cast<int>(std::round(m_size * sharpness)));
  int height = m_colored ? pixels : static_cast<int>(LineHeight(m_size) * sharpness) + 1;
  int width = static_cast<int>(std::ceil(m_advance * sharpness));
  // Some letters reach a little over their place.
  int margin = 1 + pixels / 12, radius = outline ? 1 + pixels / 20 : 0;
  if (m_pen == Pen::Brush) margin = 1 + pixels / 8, radius += pixels / 28;  // else its hairlines are lost
  auto draw = [=, code = m_code, file = m_font, colored = m_colored] {
    auto cell = New<Picture>(width + 2 * margin, height + 2 * margin);
    if (colored) {
      cell->Paste(*RenderEmoji(code, pixels), margin, margin);
    } else {
      TTF_Font* font = Open(file, pixels);
      // In this order the font loads the letter only once.
      Ref<Picture> letter = Render(font, code);
      int left = 0, top = 0;
      TTF_GlyphMetrics32(font, AsWideAs(code), &left, nullptr, nullptr, &top, nullptr);
      // The font's picture begins where its letters do, or higher for one that is higher.
      int above = std::max(TTF_FontAscent(font), top) - static_cast<int>(std::round(kBaseline * pixels));
      cell->Paste(*letter, margin + std::min(left, 0), margin + height + above - letter->GetHeight());
    }
    return Fattened(*cell, radius);
  };
  Image image = Sheet::Add(width + 2 * margin, height + 2 * margin, draw);
  Vec2 size = image.GetSize();
  float lower = m_colored ? 0.12f * m_size : 0;
  glyph.picture = image.picture;
  glyph.at = {-margin / sharpness, margin / sharpness - lower - size.y, size.x, size.y};
  glyph.pixels = image.GetPixels();
  return glyph;
}

const Letter& Page::Make(char32_t code) {
  return *(m_letters[code & 255] = std::make_unique<Letter>(code, m_size, m_pen));
}

Page& PageOf(char32_t code, int size, Pen pen) {
  static std::unordered_map<std::uint64_t, Page> pages;
  static std::uint64_t lastKey = ~0ull;
  static Page* last = nullptr;  // texts stay on a page
  std::uint64_t key = static_cast<std::uint64_t>(size * 4 + static_cast<int>(pen)) << 32 | code >> 8;
  if (key != std::exchange(lastKey, key)) last = &pages.try_emplace(key, size, pen).first->second;
  return *last;
}

float LineHeight(int size) {
  return std::round(size * 1.25f);
}

Vec2 Measure(std::string_view line, int size, Pen pen) {
  Vec2 total = {0, LineHeight(size)};
  for (char32_t code : CodesOf(line)) total.x += Find(code, size, pen).GetAdvance();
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

Ref<Picture> Paint(char32_t code, int pixels, int fatter, Pen pen) {
  bool isEmoji = TTF_GlyphIsProvided32(Open(kEmoji, kEmojiSize), code) && code > 255;
  if (isEmoji) return RenderEmoji(code, pixels);
  Ref<Picture> letter = Render(Open(FontOf(code, pen), pixels), code);
  auto cell = New<Picture>(letter->GetWidth() + 2 * fatter, letter->GetHeight() + 2 * fatter);
  cell->Paste(*letter, fatter, fatter);
  return Fattened(*cell, fatter);
}

}  // namespace Font
