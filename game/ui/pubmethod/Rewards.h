// After rewards have come, and before something is paid: shows of new heroes and pets, discounts, and small
// questions about what the player has.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

struct GameCard;
struct ItemNormalData;
struct TimeLimitDiscountConfigData;

namespace PubMethod {

// One show after another for each new hero, or pet, among the rewards; then calls back.
void CheckHeroInRewards(const List<Ref<ItemNormalData>>& datas, Callback<> afterCheck, int index = 0);
void CheckPetInRewards(const List<Ref<ItemNormalData>>& datas, Callback<> afterCheck, int index = 0);

// The discount that runs now, or none.
Ref<TimeLimitDiscountConfigData> GetTimeLimtActiveDiscountConfigData(
    GameClient::ETimeLimitDiscountType limitType);
float GetTimeLimtActiveDiscount(
    GameClient::ETimeLimitDiscountType limitType);  // the price's factor, 1 without any

bool CanRenameWithRenameCard();
bool CanRefreshWithShopScroll(int type);
bool CheckCardActived(int cardId);
bool IsFriend(Text name);
bool HasRoomForFriends();  // else the server refuses each further one, and says so
void AskForFriendship(Text name);
Ref<GameClient::Dungeon_Info> GetDungeonInfo();  // the dungeon that the player is in
// The skills of a hero that a fashion replaces, by their slots.
Map<int, Ref<GameClient::SSkillData>> GetCardReplaceSkills(const Ref<GameCard>& gameCard);

}  // namespace PubMethod
