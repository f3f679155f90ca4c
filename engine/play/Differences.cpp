/*
 * Finds the longest run of lines, gaps allowed, that both lists share, and returns what lies
 * between. Equal lines at both ends are cut off first, which keeps the table small, as it takes
 * rows times columns.
 */
#include "engine/play/Differences.h"

#include <algorithm>
#include <utility>

std::vector<Difference> Compare(const Lines& was, const Lines& is) {
  std::size_t begin = std::mismatch(was.begin(), was.end(), is.begin(), is.end()).first - was.begin();
  std::size_t rows = was.size() - begin, columns = is.size() - begin;
  while (rows && columns && was[begin + rows - 1] == is[begin + columns - 1]) --rows, --columns;

  // How many lines the rests of both have in common, from each pair of lines on.
  std::vector<std::vector<int>> common(rows + 1, std::vector<int>(columns + 1));
  // Filled from the end, since a cell needs those below and to the right of it; the extra row and
  // column stay 0.
  for (std::size_t i = rows; i-- > 0;) {
    for (std::size_t j = columns; j-- > 0;) {
      common[i][j] = was[begin + i] == is[begin + j] ? common[i + 1][j + 1] + 1
                                                     : std::max(common[i + 1][j], common[i][j + 1]);
    }
  }

  std::vector<Difference> all;
  bool isOpen = false;
  for (std::size_t i = 0, j = 0; i < rows || j < columns;) {
    if (i < rows && j < columns && was[begin + i] == is[begin + j]) {
      isOpen = false;
      ++i, ++j;
      continue;
    }
    // Unequal lines in a row go into one difference until an equal line closes it: a b c against a
    // x c gives one at 1, with b in `was` and x in `is`.
    if (!std::exchange(isOpen, true)) all.push_back({begin + j, {}, {}});
    // Drops the older line if that keeps as much in common as taking the newer one; on a tie the
    // older goes first.
    bool isGone = j == columns || (i < rows && common[i + 1][j] >= common[i][j + 1]);
    isGone ? all.back().was.push_back(was[begin + i++]) : all.back().is.push_back(is[begin + j++]);
  }
  return all;
}
