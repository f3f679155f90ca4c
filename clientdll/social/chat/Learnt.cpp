/*
 * Turns lines into numbered parts and finds the hints that were packed for each number. Plain
 * evens out the spelling before PartsOf and WholeOf number anything; Pack writes the hints, and
 * Learnt reads the same layout back. A change to the spelling or numbering makes other numbers, so
 * the hints must then be packed anew.
 */
#include "clientdll/social/chat/Learnt.h"

#include <algorithm>
#include <cstring>

#include "engine/base/Bytes.h"

namespace {

// The same number on every machine.
std::uint32_t PartOf(std::u16string_view letters) {
  std::uint64_t number = letters.size();
  for (char16_t letter : letters) {
    number = (number ^ letter) * 0x9e3779b97f4a7c15;
    // Brings the upper half down, since only the lower 32 bits are returned.
    number ^= number >> 32;
  }
  return static_cast<std::uint32_t>(number);
}

}  // namespace

std::u16string Plain(std::string_view line) {
  constexpr std::u16string_view drawn = u" 　ー〜~…・、,.";
  constexpr std::u16string_view halfWide =
      u"。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメ"
      u"モヤユヨラリルレロワン";
  constexpr char16_t firstHalf = u'｡', voiced = u'ﾞ', halfVoiced = u'ﾟ', wide = u'！' - u'!';
  std::u16string plain = u"^";
  for (char16_t letter : ToUtf16(line)) {
    // Joins the mark to the letter before: "ｶﾞ" becomes "が", one further on, and "ﾊﾟ" becomes "ぱ",
    // two further. The "^" in front gives back() something to read when a mark comes first.
    if (letter == voiced || letter == halfVoiced) {
      bool hasVoice = plain.back() >= u'か' && plain.back() <= u'ほ';
      if (hasVoice) plain.back() += letter == voiced ? 1 : 2;
      continue;
    }
    if (letter >= u'！' && letter <= u'～') letter -= wide;
    if (letter >= u'A' && letter <= u'Z') letter += u'a' - u'A';
    if (letter >= firstHalf && letter < voiced) letter = halfWide[letter - firstHalf];
    if (letter >= u'ァ' && letter <= u'ヶ') letter -= u'ァ' - u'ぁ';
    // Comes last, so that a narrow "ｰ", widened above, is dropped too.
    if (drawn.find(letter) == drawn.npos) plain += letter;
  }
  return plain + u'$';
}

std::vector<std::uint32_t> PartsOf(std::string_view line) {
  constexpr std::size_t most = 3;
  constexpr char16_t firstKanji = u'一';
  std::u16string plain = Plain(line), kanji;
  std::u16string_view letters = plain;
  std::vector<std::uint32_t> parts = {ofAll};
  for (std::size_t from = 0; from < letters.size(); ++from) {
    // "^薬$" gives "^薬", "^薬$", "薬" and "薬$", but no single "^" or "$".
    for (std::size_t length = letters[from] < firstKanji ? 2 : 1; length <= most; ++length) {
      if (from + length <= letters.size()) parts.push_back(PartOf(letters.substr(from, length)));
    }
    if (letters[from] < firstKanji) continue;
    // Plain leaves no spaces, so the one between keeps a pair apart from neighbours.
    for (char16_t earlier : kanji) parts.push_back(PartOf(std::u16string{earlier, u' ', letters[from]}));
    kanji += letters[from];
  }
  std::ranges::sort(parts);
  parts.erase(std::unique(parts.begin(), parts.end()), parts.end());
  return parts;
}

std::uint32_t WholeOf(std::string_view line) {
  // The second "^" keeps a short line such as "^薬$" apart from the same three letters as a part.
  return PartOf(u"^" + Plain(line));
}

std::string Pack(const Hints& hints) {
  ByteWriter packed, counts, all;
  packed.Write(static_cast<std::uint32_t>(hints.size()));
  for (const auto& [part, ofPart] : hints) {
    packed.Write(part);
    // One byte, so a part can have at most 255 hints.
    counts.Write(static_cast<std::uint8_t>(ofPart.size()));
    for (Hint hint : ofPart) all.Write(hint.about).Write(hint.weight);
  }
  return packed.WriteBytes(counts.Bytes()).WriteBytes(all.Bytes()).Bytes();
}

Learnt::Learnt(std::string_view packed) {
  ByteReader file(packed);
  auto count = file.Read<std::uint32_t>();
  std::string_view parts = file.Take(count * sizeof(std::uint32_t));
  m_parts.resize(count);
  std::memcpy(m_parts.data(), parts.data(), parts.size());
  std::uint32_t end = 0;
  // Counts of 2, 0 and 3 become ends of 2, 2 and 5; the cast keeps counts above 127 from turning
  // negative.
  for (char hints : file.Take(count)) m_ends.push_back(end += static_cast<std::uint8_t>(hints));
  std::string_view hints = file.Take(end * sizeof(Hint));
  m_hints.resize(end);
  std::memcpy(m_hints.data(), hints.data(), hints.size());
}

// Empty for an unknown part; what it returns points into this object and mustn't outlive it.
std::span<const Hint> Learnt::Of(std::uint32_t part) const {
  auto at = std::ranges::lower_bound(m_parts, part);
  if (at == m_parts.end() || *at != part) return {};
  std::size_t place = at - m_parts.begin(), from = place ? m_ends[place - 1] : 0;
  return std::span(m_hints).subspan(from, m_ends[place] - from);
}
