// Brush: paints the pieces of a list, one after the other, where the tiles are open for them.
#pragma once

#include <utility>
#include <vector>

#include "engine/draw/Reader.h"
#include "engine/draw/Silhouette.h"
#include "engine/draw/Tiles.h"

// Where a picture's pixels are taken from. Places count from the centre of the first one.
struct Source {
  const Word* rows = nullptr;
  int width = 0, height = 0;
  const Picture::Run* runs = nullptr;  // what isn't clear in each row

  Vec2 Inside(Vec2 place) const {
    return {std::min(std::max(0.f, place.x), width - 1.f), std::min(std::max(0.f, place.y), height - 1.f)};
  }
  // What lies between four neighbours each, for eight pixels.
  Spread Take(Places x, Places row) const;
  // Which of so many pixels may show something. Places are given in 65536ths.
  Picture::Run FindSeen(int count, int x, int stepX, int row, int stepRow) const;
  // Not so far outside that its numbers grow too large.
  Vec2 Near(Vec2 place) const {
    return {std::min(std::max(-1.f * width, place.x), 2.f * width),
            std::min(std::max(-1.f * height, place.y), 2.f * height)};
  }
};

// How something changes from pixel to pixel, counted from one place on.
template <class Value>
struct Slope {
  Value first{}, across{}, down{};
  Value At(Vec2 way) const { return first + across * way.x + down * way.y; }
};

// Longer rows are shaded in pieces, since the steps within a row are rounded.
constexpr int kPiece = 128;

class Brush {
 public:
  using Area = Pieces::Area;

  static void Paint(const DrawList& list, Picture& into, Tiles& tiles);

  Brush(Picture& picture, Tiles& tiles)
      : m_rows(reinterpret_cast<Word*>(picture.Change().data())),
        m_width(picture.GetWidth()),
        m_end(m_rows + picture.Rows().size()),
        m_tiles(tiles) {}

  void Take(Picture* picture, const Area& clip) {
    m_clip = clip;
    m_source = {};
    m_unread = picture;
  }
  void Add(const Quad& quad);
  bool Begin(const Pieces::PlacedBody& body) {
    CountPiece();
    Area part = body.GetPart();
    Tiles::Part open = m_tiles.HowMuchIsOpen(part);
    m_isBodyOpen = open == Tiles::All;
    return open != Tiles::None && !(body.rim.size() > 0 && IsEven(body) && FillSilhouette(body));
  }
  void Add(std::span<const Vertex> corners, std::span<const Body::Face> faces) {
    for (const auto& [a, b, c, d] : faces) AddFace({&corners[a], &corners[b], &corners[c], &corners[d]});
  }

 private:
  void CountPiece() {
    if (++m_piece >= m_tiles.GetNext()) m_tiles.Reach(m_piece);
    m_isBodyOpen = false;
  }
  static bool IsEven(const Pieces::PlacedBody& body);
  // All that lies within its rim, unless it is large.
  bool FillSilhouette(const Pieces::PlacedBody& body);
  void AddUpright(const Quad& quad, Vec2 from, Vec2 to);
  using Face = std::array<const Vertex*, 4>;
  // How light and place of the picture change on a face.
  struct Slopes {
    Vec2 origin;
    Slope<Light> light;
    Slope<Vec2> place;
    bool Find(const Face& face, bool isEven, bool hasPlaces);
    // Whether neither changes so much that its numbers grow too large beside the face.
    bool AreGentle() const;
    // In the area's upper left pixel.
    Lights LightFrom(const Area& area, const Lights& across, const Lights& down) const;
    // The middle of a pixel.
    Vec2 WayTo(int x, int y) const { return Vec2{x + 0.5f, y + 0.5f} - origin; }
  };
  void AddFace(const Face& face);
  Area PartAround(Light ab, Light cd) const;
  void AddHalves(const Face& face);
  // Where the rows of a face with these corners begin and end.
  void FindSpans(const Area& area, Light x, Light y, bool isClockwise);
  void ShadeSmall(const Area& area, const Slopes& slopes, bool isOpaque);
  void ShadeSpans(const Area& area, const Slopes& slopes, bool isOpaque);
  void Shade(Word* to, int count, Lights here, const Lights& next, bool isOpaque);
  void MapSpans(const Area& area, const Slopes& slopes);
  void MapSmall(const Area& area, const Slopes& slopes);
  bool IsWithin(const Face& face, const Slopes& slopes) const;
  Lights LightAt(const Slope<Light>& light, Vec2 way) const;

  // What lies between two columns of a row.
  void Fill(int y, int left, int right, const Ink& ink);
  void Stretch(int y, int left, int right, Vec2 from, Vec2 to, Word color);
  void TakeLine(const Word* pixels, int count, int down);
  void Map(int y, int left, int right, Vec2 from, Vec2 to, const Lights& light, const Lights& across);
  // So many pixels, of which `over(under)` tells what is seen, eight at once.
  template <class Over>
  void Lay(Word* to, int count, Over over) {
    for (;; to += kAtOnce, count -= kAtOnce) {
      if (m_end - to < kAtOnce) return LayLast(to, count, over);
      // Without a question for each pixel or each empty row: guessing wrong costs more than the work.
      auto& under = *reinterpret_cast<Pixels*>(to);
      auto isInside = reinterpret_cast<Pixels>(kOrder < count);
      under = (over(under) & isInside) | (under & ~isInside);
      if (count <= kAtOnce) return;
    }
  }
  // Behind them there may be nothing more.
  template <class Over>
  static void LayLast(Word* to, int count, Over over) {
    Word last[kAtOnce] = {};
    std::copy_n(to, count, last);
    auto& under = *reinterpret_cast<Pixels*>(last);
    under = over(under);
    std::copy_n(last, count, to);
  }

  // Answers whether anything is painted there.
  bool FindOpen(const Area& area) {
    if (area.left >= area.right || area.top >= area.bottom) return false;
    Tiles::Part open = m_isBodyOpen ? Tiles::All : m_tiles.HowMuchIsOpen(area);
    m_isAllOpen = open == Tiles::All;
    return open != Tiles::None;
  }
  // The same for what may have a picture.
  bool IsOpen(const Area& area) {
    if (!FindOpen(area)) return false;
    if (m_unread) ReadSource();
    return !m_isPending;
  }
  void ReadSource() {
    Picture& picture = *std::exchange(m_unread, nullptr);
    m_isPending |= !Reader::Try([&] {
      auto* rows = reinterpret_cast<const Word*>(picture.Rows().data());
      const std::vector<Picture::Run>& runs = picture.GetRuns();
      m_source = {rows, picture.GetWidth(), picture.GetHeight(), runs.empty() ? nullptr : runs.data()};
      if (m_source.width == 1 || m_source.height == 1) Widen(m_source);
    });
  }
  // Who mixes neighbours needs two of them each way.
  void Widen(Source& source);
  template <class Use>
  void ForOpen(int y, int left, int right, Use use) {
    if (!m_isAllOpen) return m_tiles.ForOpen(y, left, right, use);
    if (left < right) use(left, right);
  }
  // Most of a scene: bodies of small triangles.
  static bool IsSmall(const Area& area) { return area.right - area.left + area.bottom - area.top <= kPiece; }
  Word* RowAt(int y) { return m_rows + static_cast<std::ptrdiff_t>(y) * m_width; }

  Word* m_rows;
  int m_width;
  Word* m_end;
  Tiles& m_tiles;
  int m_piece = 0;            // how many there were
  bool m_isAllOpen = false;   // where it paints now
  bool m_isBodyOpen = false;  // all that the body touches
  Area m_clip;
  Source m_source;                       // without rows: colours alone
  std::vector<std::uint32_t> m_widened;  // the pixels of one that is a single line
  Picture* m_unread = nullptr;           // whose pixels it takes once some are needed
  bool m_isPending = false;              // when one is missing: from then on it only asks for others
  std::vector<std::uint32_t> m_line;
  struct Span {
    int left, right;
  };
  std::vector<Span> m_spans;
  Silhouette m_silhouette;
  // What a light can be. With constants in their place compilers find slower ways to compare.
  Light m_darkest = {}, m_brightest = {255, 255, 255, 255};
};
