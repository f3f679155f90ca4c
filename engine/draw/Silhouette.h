// Silhouette: how much of each pixel lies inside the lines that go round something, whatever its shape is.
#pragma once

#include <vector>

#include "engine/draw/Blending.h"
#include "engine/draw/Pieces.h"

class Silhouette {
 public:
  // Where all of the lines will be.
  void Begin(const Pieces::Area& area);
  // They close, in whatever order they come.
  void AddLine(Vec2 from, Vec2 to);
  // Calls use(y, left, right, parts) for each row: the parts of these pixels, from 0 to 256, with more behind
  // them than one reads at once.
  template <class Use>
  void TakeRows(Use use) {
    for (Row& row : m_rows) {
      if (row.first <= row.last) {
        int left = row.first & -kAtOnce, right = row.last + 1;
        Sum(row, left, right);
        use(m_top + static_cast<int>(&row - m_rows.data()), m_left + left, m_left + right, m_parts.data());
      }
    }
  }

 private:
  // The first and the last of its pixels that a line crosses, and by how much more of each is inside than of
  // the one before it.
  struct Row {
    int first, last;
    float* changes;
  };
  void Sum(const Row& row, int left, int right);

  int m_left = 0, m_top = 0;
  std::vector<Row> m_rows;
  std::vector<float> m_changes;  // none, after use
  std::vector<std::uint32_t> m_parts;
};
