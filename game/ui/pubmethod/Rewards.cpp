/*
 * Shows what the player has won and answers small questions about what he owns, may do or has as
 * friends. The two Check...InRewards functions walk a list of rewards, open one dialog at a time
 * and call themselves with the next index when it is done; afterCheck follows at the end. The
 * other functions read the present state of the native client and its tables, and keep nothing of
 * their own. Only AskForFriendship sends a command.
 */
#include "game/ui/pubmethod/Rewards.h"
#include "abi/ItemEnums.h"
#include "abi/ItemResults.h"
#include "game/ui/pubmethod/Items.h"

#include "abi/AppearanceRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "engine/draw/TextLayout.h"
#include "game/activities/discounts/TimeLimitDiscountMgr.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/SocialData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Player.h"
#include "game/pets/figures/PetShowDialogMgr.h"
#include "game/ui/Say.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace GameClient;

namespace PubMethod {

namespace {

constexpr float beforeShow = 0.1f;

// A hero who came as fragments counts too; he is shown like a new one, with their number.
bool IsHero(const Ref<ItemNormalData>& data) {
  return data->RewardType == ERewardType_Card || data->RewardType == ERewardType_CardToFrag;
}

}  // namespace

void CheckHeroInRewards(const List<Ref<ItemNormalData>>& datas, Callback<> afterCheck, int index) {
  // Leaves without calling afterCheck, so a caller that waits for it needs a list, though an empty
  // one will do.
  if (!datas || index < 0) return;
  for (; index < datas.Count(); ++index) {
    auto data = datas[index];
    auto card = IsHero(data) ? game_client_->card_bag_->getGameCard(data->ItemId) : nullptr;
    // The bag has to hold the hero already; one whom it doesn't know is passed over.
    if (!card) continue;
    auto goOn = [=] { CheckHeroInRewards(datas, afterCheck, index + 1); };
    int fragments = data->IsDebris ? data->ItemCount : 0;
    auto dialog = CardShowDialog::GetInstance();
    auto show = [=, dialog = dialog.Get()] { dialog->Show(card, {dialog, goOn}, fragments, true); };
    TimerHelper::SetTimer({dialog.Get(), show}, beforeShow);
    // One dialog at a time. With heroes at 1 and 3 of five rewards, the first call stops at 1, the
    // next starts at 2 and stops at 3, and the last runs from 4 to the end.
    return;
  }
  // Searches the whole list, not just from index, since by now index is past the end. Fragments
  // alone don't lead to the destiny show.
  bool hasWholeHero = datas.FindIndex([](auto& data) { return data->RewardType == ERewardType_Card; }) >= 0;
  if (!hasWholeHero) return afterCheck();
  DestinyActiveShowMgr::GetInstance()->Show(afterCheck, -1, -1);
}

void CheckPetInRewards(const List<Ref<ItemNormalData>>& datas, Callback<> afterCheck, int index) {
  if (!datas || index < 0) return;
  for (; index < datas.Count(); ++index) {
    auto data = datas[index];
    if (data->RewardType != ERewardType_Pet) continue;
    auto dialog = PetShowDialogMgr::GetInstance();
    auto goOn = [=] { CheckPetInRewards(datas, afterCheck, index + 1); };
    // Goes on as the heroes do, but without a delay before the dialog.
    return dialog->ShowBySid(data->ItemId, false, {dialog.Get(), goOn});
  }
  afterCheck();
}

Ref<TimeLimitDiscountConfigData> GetTimeLimtActiveDiscountConfigData(ETimeLimitDiscountType limitType) {
  return TimeLimitDiscountMgr::GetRunning(limitType);
}

float GetTimeLimtActiveDiscount(ETimeLimitDiscountType limitType) {
  auto row = GetTimeLimtActiveDiscountConfigData(limitType);
  int used = row ? getTimeLimitDiscountDataByType(limitType) : -1;
  // Without a running discount, used is -1, which also keeps row from being read. With 3 times
  // allowed, a player who has used 2 still gets the discount; after 3 it is 1.
  return used >= 0 && used < row->times ? row->discount : 1;
}

bool CanRenameWithRenameCard() {
  return Owned(TruncateToInt(getGlobalVar("GV_PlayerReName_ItemID"))) >=
         TruncateToInt(getGlobalVar("GV_PlayerReName_ItemCost"));
}

bool CanRefreshWithShopScroll(int type) {
  auto row = getShopRefreshSubstitudeItem(type);
  // The substitute has to be of the item kind, because Owned is asked for an item's number.
  return row && row->substitude_type_ == itemForCost && Owned(row->substitude_id_) >= row->substitude_num_;
}

bool CheckCardActived(int cardId) {
  auto card = game_client_->card_bag_->getGameCard(cardId);
  // Being in the bag isn't enough: a card with star level 0 isn't active yet.
  return card && card->game_card_->card_star_level_ != 0;
}

bool IsFriend(Text name) {
  return game_client_->friend_sys_->friends_.FindIndex([&](auto& info) { return info->name_ == name; }) >= 0;
}

bool HasRoomForFriends() {
  return game_client_->friend_sys_->friends_.Count() < getAllBuyCurrencyTime(EVipFuncType_FriendNum);
}

// Whoever has asked the player before is a friend at once.
void AskForFriendship(Text name) {
  constexpr int sent = 85, areFriends = 1341;
  auto applicants = game_client_->friend_sys_->friend_requests_;
  // Both answers are taken before the command goes out, as it may change the lists that they come
  // from.
  bool isAnswer = applicants.FindIndex([&](auto& info) { return info->name_ == name; }) >= 0;
  bool hasRoom = HasRoomForFriends();
  VornCore::HandleGMCmd(Str("applyAddFriend ", name));
  // The command is sent even when the list is full; only the toast is held back. The name is
  // passed as a literal, so that signs in it aren't taken for markup.
  if (hasRoom) Toast(isAnswer ? Lang(areFriends, {TextLayout::Literal(name)}) : Lang(sent));
}

Ref<Dungeon_Info> GetDungeonInfo() {
  return getDungeonInfo(game_client_->dungeon_id_);
}

Map<int, Ref<SSkillData>> GetCardReplaceSkills(const Ref<GameCard>& gameCard) {
  auto skills = Map<int, Ref<SSkillData>>::New();
  auto replaced = FashionSys::GetFashionSkillsByCardID(gameCard->card_data_->card_sid_);
  // Without replacements the map is empty, not none, so callers can walk it at once.
  if (!replaced) return skills;
  for (auto [slot, skill] : gameCard->official_rank_skill_) {
    if (!replaced.Contains(slot)) continue;
    // The garment's skill is looked up at the level of the one it replaces, and a slot without
    // such a row is left out.
    if (auto row = getSkillDataByRawId(replaced[slot], skill->skill_data_->skill_show_level_))
      skills.Add(slot, row);
  }
  return skills;
}

}  // namespace PubMethod
