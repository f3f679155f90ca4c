/*
 * Keeps the latest lines noted by callers and by the log's errors, and counts all that ever came.
 * Since the count goes on when old lines are dropped, a caller can remember it and later ask Since
 * for what has come after.
 */
#include "engine/play/Diary.h"

#include <algorithm>
#include <deque>

#include "engine/base/Error.h"

namespace {

constexpr std::size_t kLength = 1000, kRead = 12;
int count = 0;

std::deque<Text>& Noted() {
  // Made at first use and never deleted, so that an error logged while statics are set up or torn
  // down still finds it.
  static auto* lines = new std::deque<Text>;
  return *lines;
}

[[maybe_unused]] const int listener = ListenToLog([](LogLevel level, const std::string& line) {
  if (level == LogLevel::Error) Diary::Note(Str("error: ", line));
});

}  // namespace

void Diary::Note(const Text& line) {
  ++count;
  Noted().push_back(line);
  if (Noted().size() > kLength) Noted().pop_front();
}

Text Diary::Read() {
  std::string all;
  for (const Text& line : Since(count - static_cast<int>(kRead))) all += Str("  ", line, "\n");
  return all;
}

int Diary::Count() {
  return count;
}

std::vector<Text> Diary::Since(int from) {
  // With 1500 lines noted, from 1490 gives 10; from 200 would be 1300, cut to the 1000 that are
  // kept. Read may ask from below 0 early on, which counts as 0.
  std::size_t wanted = std::min<std::size_t>(count - std::max(from, 0), Noted().size());
  return {Noted().end() - wanted, Noted().end()};
}
