// All that reads bytes from outside, to be fuzzed: fed with inputs that nobody would think of. It may refuse
// them with an Error, but neither crash nor hang nor take all memory.
//
//   build/sanitized/fuzz Xml -max_total_time=600        libFuzzer's options and folders of inputs follow
//   build/sanitized/fuzz Xml crash-3773d0               reads one that was found once more
//
// The tests do it for some seconds each.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"

ENUM(FuzzTarget, std::uint8_t, Frames, Messages, Json, JsonMessages, Xml, Trees, Labels, Tables, Settings,
     BundleIndex, Packs, Accounts, Replays, Conversations)

struct FuzzedReader {
  void (*read)(std::string_view bytes);
  std::vector<std::string> (*seeds)();  // sound inputs to begin with
};
FuzzedReader ReaderOf(FuzzTarget target);
