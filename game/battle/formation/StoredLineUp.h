// StoredLineUp: how a line-up was stored that is being changed on the screen. Whoever leaves without storing his
// changes is told that they are gone.
#pragma once

#include <vector>

#include "engine/base/Text.h"

class StoredLineUp {
 public:
  using Heroes = std::vector<int>;  // who stands in each place

  void Note(Heroes heroes) { m_heroes = std::move(heroes); }
  bool Is(const Heroes& heroes) const { return heroes == m_heroes; }
  static void TellLoss(const Text& button);  // that stores it; "": a battle does

 private:
  Heroes m_heroes;
};
