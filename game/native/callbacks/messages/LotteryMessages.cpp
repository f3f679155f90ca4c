// Messages of lotteries, group purchases and the like.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/LotteryRecords.h"
#include "abi/MessageCodes.h"
#include "abi/MinigameResults.h"
#include "abi/RechargeRecords.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/native/callbacks/messages/Messages.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;
using namespace ServerEvents;

namespace {

// The limit and the beginning are read only to get past them. The event takes the rest in reverse:
// now, end, open.
void FortuneCatTimes(MessageReader& message) {
  bool isOpen;
  int limit;
  std::int64_t begin, end, now;
  message.Fill(isOpen, limit, begin, end, now);
  handleFortueCateSimpleInfo(now, end, isOpen);
}
void FortuneCat(MessageReader& message) {
  auto info = message.Next<Ref<FontuneCatInfo>>();
  // Reading the record leaves its map out. The items come after it as a plain list and are entered
  // here under their fortune_index. New is called through the member to get a map of the same
  // type.
  info->lotter_cost_dic = info->lotter_cost_dic.New();
  for (auto item : message.Next<List<Ref<FortuneCatItem>>>())
    info->lotter_cost_dic.Add(item->fortune_index, item);
  handleFortueCateDetailInfo(info);
}

// --- The snatch. Here a result of 0 is a failure, after which no reward follows.

constexpr auto snatched = IdTypeCount<int, int>;

// Answers doesn't fit the snatch, since it takes 0 for success. The lucky value and isFinal are
// there either way; after a 0 the event gets an empty list, not null.
void SnatchMany(MessageReader& message) {
  int result, lucky, isFinal;
  message.Fill(result, lucky, isFinal);
  handleSnatchAwardMultiRespone(result, lucky, isFinal,
                                result ? message.NextList(snatched) : List<Ref<PlayerReward>>::New());
}
void SnatchOne(MessageReader& message) {
  int result, lucky, isFinal;
  message.Fill(result, lucky, isFinal);
  // A single reward lies in the message without a count, unlike the list of SnatchMany.
  handleSnatchAwardSingleRespone(result, lucky, isFinal, result ? snatched(message) : New<PlayerReward>());
}
void SnatchBox(MessageReader& message) {
  int result, unused;
  // The same variable twice skips two ints, the second overwriting the first.
  message.Fill(result, unused, unused);
  handleSnatchBoxRespone(result, result ? message.NextList(snatched) : List<Ref<PlayerReward>>::New());
}

void SnatchInfo(MessageReader& message) {
  int id, state, times, lucky;
  std::int64_t begin, end, now;
  message.Fill(id, state, times, lucky, begin, end, now);
  // The state goes out as a bool, true only for IsHeld, and the lucky value moves behind the
  // times, so the order differs from the message.
  handleSnatchSimpleInfoRespone(id, times, begin, end, now, state == ActivityStatus::IsHeld, lucky);
}

void SnatchDetails(MessageReader& message) {
  // Counts are floats here but ints in snatched. Both take 4 bytes, so a mix-up raises no error
  // but gives wrong numbers: a float 1 read as an int is 1065353216.
  constexpr auto reward = IdTypeCount<int, float>;
  auto info = New<SnatchAwardInfo>();
  message.Fill(info->activity_id, info->activity_state);
  // An activity that isn't held sends only its id and state. The event still goes out, with the
  // rest of the record as New made it.
  if (info->activity_state != ActivityStatus::IsHeld) return handleSnatchAwardInfoRespone(info);
  message.Fill(info->snatch_times, info->lucky_value, info->beginTime, info->endTime, info->currentTime);
  for (int left = message.Next<int>(); left > 0; --left) {
    // In these loops the key is read in a statement of its own, so that it surely comes before its
    // value.
    auto type = message.Next<SnatchFuncType>();
    info->snatch_box_reward_states.Set(type, message.Next<int>());
  }
  for (int left = message.Next<int>(); left > 0; --left) {
    auto type = message.Next<SnatchBugType>();
    info->snatch_cost_items.Set(type, message.Next<Ref<SnatchCostItem>>());
  }
  for (int left = message.Next<int>(); left > 0; --left) {
    auto type = message.Next<SnatchFuncType>();
    // Read before the type is checked: a list left unread would be taken for the next type.
    auto rewards = message.NextList(reward);  // those of an unknown type are for nobody
    // Only types that already have a list in the new record receive rewards; nothing here adds a
    // type.
    if (info->snatch_award_items.Contains(type)) info->snatch_award_items[type].AddRange(rewards);
  }
  info->final_award_item = reward(message);
  handleSnatchAwardInfoRespone(info);
}

// --- Others.

void GroupPurchase(MessageReader& message) {
  int id, state;
  message.Fill(id, state);
  // Set before the event, so that handlers asking GrouponSysMrg already find the new id. The event
  // itself takes the state first, the reverse of the message.
  GrouponSysMrg::GetInstance()->groupID = id;
  handleGrouponSimpleInfo(state, id);
}

void GodCard(MessageReader& message) {
  auto info = New<STimeLimitGodCardInfo>();
  message.Fill(info->open_);
  // With open_ at 0 or below nothing else follows, and the event gets the record with only open_
  // read.
  if (info->open_ > 0) {
    message.Fill(info->begin_time_, info->end_time_, info->remain_time_, info->player_score_,
                 info->server_score_);
    // The scores are a map and so are read by hand, between the plain fields and the top list,
    // just where they lie in the message.
    info->god_act_scores_ = info->god_act_scores_.New();
    for (int left = message.Next<int>(); left > 0; --left) {
      int key = message.Next<int>();
      info->god_act_scores_.Add(key, message.Next<int>());
    }
    message.Fill(info->top_list_);
  }
  handleTimeLimitGodCardInfo(info);
}

void ShakeReward(MessageReader& message) {
  // The reward comes first in the message, its type before its id, and the three ints after it.
  auto reward = TypeIdCount<int, int>(message);
  int times, status, range;
  message.Fill(times, status, range);
  handleGetShakeReward(reward, times, status, range);
}

void WelfareTicket(MessageReader& message) {
  // The first int picks the event, and all that follows are that event's arguments. Any other
  // number is ignored.
  switch (message.Next<int>()) {
    case ScratchNews::Bought:
      return Raises<handleWelfareLotteryTicketBuyResponse>(message);
    case ScratchNews::Opened:
      return Raises<handleWelfareLotteryTicketOpenResponse>(message);
    case ScratchNews::Received:
      return Raises<handleWelfareLotteryTicketRecvResponse>(message);
  }
}

}  // namespace

// Searched after the table of activities and before those of social and family messages, so a code
// in two of them goes to the earlier one.
MessageKinds LotteryMessages() {
  static const MessageKind kinds[] = {{MessageCode::LuckyCatTimes, FortuneCatTimes},
                                      {MessageCode::LuckyCat, FortuneCat},
                                      {MessageCode::LuckyCatDraw, Raises<handleBuyFortueCate>},
                                      {MessageCode::SnatchedMany, SnatchMany},
                                      {MessageCode::SnatchedOne, SnatchOne},
                                      {MessageCode::SnatchChest, SnatchBox},
                                      {MessageCode::Snatch, SnatchDetails},
                                      {MessageCode::SnatchTimes, SnatchInfo},
                                      {MessageCode::Rebates, Raises<handleRedPacketRebate>},
                                      {MessageCode::RebateOpened, Raises<handleDrawRedPacketRebateReward>},
                                      {MessageCode::GroupPurchaseTimes, GroupPurchase},
                                      {MessageCode::GroupPurchase, Raises<handleGetGroupPurchaseInfo>},
                                      {MessageCode::GroupPurchaseBought, Raises<handleBuyGroupPurchaseItem>},
                                      {MessageCode::DebateHand, Raises<handleDealCards>},
                                      {MessageCode::GodCard, GodCard},
                                      {MessageCode::BeautysHeart, Raises<handleShakeHeartAppear>},
                                      {MessageCode::BeautysGift, ShakeReward},
                                      {MessageCode::ScratchTicket, WelfareTicket}};
  return kinds;
}
