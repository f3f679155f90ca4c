// The player's items and mails, and what shops, lotteries and chests give.
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/MailBag.h"

using namespace GameClient;

namespace GameClientAdapter {

// --- Items.

void HandleAddItemCmd(int item_id, int item_sid, int count) {
  // Only 0 to 65535 pass. A sid of -1 or 65536 throws here, before the item's data is looked up
  // and before the bag is touched.
  if (!std::in_range<std::uint16_t>(item_sid)) Throw(Str("no item has the sid ", item_sid).String());
  // The two ids play different parts: item_id is what the bag's later changes and removals go by,
  // while item_sid only picks the configuration data.
  game_client_->item_bag_->addGameItem(item_id, getItemData(item_sid), count);
}

// An emptied stack is still there while the event is told.
void HandleChangeItemCmd(int item_id, int count) {
  auto bag = game_client_->item_bag_;
  // The zero test is made now but acted on only at the end, since listeners may still look the
  // item up by its id. Any other count leaves the stack in the bag.
  bool isEmpty = bag->changeItemCount(item_id, count) == 0;
  ServerEvents::HandleChangeItemCmd(item_id, count);
  if (isEmpty) bag->removeGameItem(item_id);
}

void HandleDelItemCmd(int item_id) {
  // The entry goes whatever its count, and no event is told, unlike when a stack runs empty
  // through HandleChangeItemCmd.
  game_client_->item_bag_->removeGameItem(item_id);
}

// The arguments change places on the way: num comes first in the command but last in the event.
void HandleSynthEquipCmd(int num, int item_sid, int synth_type) {
  ServerEvents::HandleSynthEquip(item_sid, synth_type, num);
}

// --- Mails.

void HandleNewMail(Ref<SPlayerMail> new_mail, int count, Records<PlayerReward> accessorys) {
  constexpr double hoursEast = 8;  // of the clock that mails go by
  auto mail = New<GameMail>();
  mail->mail_sid_ = new_mail->mail_sid_;
  mail->sender_ = new_mail->sender_;
  mail->theme_ = new_mail->theme_;
  mail->content_head_ = new_mail->content_head_;
  mail->content_ = new_mail->content_;
  mail->content_end_ = new_mail->content_end_;
  mail->state_ = new_mail->state_;
  // The mail's time counts seconds from the start of 1970, and the eight hours (28800 seconds) are
  // added to the value itself. A time of 0 therefore shows as 08:00 on 1 January 1970.
  mail->time_ = DateTime(1970, 1, 1).AddSeconds(new_mail->time_ + hoursEast * 3600);
  // Positions matter from here on: HandleGetMailAccessoryOK writes to accessory_[i] by the same
  // index, so an entry dropped here would shift all those after it.
  mail->accessory_ = accessorys.WithNone(count);
  game_client_->mail_bag_->addNewMail(mail);
  ServerEvents::HandleNewMailCmd();
}

void HandleModMailState(std::int64_t mail_sid, std::uint8_t state) {
  // The bag is changed first because the event carries neither the mail nor its state; listeners
  // have to read them from the bag.
  game_client_->mail_bag_->modMailState(mail_sid, state);
  ServerEvents::HandleModMailStateCmd();
}

void HandleDelMail(std::int64_t mail_sid) {
  game_client_->mail_bag_->delMail(mail_sid);
  ServerEvents::HandleDelMailCmd();
}

// What was taken out, by position. A hero who was there already has come as fragments.
void HandleGetMailAccessoryOK(std::int64_t mail_sid, int count, Records<PlayerReward> accessorys) {
  auto mail = game_client_->mail_bag_->getGameMail(mail_sid);
  if (!mail && count <= 0) return;
  // With a count of 0 or less the loop doesn't run, and the event for a known mail tells the
  // accessories as they were. Otherwise count must not exceed either list.
  for (int i = 0; i < count; ++i) {
    // Only the type and the count are overwritten, in the mail's own records; their other fields
    // stay as HandleNewMail got them.
    mail->accessory_[i]->reward_type_ = accessorys[i]->reward_type_;
    mail->accessory_[i]->reward_count_ = accessorys[i]->reward_count_;
  }
  ServerEvents::HandleMailAccessoryCmd(mail->accessory_);
}

// --- Shops.

void HandleShopItemsRefreshedCmd(std::uint8_t shop_type, int count, Records<SShopRefreshedItem> items,
                                 int is_player) {
  // The new list replaces the old one for this shop type alone; the lists of other shops stay.
  game_client_->shop_items_.Set(shop_type, items.First(count));
  bool isAnnounced = shop_type == EShopType_Mystic || shop_type == EShopType_Money;
  // The shop is marked before the event, so listeners already see the mark. With is_player equal
  // to 1 no mark is added, but the event below is told all the same.
  if (isAnnounced && is_player != 1) game_client_->shop_notify_.Add(shop_type);
  ServerEvents::HandleShopItemsRefreshedCmd(EShopType(shop_type));
}

// --- Lotteries.

void HandleLotteryResultCmd(int count, Records<SLotteryResultItem> items, int need_times, std::uint8_t type) {
  ServerEvents::HandleLotteryResultCmd(items.First(count), need_times, type);
}

// The items of all boxes follow each other; each key is how many a box has.
void HandleLotteryActivitySoulBoxDataCmd(int msgType, int errCode, int count, int costType, int costNum,
                                         int soulBoxcount, int restTime, Records<SLotteryResultItem> items,
                                         Records<int> keys, int act_id) {
  auto boxes = Map<int, List<Ref<SLotteryResultItem>>>::New();
  // This position runs on through all boxes and is never set back. Keys {2, 3} give items 0 and 1
  // to box 1 and items 2 to 4 to box 2, so the keys together must not ask for more items than
  // there are.
  int next = 0;
  for (int box = 1; box <= count; ++box) {
    auto content = List<Ref<SLotteryResultItem>>::New();
    for (int left = keys[box - 1]; left > 0; --left) content.Add(items[next++]);
    // Boxes are numbered from 1 although keys start at 0. A box whose key is 0 still gets an
    // entry, with an empty list.
    boxes.Add(box, content);
  }
  ServerEvents::HandleLotteryActivitySoulBoxDataCmd(msgType, errCode, count, costType, costNum, soulBoxcount,
                                                    restTime, boxes, act_id);
}

void HandleOpenTreasureChestCmd(Records<PlayerReward> rewards, List<int> reward_size, int count) {
  // The rewards stay in one flat list and the sizes go beside it. Sizes {3, 0, 2} are passed on as
  // {3, 2}; a size of 0 covers no rewards, so dropping it moves no other share.
  ServerEvents::HandleOpenTreasureChestCmd(rewards.First(count),
                                           reward_size.FindAll([](int size) { return size > 0; }));
}

void HandleSettleFightResultCmd(Records<PlayerReward> normal_rewards, int n_size,
                                Records<PlayerReward> extra_rewards, int e_size) {
  ServerEvents::HandleSettleFightResultCmd(normal_rewards.WithNone(n_size), extra_rewards.WithNone(e_size));
}

// --- What was bought, drawn or opened.

// Pairs of coins and how often they were multiplied.
void HandleTrueCoinReward(int count, int money_cost, List<int> rate) {
  constexpr int most = 40;
  // The count is in list entries, two to a reward, and is capped at 40: 6 entries make 3 rewards,
  // and 50 are cut to 40 and make 20.
  int used = std::min(count, most);
  auto rewards = List<Ref<BuyCoinReward>>::New();
  for (int i = 0; i < used; i += 2) {
    auto reward = New<BuyCoinReward>();
    reward->money_cost_ = money_cost;
    reward->true_coin_reward_ = rate[i];
    reward->crit_rate_ = rate[i + 1];
    rewards.Add(reward);
  }
  // The first argument is again the number of entries, twice the length of the reward list.
  ServerEvents::HandleTrueCoinReward(used, rewards);
}
void HandleDivinationReward(List<int> drawn) {
  auto reward = New<DivinationReward>();
  // The meaning lies in the position: type, item id, number. The list must have at least three
  // entries.
  reward->reward_type_ = drawn[0];
  reward->reward_item_id = drawn[1];
  reward->reward_num = drawn[2];
  ServerEvents::HandleDivinationReward(reward);
}
void handleUseRuneBoxCmd(List<int> runes) {
  // A 0 is an empty slot and not a rune, so {4, 0, 6} reaches the listeners as {4, 6}.
  ServerEvents::handleUseRuneBox(runes.FindAll([](int rune) { return rune != 0; }));
}
void handleUseGiftBoxCmd(int size, Records<PlayerReward> rewards) {
  ServerEvents::handleUseGiftBox(rewards.WithNone(size));
}
void handleExpRewardCmd(int nType, int size, Records<PlayerReward> rewards) {
  ServerEvents::handleExpReward(nType, rewards.WithNone(size));
}

}  // namespace GameClientAdapter
