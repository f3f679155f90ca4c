// Text commands, "verb word word", by which the client asks for everything that a player does. The file of a
// feature says what its verbs do:
//
//   static Verb sellItem("sellItem", [](Game& game, Words& words) {
//     int sid = words.Int(), count = words.Int();
//     ...
//   });
//
// The client hears of the outcome by callbacks, and then that its command was answered. What a player can't
// do is refused, with a text that the screen shows, a general one unless there is a better; check everything
// before anything is changed. What screens ask by themselves is answered quietly instead.
//
// Commands that only report something are listed in Reports.cpp; others that have no verb are an oversight.
#pragma once

#include <string_view>

#include "engine/base/Text.h"

class Game;

// The words behind the verb, one after the other. A missing one, or one that is no number, refuses the
// command.
class Words {
 public:
  explicit Words(std::string_view words) : m_rest(words) {}

  bool AtEnd() const { return m_rest.empty(); }
  int Int();
  int IntOr(int otherwise) { return AtEnd() ? otherwise : Int(); }
  std::int64_t Long();
  double Number();
  Text Word();
  bool Switch();  // "on" or "off"
  Text Rest();    // all that is left, blanks included

 private:
  std::string_view m_rest;
};

struct Verb {
  // Without an answer nobody waits for it: for what is told again and again, like steps.
  Verb(const char* name, void (*play)(Game& game, Words& words), bool answers = true);
};

[[noreturn]] void Refuse(const Text& why = "");
