#include "clientdll/social/chat/Hearing.h"

#include <algorithm>
#include <vector>

#include "clientdll/Exports.h"
#include "clientdll/Rows.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Hearing.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Hearing.inc"

namespace {

using Vocabulary = std::vector<Text>;

Table<HeardRow> heard("heard", {"words", "with"}, {NamesIn<About>("about")});
Table<WordListRow> wordLists("word-lists", {"list"});

// "首を吊" as "首吊", as one says it: a word with が or を inside is heard without as well.
Text Brief(const Text& word) {
  constexpr std::size_t enough = 3;
  constexpr char16_t firstKanji = u'一';
  std::u16string brief = ToUtf16(word);
  std::size_t particle = brief.find_first_of(u"がを", 1);
  bool isInside = particle < brief.size() - 1 && brief[particle - 1] >= firstKanji;
  if (isInside && brief.size() > enough) brief.erase(particle, 1);
  return FromUtf16(brief);
}

// "{kin}" stands for all words of that list, and "{hero}" and its like for all that the game has.
Vocabulary WordsIn(const Text& cell) {
  Vocabulary words;
  for (const Text& word : cell.SplitFilled(" ")) {
    if (word == "{hero}") {
      for (const Ref<HeroRow>& hero : heroes.GetAll()) {
        if (hero->show_flag_) words.push_back(hero->cardName_);
      }
    } else if (word == "{system}") {
      for (const auto& system : systems.GetAll()) {
        if (system->limit_level_ > 1) words.push_back(system->system_name_);
      }
    } else if (word == "{item}") {
      for (const auto& item : items.GetAll()) words.push_back(item->itemName_);
    } else if (word.StartsWith("{")) {
      auto list = WordsIn(wordLists.Get(word.Sub(1, static_cast<int>(word.Size()) - 2))->words);
      words.insert(words.end(), list.begin(), list.end());
    } else {
      words.push_back(word);
      if (Text brief = Brief(word); brief != word) words.push_back(brief);
    }
  }
  return words;
}

struct Kind {
  About about;
  Vocabulary words, with, without;
};
const std::vector<Kind>& Kinds() {
  static const std::vector<Kind> kinds = [] {
    std::vector<Kind> kinds;
    for (const Ref<HeardRow>& row : heard.GetAll()) {
      kinds.push_back({row->about, WordsIn(row->words), WordsIn(row->with), WordsIn(row->without)});
    }
    return kinds;
  }();
  return kinds;
}

// However it was typed: letters and marks as wide as they mostly are, and no blanks.
std::u16string Even(const Text& line) {
  constexpr std::u16string_view halfWide =
      u"。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメ"
      u"モヤユヨラリルレロワン";
  constexpr char16_t firstHalf = u'｡', voiced = u'ﾞ', halfVoiced = u'ﾟ', wide = u'！' - u'!';
  std::u16string even;
  for (char16_t letter : ToUtf16(line)) {
    if (letter == u' ' || letter == u'　') continue;
    if (letter == u'?' || letter == u'!') letter += wide;
    if (letter > u'！' && letter <= u'～' && letter != u'？') letter -= wide;
    if (letter >= u'A' && letter <= u'Z') letter += u'a' - u'A';
    if (letter >= firstHalf && letter < voiced) letter = halfWide[letter - firstHalf];
    if ((letter == voiced || letter == halfVoiced) && !even.empty()) {
      even.back() += letter == voiced ? 1 : 2;
    } else {
      even += letter;
    }
  }
  return even;
}

// "シニターイ" as "しにたい".
std::u16string Plain(std::u16string_view line) {
  constexpr std::u16string_view drawn = u"ー〜~…・、，,.";
  std::u16string plain;
  for (char16_t letter : line) {
    if (drawn.find(letter) != drawn.npos) continue;
    plain += letter >= u'ァ' && letter <= u'ヶ' ? letter - (u'ァ' - u'ぁ') : letter;
  }
  return plain;
}

// A sentence as it stands, and plain, between "^" and "$".
struct Sentence {
  explicit Sentence(std::u16string_view line)
      : even(Str("^", FromUtf16(line), "$")), plain(Str("^", FromUtf16(Plain(line)), "$")) {}
  Text even, plain;
  bool Has(const Vocabulary& words) const {
    return std::ranges::any_of(
        words, [this](const Text& word) { return even.Contains(word) || plain.Contains(word); });
  }
};

std::vector<Sentence> SentencesOf(std::u16string_view line) {
  constexpr std::u16string_view ends = u"。！？\n";
  std::vector<Sentence> sentences;
  while (!line.empty()) {
    std::size_t end = line.find_first_of(ends);
    end = std::min(line.find_first_not_of(ends, std::min(end, line.size())), line.size());
    sentences.emplace_back(line.substr(0, end));
    line.remove_prefix(end);
  }
  return sentences;
}

}  // namespace

About Hear(const Text& line) {
  std::u16string even = Even(line);
  Sentence whole(even);
  auto sentences = SentencesOf(even);
  for (const Kind& kind : Kinds()) {
    bool fits = std::ranges::any_of(sentences, [&](const Sentence& sentence) {
      return sentence.Has(kind.words) && (kind.with.empty() || sentence.Has(kind.with));
    });
    if (fits && !whole.Has(kind.without)) return kind.about;
  }
  return filterSensitiveWords(line.CStr()) == line ? About::Listen : About::Rude;
}

bool IsOfGame(const Text& line) {
  static const Vocabulary ofGame = WordsIn("{played} {idiom}");
  return Sentence(Even(line)).Has(ofGame);
}

// Who says much, and neither laughs nor greets, may speak of something hard in words that sound light.
bool MayMeanMore(const Text& line) {
  constexpr std::size_t much = 12;
  static const Vocabulary plain = WordsIn("{plain}");
  std::u16string even = Even(line);
  return even.size() >= much && !Sentence(even).Has(plain);
}
