#include "clientdll/social/chat/Hearing.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "clientdll/Exports.h"
#include "clientdll/Tables.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Hearing.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Hearing.inc"

namespace {

Table<HeardRow> heardRows("heard", {"lines"}, {NamesIn<About>("about")});

// "ｼﾆﾀ〜ｲ" as "しにたい": in hiragana and narrow letters, however it was typed.
std::u16string Plain(std::string_view line) {
  constexpr std::u16string_view drawn = u" 　ー〜~…・、,.";
  constexpr std::u16string_view halfWide =
      u"。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメ"
      u"モヤユヨラリルレロワン";
  constexpr char16_t firstHalf = u'｡', voiced = u'ﾞ', halfVoiced = u'ﾟ', wide = u'！' - u'!';
  std::u16string plain;
  for (char16_t letter : ToUtf16(line)) {
    if (letter == voiced || letter == halfVoiced) {
      bool hasVoice = !plain.empty() && plain.back() >= u'か' && plain.back() <= u'ほ';
      if (hasVoice) plain.back() += letter == voiced ? 1 : 2;
      continue;
    }
    if (letter >= u'！' && letter <= u'～') letter -= wide;
    if (letter >= u'A' && letter <= u'Z') letter += u'a' - u'A';
    if (letter >= firstHalf && letter < voiced) letter = halfWide[letter - firstHalf];
    if (letter >= u'ァ' && letter <= u'ヶ') letter -= u'ァ' - u'ぁ';
    if (drawn.find(letter) == drawn.npos) plain += letter;
  }
  return plain;
}

// Up to three letters that stand side by side, a single one only when it has a meaning of its own; or a whole
// line, by its hash.
using Letters = std::uint64_t;

std::vector<Letters> CutUp(std::string_view line) {  // each once: what comes again tells no more
  constexpr std::size_t most = 3;
  constexpr char16_t firstKanji = u'一';
  std::u16string plain = u'^' + Plain(line) + u'$';
  std::vector<Letters> parts;
  for (std::size_t from = 0; from < plain.size(); ++from) {
    Letters part = 0;
    for (std::size_t at = from; at < std::min(from + most, plain.size()); ++at) {
      part = part << 16 | plain[at];
      if (at > from || plain[at] >= firstKanji) parts.push_back(part);
    }
  }
  constexpr int bits = 16 * most;
  parts.push_back(Letters{1} << bits | std::hash<std::u16string>()(plain) >> (64 - bits));
  std::ranges::sort(parts);
  parts.erase(std::unique(parts.begin(), parts.end()), parts.end());
  return parts;
}

// How many lines are about what, and how many of those are hard.
struct Counts {
  std::vector<double> lines = std::vector<double>(TableOf(About()).Members().size());
  double all = 0, hard = 0;
  void Add(int about) {
    ++lines[about];
    ++all;
    if (IsHard(About(about))) ++hard;
  }
};

// What the table tells, learnt by and by, since all at once would hold the game up.
struct Examples {
  bool LearnPage() {  // until nothing is left
    constexpr int rowsOfPage = 100;
    int last = std::min(learnt + rowsOfPage, rows.Count());
    if (learnt == last) return false;
    std::vector<std::uint64_t>& page = pages.emplace_back();
    for (; learnt < last; ++learnt) {
      int about = ToInt(rows[learnt]->about);
      for (const Text& line : rows[learnt]->lines.Split(" / ")) {
        counts.Add(about);
        for (Letters part : CutUp(line)) page.push_back(part << 8 | about);
      }
    }
    std::ranges::sort(page);
    return true;
  }
  Counts With(Letters part) const {
    Counts with;
    for (const auto& page : pages) {
      for (auto at = std::ranges::lower_bound(page, part << 8); at != page.end() && *at >> 8 == part; ++at) {
        with.Add(static_cast<int>(*at & 0xff));
      }
    }
    return with;
  }
  List<Ref<HeardRow>> rows = heardRows.GetAll();
  int learnt = 0;
  Counts counts;
  // The parts of their lines in order, each with what its line is about in the last byte.
  std::vector<std::vector<std::uint64_t>> pages;
};
std::optional<Examples> examples;

// How much it tells that so many of the lines with a part are of a kind that has this share of all lines. Few
// lines tell little.
double Hint(double ofKind, double with, double share) {
  constexpr double doubt = 0.5;
  return std::log((ofKind + doubt * share) / (with + doubt) / share);
}

Heard Weigh(const Text& line) {
  const Counts& all = examples->counts;
  double hardShare = all.hard / all.all, hard = 0;
  std::vector<double> weights;
  for (double lines : all.lines) weights.push_back(std::log(lines / all.all));
  auto parts = CutUp(line);
  for (Letters part : parts) {
    Counts with = examples->With(part);
    hard += Hint(with.hard, with.all, hardShare) - Hint(with.all - with.hard, with.all, 1 - hardShare);
    for (std::size_t about = 0; about < weights.size(); ++about) {
      double share = all.lines[about] / all.all;
      if (share > 0) weights[about] += Hint(with.lines[about], with.all, share);
    }
  }
  std::vector<About> likeliest;
  for (auto& [name, about] : TableOf(About()).Members()) likeliest.push_back(static_cast<About>(about));
  auto weightOf = [&](About about) { return weights[ToInt(about)]; };
  std::ranges::stable_sort(likeliest, std::greater(), weightOf);
  auto hardest = std::ranges::find_if(likeliest, IsHard), light = std::ranges::find_if_not(likeliest, IsHard);
  auto next = std::find_if_not(light + 1, likeliest.end(), IsHard);
  double unit = std::sqrt(parts.size());
  double clear = *light < About::Unsure ? 1.5 : 1;  // whoever tells something is mostly content with a nod
  bool isClear = weightOf(*light) - weightOf(*next) > clear * unit;
  hard += weightOf(*hardest) - weightOf(*light);
  return {*hardest, isClear ? *light : GeneralOf(*light, line), hard / unit};
}

// Between marks; "あ！" alone tells nothing.
List<Text> SentencesOf(const Text& line) {
  constexpr std::size_t fewLetters = 9;  // of three bytes each
  Text even = line;
  for (const char* end : {"！", "？", "!", "?", "\n"}) even = even.Replace(end, "。");
  return even.Split("。").FindAll([](const Text& sentence) { return sentence.Size() > fewLetters; });
}

}  // namespace

About GeneralOf(About about, const Text& line) {
  if (filterSensitiveWords(line.CStr()) != line) return About::Rude;
  if (IsAsked(about)) return About::Unsure;
  if (about > About::Who) return about;
  bool asksForAssent = line.Contains("?") || line.Contains("？");
  return asksForAssent ? About::Agree : About::Answer;
}

bool LearnToHear() {
  if (!examples) examples.emplace();
  return examples->LearnPage();
}

// Something desperate may stand behind something cheerful.
Heard Hear(const Text& line) {
  constexpr double plainly = 9;
  while (LearnToHear()) continue;
  Heard heard = Weigh(line);
  for (const Text& sentence : SentencesOf(line)) {
    if (Heard part = Weigh(sentence); part.weight > std::max(plainly, heard.weight)) heard = part;
  }
  return heard;
}
