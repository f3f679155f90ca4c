// How strong the player's heroes are, remembered for a moment, and what could grow now: of a hero, and of the
// player.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"
#include "game/guide/ELazyUpEvent.h"

struct GameCard;

namespace LazyUpChecker {

// --- The strongest first; before them the player's own hero, unless noCheat.
void SortCard(const List<int>& cards, bool noCheat);
List<Ref<GameCard>> GetSortedActivedCards(bool noCheat);
List<Ref<GameCard>> GetTopCard(int topNum, bool noCheat);
int GetCardZhanLi(int cardId);   // as remembered
Map<int, int> GetZhanLiCache();  // all that is remembered, by hero

// --- What a hero could gain now.
// Which skills can be raised; quick stops at the first, and names none.
bool CheckCardSkill(Ref<GameCard> gameCard, List<GameClient::ESkillSlot>& slots, bool quick);
bool CheckCardSkillBySkillSlot(Ref<GameCard> gameCard, GameClient::ESkillSlot slot);
bool CheckCardRank(Ref<GameCard> gameCard);
bool CheckCardStar(Ref<GameCard> gameCard);
bool CheckCardLevelUp(Ref<GameCard> gameCard);
bool CheckCardEquip(Ref<GameCard> gameCard);

Ref<GameClient::UnitSkill> GetUniqueSkill(Ref<GameCard> gameCard);  // none without one
bool CheckCardHasUniqueSkill(Ref<GameCard> gameCard);
Text CheckCardUniqueSkillOpen(Ref<GameCard> gameCard);  // "" when it can be used, else why not
bool CheckCardUniqueSkillRedTip(Ref<GameCard> gameCard);

// --- What the player could do.
bool CheckLeaderStar();
bool CheckMineBunEnough();
bool CheckFieldMapRandonEvent();
bool HasNewCard();  // enough fragments for one
bool HasExpItems();
bool ShowDailyReward();
int GetDayOfCreateCharerchter();  // whole days since then

// All that could grow now, of the six strongest heroes and of the player, in the order of their table.
void GetLazyUpEvents(List<ELazyUpEvent> lazyUpEvents);
List<int> GetEventCards(ELazyUpEvent eventType);  // of the last collection; none for what is of the player

}  // namespace LazyUpChecker
