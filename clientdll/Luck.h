// Luck: left to chance, until the client asks for one that is the same in each run (gmSetFightRandSeed). Then
// every command, every battle and whatever happens by itself has its own, whatever was drawn before it: what
// somebody changes in one feature changes the luck of no other.
#pragma once

#include <source_location>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/Numbers.h"

class Game;

void BeginLuck(std::string_view of = "");  // battles have no name

// While it lives, whatever is drawn comes from that luck, and leaves all other as it was.
class DrawsFrom {
 public:
  explicit DrawsFrom(Random& luck) : m_luck(luck) { std::swap(SharedRandom(), m_luck); }
  ~DrawsFrom() { std::swap(SharedRandom(), m_luck); }
  DrawsFrom(const DrawsFrom&) = delete;

 private:
  Random& m_luck;
};

// What a feature does by itself, at certain moments or again and again. Its luck goes on where it stopped.
class Doing {
 public:
  Doing(void (*what)(Game& game), const std::source_location& where);

  void Do(Game& game);  // an error of it goes to the log

 private:
  void (*m_what)(Game& game);
  std::string m_name;  // of its file, and which of those there
  Random m_luck;
  int m_run = 0;  // in which it began
};
