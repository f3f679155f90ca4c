// Errors, and commands that the game doesn't know.
#include "engine/play/Diary.h"
#include "engine/play/Judge.h"

namespace {

// Before marks how much the diary holds, so After reads only what the step itself added.
class Answers : public Judge {
  void Before(const Text&) override { m_since = Diary::Count(); }

  void After(const Moment&) override {
    for (const Text& line : Diary::Since(m_since)) {
      if (line.StartsWith("error: ")) Tell("an error", line.Sub(7));
      // From "enterFarm 3: unknown" the last colon leaves "enterFarm 3" and the first space
      // "enterFarm".
      Text verb = line.Sub(0, line.FindLast(":")).Split(" ")[0];
      if (line.EndsWith(": unknown")) Tell(verb, Str("a command that nobody knows: \"", line, "\""));
    }
  }

  int m_since = 0;
};
const JudgeOf<Answers> answers;

}  // namespace
