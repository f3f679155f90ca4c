// What the others know of the game when somebody asks: its own rules tell them, so that it is true.
#pragma once

#include <optional>
#include <vector>

#include "clientdll/social/chat/Hearing.h"

class Game;

struct Reply {
  enum Weight {
    Usual,
    Serious,
    Slight
  };  // the second comes from absent friends too; the last may be left out

  About about;
  Text thing = {};  // of which it speaks: "農園ならLv.22"; none where whoever says it knows
  Weight weight = Usual;
  Text plain = {};  // the same in plain speech, where it differs
};

Text HeroIn(const Text& line);                       // by his name; empty: none
Text BetterOf(const Text& hero, const Text& rival);  // whom to train first
bool IsOfStories(const Text& line);                  // such as the game's own, where nobody dies for good
// How often, how much or until when, as the rules have it: "闘技場は何時まで？".
std::optional<Reply> AmountOf(const Text& question);
bool IsByRules(About about);  // whether the answer speaks of something that the rules tell
// What may answer the line, which is about that, the best first; nothing when the rules have nothing to tell.
std::vector<Reply> Counsel(Game& game, About about, const Text& line);
