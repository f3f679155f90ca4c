// Messages of activities, exchanges and discounts.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/BattleRecords.h"
#include "abi/ItemRecords.h"
#include "abi/MessageCodes.h"
#include "abi/RechargeRecords.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/config/ActivityConfigUpdataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/callbacks/messages/Messages.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/native/import/Battle.h"
#include "game/native/model/CommerceActivityManager.h"

using namespace GameClient;
using namespace ServerEvents;

namespace {

// Turns messages about activities into events and stored records. ActivityMessages returns the
// table that pairs each message code with its reader; a reader takes the fields from the
// MessageReader one after another, stores the result where needed and usually raises an event.
// Each read moves the message on, so the order of reads is the message's format and must not be
// changed. Rows with Raises name their event directly, while StateOf serves messages that carry a
// type to be checked.
void ConfigFile(MessageReader& message) {
  auto type = message.Next<EActConfigUpdateType>();
  int version = message.Next<int>();
  ReceieveConfigFileFormServer(type, message.ReadText(), version, "");
}

void AddTimes(MessageReader& message) {
  auto data = New<AddTimesData>();
  int open = message.Next<int>();
  // Only 1 counts as open for the record, whereas the raw number is passed to the native library:
  // a 2 would leave open_flag false and still be handed over as 2.
  data->open_flag = open == 1;
  message.Fill(data->begin_time, data->end_time, data->lave_time, data->act_id);
  // New is called through the empty field only to name the map's type; it doesn't need an existing
  // map.
  data->field_types = data->field_types.New();
  for (auto type : message.Next<List<fieldInfo>>()) data->field_types.Add(type.field_type_, type);
  // The activity's own flag is handed over first, then one call follows for each of its fields.
  ClientImport::setAddTimesActivityOpenflag(Me(), open);
  for (auto [id, type] : data->field_types) ClientImport::setAddTimesSubActFlag(Me(), type);
  VornCore::GetInstance()->GetDataMgr()->SetAddTimesData(data);
  // The same record as in the data manager, not a second one, so a change through either is seen
  // in both.
  game_client_->m_addTimesData = data;
}

void DiscountData(MessageReader& message) {
  auto data = New<STimeLimitDiscountData>();
  data->data = data->data.New();
  // The key is the position in the list, taken from the count before the entry is added: values 5
  // and 8 become 0 to 5 and 1 to 8.
  for (int value : message.Next<List<int>>()) data->data.Add(data->data.Count(), value);
  game_client_->m_timeLimitDiscountData = data;
  // Both places are set before the event, so receivers find the new data wherever they look.
  VornCore::GetInstance()->GetDataMgr()->m_timeLimitDiscountData = data;
  handleTimeLimitDiscountData(data);
}

void ActivityOrder(MessageReader& message) {
  // The first number isn't used, but has to be read to reach the list behind it.
  message.Next<int>();
  auto activities = Map<int, Ref<ActivityInfo>>::New();
  for (auto activity : message.Next<List<Ref<ActivityInfo>>>())
    activities.Add(activity->activity_id, activity);
  auto hall = WelfareSysManager::GetInstance();
  // The new order is in place before HandleRestStatusCmd, so its receivers can already rely on it.
  hall->activitySortMap = activities;
  HandleRestStatusCmd(activities);
  hall->ServerSetButtonIsShow(activities);  // anew when all have heard of it
}

void VarietyStore(MessageReader& message) {
  // Only stored: no event is raised from here.
  VornCore::GetInstance()->GetDataMgr()->SetVarietyStoreData(message.Next<Ref<VarietyStoreData>>());
}

// --- Some activities share a message, and their type tells which event it is.

void ActivityState(MessageReader& message) {
  int type, state;
  std::int64_t end;
  List<Ref<SActivityReward>> items;
  // Fills the variables in the order in which they are named, so this line fixes the layout of the
  // message.
  message.Fill(type, state, end, items);
  // At most one of the three applies. A message of any other type has been read and is then
  // ignored.
  if (type == ActivityType_ExpendedPlayerPoint) handlePlayPointInfo(type, state, end, items);
  if (type == ActivityType_BattleTrials) HandleBattleTrialsStatusCmd(state, end, items);
  if (type == ActivityType_SportsGift) HandleSportsGiftStatusCmd(state, end, items);
}
void ActivityItem(MessageReader& message) {
  int type = message.Next<int>();
  auto item = message.Next<Ref<SActivityReward>>();
  // This event takes the whole item, while the two below get just its id and state.
  if (type == ActivityType_ExpendedPlayerPoint) handlePlayPointItemRefresh(item);
  if (type == ActivityType_BattleTrials) HandleBattleTrialsRewardCmd(item->item_id_, item->state_);
  if (type == ActivityType_SportsGift) HandleSportsGiftRewardCmd(item->item_id_, item->state_);
}
// Type and event are template arguments, so each row of the table gets a plain function of its
// own. A message with another type raises nothing.
template <int expected, const auto& event>
void StateOf(MessageReader& message) {
  int type, state;
  std::int64_t end;
  List<Ref<SActivityReward>> items;
  message.Fill(type, state, end, items);
  if (type == expected) event(type, state, end, items);
}

void CarnivalGoal(MessageReader& message) {
  handleCarnivalGlobalDetailInfo(message.Next<Ref<CarnivalGlobalInfo>>()->Global_reward_flag);
}

// --- The exchange of dropped items.

Ref<SActivityDropItemsInfo> DropItemState(MessageReader& message) {
  auto item = New<SActivityDropItemsInfo>();
  // Three single bytes in this order. DropItem relies on them coming first and reads its two lists
  // after them.
  item->item_sid_ = message.ReadByte();
  item->remain_counts_ = message.ReadByte();
  item->state_ = message.ReadByte();
  return item;
}
// The long form, for the full list. DropItemsResult gets the short form of DropItemState, without
// costs and rewards.
Ref<SActivityDropItemsInfo> DropItem(MessageReader& message) {
  auto item = DropItemState(message);
  item->cost_items_ = message.NextList(TypeIdCount<std::uint8_t, int>);
  item->reward_items_ = message.NextList(TypeIdCount<std::uint8_t, int>);
  return item;
}

void DropItems(MessageReader& message) {
  // Read into variables before the call, because C++ doesn't fix the order in which a call's
  // arguments are evaluated. Only one read, that of the list, may stand among the arguments below.
  int item_id = message.Next<int>(), count = message.Next<int>();
  auto countdown = message.Next<std::int64_t>();
  handleDropItemsActivityInfo(countdown, item_id, count, message.NextList(DropItem));
}
void DropItemsResult(MessageReader& message) {
  int left = message.Next<int>();
  std::uint8_t index = message.ReadByte(), result = message.ReadByte();
  handleDropRewardInfo(left, index, result, message.NextList(DropItemState));
}

// Of the rewards of a day one is chosen for the next.
void SelectGive(MessageReader& message) {
  std::int64_t left_time, end_time;
  // Both days stay at -1 if the message doesn't carry them.
  int id, money, state, result, told, today = -1, tomorrow = -1;
  message.Fill(left_time, end_time, id, money, state, result, told);
  // The two days are present only for values from Offer to Selection, so this check depends on the
  // order of the values in GiftOffer. Reading them in another case would take bytes that belong to
  // something else.
  if (told >= GiftOffer::Offer && told <= GiftOffer::Selection) message.Fill(today, tomorrow);
  auto rewards = List<Ref<PlayerReward>>::New();
  // The message doesn't state the number of rewards; it follows from told. An Offer has 4, Chosen
  // has 1 and anything else none, in which case the event gets an empty list.
  int count = told == GiftOffer::Offer ? 4 : told == GiftOffer::Chosen ? 1 : 0;
  while (rewards.Count() < count) rewards.Add(TypeIdCount<int, int>(message));
  handleSelectGiveActivity(state, left_time, end_time, id, money, told, today, tomorrow, result, rewards);
}

void AllTargets(MessageReader& message) {
  // The manager reads the message itself, so nothing may be taken from it beforehand.
  game_client_->commerceActMgr->synActivityStat(message);
}
void OneTarget(MessageReader& message) {
  game_client_->commerceActMgr->singleActivityOperate(message);
}

}  // namespace

// The table is static: it is built on the first call and lives on, so the returned value may refer
// to it. A new message needs a row here to reach its reader.
MessageKinds ActivityMessages() {
  static const MessageKind kinds[] = {
      {MessageCode::ConfigFile, ConfigFile},
      {MessageCode::MoreTries, AddTimes},
      {MessageCode::VarietyStore, VarietyStore},
      {MessageCode::Contests, ActivityState},
      {MessageCode::ContestEntry, ActivityItem},
      {MessageCode::Promotions, Raises<handleEnhancePromotion>},
      {MessageCode::Discounts, Raises<handleTimeLimitDiscountStatus>},
      {MessageCode::DiscountUses, DiscountData},
      {MessageCode::Collection, Raises<handleDropRankActivityInfo>},
      {MessageCode::CollectionPrize, Raises<handleGetDropRankActivityReward>},
      {MessageCode::CollectionExchange, Raises<handleDropRankItemData>},
      {MessageCode::CollectedPieces, Raises<handleDropRankInfoChange>},
      {MessageCode::ActivityOrder, ActivityOrder},
      {MessageCode::ItemExchanges, Raises<handleItemExchangeActivityInfo>},
      {MessageCode::ItemExchanged, Raises<handleItemExchangeActivityReward>},
      {MessageCode::Spurt, StateOf<ActivityType_Spurt, handleSpurtInfo>},
      {MessageCode::SpurtTaken, Raises<handleSpurtRewardRet>},
      {MessageCode::SpurtEntries, Raises<freshItemsComplete>},
      {MessageCode::RechargeGifts, StateOf<ActivityType_RechargeGift, handle_CE_ChargeInfo>},
      {MessageCode::RechargeGiftTaken, Raises<handleRechargeRewardRet>},
      {MessageCode::RechargeGiftEntries, Raises<freshRechargeActItems>},
      {MessageCode::ShopDiscount, Raises<handleShopDiscountTimeInfo>},
      {MessageCode::DropExchanges, DropItems},
      {MessageCode::DropExchanged, DropItemsResult},
      {MessageCode::DropExchangeWaits, Raises<handleDropRedTipsFresh>},
      {MessageCode::AllTargets, AllTargets},
      {MessageCode::OneTarget, OneTarget},
      {MessageCode::Holiday, Raises<handleHoildayCarnivalInfo>},
      {MessageCode::HolidayTasks, Raises<handleHoildayDetailInfo>},
      {MessageCode::DiscountUsesLeft, Raises<handleTimeLimitDiscountReaminTimes>},
      {MessageCode::GiftChoice, SelectGive},
      {MessageCode::CarnivalGoal, CarnivalGoal},
      {MessageCode::PriceOfTries, Raises<handleGetTimesCostCoin>}};
  return kinds;
}
