#include "engine/play/Diary.h"

#include <deque>

namespace {

constexpr std::size_t kLength = 12;

std::deque<Text>& Lines() {
  static auto* lines = new std::deque<Text>;
  return *lines;
}

}  // namespace

void Diary::Note(const Text& line) {
  Lines().push_back(line);
  if (Lines().size() > kLength) Lines().pop_front();
}

Text Diary::Read() {
  std::string all;
  for (const Text& line : Lines()) all += Str("  ", line, "\n");
  return all;
}
