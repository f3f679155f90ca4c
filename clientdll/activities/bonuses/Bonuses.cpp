// Days that change what other features give: more tries, twice as much, growing that pays, the mine's and the
// farm's.
#include "clientdll/activities/bonuses/Bonuses.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/BattleEnums.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/lots/Roulette.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/activities/returning/Returning.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/items/draws/Lottery.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Mine.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/bonuses/Bonuses.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/bonuses/Bonuses.inc"

using namespace GameClient;

namespace {

struct Times {
  std::int64_t begin, end, left;
};
// Begin and end are those of the present run or, between runs, of the next one, while left is 0
// unless the activity is held. The casts cut off fractions of a second.
Times TimesOf(Game& game, ActivityType type) {
  Run run = RunOf(game, type);
  auto whole = [](double seconds) { return static_cast<std::int64_t>(seconds); };
  return {whole(run.begin), whole(run.end), whole(IsHeld(game, type) ? run.end - game.Now() : 0)};
}

// The system that a day is about, 0 while there is none.
int About(Game& game, ActivityType type) {
  // RunOf also answers with a run that is still to come, so without the check a day would take
  // effect before it begins.
  return IsHeld(game, type) ? RunOf(game, type).about : 0;
}

// Callers take None as false and leave such stages out. They have to: About gives 0 while no day
// is held, so a plain comparison would match every stage that belongs to no system.
int SystemOf(const StageRow& stage) {
  switch (stage.field_type_) {
    case ESceneType_Normal:
      return ELimitSystemType_FieldNormal;
    case ESceneType_Hard:
      return ELimitSystemType_FieldHard;
    case ESceneType_SkillActivity:
      // The skill scenes are numbered in the same order as their systems: scene
      // ACTIVITY_SKILL_SCENEID_MIN + 2 belongs to system ELimitSystemType_SkillActivityNoPhysic +
      // 2. Both ranges have to keep that order.
      return ELimitSystemType_SkillActivityNoPhysic + stage.scene_data_id_ - ACTIVITY_SKILL_SCENEID_MIN;
    case ESceneType_GeneralStore:
      return ELimitSystemType_EquipActivity;
    case ESceneType_Stone:
      return ELimitSystemType_RuneActivity;
    case ESceneType_GeneralStory:
      return ELimitSystemType_GeneralStory;
    default:
      return ELimitSystemType_None;
  }
}

// --- Twice as much.

void TellDoubled(Game& game) {
  auto [begin, end, left] = TimesOf(game, ActivityType_DoubleDropActivity);
  int system = About(game, ActivityType_DoubleDropActivity);
  Raise::handleDoubleDropActivityData(game.Client(), IdOf(ActivityType_DoubleDropActivity), begin, end,
                                      static_cast<int>(left), system);
  // DoubleDrop is an activity apart from DoubleDropActivity, with a run and a system of its own,
  // so the client hears of both whichever verb asked.
  Raise::handlePlayerDropDoubleState(game.Client(), IsHeld(game, ActivityType_DoubleDrop),
                                     TimesOf(game, ActivityType_DoubleDrop).left,
                                     About(game, ActivityType_DoubleDrop));
}
Verb getDoubled("getDoubleDropActivityInfo", [](Game& game, Words&) { TellDoubled(game); });
Verb getDoubledDrops("getDropDoubleState", [](Game& game, Words&) { TellDoubled(game); });

// --- More tries.

void TellMoreTries(Game& game) {
  constexpr int isOpen = 1, adds = 0;  // 1 would multiply
  auto [begin, end, left] = TimesOf(game, ActivityType_AddTimes);
  std::vector<std::tuple<int, int, int>> stages;
  // The list stays empty unless today's run is about the hard stages. The message goes out all the
  // same, so that the client learns the times.
  if (About(game, ActivityType_AddTimes) == ELimitSystemType_FieldHard)
    stages.emplace_back(ESceneType_Hard, isOpen, adds);
  SendMessage(game, MessageCode::MoreTries, IsHeld(game, ActivityType_AddTimes), begin, end, left,
              IdOf(ActivityType_AddTimes), stages);
}
Verb getMoreTries("reqestAddTimes", [](Game& game, Words&) { TellMoreTries(game); });
Verb getMoreTriesToo("handleAddTimesData", [](Game& game, Words&) { TellMoreTries(game); });

// --- Growing pays: each step brings coins, so many times a day.

Table<SEnhancePromotion> promotions("promotions", {"id_"});

// The rows go as bare ids; the client reads their contents through getEnhancePromotionDatas.
void TellPromotion(Game& game) {
  auto [begin, end, left] = TimesOf(game, ActivityType_EnhancePromotion);
  std::vector<int> rows;
  for (const Ref<SEnhancePromotion>& row : promotions.GetAll()) rows.push_back(row->id_);
  SendMessage(game, MessageCode::Promotions, IsHeld(game, ActivityType_EnhancePromotion), begin, end, left,
              rows);
}
Verb getPromotion("getEnhancePromotionState", [](Game& game, Words&) { TellPromotion(game); });

// Pays for as many of the steps as today's allowance still covers. With 55 steps already paid and
// 10 new ones, the clamp leaves 5, which bring 15000 coins; after that it gives 0 until the next
// day. The count must not be negative, since it is the clamp's upper bound.
void PayBack(Game& game, int steps) {
  constexpr int paidSteps = 60;
  constexpr double coinsForStep = 3000;
  if (!IsHeld(game, ActivityType_EnhancePromotion)) return;
  auto log = game.Of<GrowthLog>();
  // The exchange stores today and hands back the day of the last paid step, so the count starts
  // anew with the first step of another day and no timer is needed.
  if (std::exchange(log->day, game.Today()) != game.Today()) log->steps = 0;
  int paid = std::clamp(paidSteps - log->steps, 0, steps);
  log->steps += paid;
  if (paid) Give(game, {ERewardType_Coin, 0, paid * coinsForStep});
}
// Skills and equipment draw on the same GrowthLog, so the 60 steps are for both together and not
// for each.
WhenNoted skill(Deed::Skill, &PayBack);
WhenNoted equipment(Deed::Equipment, &PayBack);

// --- The mine, the farm, the hero of the day, the roulette.

void TellOthers(Game& game) {
  constexpr int farmBonus = 50;  // percent
  for (ActivityType type :
       {ActivityType_Mine, ActivityType_Farm, ActivityType_GodLottery, ActivityType_Roulette}) {
    Raise::handleCommonActivityInfo(game.Client(), type, IsHeld(game, type));
  }
  // The hero of the day comes first, then those of the week, parted by bars. With 7 for today and
  // 4 and 9 for the week the text is "7|4|9".
  Text heroes = Str(HeroOfDay(game));
  for (int hero : HeroesOfWeek()) heroes = Str(heroes, "|", hero);
  auto [begin, end, left] = TimesOf(game, ActivityType_GodLottery);
  Raise::handleGodLotteryActivityInfo(game.Client(), begin, end, heroes, "");
  // Sent even when the farm has no day, as 0, so that a bonus told earlier doesn't stay with the
  // client.
  Raise::handleFarmAddon(game.Client(), IsHeld(game, ActivityType_Farm) ? farmBonus : 0);
  TellRoulette(game);
}
Verb getOthers("getCommonActivityInfo", [](Game& game, Words&) { TellOthers(game); });

// A new program knows none of this yet, so it gets everything that the verbs above would answer,
// unasked.
During newProgram(Moment::NewProgram, [](Game& game) {
  TellDoubled(game);
  TellMoreTries(game);
  TellPromotion(game);
  TellOthers(game);
});

}  // namespace

// The number of tries comes from the stage's own row; the calendar only decides whether it counts
// today. A stage without a system gets 0.
int MoreTries(Game& game, const StageRow& stage) {
  return SystemOf(stage) && SystemOf(stage) == About(game, ActivityType_AddTimes) ? stage.add_times_ : 0;
}
int TimesAsMuch(Game& game, const StageRow& stage) {
  int system = SystemOf(stage);
  // The day has to be about this stage's system. The flag then counts as 0 or 1 in the sum, so
  // doublings are added and not multiplied.
  bool isDoubled = system && system == About(game, ActivityType_DoubleDropActivity);
  return 1 + isDoubled + FindsDouble(game, stage);
}

int getEnhancePromotionDatas(Slots<Address, 500> datas) {
  return promotions.Fill(datas);
}
