// The two treasure chests, which keys open, or diamonds.
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/discounts/Discounts.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/activities/returning/Returning.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/items/draws/Lottery.h"
#include "clientdll/raise/Items.h"
#include "clientdll/raise/Player.h"
#include "clientdll/tools/GmCommands.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/items/chests/Chests.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/items/chests/Chests.inc"

using namespace GameClient;

namespace {

constexpr int greatChance = 20;  // one of so many

Table<ChestRow> rows("chests", {"guid_"}, {NamesIn<DrawKind>("draw")});

// --- Keys.

template <auto field>
double KeysOf(Game& game, int) {
  return (*game.Of<ChestRoom>()).*field;
}
// Keys are kept in the room of the chests and not in the player's record, so they have their own
// pair of functions instead of the macro for currencies.
template <auto field, int type>
void ChangeKeys(Game& game, int, double by) {
  int& keys = (*game.Of<ChestRoom>()).*field;
  keys += static_cast<int>(by);
  Raise::handleTreasureKeyChange(game.Client(), type, keys);
}

// Keys have no cost number, so Charge can't take them; Pay takes them by giving a negative count.
Kind goldKey(ERewardType_GoldKey, Kind::none, &KeysOf<&ChestRoom::gold_keys>,
             &ChangeKeys<&ChestRoom::gold_keys, ETreasureChestKeyType_GoldKey>);
Kind silverKey(ERewardType_SilverKey, Kind::none, &KeysOf<&ChestRoom::silver_keys>,
               &ChangeKeys<&ChestRoom::silver_keys, ETreasureChestKeyType_SilverKey>);

// --- Chests.

Ref<OpenedChests> StateOf(Game& game, int sid) {
  // The state of a chest is made when it is first asked for, so callers needn't check for a
  // missing one.
  auto chests = game.Of<ChestRoom>()->chests;
  auto state = chests.Find([=](const Ref<OpenedChests>& state) { return state->sid == sid; });
  if (state) return state;
  state = New<OpenedChests>();
  state->sid = sid;
  chests.Add(state);
  return state;
}

void Tell(Game& game, const ChestRow& row) {
  Ref<OpenedChests> state = StateOf(game, row.guid_);
  auto info = New<STreasureChest>();
  info->chest_sid_ = row.guid_;
  info->currnt_times_ = state->today;
  // How many openings until a great one is sure, that one included: with sure 10 and 3 opened
  // since the last, it is 7.
  info->remain_ = row.sure - state->since_great;
  // Rounded up, so that the client doesn't see 0 while the chest is still closed to a free
  // opening: 0.2 seconds left are told as 1.
  info->remain_free_time_ = static_cast<std::int64_t>(std::ceil(std::max(0., state->free_at - game.Now())));
  Raise::handleSendTreasureChestInfo(game.Client(), info);
}

void TellAll(Game& game) {
  auto room = game.Of<ChestRoom>();
  Raise::handleTreasureSysInfo(game.Client(), room->gold_keys, room->silver_keys);
  for (Ref<ChestRow> row : rows.GetAll()) Tell(game, *row);
}

// Ten at once, for whoever has come back, the first time.
bool IsCheap(Game& game, const ChestRow& row) {
  return row.guid_ == goldChest && HasCheapChests(game);
}

// A free one, else with keys when there are enough for all, else with diamonds.
void Pay(Game& game, const ChestRow& row, int times) {
  Ref<OpenedChests> state = StateOf(game, row.guid_);
  // Only a single opening can be free. Its next free time counts from now, so waiting longer
  // doesn't save up more of them.
  if (times == 1 && row.is_need_cd_ && state->free_at <= game.Now()) {
    state->free_at = game.Now() + row.free_cd_;
    return;
  }
  int key = row.cost_type_ == ETreasureChestKeyType_GoldKey ? ERewardType_GoldKey : ERewardType_SilverKey;
  // Keys and diamonds are not mixed: at 1 key each, ten openings with 9 keys are paid wholly in
  // diamonds and the keys stay.
  if (int keys = row.cost_num_ * times; Owned(game, key) >= keys) {
    return Give(game, {key, 0, static_cast<double>(-keys)});
  }
  // The cheap ten cost three tenths, so 900 becomes 270. The time-limited discount is for single
  // openings only.
  double price = times == 1 ? row.cost_1_ : IsCheap(game, row) ? row.cost_10_ * 3 / 10 : row.cost_10_;
  auto discount =
      row.guid_ == goldChest ? ETimeLimitDiscountType_OpenChestH : ETimeLimitDiscountType_OpenChestL;
  if (times == 1) price = Discounted(game, discount, price);
  Charge(game, {{ECostType_Money, 0, price}});
  // Comes after Charge, so that a refused payment doesn't use up the discount.
  if (times == 1) TakeDiscount(game, discount);
}

Ref<PlayerReward> Open(Game& game, const ChestRow& row) {
  Ref<OpenedChests> state = StateOf(game, row.guid_);
  // The counter goes up first, so the opening that reaches sure is great without a roll: with sure
  // 10 and 9 opened, this is the tenth. A great one by luck starts the count again too.
  bool great = ++state->since_great >= row.sure || RandomInt(0, greatChance) == 0;
  if (great) state->since_great = 0;
  ++state->today;
  // DrawThing has already given the item to the player. What is returned is only for showing, and
  // giving it again would double it.
  Drawn drawn = DrawThing(game, row.draw, great);
  return RewardOf({drawn->type_, drawn->item_id_, static_cast<double>(drawn->num_)});
}

Verb getTreasureSysInfo("getTreasureSysInfo", [](Game& game, Words&) { TellAll(game); });

// Treasure coins have no reward number, so Give can't bring them and the field is changed
// directly.
void AddTreasure(Game& game, int count) {
  game.Player()->treasure_coin_ += count;
  game.Show();
  Raise::handleTreasureCoinChange(game.Client(), game.Player()->treasure_coin_);
}
GmCommand addTreasureCoin("addTreasureCoin",
                          [](Game& game, Words& words) { AddTreasure(game, words.Int()); });

Verb openTreasureChest("openTreasureChest", [](Game& game, Words& words) {
  Ref<ChestRow> row = rows.Get(words.Int());
  int times = words.Int();
  if (!row || (times != 1 && times != 10)) Refuse();
  // All openings must fit into the day: with 10 allowed and 1 done, ten are refused. A limit of 0
  // or less means none.
  if (row->day_times_ > 0 && StateOf(game, row->guid_)->today + times > row->day_times_) Refuse();
  // Must come before the cheap chests are ended, because Pay asks for them to find the price.
  Pay(game, *row, times);
  if (times > 1 && IsCheap(game, *row)) EndCheapChests(game);  // also when it was paid with keys
  auto rewards = List<Ref<PlayerReward>>::New();
  for (int i = 0; i < times; ++i) rewards.Add(Open(game, *row));
  AddTreasure(game, row->treasure * times);
  // After the loop, so that the client gets the counters as the openings have left them.
  Tell(game, *row);
  Raise::handleOpenTreasureChest(game.Client(), rewards, std::vector<int>(times, 1), rewards.Count());
  Note(game, Deed::Chest, 0, times);
});

During newDay(Moment::NewDay, [](Game& game) {
  // Only the count of the day starts again. The count towards a great one and the free time go on
  // over midnight.
  for (Ref<OpenedChests> state : game.Of<ChestRoom>()->chests) state->today = 0;
  TellAll(game);
});
During tell(Moment::Arrival, &TellAll);

}  // namespace

int getChestDataCount() {
  return rows.GetAll().Count();
}
Address getChestData(int index) {
  return rows.At(index);
}
