// A player may be called away at any moment: his team's leader sets out, a friend's duel begins, midnight
// comes. Whatever was open then ends with its screen, but for what says that it stays (game/ui/Windows.h).
// Whenever a window has opened that wasn't tried yet, a copy of the program is called away from it, while the
// player plays on.
#pragma once

#include <set>
#include <vector>

#include "engine/play/Judge.h"
#include "game/core/ESubSys.h"

class CalledAway {
 public:
  // Thoroughly: it also finds its way back to the town, whatever stays, compares with how the other screen
  // looks to somebody who had nothing open, and plays the line again that opened the window. Another copy
  // loses its login and logs in again.
  explicit CalledAway(bool thoroughly);
  std::vector<Judge::Finding> Try(const Text& line);

 private:
  std::set<Text> FindNew(ESubSys system);
  std::vector<Text> GoAway(ESubSys from, const Text& line) const;

  bool m_thoroughly;
  bool m_isInGame;  // a battle is shown before the first login, too
  std::set<Text> m_tried;
};
