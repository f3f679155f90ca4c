/*
 * Reads, keeps and changes pixels, and puts off the costly part until somebody looks. Rows() leads
 * to DrawNow() when pixels are missing or draws wait: it reads the content through m_read, then
 * runs what is in m_later. Change() is the way in for writers and gives the picture a new number,
 * while the copies made here fill their own m_rows. Pixels that can be read again are listed in
 * readable, and before a further picture is read, MakeRoom() drops those unseen for longest.
 */
#include "engine/draw/Picture.h"

#include <SDL2/SDL_image.h>
#include <png.h>
#include <webp/decode.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <span>

#include "engine/draw/Reader.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// In the order of bytes that Pixel has, on any machine.
constexpr auto kFormat = SDL_PIXELFORMAT_RGBA32;

// Takes over the loaded surface, so that it is freed on each way out. Null from a failed loader
// ends in the same Throw as a failed conversion.
Surface Converted(SDL_Surface* loaded, const Text& what) {
  Surface original(loaded, SDL_FreeSurface);
  if (original && original->format->format == kFormat) return original;
  Surface surface(original ? SDL_ConvertSurfaceFormat(original.get(), kFormat, 0) : nullptr, SDL_FreeSurface);
  if (!surface) Throw(Str(what, " is no picture: ", SDL_GetError()).String());
  return surface;
}

Ref<Picture> Decode(std::string_view file) {
  SDL_RWops* reader = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  Surface surface = Converted(reader ? IMG_Load_RW(reader, 1) : nullptr, "the content");
  return New<Picture>(surface->w, surface->h, surface->pixels, surface->pitch);
}

// A PNG begins with its size, which comes with the highest byte first.
bool IsPng(std::string_view file) {
  // Eight bytes of signature, four of length and four of IHDR put the width at 16 and the height
  // at 20. More than 24 bytes hold both, so SizeAt() stays inside.
  return file.size() > 24 && file.starts_with("\x89PNG\r\n\x1a\n") && file.substr(12, 4) == "IHDR";
}
int SizeAt(std::string_view file, std::size_t at) {
  std::uint32_t size;
  std::memcpy(&size, file.data() + at, sizeof size);
  return static_cast<int>(SDL_SwapBE32(size));
}

std::vector<Pixel> DecodePng(std::string_view bytes) {
  png_image file = {};
  file.version = PNG_IMAGE_VERSION;
  std::vector<Pixel> rows;
  if (png_image_begin_read_from_memory(&file, bytes.data(), bytes.size())) {
    file.format = PNG_FORMAT_RGBA;
    rows.resize(static_cast<std::size_t>(file.width) * file.height);
    png_image_finish_read(&file, nullptr, rows.data(), 0, nullptr);
  }
  if (PNG_IMAGE_FAILED(file)) Throw(Str("the content is no picture: ", file.message).String());
  return rows;
}

const std::uint8_t* BytesOf(std::string_view file) {
  return reinterpret_cast<const std::uint8_t*>(file.data());
}

std::vector<Pixel> DecodeWebp(std::string_view bytes, int width, int height) {
  std::vector<Pixel> rows(static_cast<std::size_t>(width) * height);
  auto* pixels = reinterpret_cast<std::uint8_t*>(rows.data());
  if (!WebPDecodeRGBAInto(BytesOf(bytes), bytes.size(), pixels, rows.size() * sizeof(Pixel), width * 4))
    Throw("the content is no picture: a damaged WebP");
  return rows;
}

// What it gets now, nobody has seen yet: to all who show other parts of it, it stays as it is.
Picture* beingDrawn = nullptr;

// Those that can be read again.
std::vector<Back<Picture>> readable;

}  // namespace

// The limits keep width times height at 2^28 or less, which an int still holds, as the loop in
// Scaled() needs. No pixels are made yet: m_rows stays empty until the first look.
Picture::Picture(int width, int height) : m_width(width), m_height(height) {
  if (width <= 0 || height <= 0 || width > 16384 || height > 16384)
    Throw(Str("no size for a picture: ", width, " x ", height).String());
}

Picture::Picture(int width, int height, const void* rows, int rowBytes) : Picture(width, height) {
  m_rows.reserve(static_cast<std::size_t>(width) * height);
  for (int row = 0; row < height; ++row) {
    auto* pixels = reinterpret_cast<const Pixel*>(static_cast<const char*>(rows) +
                                                  static_cast<std::ptrdiff_t>(row) * rowBytes);
    m_rows.insert(m_rows.end(), pixels, pixels + width);
  }
}

Picture::Picture(int width, int height, Read read) : Picture(width, height) {
  m_read = std::move(read);
  readable.emplace_back(this);
}

Ref<Picture> Picture::FromFile(const Text& path) {
  Surface surface = Converted(IMG_Load(path.CStr()), path);
  return New<Picture>(surface->w, surface->h, surface->pixels, surface->pitch);
}

// A PNG or WebP gives its size here without being decoded, so its pixels can wait. All else is
// decoded at once and, having no m_read, never loses its pixels to MakeRoom().
Ref<Picture> Picture::FromBytes(const Text& file) {
  int width = 0, height = 0;
  bool isPng = IsPng(file);
  if (isPng) {
    width = SizeAt(file, 16), height = SizeAt(file, 20);
  } else if (!WebPGetInfo(BytesOf(file), file.Size(), &width, &height)) {
    return Decode(file);
  }
  // The content is copied, as the reading may come long after this call, and shared, so that
  // copies of the function don't copy it again.
  auto read = [=, content = std::make_shared<const std::string>(file.View())] {
    return isPng ? DecodePng(*content) : DecodeWebp(*content, width, height);
  };
  return New<Picture>(width, height,
                      Reader::OnAnyThread(static_cast<std::size_t>(width) * height, std::move(read)));
}

// Without the filters that make files a little smaller, a picture is read in less than half the time.
void Picture::Save(const Text& path) {
  png_image file = {};
  file.version = PNG_IMAGE_VERSION;
  file.width = static_cast<png_uint_32>(m_width);
  file.height = static_cast<png_uint_32>(m_height);
  file.format = PNG_FORMAT_RGBA;
  file.flags = PNG_IMAGE_FLAG_FAST;
  if (!png_image_write_to_file(&file, path.CStr(), false, Rows().data(), 0, nullptr))
    Throw(Str("can't write the picture ", path, ": ", file.message).String());
}

void Picture::SetPixel(int x, int y, Pixel pixel) {
  Change()[IndexOf(x, y)] = pixel;
}

// Only what fits is copied: with x = -2, five columns there and ten here, left is 0 and right is
// 3, and column 0 comes from the other's column 2.
void Picture::Paste(Picture& other, int x, int y) {
  int left = std::max(x, 0), right = std::min(x + other.m_width, m_width);
  int bottom = std::max(y, 0), top = std::min(y + other.m_height, m_height);
  if (left >= right || bottom >= top) return;
  // Asked for first: if it throws Pending, nothing has changed here yet. It also marks the other
  // as seen in this frame, so MakeRoom() leaves it its pixels if this one must be read next.
  const std::vector<Pixel>& from = other.Rows();
  // While being drawn, the picture keeps its number and is written to directly; m_rows may still
  // be empty then, hence the resize.
  std::vector<Pixel>& to = beingDrawn == this ? m_rows : Change();
  to.resize(static_cast<std::size_t>(m_width) * m_height);
  for (int row = bottom; row < top; ++row)
    std::copy_n(&from[other.IndexOf(left - x, row - y)], right - left, &to[IndexOf(left, row)]);
}

Ref<Picture> Picture::Copy() {
  auto copy = New<Picture>(m_width, m_height);
  copy->m_rows = Rows();
  return copy;
}

Ref<Picture> Picture::Cut(int x, int y, int width, int height) {
  auto cut = New<Picture>(width, height);
  cut->Paste(*this, -x, -y);
  return cut;
}

// Each new pixel is the mean of what it covers; clear pixels have no say in the colour.
Ref<Picture> Picture::Scaled(int width, int height) {
  auto scaled = New<Picture>(width, height);
  const Pixel* from = Rows().data();
  std::vector<Pixel>& to = scaled->Change();
  // Three columns scaled to two make this 1.5: the first new pixel covers column 0 and half of
  // column 1, the second the other half and column 2.
  float wide = static_cast<float>(m_width) / width, high = static_cast<float>(m_height) / height;
  for (int i = 0; i < width * height; ++i) {
    float left = i % width * wide, right = std::min(left + wide, m_width * 1.f);
    float top = i / width * high, bottom = std::min(top + high, m_height * 1.f);
    float r = 0, g = 0, b = 0, a = 0;
    for (int y = static_cast<int>(top); y < bottom; ++y) {
      float rowPart = std::min(y + 1.f, bottom) - std::max(y * 1.f, top);
      for (int x = static_cast<int>(left); x < right; ++x) {
        Pixel p = from[y * m_width + x];
        if (p.a == 0) continue;
        float weight = rowPart * (std::min(x + 1.f, right) - std::max(x * 1.f, left)) * p.a;
        r += p.r * weight, g += p.g * weight, b += p.b * weight, a += weight;
      }
    }
    // The weights contain the alpha: divided by their sum the colour comes out, divided by the
    // covered area the alpha. Opaque red and a clear pixel, made into one, give full red with
    // alpha 0.5.
    if (a > 0) to[i] = Color{r / a / 255, g / a / 255, b / a / 255, a / (wide * high) / 255};
  }
  return scaled;
}

Ref<Picture> Picture::Grey() {
  Ref<Picture> grey = Copy();
  for (Pixel& p : grey->m_rows) {
    // The weights add up to 256, so white stays 255; pure green becomes 150.
    int light = (p.r * 77 + p.g * 151 + p.b * 28) / 256;
    p = Pixel(light, light, light, p.a);
  }
  return grey;
}

Ref<Picture> Picture::Bright() {
  Ref<Picture> bright = Copy();
  auto more = [](int light) { return std::min(light * 6 / 5 + 8, 255); };
  for (Pixel& p : bright->m_rows) p = Pixel(more(p.r), more(p.g), more(p.b), p.a);
  return bright;
}

Ref<Picture> Picture::Clipped() {
  Ref<Picture> piece = Copy();
  // The upper right corner is torn off, along a line with teeth; a light rim shows where.
  float rim = m_width * 0.035f;
  for (int y = 0; y < m_height; ++y) {
    float up = static_cast<float>(y) / m_height;
    float tooth = std::abs(std::fmod(up * 5, 1.f) - 0.5f) * 0.16f;
    // In the lowest row this is 1.33 widths, beyond the picture; in the highest about half a
    // width. With 100 columns it is 85 halfway up: column 81 stays as it is, 82 begins to whiten,
    // and from 85 on all is clear.
    float edge = (1.25f - up * 0.8f + tooth) * m_width;
    for (int x = std::max(0, static_cast<int>(edge - rim)); x < m_width; ++x) {
      Color color = GetPixel(x, y);
      Color torn = Lerp(color, {1, 1, 1, color.a}, 0.6f * Clamp01(rim - (edge - x)));
      torn.a *= Clamp01(edge - x);
      piece->SetPixel(x, y, torn.a > 0 ? Pixel(torn) : Pixel());
    }
  }
  return piece;
}

const std::vector<Picture::Run>& Picture::GetRuns() {
  // Comes before the test, since a look may draw, and drawing resets m_hasRuns.
  const std::vector<Pixel>& pixels = Rows();
  if (std::exchange(m_hasRuns, true)) return m_runs;
  m_runs.clear();
  for (auto row = pixels.begin(); row != pixels.end(); row += m_width) {
    auto end = row + m_width;
    while (end != row && !end[-1].a) --end;
    // Alphas 0, 9, 0, 9, 0 give 1 and 4, with the gap inside; a clear row gives 0 and 0.
    auto begin = std::find_if(row, end, [](Pixel pixel) { return pixel.a; });
    m_runs.push_back({static_cast<int>(begin - row), static_cast<int>(end - row)});
  }
  bool isFull = std::ranges::all_of(m_runs, [this](Run run) { return run.begin == 0 && run.end == m_width; });
  if (isFull) m_runs.clear();
  return m_runs;
}

// Rows() goes first, while m_read can still bring the old content; once m_read is gone, MakeRoom()
// can't drop the changes. The number is taken before the caller writes, so call this again for
// later changes instead of keeping the reference.
std::vector<Pixel>& Picture::Change() {
  Rows();
  m_read = nullptr;
  m_hasRuns = false;
  m_state = ++s_lastState;
  return m_rows;
}

void Picture::DrawLater(std::function<void()> draw) {
  m_later.push_back(std::move(draw));
}
void Picture::DrawAnew(std::function<void()> draw) {
  m_later = {std::move(draw)};
}

void Picture::DrawNow() {
  struct Drawing {
    ~Drawing() { beingDrawn = around; }
    Picture* around;
  } drawing{std::exchange(beingDrawn, this)};
  if (m_rows.empty() && m_read) {
    MakeRoom(static_cast<std::size_t>(m_width) * m_height);
    bool isThere = true;
    Guarded("a picture", [&] { isThere = Reader::Try([this] { m_rows = m_read(); }); });
    // Leaves before m_later is touched, so the next look tries again with all draws still waiting.
    if (!isThere) throw Reader::Pending();
  }
  m_hasRuns = false;
  // Read again later, the picture would lack what is now drawn over it.
  if (!m_later.empty()) m_read = nullptr;
  // Emptied before the draws run, or a draw that looks at this picture's rows would start them all
  // over.
  auto later = std::exchange(m_later, {});
  try {
    for (auto& draw : later) draw();
  } catch (const Reader::Pending&) {
    // Draws that were already done wait again too, so each must bear being run twice.
    m_later = std::move(later);
    throw;
  }
  m_rows.resize(static_cast<std::size_t>(m_width) * m_height);
}

// What the last frame showed isn't let go of, however much it is: it will be looked at again.
void Picture::MakeRoom(std::size_t pixels) {
  constexpr std::size_t room = 32 << 20;  // pixels: what the great skills of one battle show
  std::erase_if(readable, [](const auto& picture) { return !picture || !picture->m_read; });
  for (const auto& picture : readable) pixels += picture->m_rows.size();
  if (pixels <= room) return;
  // In frame 10, those last looked at in frame 8 or before may go. They keep their number, as the
  // same content is read again.
  auto isUnseen = [](const auto& picture) {
    return !picture->m_rows.empty() && picture->m_lastLook < s_frame - 1;
  };
  std::span unseen(readable.begin(), std::ranges::partition(readable, isUnseen).begin());
  std::ranges::sort(unseen, {}, [](const auto& picture) { return picture->m_lastLook; });
  for (const auto& picture : unseen) {
    if (pixels <= room) return;
    pixels -= std::exchange(picture->m_rows, {}).size();
  }
}

std::size_t Picture::IndexOf(int x, int y) const {
  if (x < 0 || y < 0 || x >= m_width || y >= m_height)
    Throw(Str("no pixel ", x, ", ", y, " in ", m_width, " x ", m_height).String());
  // The highest row comes first in memory: in a picture 10 wide and 4 high, the pixel 3, 0 lies at
  // 33 and 3, 3 at 3.
  return static_cast<std::size_t>(m_height - 1 - y) * m_width + x;
}
