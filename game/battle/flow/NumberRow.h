// A line of a battle table that is all numbers behind its first cell.
#pragma once

#include <vector>

#include "engine/base/Numbers.h"
#include "game/config/LocalDataMapBase.h"

// So many of them; none of a line that is too short, or has something else there.
inline std::vector<float> NumberRow(const Text& line, int count) {
  std::vector<float> numbers;
  auto cells = line.Split(",");
  for (int i = 1; i <= count && i < cells.Count(); ++i) {
    if (auto number = ParseFloat(cells[i])) numbers.push_back(*number);
  }
  return static_cast<int>(numbers.size()) == count ? numbers : std::vector<float>();
}
