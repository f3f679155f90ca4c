// Picture: an image of RGBA pixels, from a file or made here. Who shows it always sees its latest pixels.
//
// Rows count from the bottom up, as all of the game's coordinates do.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

struct Pixel {
  std::uint8_t r = 0, g = 0, b = 0, a = 0;
  Pixel() = default;
  Pixel(int r, int g, int b, int a = 255)
      : r(static_cast<std::uint8_t>(r)),
        g(static_cast<std::uint8_t>(g)),
        b(static_cast<std::uint8_t>(b)),
        a(static_cast<std::uint8_t>(a)) {}
  Pixel(Color color) : r(ToByte(color.r)), g(ToByte(color.g)), b(ToByte(color.b)), a(ToByte(color.a)) {}
  operator Color() const { return Color::FromBytes(r, g, b, a); }
  friend bool operator==(Pixel, Pixel) = default;

 private:
  static std::uint8_t ToByte(float channel) {
    return static_cast<std::uint8_t>(Clamp01(channel) * 255 + 0.5f);
  }
};

class Picture : public Shared {
 public:
  Picture(int width, int height);  // all clear
  Picture(int width, int height, const void* rows,
          int rowBytes);  // a copy; 4 bytes r, g, b, a, from the top down

  // Whose pixels, from the top down, can be read whenever somebody looks at them; what fails is logged, and
  // stays clear. Those that nobody has looked at in the last frames make room for others.
  using Read = std::function<std::vector<Pixel>()>;
  Picture(int width, int height, Read read);
  static void BeginFrame() { ++s_frame; }

  // Both throw for what is no picture. Damage further on is found when somebody looks
  // at the pixels: it is logged, and they stay clear.
  static Ref<Picture> FromFile(const Text& path);
  static Ref<Picture> FromBytes(const Text& file);  // the content of a PNG, WebP, JPEG or other such file
  void Save(const Text& path);                      // as PNG

  int GetWidth() const { return m_width; }
  int GetHeight() const { return m_height; }

  // Both throw outside the picture.
  Pixel GetPixel(int x, int y) { return Rows()[IndexOf(x, y)]; }
  void SetPixel(int x, int y, Pixel pixel);
  // Another picture's pixels, with its lower left corner at x, y; what doesn't fit is left out.
  void Paste(Picture& other, int x, int y);
  // Called when somebody looks at the pixels, which may be never.
  void DrawLater(std::function<void()> draw);
  // The same, in place of whatever waits.
  void DrawAnew(std::function<void()> draw);
  // All pixels, from the top down, as screens and files want them.
  const std::vector<Pixel>& Rows() {
    m_lastLook = s_frame;
    if (m_rows.empty() || !m_later.empty()) DrawNow();
    return m_rows;
  }
  // For each of these rows, where it has something to show: whoever shows it needn't look at the rest. None
  // if it has everywhere.
  struct Run {
    int begin, end;
  };
  const std::vector<Run>& GetRuns();
  // All pixels, for who changes them.
  std::vector<Pixel>& Change();
  // A number that no other pixels have, of any picture: as long as it stays, so do they.
  std::uint64_t GetState() {
    if (!m_later.empty()) DrawNow();
    return m_state;
  }

  Ref<Picture> Copy();
  Ref<Picture> Cut(int x, int y, int width, int height);  // clear where there is nothing
  Ref<Picture> Scaled(int width, int height);             // smoothly
  Ref<Picture> Grey();
  Ref<Picture> Bright();
  Ref<Picture> Clipped();  // a torn-off piece of it, for fragments of cards

 private:
  void DrawNow();
  static void MakeRoom(std::size_t pixels);
  std::size_t IndexOf(int x, int y) const;

  static inline std::uint64_t s_lastState = 0;
  static inline int s_frame = 0;
  std::uint64_t m_state = ++s_lastState;
  int m_width, m_height;
  int m_lastLook = 0;         // in which frame
  std::vector<Pixel> m_rows;  // empty until somebody looks
  std::vector<Run> m_runs;
  bool m_hasRuns = false;  // since somebody has asked
  Read m_read;             // none once they were changed
  std::vector<std::function<void()>> m_later;
};
