/*
 * Skips header and blank lines and cuts the others into cells, whatever their number.
 */
#include "game/config/FilledLines.h"

std::vector<Cells> FilledLines(const List<Text>& lines) {
  std::vector<Cells> filled;
  for (int i = 1; i < lines.Count(); ++i) {
    if (!lines[i].Trim().IsEmpty()) filled.emplace_back(lines[i]);
  }
  return filled;
}
