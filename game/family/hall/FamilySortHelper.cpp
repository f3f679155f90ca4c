#include "game/family/hall/FamilySortHelper.h"

#include <iconv.h>

#include <algorithm>
#include <iterator>

#include "engine/draw/Font.h"

// --- Letters. Characters of the national encoding lie in the order of their readings.

static int NationalCode(char32_t letter) {
  static const iconv_t converter = iconv_open("GB2312", "UTF-32LE");
  if (converter == reinterpret_cast<iconv_t>(-1)) return 0;
  unsigned char code[4] = {};
  char *from = reinterpret_cast<char*>(&letter), *to = reinterpret_cast<char*>(code);
  std::size_t left = sizeof letter, room = sizeof code;
  if (iconv(converter, &from, &left, &to, &room) == static_cast<std::size_t>(-1)) return 0;
  return room == 2 ? code[0] * 256 + code[1] : code[0];
}

int FamilySysSpellByOneChar::GetSpellByOneChar(char32_t letter) {
  // Where each letter from A to Z begins, and the end.
  constexpr int begins[] = {45217, 45253, 45761, 46318, 46826, 47010, 47297, 47614, 48119,
                            48119, 49062, 49324, 49896, 50371, 50614, 50622, 50906, 51387,
                            51446, 52218, 52698, 52698, 52698, 52980, 53689, 54481, 55290};
  constexpr int firstOfReadings = 200;
  int code = NationalCode(letter);
  if (code < 256) return code >= 95 && code <= 122 ? code - 32 : code;
  if (code < begins[0] || code >= std::end(begins)[-1]) return 0;
  return firstOfReadings + static_cast<int>(std::upper_bound(begins, std::end(begins), code) - begins) - 1;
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
