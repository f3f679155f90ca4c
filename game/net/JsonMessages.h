// Messages that the native library sends as JSON texts: the families' city war and the ranking lists, and a
// few that it sends itself. Each becomes an event of a name of its own with the record that it holds.
#pragma once

#include "engine/base/Text.h"
#include "abi/EMacroJsonId.h"

namespace MacroProtocolProcessor {
void handleMacroJsonResp(EMacroJsonId id, Text str);
}

namespace ClientOnlyProtocolProcessor {
void handleClientOnlyJsonResp(EClientOnlyJsonId id, Text str);
}
