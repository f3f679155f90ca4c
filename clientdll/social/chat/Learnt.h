// What the examples of learner/heard.txt tell about lines, in one small file that the build makes of them: of
// each part that a line may have, how much it speaks for what the line may be about.
#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct Hint {
  std::uint8_t about;
  std::int8_t weight;  // in steps of hintStep
};
constexpr float hintStep = 0.2f;

// "ｼﾆﾀ〜ｲ" as "^しにたい$", between marks for its ends.
std::u16string Plain(std::string_view line);

// Up to three letters that stand side by side, a single one only when it has a meaning of its own, and any
// two of those, as 薬 and 飲 in "薬をいっぱい飲んだ"; in hiragana and narrow letters, however they were
// typed. Each once, in order; with one that every line has, which tells how often each is written at all.
std::vector<std::uint32_t> PartsOf(std::string_view line);
constexpr std::uint32_t ofAll = 0;
// The whole line, of which the file knows only the examples themselves: its one hint settles it.
std::uint32_t WholeOf(std::string_view line);

using Hints = std::map<std::uint32_t, std::vector<Hint>>;  // by part
std::string Pack(const Hints& hints);

class Learnt {
 public:
  explicit Learnt(std::string_view packed);
  std::span<const Hint> Of(std::uint32_t part) const;

 private:
  std::vector<std::uint32_t> m_parts;  // in order
  std::vector<std::uint32_t> m_ends;   // of the hints that each of them has
  std::vector<Hint> m_hints;
};
