/*
 * Rewrites romaji as kana in two passes. KanaOf walks over the lowered text and asks Read at each
 * place for the longest syllable of a table that is built once; what Read does not know is copied
 * from the original with its capitals. The public functions then shift the letters of the unwanted
 * kind into the other, which also converts kana that the text already had.
 */
#include "engine/input/Kana.h"

#include <map>

namespace {

// The order counts: each row below, and the small kana for "kya", list their kana in this same
// order.
constexpr std::string_view kVowels = "aiueo";
// Both kinds stand in the same order in Unicode, so one fixed distance leads from each hiragana in
// this range to its katakana.
constexpr char16_t kFirst = u'ぁ', kLast = u'ゖ', kToKatakana = u'ァ' - u'ぁ';

// What stands before a vowel, and the kana with each of them.
constexpr std::pair<const char*, const char16_t*> kRows[] = {{"", u"あ い う え お"},
                                                             {"k", u"か き く け こ"},
                                                             {"g", u"が ぎ ぐ げ ご"},
                                                             {"s", u"さ し す せ そ"},
                                                             {"z", u"ざ じ ず ぜ ぞ"},
                                                             {"t", u"た ち つ て と"},
                                                             {"d", u"だ ぢ づ で ど"},
                                                             {"n", u"な に ぬ ね の"},
                                                             {"h", u"は ひ ふ へ ほ"},
                                                             {"b", u"ば び ぶ べ ぼ"},
                                                             {"p", u"ぱ ぴ ぷ ぺ ぽ"},
                                                             {"m", u"ま み む め も"},
                                                             {"r", u"ら り る れ ろ"},
                                                             {"l", u"ら り る れ ろ"},
                                                             {"y", u"や い ゆ いぇ よ"},
                                                             {"w", u"わ うぃ う うぇ を"},
                                                             {"c", u"か し く せ こ"},
                                                             {"f", u"ふぁ ふぃ ふ ふぇ ふぉ"},
                                                             {"v", u"ゔぁ ゔぃ ゔ ゔぇ ゔぉ"},
                                                             {"j", u"じゃ じ じゅ じぇ じょ"},
                                                             {"sh", u"しゃ し しゅ しぇ しょ"},
                                                             {"ch", u"ちゃ ち ちゅ ちぇ ちょ"},
                                                             {"ts", u"つぁ つぃ つ つぇ つぉ"},
                                                             {"th", u"てゃ てぃ てゅ てぇ てょ"},
                                                             {"dh", u"でゃ でぃ でゅ でぇ でょ"}};

// Cuts each row at its spaces and files the pieces under consonant and vowel: "k" and "a" give
// "か".
std::map<std::string, std::u16string> MakeSyllables() {
  constexpr std::u16string_view small = u"ゃぃゅぇょ";
  std::map<std::string, std::u16string> syllables = {{"nn", u"ん"}, {"n'", u"ん"}};
  for (auto [before, row] : kRows) {
    std::u16string_view left = row;
    for (char vowel : kVowels) {
      // The last piece has no space after it; find then gives npos, which is cut to what is left.
      // The same bound below keeps remove_prefix within the text.
      std::size_t end = std::min(left.find(u' '), left.size());
      syllables[std::string(before) + vowel] = left.substr(0, end);
      left.remove_prefix(std::min(end + 1, left.size()));
    }
  }
  // The kana with "i" and a small one: "ki" is "き", so "kya" is "きゃ". The rows must be in the
  // table before this, or the lookup would add empty entries.
  for (char before : std::string_view("kgsztdnhbpmrlj")) {  // "kya"
    std::u16string first = syllables[{before, 'i'}];
    for (std::size_t i = 0; i < kVowels.size(); ++i) syllables[{before, 'y', kVowels[i]}] = first + small[i];
  }
  return syllables;
}

bool IsConsonant(char letter) {
  return letter >= 'a' && letter <= 'z' && kVowels.find(letter) == kVowels.npos;
}

// What the text begins with, and how many bytes of it; 0 when it is no kana.
std::pair<std::u16string, std::size_t> Read(std::string_view text) {
  static const auto syllables = MakeSyllables();
  // Longest first, or "nn" would be read as two single n. Near the end substr gives less than was
  // asked for, so the size is bounded by the text. The text must not be empty, as its first byte
  // is read below.
  for (std::size_t length : {3, 2, 1}) {
    auto found = syllables.find(std::string(text.substr(0, length)));
    if (found != syllables.end()) return {found->second, std::min(length, text.size())};
  }
  char first = text[0], second = text.size() > 1 ? text[1] : ' ';
  // No syllable fits, so this n stands alone, as in "kanpai": "かんぱい". Since "nn" takes both
  // letters, "konnna" gives "こんな" but "konna" gives "こんあ".
  if (first == 'n') return {u"ん", 1};
  // Takes just the first of the two letters, so that the second still begins its syllable: "kitte"
  // is "ki", "っ", "te". "tch" counts as double too: "matcha" is "まっちゃ".
  bool isDouble = IsConsonant(first) && (first == second || text.starts_with("tch"));
  return {isDouble ? u"っ" : u"", isDouble ? 1 : 0};
}

std::u16string KanaOf(const Text& text) {
  Text lower = text.Lower();
  std::u16string kana;
  std::size_t plain = 0;  // begins what is no romaji
  // Copies the stretch from plain up to end out of the original. The offsets come from the lowered
  // text, so both must have the same length in bytes.
  auto keep = [&](std::size_t end) { kana += ToUtf16(text.View().substr(plain, end - plain)); };
  for (std::size_t at = 0; at < lower.Size();) {
    auto [read, size] = Read(lower.View().substr(at));
    // Right after a kana a hyphen lengthens it: "ra-men" is "らーめん". At the start, or after
    // anything that stayed plain, it remains a hyphen.
    if (lower.View()[at] == '-' && at > 0 && plain == at) read = u"ー", size = 1;
    if (size) keep(at), kana += read, plain = at + size;
    // At least one byte, or the loop would never end. Bytes of a longer UTF-8 character match no
    // syllable, so the character is later copied whole.
    at += std::max<std::size_t>(size, 1);
  }
  keep(text.Size());
  return kana;
}

}  // namespace

Text Kana::ToHiragana(const Text& text) {
  std::u16string kana = KanaOf(text);
  for (char16_t& letter : kana) {
    // "カ" becomes "か". The long mark "ー" lies outside the range and stays in both directions.
    if (letter >= kFirst + kToKatakana && letter <= kLast + kToKatakana) letter -= kToKatakana;
  }
  return FromUtf16(kana);
}

Text Kana::ToKatakana(const Text& text) {
  std::u16string kana = KanaOf(text);
  for (char16_t& letter : kana) {
    if (letter >= kFirst && letter <= kLast) letter += kToKatakana;
  }
  return FromUtf16(kana);
}
