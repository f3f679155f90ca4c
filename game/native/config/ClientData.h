// Rows and figures about texts, settings and the guide. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/client.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/ClientData.inc"

List<Ref<PlayerReward>> getGlobalRewards(Text key_str);
Text getClientVersion();
Text filterSensitiveWords(Text content);  // masks them

// Checks a text that a player wrote: 0 it is fine, 1 empty, 2 characters that are not allowed, or none that
// can be seen, 3 words that are not allowed. Those are masked in it.
int stringFilter(Text& str, bool filterChars, bool filterWords);
bool FilterWords(Text& content);  // true when there were none

}  // namespace GameClient
