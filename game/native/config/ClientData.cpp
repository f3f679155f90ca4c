#include "game/native/config/ClientData.h"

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
  if (str.IsEmpty()) return 1;
  for (const char* letter : illegal) {
    if (filterChars && str.Contains(letter)) return 2;
  }
  return filterWords && !FilterWords(str) ? 3 : 0;
}

bool FilterWords(Text& content) {
  Text before = std::exchange(content, filterSensitiveWords(content));
  return before.View() == content.View();
}

}  // namespace GameClient
