// Differences between two lists of lines: the parts in which they differ, in order. Both stretches begin and
// end between lines that are the same in both.
#pragma once

#include <string>
#include <vector>

using Lines = std::vector<std::string>;

struct Difference {
  std::size_t at;  // where `is` begins in the newer list
  Lines was, is;
};
std::vector<Difference> Compare(const Lines& was, const Lines& is);
