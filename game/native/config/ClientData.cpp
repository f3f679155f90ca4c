/*
 * Asks the native library for rewards, the version and masked texts, and judges what a player
 * typed. stringFilter runs its checks in order: emptiness, characters, then words. The word check
 * goes through FilterWords, which replaces the text by its masked form and compares the two.
 * Native texts pass through OrEmpty first, so these checks get an empty text instead of none.
 */
#include "game/native/config/ClientData.h"

#include <algorithm>
#include <utility>

#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Client.h"

namespace GameClient {

#include "game/native/config/ClientData.inc"

namespace {

Text OrEmpty(const Text& text) {
  return text.IsNone() ? "" : text;
}

// Whether any of it can be seen: there are many kinds of blanks, and letters that only tell how others are
// written.
bool IsSeen(const Text& text) {
  // Both ends of a range count. A letter beyond 0xFFFF arrives as two halves, and second halves
  // never count as seen: 0xD83D 0xDE00 is seen because of 0xD83D, while a pair that begins with
  // 0xDB40 is not.
  constexpr std::pair<char16_t, char16_t> unseen[] = {
      {0, 0x20},        {0x7F, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},
      {0x115F, 0x1160}, {0x1680, 0x1680}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},
      {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},
      {0xDB40, 0xDB43}, {0xDC00, 0xDFFF},  // the first half of a pair decides
      {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFB}};
  return std::ranges::any_of(ToUtf16(text), [&](char16_t letter) {
    return std::ranges::none_of(unseen,
                                [&](auto& range) { return range.first <= letter && letter <= range.second; });
  });
}

}  // namespace

List<Ref<PlayerReward>> getGlobalRewards(Text key_str) {
  std::array<Address, MAX_REWARD> slots{};
  return Copies<PlayerReward>(slots, ClientImport::getGlobalRewards(key_str, slots));
}

Text getClientVersion() {
  return OrEmpty(ClientImport::getVersionBuildStr());
}
Text filterSensitiveWords(Text content) {
  return OrEmpty(ClientImport::filterSensitiveWords(content));
}

int stringFilter(Text& str, bool filterChars, bool filterWords) {
  static const char* illegal[] = {" ", "'", "&", "|", ";", ":", "(", ")", "+",  "-", "*", "/",
                                  "=", "#", "@", "!", "¥", "[", "]", "“", "\"", "{", "}"};
  // An early return leaves str as it was; only the word check at the end rewrites it.
  if (str.IsEmpty()) return 1;
  for (const char* letter : illegal) {
    if (filterChars && str.Contains(letter)) return 2;
  }
  // The list above catches a plain space, but not a text made up of other blanks alone.
  if (filterChars && !IsSeen(str)) return 2;
  return filterWords && !FilterWords(str) ? 3 : 0;
}

bool FilterWords(Text& content) {
  // The masked text is worked out from the old content before exchange stores it, so `before`
  // still holds what was typed. Any difference means that something was masked.
  Text before = std::exchange(content, filterSensitiveWords(content));
  return before.View() == content.View();
}

}  // namespace GameClient
