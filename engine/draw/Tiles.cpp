/*
 * Replays a list of steps on the tiles of a picture while its pieces are painted one after
 * another. Open and Keep only note steps, Begin puts them in order, and Reach then clears,
 * restores or saves the tiles that are due by a piece. After the changes to a row its runs and
 * counts are found anew, and the queries about what is open answer from these.
 */
#include "engine/draw/Tiles.h"

#include <algorithm>

Tiles::Tiles(Picture& picture, Picture* kept)
    : m_grid(picture),
      m_pixels(picture.Change().data()),
      m_kept(kept ? kept->Change().data() : nullptr),
      m_isOpen(m_grid.Count()),
      m_runs(m_grid.rows),
      m_counts(m_grid.rows * (m_grid.columns + 1)) {}

void Tiles::Begin() {
  // Sorts by piece, then by tile, so that the steps for one row at one piece stand together. The
  // end mark lies beyond kEnd, so even Reach(kEnd) stops there. m_next points into the vector, so
  // no step may be added after this.
  std::ranges::sort(m_steps);
  m_steps.push_back({kEnd + 1, 0, Clear});
  m_next = m_steps.data();
}

void Tiles::Reach(int piece) {
  while (m_next->piece <= piece) {
    const Step& step = *m_next++;
    Do(step);
    int row = step.tile / m_grid.columns;
    // Waits for the last of the steps that share a row, so its runs are found once and not for
    // each tile.
    if (m_next->piece > piece || m_next->tile / m_grid.columns != row) FindRuns(row);
  }
}

void Tiles::Do(const Step& step) {
  int left = step.tile % m_grid.columns * TileGrid::kTileWidth,
      top = step.tile / m_grid.columns * TileGrid::kTileHeight;
  int width = std::min(TileGrid::kTileWidth, m_grid.width - left),
      bottom = std::min(top + TileGrid::kTileHeight, m_grid.height);
  for (int y = top; y < bottom; ++y) {
    std::ptrdiff_t first = static_cast<std::ptrdiff_t>(y) * m_grid.width + left;
    if (step.deed == Clear) std::fill_n(m_pixels + first, width, Pixel());
    if (step.deed == Restore) std::copy_n(m_kept + first, width, m_pixels + first);
    if (step.deed == Save) std::copy_n(m_pixels + first, width, m_kept + first);
  }
  m_isOpen[step.tile] = true;
}

void Tiles::FindRuns(int row) {
  std::vector<Run>& runs = m_runs[row];
  runs.clear();
  for (int column = 0, count = 0; column < m_grid.columns; ++column) {
    if (m_isOpen[row * m_grid.columns + column]) {
      int begin = column * TileGrid::kTileWidth, end = std::min(begin + TileGrid::kTileWidth, m_grid.width);
      if (runs.empty() || runs.back().end != begin) runs.push_back({begin, begin});
      runs.back().end = end;
      ++count;
    }
    // Entry 0 stays zero, so the count of a span is one subtraction.
    CountBefore(row, column + 1) = count;
  }
}

Tiles::Part Tiles::HowMuchIsOpen(const Pieces::Area& area) const {
  if (area.left >= area.right || area.top >= area.bottom) return None;
  // The far sides are exclusive: from 40 to 65 gives columns 1 up to 3, thus two tiles.
  int left = area.left / TileGrid::kTileWidth, right = (area.right - 1) / TileGrid::kTileWidth + 1;
  int top = area.top / TileGrid::kTileHeight, bottom = (area.bottom - 1) / TileGrid::kTileHeight + 1;
  int open = 0;
  for (int row = top; row < bottom; ++row) open += CountBefore(row, right) - CountBefore(row, left);
  return open == 0 ? None : open == (right - left) * (bottom - top) ? All : Some;
}

std::vector<Rect> Tiles::GetOpen() const {
  std::vector<Rect> open;
  for (int row = 0; row < m_grid.rows; ++row) {
    float top = row * TileGrid::kTileHeight * 1.f,
          height = std::min(TileGrid::kTileHeight * 1.f, m_grid.height - top);
    for (const Run& run : m_runs[row])
      open.push_back({run.begin * 1.f, top, run.end - run.begin * 1.f, height});
  }
  return open;
}
