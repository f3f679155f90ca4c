// Whoever lacks diamonds goes to buy some, and comes back to where he was: the same page, the same choice.
// After each new touch of a script a copy of the program makes that errand, and tells what reads otherwise
// afterwards.
#pragma once

#include <set>
#include <vector>

#include "engine/play/Judge.h"

class Errands {
 public:
  std::vector<Judge::Finding> Try(const Text& line);

 private:
  std::set<Text> m_tried;
  bool m_isInGame = false;
};
