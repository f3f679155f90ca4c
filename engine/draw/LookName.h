// What a name says: "Btn_CloseBg2" begins the words btn, close and bg, and has the number 2.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Text.h"

struct LookName {
  explicit LookName(const Text& text);
  // Any of the words, parted by blanks. Those of five letters and more may go on: "button" is in "buttonadd".
  bool Has(std::string_view words) const;
  int Number(std::size_t index) const { return index < numbers.size() ? numbers[index] : 0; }

  Text text;
  std::string letters;              // small ones only
  std::vector<std::size_t> begins;  // where words begin there
  std::vector<int> numbers;
  unsigned hash = 2166136261;
};
