#include "engine/draw/TextLayout.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <unordered_map>

namespace {

// For a line that ends where a phrase does, and for one that ends at a comma though a later phrase fits as
// well.
constexpr float fullEnough = 0.55f, nearlyFull = 0.75f;
// Takes no room, but keeps a bracket from being markup, and an x from being shown as a cross.
constexpr const char* kNothing = "\u200b";

// Text between two pieces of markup.
struct Run {
  std::string_view text;
  Pixel color;
  bool hasColor;
  std::string_view link;
};

bool IsColor(std::string_view tag) {
  return tag.size() == 6 && tag.find_first_not_of("0123456789abcdefABCDEF") == tag.npos;
}

void AddRuns(std::string_view text, std::vector<Run>& runs) {
  std::vector<Pixel> colors;
  std::string_view link;
  std::size_t from = 0;
  auto endRun = [&](std::size_t at) {
    if (at > from)
      runs.push_back(
          {text.substr(from, at - from), colors.empty() ? Pixel() : colors.back(), !colors.empty(), link});
  };
  for (std::size_t at = text.find('['); at != text.npos; at = text.find('[', at)) {
    std::size_t close = text.find_first_of("[]", at + 1);
    std::string_view tag = close == text.npos ? "" : text.substr(at + 1, close - at - 1);
    bool isLink = tag.starts_with("url=");
    if (!IsColor(tag) && !isLink && tag != "-" && tag != "/url") {
      ++at;
      continue;
    }
    endRun(at);
    from = at = close + 1;
    if (IsColor(tag)) {
      colors.push_back(Color::FromHex(tag));
    } else if (tag != "-") {
      link = isLink ? tag.substr(4) : std::string_view();
    } else if (!colors.empty()) {
      colors.pop_back();
    }
  }
  endRun(text.size());
}

bool IsBlank(char32_t code) {
  return code == ' ' || code == 0x3000;
}

bool IsWide(char32_t code) {
  return code >= 0x2e80;
}

bool IsPause(char32_t code) {
  return IsBlank(code) || code == U'、' || code == U'。';
}

bool IsHiragana(char32_t code) {
  return code >= 0x3041 && code <= 0x309f;
}

bool IsCode(char32_t code) {
  return code < 128 && (std::isalnum(static_cast<int>(code)) || code == '%');
}

// Where a line may end. Punctuation stays with the word that it belongs to, and so does a last syllable
// before it, and a particle with a number or a code.
bool CanBreak(char32_t before, char32_t after, char32_t next) {
  static const std::u32string neverFirst =
      U"、。，．・：；？！）」』】〉》〕］｝ー…々ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)]}%";
  static const std::u32string neverLast = U"（「『【〈《〔［｛([{";
  if (IsBlank(after)) return false;
  if (IsBlank(before)) return true;
  if (IsHiragana(after) && (IsPause(next) || IsCode(before))) return false;
  return (IsWide(before) || IsWide(after)) && neverFirst.find(after) == neverFirst.npos &&
         neverLast.find(before) == neverLast.npos;
}

// Whether a line that ends there tears a word that is all kana and stands everywhere.
template <class Items>
bool TearsWord(const Items& items, int end) {
  static const std::u32string_view words[] = {U"です", U"でした", U"ます", U"ました", U"ません", U"はじめ"};
  std::array<char32_t, 4> around;  // no word reaches further
  for (int i = 0; i < 4; ++i) {
    int at = end - 2 + i;
    around[i] = at >= 0 && at < std::ssize(items) ? items[at].code : U'\n';
  }
  return std::ranges::any_of(words, [&](std::u32string_view word) {
    std::size_t at = std::u32string_view(around.data(), around.size()).find(word);
    return at < 2 && at + word.size() > 2;
  });
}

// What ends between two letters where a line may end: where somebody who reads aloud pauses, or could.
bool EndsClause(char32_t before, char32_t after) {
  static const std::u32string marks = U"、。，．！？…：", closings = U"）」』】〉》",
                              openings = U"（「『【〈《〔［｛([{";
  bool isQuoted =
      closings.find(before) != closings.npos && !IsHiragana(after);  // a particle stays with the quote
  return IsBlank(before) || isQuoted || marks.find(before) != marks.npos ||
         openings.find(after) != openings.npos;
}
bool EndsPhrase(char32_t before, char32_t after, char32_t next) {
  static const std::u32string particles = U"をはがにへとでものやてただるすくうつむぶぐなばずら";
  bool isPolite = (after == U'お' || after == U'ご') && !IsHiragana(next);  // a word that begins with it
  return particles.find(before) != particles.npos && (isPolite || !IsHiragana(after));
}

// Less surely: a particle before a word in kana, and not the end of a verb ("上がる") or another particle.
bool EndsWord(char32_t last, char32_t before, char32_t after) {
  static const std::u32string particles = U"をがはにも", others = U"らりるれろはものとへ",
                              afterOf = U"がをにでみ";
  if (before == U'・') return true;  // one of several things
  bool isParticle = particles.find(before) != particles.npos ||
                    (before == U'の' && afterOf.find(after) == afterOf.npos);  // neither "のに" nor "ので"
  return isParticle && !IsHiragana(last) && IsWide(last) && others.find(after) == others.npos;
}

// What ends there on the line that begins at first.
enum class Pause { None, Word, Phrase, Clause };
template <class Items>
Pause PauseAt(const Items& items, int first, int end) {
  char32_t after = items[end].code;
  if (IsBlank(after)) return Pause::Clause;  // also of a line that had nothing but blanks
  char32_t before = items[end - 1].code;
  char32_t next = end + 1 < std::ssize(items) ? items[end + 1].code : U'\n';
  if (EndsClause(before, after)) return Pause::Clause;
  if (EndsPhrase(before, after, next)) return Pause::Phrase;
  bool isWord = end - 1 > first && EndsWord(items[end - 2].code, before, after);
  return isWord ? Pause::Word : Pause::None;
}

// How many of the lines, but for the last, end within a phrase.
template <class Items, class Line>
auto TornPhrases(const Items& items, const Line* lines, std::size_t count) {
  return std::count_if(lines, lines + count - 1,
                       [&](const Line& line) { return PauseAt(items, line.first, line.end) == Pause::None; });
}

// How badly a line ends there: 0 where a sentence does, 1 at a comma or a colon, 2 anywhere else.
template <class Items>
int FlawAt(const Items& items, int first, int end) {
  static const std::u32string ends = U"。！？", pauses = U"、：:";
  while (end - 1 > first && IsBlank(items[end - 1].code)) --end;
  char32_t last = items[end - 1].code;
  return ends.find(last) != ends.npos ? 0 : pauses.find(last) != pauses.npos ? 1 : 2;
}

// What changes the emoji before it; here each emoji has one look.
bool IsVariation(char32_t code) {
  return (code >= 0xfe00 && code <= 0xfe0f) || code == 0x200d || (code >= 0x1f3fb && code <= 0x1f3ff);
}

}  // namespace

struct TextLayout::Item {
  char32_t code;
  const Run* run;
  const Font::Letter* letter = nullptr;
};

struct TextLayout::Line {
  int first, end;
  float width;
};

// How many there are of something has a cross before it, whatever stood for that: "鉄*5", "x5", "X 5".
void TextLayout::WriteCrosses(std::vector<Item>& items) {
  auto isOf = [&](std::size_t at, auto kind) {
    return at < items.size() && items[at].code < 128 && kind(static_cast<int>(items[at].code));
  };
  for (std::size_t i = 0; i < items.size(); ++i) {
    bool canBe = items[i].code == '*' || items[i].code == 'x' || items[i].code == 'X';
    bool isBeforeNumber = isOf(i + 1, isdigit) || (isOf(i + 1, isblank) && isOf(i + 2, isdigit));
    if (canBe && isBeforeNumber && !isOf(i - 1, isalnum)) items[i].code = U'×';
  }
}

void TextLayout::Set(const Text& text, const TextStyle& style) {
  int fits = 1, size = std::max(style.size, 1);
  if (style.width <= 0 && style.height <= 0 && SetWord(text, style, size)) return;
  m_word.clear();
  // Kept for the next text, since whole screens are laid out at once.
  static thread_local std::vector<Run> runs;
  static thread_local std::vector<Item> items;
  runs.clear(), items.clear();
  if (style.markup) {
    AddRuns(text, runs);
  } else {
    runs.push_back({text, {}, false, {}});
  }
  for (const Run& run : runs) {
    auto add = [&](char32_t code) {
      if (code != '\r' && !IsVariation(code)) items.push_back({code == '\t' ? ' ' : code, &run});
    };
    bool isPlain = std::all_of(run.text.begin(), run.text.end(), [](char byte) { return byte > 0; });
    if (isPlain) {
      for (char byte : run.text) add(byte);
    } else {
      for (char32_t code : Font::CodesOf(run.text)) add(code);
    }
  }
  if (style.markup) WriteCrosses(items);
  if (Arrange(items, style, size) || !style.shrinks) return;
  while (size - fits > 1) {
    int between = (fits + size) / 2;
    (Arrange(items, style, between) ? fits : size) = between;
  }
  Arrange(items, style, fits);
}

// Numbers and short words change most often: one line in one colour.
bool TextLayout::SetWord(const Text& text, const TextStyle& style, int size) {
  std::string_view line = text;
  auto isOfWord = [](char byte) {
    return byte >= ' ' && byte != '[' && byte != '*' && byte != 'x' && byte != 'X';
  };
  bool isWord = std::all_of(line.begin(), line.end(), isOfWord);
  if (!isWord || line.empty()) return false;
  m_word = line;
  m_letters = &Font::PageOf(0, size, style.pen);
  float width = 0;
  for (char letter : line) width += (*m_letters)[letter].GetAdvance();
  m_places.clear();
  m_links.clear();
  m_size = {width, Font::LineHeight(size)};
  m_lineCount = 1;
  m_fontSize = size;
  return true;
}

// The end of the line that begins there.
int TextLayout::LineEnd(const std::vector<Item>& items, int first, float limit) {
  float width = 0;
  int count = static_cast<int>(items.size()), full = first;
  for (; full < count; ++full) {
    char32_t code = items[full].code;
    if (code == '\n') return full;
    float wider = width + items[full].letter->GetAdvance();
    if (limit > 0 && wider > limit && full > first && !IsBlank(code)) break;
    width = wider;
  }
  if (full == count) return count;
  // The last place where it may end, or the end of a phrase that leaves it nearly as full.
  int lastBreak = first, phrase = first, word = first;
  for (int end = full; end > first; width -= items[--end].letter->GetAdvance()) {
    bool isFull = width >= (phrase > first ? nearlyFull : fullEnough) * limit;
    if (!isFull && lastBreak > first) break;
    char32_t before = items[end - 1].code, after = items[end].code;
    char32_t next = end + 1 < count ? items[end + 1].code : U'\n';
    if (!CanBreak(before, after, next) || TearsWord(items, end)) continue;
    if (lastBreak == first) lastBreak = end;
    Pause pause = isFull ? PauseAt(items, first, end) : Pause::None;
    if (pause == Pause::Clause) return end;
    if (pause == Pause::Phrase && phrase == first) phrase = end;
    if (pause == Pause::Word && word == first) word = end;
  }
  return phrase > first ? phrase : word > first ? word : lastBreak > first ? lastBreak : full;
}

// The answers below for the paragraph that is being laid out, by place: each line asks for the same ones.
static thread_local std::unordered_map<int, int> flawsFrom;

// How badly all lines of the paragraph's rest end; nothing is worse than one line more.
int TextLayout::FlawsFrom(const std::vector<Item>& items, int first, float limit) {
  constexpr int ofLine = 1000;
  std::vector<int> begins = {first};
  while (!flawsFrom.contains(begins.back())) {
    int end = LineEnd(items, begins.back(), limit);
    bool isLast = end == std::ssize(items) || items[end].code == '\n';
    if (isLast) {
      flawsFrom[begins.back()] = 0;
    } else {
      begins.push_back(end);
    }
  }
  while (begins.size() > 1) {
    int end = begins.back();
    begins.pop_back();
    flawsFrom[begins.back()] = ofLine + FlawAt(items, begins.back(), end) + flawsFrom[end];
  }
  return flawsFrom[first];
}

// A line that could end there ends with its last sentence, or at its last comma, if the paragraph is the
// better for it.
int TextLayout::PausedEnd(const std::vector<Item>& items, int first, int end, float limit) {
  int best = end, least = FlawAt(items, first, end) + FlawsFrom(items, end, limit);
  for (int flaw : {0, 1}) {
    int pause = end;
    auto isPause = [&] {
      char32_t next = pause + 1 < std::ssize(items) ? items[pause + 1].code : U'\n';
      return FlawAt(items, first, pause) == flaw && CanBreak(items[pause - 1].code, items[pause].code, next);
    };
    while (pause > first && !isPause()) --pause;
    if (pause == first) continue;
    int flaws = flaw + FlawsFrom(items, pause, limit);
    if (flaws < least) best = pause, least = flaws;
  }
  return best;
}

// A paragraph as its letters fill the lines; answers where the next one begins.
int TextLayout::AddLines(const std::vector<Item>& items, int first, float limit, std::vector<Line>& lines) {
  int count = static_cast<int>(items.size());
  flawsFrom = {};
  for (;;) {
    int end = LineEnd(items, first, limit);
    bool isLast = end == count || items[end].code == '\n';
    if (!isLast) end = PausedEnd(items, first, end, limit);
    int next = end;
    while (!isLast && end > first && IsBlank(items[end - 1].code)) --end;
    float width = 0;
    for (int i = first; i < end; ++i) width += items[i].letter->GetAdvance();
    lines.push_back({first, end, width});
    if (isLast) return next + 1;
    first = next;
  }
}

// Answers whether all of the text fits.
bool TextLayout::Arrange(std::vector<Item>& items, const TextStyle& style, int size) {
  static thread_local std::vector<Line> lines, narrower;
  lines.clear();
  int count = static_cast<int>(items.size());
  for (Item& item : items) item.letter = &Font::Find(item.code, size, style.pen);
  for (int first = 0; first < count || (count > 0 && first == count && items.back().code == '\n');) {
    std::size_t before = lines.size();
    int next = AddLines(items, first, style.width, lines);
    // A last line of a short word takes some from the others, unless it stands for itself.
    std::size_t wrapped = lines.size() - before;
    const Line* above = wrapped > 1 ? &lines[lines.size() - 2] : nullptr;
    bool isTail = above && PauseAt(items, above->first, above->end) != Pause::Clause;
    float least = 4.5f * size;
    for (float limit = style.width - size; isTail && lines.back().width < least && limit > least;
         limit -= size) {
      narrower.clear();
      AddLines(items, first, limit, narrower);
      if (narrower.size() != wrapped) break;
      if (TornPhrases(items, narrower.data(), wrapped) > TornPhrases(items, &lines[before], wrapped))
        continue;
      std::copy(narrower.begin(), narrower.end(), lines.begin() + before);
    }
    first = next;
  }
  float longest = 0;
  for (const Line& line : lines) longest = std::max(longest, line.width);

  float lineHeight = Font::LineHeight(size);
  int most = style.maxLines > 0 ? style.maxLines : count + 1;
  // The last line needs no more room than its letters.
  if (style.height > 0)
    most = std::min(most, 1 + static_cast<int>(std::max(0.f, style.height - size) / lineHeight));
  bool fits = static_cast<int>(lines.size()) <= most;
  if (!fits) lines.resize(most);
  if (!fits && !style.shrinks) {
    // The last line tells that there is more. The dots take the place of a letter that isn't shown.
    Line& last = lines.back();
    const Font::Letter& dots = Font::Find(U'…', size, style.pen);
    float room = (style.width > 0 ? style.width : longest) - dots.GetAdvance();
    while (last.end > last.first + 1 && (last.width > room || IsPause(items[last.end - 1].code)))
      last.width -= items[--last.end].letter->GetAdvance();
    items[last.end++] = {U'…', items[last.first].run, &dots};
    last.width += dots.GetAdvance();
  }

  m_places.clear();
  m_places.reserve(count);
  m_links.clear();
  m_lineCount = static_cast<int>(lines.size());
  m_fontSize = size;
  m_size = {longest, m_lineCount * lineHeight};
  float box = style.width > 0 ? style.width : longest, y = 0;
  for (const Line& line : lines) {
    float room = box - line.width;
    float x = style.align == TextAlign::Left    ? 0
              : style.align == TextAlign::Right ? room
                                                : std::floor(room / 2);
    PlaceLine(items.data() + line.first, line.end - line.first, {x, y});
    y -= lineHeight;
  }
  return fits && (style.width <= 0 || longest <= style.width) && (style.height <= 0 || size <= style.height);
}

void TextLayout::PlaceLine(const Item* items, int count, Vec2 at) {
  std::string_view link;
  float lineHeight = Font::LineHeight(m_fontSize);
  for (int i = 0; i < count; ++i) {
    const Run& run = *items[i].run;
    float advance = items[i].letter->GetAdvance();
    if (run.link.data() && run.link.data() != link.data())
      m_links.push_back({{at.x, at.y - lineHeight, 0, lineHeight}, run.link});
    link = run.link;
    if (link.data()) m_links.back().area.width += advance;
    m_places.push_back({items[i].letter, at, run.color, run.hasColor});
    at.x += advance;
  }
}

std::vector<TextLayout::Place> TextLayout::GetPlaces() const {
  std::vector<Place> places;
  VisitPlaces([&](const Place& place) { places.push_back(place); });
  return places;
}

Text TextLayout::GetLinkAt(Vec2 point) const {
  for (const Link& link : m_links) {
    if (link.area.Contains(point)) return link.address;
  }
  return nullptr;
}

Text TextLayout::Literal(const Text& text) {
  Text literal = text;
  for (const char* sign : {"[", "*", "x", "X"}) literal = literal.Replace(sign, Str(sign, kNothing));
  return literal;
}

Text TextLayout::Plain(const Text& text) {
  std::vector<Run> runs;
  AddRuns(text, runs);
  std::string plain;
  for (const Run& run : runs) plain += run.text;
  return Text(plain).Replace(kNothing, "");
}
