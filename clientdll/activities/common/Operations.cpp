/*
 * Keeps a handler for each enlisted activity type and lets a single command pick it by number,
 * refusing types that have none.
 */
#include "clientdll/activities/common/Operations.h"

#include <map>

#include "abi/ActivityEnums.h"
#include "engine/base/Enlist.h"
#include "engine/base/Enum.h"

namespace {

auto& AllOperations() {
  // Built on first use, so Operations objects in other files can enlist before this file's statics
  // exist.
  static auto* all = new std::map<int, void (*)(Game&, int, Words&)>;
  return *all;
}

Verb operate("commerceAct_singleoperate", [](Game& game, Words& words) {
  auto found = AllOperations().find(words.Int());
  if (found == AllOperations().end()) Refuse();
  found->second(game, words.Int(), words);
});

}  // namespace

Operations::Operations(GameClient::ActivityType type, void (*play)(Game&, int, Words&)) {
  Enlist(AllOperations(), "operations of an activity", ToInt(type), play);
}
