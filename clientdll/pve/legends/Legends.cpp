// The heroes' legends: a ladder of stages that begins anew each day, and a harder one for nightmares. What
// was won before can be swept; then there are a few fights more. Who has won the whole ladder today may begin
// it anew and sweep it, for diamonds. Some stages have a chest.
#include "abi/BattleEnums.h"
#include "abi/CampaignResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PveRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/campaign/Campaign.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Cards.h"
#include "clientdll/raise/Player.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/legends/Legends.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/legends/Legends.inc"

using namespace GameClient;

namespace {

constexpr int openings = 10;  // of each chest a day, the first one free
constexpr int priceOfRepeat = 10;  // for each stage
constexpr int bossFactor = 10000;
constexpr const char* nothingToSweep = "掃討できるのは、以前勝った話だけです";

using Ladder = List<Ref<StageRow>>;

// Of the mode that the client names by the type of its scenes.
Ladder LadderOf(int sceneType) {
  // Both modes have the same type in the table and differ by number alone: those from
  // GV_NightMareBase on belong to the nightmares. The order of the table is the order of the
  // climb, on which StateOf and SweepLadder rely.
  bool isNightmare = sceneType == ESceneType_NightmareGeneralStory;
  double nightmares = getGlobalVar("GV_NightMareBase");
  return stages.GetAll().FindAll([=](const Ref<StageRow>& stage) {
    return stage->field_type_ == ESceneType_GeneralStory && (stage->field_id_ >= nightmares) == isNightmare;
  });
}
int TypeOf(const StageRow& stage) {
  return stage.field_id_ >= getGlobalVar("GV_NightMareBase") ? ESceneType_NightmareGeneralStory
                                                             : ESceneType_GeneralStory;
}

// Worked out anew from today's list at each call. Next is the first stage of its ladder that isn't
// beaten, if the player's level is high enough: with the first two beaten, the third is Next and
// the fourth NotYet. The stage must belong to one of the two ladders, or there may be no next one
// to compare with.
LegendStage::State StateOf(Game& game, const StageRow& stage) {
  auto beaten = game.Of<LegendsToday>()->beaten;
  if (beaten.Contains(stage.field_id_)) return LegendStage::Beaten;
  auto next = LadderOf(TypeOf(stage)).Find([&](auto& one) { return !beaten.Contains(one->field_id_); });
  bool isNext = next->field_id_ == stage.field_id_;
  return isNext && game.Player()->player_level_ >= stage.need_level_ ? LegendStage::Next
                                                                     : LegendStage::NotYet;
}

// A stage that was beaten today doesn't pass this rule, nor does one further up, until a new day
// or a paid repeat takes it off the list.
const StageRules rules(ESceneType_GeneralStory, [](Game& game, const StageRow& stage) {
  return StateOf(game, stage) == LegendStage::Next;
});

const WhenWon climb([](Game& game, const BattleResult& battle, Notes&) {
  if (stages.Get(battle.stage)->field_type_ == ESceneType_GeneralStory)
    game.Of<LegendsToday>()->beaten.Add(battle.stage);
});

// Adds up what fightFieldPassed tells of the stages and leaves today's list aside, so a repeat of
// the ladder doesn't change what is counted here.
int PassedEver(Game& game, int sceneType) {
  int passed = 0;
  for (const Ref<StageRow>& stage : LadderOf(sceneType))
    passed += fightFieldPassed(game.Client(), stage->field_id_);
  return passed;
}

// What was won once, from the next stage on; it takes no stamina. False when there is none.
bool SweepLadder(Game& game, int sceneType) {
  bool isSwept = false;
  for (const Ref<StageRow>& stage : LadderOf(sceneType)) {
    // The state is asked afresh for each stage, so adding one to beaten makes the following one
    // Next within the same pass. The first stage that was never won, or that needs a higher level,
    // stays unbeaten, and all behind it are then NotYet: with 2 and 3 won before but not 4, the
    // sweep takes 2 and 3 and ends there.
    if (StateOf(game, *stage) != LegendStage::Next || !fightFieldPassed(game.Client(), stage->field_id_))
      continue;
    Sweep(game, *stage, 0);
    game.Of<LegendsToday>()->beaten.Add(stage->field_id_);
    isSwept = true;
  }
  return isSwept;
}

// 0 says that the ladder can't be repeated, because a stage is still unbeaten. A won ladder of 12
// stages costs 12 times 10, that is 120.
int PriceOfRepeat(Game& game, int sceneType) {
  auto ladder = LadderOf(sceneType);
  bool isWon = !ladder.Find([&](auto& stage) { return StateOf(game, *stage) != LegendStage::Beaten; });
  return isWon ? priceOfRepeat * ladder.Count() : 0;
}

// A sweep that finds something ends with a price of 0. If it finds nothing but the ladder is won,
// the client gets the price of a repeat, and the mode is remembered for generalMoneyMopUp, which
// comes without one.
Verb generalMopUp("generalMopUp", [](Game& game, Words& words) {
  int type = words.Int();
  if (SweepLadder(game, type)) return Raise::handleMopUpNodeEnd(game.Client(), 0);
  int cost = PriceOfRepeat(game, type);
  if (!cost) Refuse(nothingToSweep);
  game.Of<LegendsToday>()->offered = type;
  Raise::handleMopUpNodeEnd(game.Client(), cost);
});

Verb generalMoneyMopUp("generalMoneyMopUp", [](Game& game, Words&) {
  auto today = game.Of<LegendsToday>();
  // The offer is taken back as it is read, so it serves for one repeat. The price is worked out
  // again rather than remembered: if a new day has emptied the list since the offer, it is 0 and
  // the repeat is refused.
  int type = std::exchange(today->offered, 0), cost = type ? PriceOfRepeat(game, type) : 0;
  if (!cost) Refuse(nothingToSweep);
  Charge(game, {{ECostType_Money, 0, static_cast<double>(cost)}});
  // Takes just this mode's stages off the list. The chests opened today stay counted, so a repeat
  // brings no second free opening.
  for (const Ref<StageRow>& stage : LadderOf(type)) today->beaten.Remove(stage->field_id_);
  Raise::handleResetGeneralState(game.Client());
  // Finds work only because the stages were taken off the list before; while they are Beaten,
  // SweepLadder passes over them.
  SweepLadder(game, type);
  Raise::handleMopUpNodeEnd(game.Client(), 0);
});

// --- Chests.

int OpenedOf(Game& game, int field) {
  // The list holds a field once for each opening, so its repetitions are the count.
  return game.Of<LegendsToday>()->opened.FindAll([=](int one) { return one == field; }).Count();
}

// Which stages' chests so many openings are for, all of a mode without a field: first those that are free.
struct Openings {
  // A field stands here as often as its chest is to be opened.
  List<int> fields = List<int>::New();
  double price = 0;
};
// Serves both the price shown and the opening itself, so the two agree as long as nothing was
// opened in between. With two untouched chests and 3 openings, both free ones come first and then
// one paid opening of the first chest, so the price is that of one. More openings than are left
// are cut down to what is left.
Openings OpeningsFor(Game& game, int field, int times, int sceneType) {
  auto free = List<int>::New(), paid = List<int>::New();
  for (const Ref<StageRow>& stage : LadderOf(sceneType)) {
    bool isMeant = !field || stage->field_id_ == field;
    // A chest counts only once its stage is beaten today; a first entry of 0 means that the stage
    // has none.
    if (!isMeant || !stage->chest[0] || StateOf(game, *stage) != LegendStage::Beaten) continue;
    // i is the number of openings already used, and opening 0 is the free one. A chest opened 3
    // times adds 7 paid entries, an untouched one a free entry and 9 paid ones.
    for (int i = OpenedOf(game, stage->field_id_); i < openings; ++i) (i ? paid : free).Add(stage->field_id_);
  }
  Openings found;
  for (int i = 0; i < std::min(times, free.Count() + paid.Count()); ++i) {
    bool isFree = i < free.Count();
    found.fields.Add(isFree ? free[i] : paid[i - free.Count()]);
    found.price += isFree ? 0 : Figure("LegendChestPrice");
  }
  return found;
}

Verb openChest("general_story_open_chest", [](Game& game, Words& words) {
  Text scene = words.Word();
  int field = words.Int(), times = words.Int();
  // Read just to get to the next word, the type of the scenes; what is charged comes from
  // OpeningsFor.
  words.Int();  // what the client takes for the price
  auto wanted = OpeningsFor(game, field, times, words.Int());
  auto rewards = Rewards::New();
  std::vector<Good> diamonds = {{ECostType_Money, 0, wanted.price}};
  // That none is left is decided first, since an empty choice has a price of 0 and would otherwise
  // pass as payable. The client gets an answer in all three cases, without rewards unless the
  // chests were opened.
  int result = !wanted.fields.Count()   ? LegendChest::NoneLeft
               : CanPay(game, diamonds) ? LegendChest::Opened
                                        : LegendChest::TooPoor;
  if (result == LegendChest::Opened) {
    Charge(game, diamonds);
    for (int one : wanted.fields) {
      rewards.AddRange(CopyUntilNull<PlayerReward>(stages.Get(one)->chest));
      // Added once per opening, not once per chest, as OpenedOf counts the entries.
      game.Of<LegendsToday>()->opened.Add(one);
    }
    rewards = Gathered(rewards);
    Give(game, rewards);
  }
  Raise::handleGeneralStoryOpenChest(game.Client(), result, scene, field, rewards.Count(), rewards);
});

// --- What the client sees of it.

Ref<SGeneralStoryData> Describe(Game& game, const StageRow& stage) {
  auto data = New<SGeneralStoryData>();
  data->level_name_ = stage.fieldName_;
  data->level_degree_ = stage.scene_node_id_;
  data->level_state_ = static_cast<std::uint8_t>(StateOf(game, stage));
  data->field_id_ = stage.field_id_;
  data->scene_id_ = stage.scene_data_id_;
  bool isTooEarly = game.Player()->player_level_ < stage.need_level_;
  data->accept_desc_ = isTooEarly
                           ? Str("君主Lv.", stage.need_level_, "で挑めます|Lv.", stage.need_level_, "で開放")
                           : Text("前の話をクリアすると挑めます");
  data->play_count_ = stage.daily_count_max_;
  // One that was beaten waits for the next day.
  data->finish_count_ = data->level_state_ == LegendStage::Beaten ? stage.daily_count_max_
                                                                  : DailyCountOf(game, stage.daily_count_id_);
  data->chest_flag_ = stage.chest[0] != 0;
  int opened = OpenedOf(game, stage.field_id_);
  // -1 marks a chest that hasn't been opened today, while 0 is kept for a stage that has none.
  data->chest_open_times_ = opened || !data->chest_flag_ ? opened : -1;
  data->chest_open_max_ = data->chest_flag_ ? openings : 0;
  for (const auto& enemy : CopyUntilNull<SFightFieldArmysData>(stage.armys_hint_)) {
    // An army 12 gives the boss 120000. If several enemies have the flag, the last one stays.
    if (enemy->boss_flag_) data->boss_id_ = enemy->army_id_ * bossFactor;
  }
  return data;
}

// Its records last until it is asked again.
struct LegendsView : Shared {
  NativeHeap memory;
};

// Fills at most the ten slots there are and leaves out further rewards. The slots behind the count
// stay as they were, so a caller must go by the count.
std::uint8_t CopyOut(const Rewards& rewards, Slots<Address, 10>& slots, NativeHeap& memory) {
  int count = 0;
  for (const auto& reward : rewards) {
    if (count < 10) slots[count++] = KeepNative(reward, memory);
  }
  return static_cast<std::uint8_t>(count);
}

// The first opening of each chest is free, and whoever has swept the ladder easily forgets it.
void SendFreeChests(Game& game) {
  auto today = game.Of<LegendsToday>();
  auto forgotten = Rewards::New();
  for (const Ref<StageRow>& stage : stages.GetAll()) {
    // The first opening is the free one, so a single entry in opened is enough to show that it was
    // used.
    if (today->beaten.Contains(stage->field_id_) && !today->opened.Contains(stage->field_id_))
      forgotten.AddRange(CopyUntilNull<PlayerReward>(stage->chest));
  }
  SendForgotten(game, "英雄列伝", forgotten);
}

During newDay(Moment::NewDay, [](Game& game) {
  // Must come before the lists are cleared, because it finds the forgotten chests by comparing
  // them.
  SendFreeChests(game);
  auto today = game.Of<LegendsToday>();
  bool isNew = today->beaten.Count() || today->opened.Count();
  today->beaten.Clear();
  today->opened.Clear();
  if (isNew) Raise::handleResetGeneralState(game.Client());
});

}  // namespace

Address getGeneralStory(int local_client_id, int scene_type) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    // Both ladders go out in the one answer for the ordinary type, so the nightmare type gets
    // nothing here.
    if (scene_type != ESceneType_GeneralStory) return 0;
    auto view = game.Of<LegendsView>();
    // Replaces the memory of the last answer. The rewards from getGeneralReward and
    // getDisplayRewards lie in the same memory, so their addresses don't outlast this either.
    view->memory = {};
    auto all = New<GeneralStory>();
    int count = 0;
    for (int type : {ESceneType_GeneralStory, ESceneType_NightmareGeneralStory}) {
      auto story = New<SGeneralStory>();
      story->method_name_ = "legends";  // one without is the end of the list
      int steps = 0;
      for (const Ref<StageRow>& stage : LadderOf(type))
        story->story_data_[steps++] = KeepNative(Describe(game, *stage), view->memory);
      story->level_total_ = steps;
      // The story is kept once its stages and their number are in it, and the outer record last,
      // since each holds the addresses of those within.
      all->story_list_[count++] = KeepNative(story, view->memory);
    }
    return KeepNative(all, view->memory);
  });
}
int getGeneralStoryPassedLayerCount(int local_client_id, int field_type) {
  return Ask(local_client_id, [=](Game& game) { return PassedEver(game, field_type); });
}
// The same choice of openings that general_story_open_chest makes, so free ones add nothing to the
// price.
int getGeneralStoryOpenChestCost(int local_client_id, const char*, int field_id, int times, int scene_type) {
  return Ask(local_client_id, [=](Game& game) {
    return static_cast<int>(OpeningsFor(game, field_id, times, scene_type).price);
  });
}
int getGeneralReward(int local_client_id, int field_id, Slots<Address, 10> rewards) {
  return Ask(local_client_id, [&](Game& game) -> int {
    return CopyOut(DropsOf(field_id), rewards, game.Of<LegendsView>()->memory);
  });
}
// What the chest holds, whether or not it can be opened now; an unknown field gives a count of 0.
int getDisplayRewards(int local_client_id, int field_id, Slots<Address, 10> rewards) {
  return Ask(local_client_id, [&](Game& game) -> int {
    Ref<StageRow> stage = stages.Get(field_id);
    if (!stage) return 0;
    return CopyOut(CopyUntilNull<PlayerReward>(stage->chest), rewards, game.Of<LegendsView>()->memory);
  });
}
