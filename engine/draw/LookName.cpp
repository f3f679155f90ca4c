/*
 * Splits a name once into lower-case letters, word beginnings and numbers, which Has then searches
 * without splitting again.
 */
#include "engine/draw/LookName.h"

#include <algorithm>
#include <cctype>

LookName::LookName(const Text& text) : text(text) {
  unsigned char before = 0;
  for (unsigned char c : text.View()) {
    hash = (hash ^ c) * 16777619;
    if (std::isalpha(c)) {
      if (!std::isalpha(before) || (std::isupper(c) && std::islower(before)))
        begins.push_back(letters.size());
      letters += static_cast<char>(std::tolower(c));
    } else if (std::isdigit(c)) {
      if (!std::isdigit(before)) numbers.push_back(0);
      // Keeps the last eight digits, so that the int can't overflow.
      numbers.back() = numbers.back() % 10000000 * 10 + (c - '0');
    }
    before = c;
  }
  // The end counts as a beginning too, so a short last word can match: "Btn_CloseBg2" gives 0, 3,
  // 8, 10, and "bg" ends at 10.
  begins.push_back(letters.size());
}

bool LookName::Has(std::string_view words) const {
  while (!words.empty()) {
    std::string_view word = words.substr(0, words.find(' '));
    for (std::size_t begin : begins) {
      bool goesOn = word.size() > 4 || std::count(begins.begin(), begins.end(), begin + word.size());
      if (goesOn && letters.compare(begin, word.size(), word) == 0) return true;
    }
    words.remove_prefix(std::min(word.size() + 1, words.size()));
  }
  return false;
}
