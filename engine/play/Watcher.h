// Watcher: looks over a player's shoulder. After each step it waits until what came of it stands still, and
// asks every Judge what nobody should meet.
#pragma once

#include <functional>
#include <unordered_map>
#include <unordered_set>

#include "engine/play/Judge.h"

class Player;

class Watcher {
 public:
  explicit Watcher(Player& player);

  // The step is a line of a script, which `play` plays.
  std::vector<Judge::Finding> Watch(const Text& step, const std::function<void()>& play);

  // What it is told of the game. Exceptions are parts of findings that are right nevertheless.
  struct Exception {
    const char* where;
    const char* what;
    const char* why;
  };
  static void Know(const char* home, const char* toast, std::vector<Exception> exceptions);
  static bool IsRight(const Judge::Finding& finding);

 private:
  struct Look {
    std::size_t content, place;
    friend bool operator==(const Look&, const Look&) = default;
  };
  using Looks = std::unordered_map<const void*, Look>;  // of all that is drawn

  static Looks TakeLooks(const Drawn& drawn);
  bool HasChanged(const Looks& before, const Looks& now, bool places) const;
  bool Settle();  // false when nothing came of the step

  Player& m_player;
  std::vector<std::unique_ptr<Judge>> m_judges;
  Looks m_looks;                               // before the step
  std::unordered_set<const void*> m_restless;  // what changes by itself
  std::size_t m_judged = 0;                    // the screen that was judged last
};
