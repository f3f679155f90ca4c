// Errors, commands that the game doesn't know, and those that it refuses while nothing tells so.
#include "engine/play/Diary.h"
#include "engine/play/Judge.h"

namespace {

class Answers : public Judge {
  void Before(const Text&) override { m_since = Diary::Count(); }

  void After(const Moment& moment) override {
    for (const Text& line : Diary::Since(m_since)) {
      if (line.StartsWith("error: ")) Tell("an error", line.Sub(7));
      Text verb = line.Sub(0, line.FindLast(":")).Split(" ")[0];
      if (line.EndsWith(": unknown")) Tell(verb, Str("a command that nobody knows: \"", line, "\""));
      if (line.EndsWith(": refused") && !moment.answered && !moment.step.StartsWith("do ")) {
        Tell(verb, Str("a command that is refused without a word: \"", line, "\""));
      }
    }
  }

  int m_since = 0;
};
const JudgeOf<Answers> answers;

}  // namespace
