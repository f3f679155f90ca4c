// How strong the player's heroes are, remembered for a moment, and what of them can grow.
#pragma once

#include "abi/BattleEnums.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

struct GameCard;

namespace LazyUpChecker {

// The strongest first; before them the player's own hero, unless noCheat.
void SortCard(const List<int>& cards, bool noCheat);

List<Ref<GameCard>> GetSortedActivedCards(bool noCheat);
List<Ref<GameCard>> GetTopCard(int topNum, bool noCheat);
int GetCardZhanLi(int cardId);  // as remembered

// Which skills can be raised; quick stops at the first.
inline bool CheckCardSkill(Ref<GameCard>, List<GameClient::ESkillSlot>& /*slots*/, bool /*quick*/) {
  return NotBuilt("LazyUpChecker::CheckCardSkill");
}
// "" when the hero's unique skill can be used, else why not.
inline Text CheckCardUniqueSkillOpen(Ref<GameCard>) {
  return NotBuilt("LazyUpChecker::CheckCardUniqueSkillOpen");
}
inline bool CheckCardUniqueSkillRedTip(Ref<GameCard>) {
  return NotBuilt("LazyUpChecker::CheckCardUniqueSkillRedTip");
}
inline bool ShowDailyReward() {
  return NotBuilt("LazyUpChecker::ShowDailyReward");
}

}  // namespace LazyUpChecker
