// Tiles: the small parts that a picture is painted in, each from one piece of its list on.
#pragma once

#include <limits>
#include <vector>

#include "engine/draw/Blending.h"
#include "engine/draw/Pieces.h"

// Where they lie.
struct TileGrid {
  static constexpr int kTileWidth = 32, kTileHeight = 16;

  explicit TileGrid(const Picture& picture)
      : width(picture.GetWidth()),
        height(picture.GetHeight()),
        columns((width + kTileWidth - 1) / kTileWidth),
        rows((height + kTileHeight - 1) / kTileHeight) {}

  int Count() const { return columns * rows; }
  // Calls use(tile) for those that lie in the area whole.
  template <class Use>
  void ForWhole(const Pieces::Area& area, Use use) const {
    int right = area.right == width ? columns : area.right / kTileWidth;
    int bottom = area.bottom == height ? rows : area.bottom / kTileHeight;
    for (int row = (area.top + kTileHeight - 1) / kTileHeight; row < bottom; ++row) {
      for (int column = (area.left + kTileWidth - 1) / kTileWidth; column < right; ++column)
        use(row * columns + column);
    }
  }

  // The same for those that lie so far within the lines from corner to corner.
  template <class Use>
  void ForWithin(const std::array<Vec2, 4>& corners, float inside, const Pieces::Area& clip, Use use) const {
    auto sizeOf = [&](int i) {
      Vec2 a = corners[i], b = corners[(i + 1) % 4];
      return a.x * b.y - b.x * a.y;
    };
    float size = sizeOf(0) + sizeOf(1) + sizeOf(2) + sizeOf(3), way = std::copysign(1.f, size);
    if (!(std::abs(size) > kTileWidth * kTileHeight)) return;
    for (int row = 0; row < rows; ++row) {
      float top = row * kTileHeight * 1.f, bottom = std::min(top + kTileHeight, height * 1.f);
      if (top < clip.top || bottom > clip.bottom) continue;
      float left = clip.left, right = clip.right;
      for (int i = 0; i < 4; ++i) {
        Vec2 from = corners[i], along = corners[(i + 1) % 4] - from;
        Vec2 inwards = Vec2{-along.y, along.x} * (way / along.Length());
        // How far it is from there to the line, at the end that is nearer to it.
        float away = std::min((top - from.y) * inwards.y, (bottom - from.y) * inwards.y) - inside;
        if (inwards.x > 0) left = std::max(left, from.x - away / inwards.x);
        if (inwards.x < 0) right = std::min(right, from.x - away / inwards.x);
        if (inwards.x == 0 && away < 0) right = left;
      }
      for (int column = static_cast<int>(std::ceil(left / kTileWidth)); column < columns; ++column) {
        if (std::min((column + 1) * kTileWidth, width) > right) break;
        use(row * columns + column);
      }
    }
  }

  int width, height, columns, rows;
};

class Tiles {
 public:
  static constexpr int kEnd = std::numeric_limits<int>::max() - 1;  // after all pieces

  // None is open yet. What is kept lies in a picture of the same size.
  explicit Tiles(Picture& picture, Picture* kept = nullptr);

  // From that piece on it is painted, over nothing or over what was kept of it.
  void Open(int tile, int piece, bool isKept = false) {
    m_steps.push_back({piece, tile, isKept ? Restore : Clear});
  }
  // What it shows before that piece is kept.
  void Keep(int tile, int piece) { m_steps.push_back({piece, tile, Save}); }
  void Begin();
  // Whoever paints says so before each piece for which something is to be done, and at the end.
  int GetNext() const { return m_next->piece; }
  void Reach(int piece);
  void Finish() { Reach(kEnd); }

  // Calls use(begin, end) for what is open of a row's part.
  template <class Use>
  void ForOpen(int y, int left, int right, Use use) const {
    for (const Run& run : m_runs[y / TileGrid::kTileHeight]) {
      int begin = std::max(left, run.begin), end = std::min(right, run.end);
      if (begin < end) use(begin, end);
    }
  }
  enum Part { None, Some, All };
  Part HowMuchIsOpen(const Pieces::Area& area) const;
  std::vector<Rect> GetOpen() const;

 private:
  enum Deed { Clear, Restore, Save };
  struct Step {
    int piece, tile;
    Deed deed;
    friend auto operator<=>(const Step&, const Step&) = default;
  };
  struct Run {
    int begin, end;  // columns of pixels
  };
  void Do(const Step& step);
  void FindRuns(int row);
  // How many are open left of a column.
  int& CountBefore(int row, int column) { return m_counts[row * (m_grid.columns + 1) + column]; }
  int CountBefore(int row, int column) const { return m_counts[row * (m_grid.columns + 1) + column]; }

  TileGrid m_grid;
  Pixel *m_pixels, *m_kept;
  std::vector<char> m_isOpen;
  std::vector<std::vector<Run>> m_runs;  // for each row of tiles
  std::vector<int> m_counts;
  std::vector<Step> m_steps;
  const Step* m_next = nullptr;
};
