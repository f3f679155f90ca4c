/*
 * Words the progress of a quest from the first of its counters that has a maximum; a count beyond
 * it is cut, so 7 of 5 reads "(5/5)".
 */
#include "game/activities/common/QuestState.h"

#include <algorithm>

#include "abi/BattleRecords.h"

Text ProgressOf(const GameClient::PlayerQuest& quest) {
  for (auto [id, counter] : quest.counters_) {
    if (counter->count_max_) {
      return Str("(", std::min(counter->count_, counter->count_max_), "/", counter->count_max_, ")");
    }
  }
  return "";
}
