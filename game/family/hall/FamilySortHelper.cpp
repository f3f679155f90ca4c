#include "game/family/hall/FamilySortHelper.h"

#include <iconv.h>

#include <algorithm>

#include "engine/draw/Font.h"

// --- Letters. Kana and common characters of the national encoding lie in the order of their readings.

static int NationalCode(char32_t letter) {
  static const iconv_t converter = iconv_open("EUC-JP", "UTF-32LE");
  if (converter == reinterpret_cast<iconv_t>(-1)) return 0;
  unsigned char code[4] = {};
  char *from = reinterpret_cast<char*>(&letter), *to = reinterpret_cast<char*>(code);
  std::size_t left = sizeof letter, room = sizeof code;
  if (iconv(converter, &from, &left, &to, &room) == static_cast<std::size_t>(-1)) return 0;
  return room == 3 ? code[0] : room == 2 ? code[0] * 256 + code[1] : 0;
}

// Both kinds of kana count as one, as the cases of Latin letters do. What the encoding lacks follows in the
// order of its numbers.
int FamilySysSpellByOneChar::GetSpellByOneChar(char32_t letter) {
  constexpr int hiragana = 0xa4, katakana = 0xa5, others = 0x10000;
  int code = NationalCode(letter);
  if (code >= 'a' && code <= 'z') return code - 'a' + 'A';
  if (code / 256 == katakana) return hiragana * 256 + code % 256;
  return code ? code : others + static_cast<int>(letter);
}

int FamilySortHelper::CompareTo(const FamilySortHelper& other) const {
  auto order = [](auto a, auto b) { return a < b ? -1 : a > b; };
  if (auto number = std::get_if<std::int64_t>(&m_key))
    return order(*number, std::get<std::int64_t>(other.m_key));
  std::u32string a = Font::CodesOf(std::get<Text>(m_key)), b = Font::CodesOf(std::get<Text>(other.m_key));
  for (std::size_t i = 0; i < std::min(a.size(), b.size()); ++i) {
    int letters = order(FamilySysSpellByOneChar::GetSpellByOneChar(a[i]),
                        FamilySysSpellByOneChar::GetSpellByOneChar(b[i]));
    if (letters) return letters;
  }
  return order(a.size(), b.size());
}
