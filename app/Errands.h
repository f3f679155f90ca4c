// Whoever is led elsewhere, as to what he lacks, comes back to where he was: the same page, the same choice.
// Of all buttons that a script gets to see copies of the program touch each once, without any money; where
// one leads to another screen they step back from there, and tell what reads otherwise then.
#pragma once

#include <set>
#include <vector>

#include "engine/play/Judge.h"

class Errands {
 public:
  std::vector<Judge::Finding> Try(const Text& line);

 private:
  std::vector<Text> FindNew();

  std::set<Text> m_tried;
  bool m_isInGame = false;
};
