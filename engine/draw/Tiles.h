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
