// Learns from examples what people write about, and writes what the game hears by:
//
//   learner EXAMPLES LEARNT
//
// Every machine makes the same file of the same examples: one thread, a fixed order, and of floating point
// only what is the same everywhere (no std::exp).
#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <iostream>
#include <numeric>
#include <unordered_map>

#include "clientdll/social/chat/Hearing.h"
#include "clientdll/social/chat/Learnt.h"
#include "engine/base/Error.h"
#include "engine/device/Files.h"

namespace {

constexpr int abouts = (aboutsHeard + 15) / 16 * 16;  // some to spare, so that several are reckoned at once
using Weights = std::array<float, abouts>;

struct Example {
  About about;
  std::uint32_t whole;
  std::vector<std::uint32_t> parts;  // numbers that PartsOf gives, then places in the weights: ofAll is first
};

std::vector<Example> ReadExamples(const Text& path) {
  std::vector<Example> examples;
  std::unordered_map<std::uint32_t, About> known;
  int number = 0;
  for (const Text& row : Files::ReadLines(path)) {
    ++number;
    if (row.StartsWith("#") || row.IsEmpty()) continue;
    auto cells = row.Split(" | ");
    auto about = ParseEnum<About>(cells[0].Trim());
    if (!about || ToInt(*about) >= aboutsHeard || cells.Count() != 2) {
      Throw(Str(path, ":", number, ": not \"About | lines\"").String());
    }
    for (const Text& line : cells[1].Split(" / ")) {
      Example example = {*about, WholeOf(line), PartsOf(line)};
      auto [first, isNew] = known.emplace(example.whole, *about);
      if (first->second != *about) {
        Throw(Str(path, ":", number, ": ", line, " is ", first->second, " as well").String());
      }
      if (isNew) examples.push_back(std::move(example));
    }
  }
  return examples;
}

struct Part {
  std::uint32_t number;
  float pace;  // of learning: what many lines have in common, as "したほうが", tells little
};

// The parts that some examples have in common, since others tell little: each example keeps their places.
std::vector<Part> KeepCommonParts(std::vector<Example>& examples) {
  constexpr std::size_t some = 3;
  constexpr float usual = 9;
  std::unordered_map<std::uint32_t, std::size_t> times, places;
  for (const Example& example : examples) {
    for (std::uint32_t part : example.parts) ++times[part];
  }
  std::vector<Part> common;
  for (Example& example : examples) {
    std::erase_if(example.parts, [&](std::uint32_t part) { return times[part] < some; });
    for (std::uint32_t& part : example.parts) {
      auto [place, isNew] = places.emplace(part, common.size());
      float rarity = std::bit_width(examples.size() / times[part]) / usual;
      if (isNew) common.push_back({part, rarity * rarity});
      part = place->second;
    }
  }
  return common;
}

// How likely each is by its score, from 0 to 1.
void MakeLikely(Weights& scores) {
  float highest = *std::max_element(scores.begin(), scores.begin() + aboutsHeard), all = 0;
  for (float& score : scores) {
    constexpr int doublings = 10;  // (1 + x / 1024)^1024 is nearly e^x
    constexpr float lowest = -20;
    score = 1 + std::max(score - highest, lowest) / (1 << doublings);
    for (int i = 0; i < doublings; ++i) score *= score;
  }
  for (int about = 0; about < aboutsHeard; ++about) all += scores[about];
  for (float& score : scores) score /= all;
}

// Logistic regression: whenever an example is taken for something else, the weights of its parts give way.
std::vector<Weights> Learn(const std::vector<Example>& examples, const std::vector<Part>& parts) {
  constexpr int rounds = 5;
  constexpr float pace = 2;
  std::vector<Weights> weights(parts.size());
  std::size_t steps = rounds * examples.size(), stride = examples.size() * 610 / 987;
  while (std::gcd(stride, examples.size()) != 1) ++stride;  // the golden section: each once in a round, mixed
  for (std::size_t step = 0, at = 0; step < steps; ++step, at = (at + stride) % examples.size()) {
    const Example& example = examples[at];
    float some = 1 / std::sqrt(static_cast<float>(example.parts.size()));
    auto shareOf = [&](std::uint32_t part) { return part == ofAll ? 1 : some; };
    Weights change = {};
    for (std::uint32_t part : example.parts) {
      for (int about = 0; about < abouts; ++about) change[about] += weights[part][about] * shareOf(part);
    }
    MakeLikely(change);
    float now = pace * (1 - static_cast<float>(step) / steps);
    for (float& each : change) each *= -now;
    change[ToInt(example.about)] += now;
    for (std::uint32_t part : example.parts) {
      float pace = parts[part].pace * shareOf(part);
      for (int about = 0; about < abouts; ++about) weights[part][about] += change[about] * pace;
    }
  }
  return weights;
}

// What speaks for most others alike tells nothing: only what differs from it is kept.
std::vector<Hint> HintsIn(const Weights& weights) {
  constexpr int middle = aboutsHeard / 2;
  constexpr float faint = 1.2f;
  Weights sorted = weights;
  std::nth_element(sorted.begin(), sorted.begin() + middle, sorted.begin() + aboutsHeard);
  std::vector<Hint> hints;
  for (int about = 0; about < aboutsHeard; ++about) {
    float steps = (weights[about] - sorted[middle]) / hintStep;
    if (std::abs(steps) < faint) continue;
    auto weight = static_cast<std::int8_t>(std::round(std::clamp(steps, -127.f, 127.f)));
    hints.push_back({static_cast<std::uint8_t>(about), weight});
  }
  return hints;
}

}  // namespace

int main(int count, char** arguments) try {
  if (count != 3) Throw("learner EXAMPLES LEARNT");
  std::vector<Example> examples = ReadExamples(arguments[1]);
  std::vector<Part> parts = KeepCommonParts(examples);
  std::vector<Weights> weights = Learn(examples, parts);
  Hints hints;
  for (std::size_t i = 0; i < parts.size(); ++i) {
    if (auto ofPart = HintsIn(weights[i]); !ofPart.empty()) hints[parts[i].number] = ofPart;
  }
  for (const Example& example : examples) {
    hints[example.whole] = {{static_cast<std::uint8_t>(ToInt(example.about)), 127}};
  }
  Files::Write(arguments[2], Pack(hints));
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << "\n";
  return 1;
}
