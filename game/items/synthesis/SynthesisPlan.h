// SynthesisPlan: what it takes to make items when their materials have to be made first: each step as the way from the item
// down to what is made, the deepest first; and what all of it costs.
#pragma once

#include <map>

#include "engine/base/List.h"

class SynthesisPlan {
 public:
  SynthesisPlan() = default;
  explicit SynthesisPlan(int item);

  // Takes so many from the bag and makes what is missing there; what was taken before is gone. False, and
  // nothing is taken, when it can't be done.
  bool Provide(int item, int count);

  bool IsPossible() const { return m_isPossible; }  // with what the player has
  double Coins() const { return m_coins; }
  const List<List<int>>& Steps() const { return m_steps; }

 private:
  void Make(int item, int count, List<int> way);
  void Need(int item, int count, const List<int>& way);
  int Take(int item, int count);  // from the bag; how many are missing then

  std::map<int, int> m_taken;
  List<List<int>> m_steps = List<List<int>>::New();
  double m_coins = 0;
  bool m_isPossible = true;
};
