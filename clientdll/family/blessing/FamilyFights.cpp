// Fights for the hall of a family, on some days of the week: for the god's statue, around which chests appear
// for those who helped, and against robbers, who come in groups and whom all members fight.
#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/buildings/Buildings.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Family.h"
#include "clientdll/social/players/People.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/blessing/FamilyFights.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/family/blessing/FamilyFights.inc"

using namespace GameClient;

namespace {

constexpr int lineUp = 102;  // EArmyForm_Expedition
constexpr int noBlessing = -1;
// That makes twelve robbers a day for a family. The ids made in SendNextGroup have room for ten in
// a group.
constexpr int chests = 5, groups = 3, robbersInGroup = 4;
// Each is the first of a run: the kind of blessing is added to blessStage, and the 0 to 5 of
// StepOf to the other two, as in 320011 to 320016.
constexpr int blessStage = 320001, robberStage = 320011, chiefStage = 320021;
constexpr double memberFights = 60;  // seconds
constexpr int smallPill = LOWER_EXP_DAN;

// Starts with a full wait, so no member acts in the first minute. As told begins at 0, the first
// tick in a family tells the hunts.
struct HuntTimes : Shared {
  double untilFight = memberFights;
  std::int64_t told = 0;  // the family of which the client knows how often the player may hunt
};

bool IsOn(Game& game, FamilyEvent::Kind event) {
  return getFamilyActivityOpen(game.Client(), event);
}

Rewards Prize(Game& game, int build, double coins, double pills) {
  return WithGain(game, build,
                  {RewardOf({ERewardType_Coin, 0, coins}), RewardOf({ERewardType_Item, smallPill, pills})});
}
// Used for opened and for forgotten chests alike, so waiting until the next day changes nothing
// about the base amounts.
Rewards InChest(Game& game) {
  return Prize(game, enum_family_build_bless, 2000, 1);
}

// The player's own victories of the day, over all three kinds. They are measured against the daily
// limit and against the chests already opened.
int Blessings(const FamilyFights& day) {
  return day.blessed[0] + day.blessed[1] + day.blessed[2];
}

// Each of the player's victories for the statue opens one.
void SendForgottenChests(Game& game, const FamilyFights& day) {
  // With 3 victories and 1 opened chest, the contents of 2 are sent. With nothing left over the
  // list stays empty.
  auto forgotten = Rewards::New();
  for (int left = Blessings(day) - day.opened.Count(); left > 0; --left) forgotten.AddRange(InChest(game));
  SendForgotten(game, "神将の祝福", forgotten);
}

// What the player did today counts in every family; what goes on in the hall is the family's.
Ref<FamilyFights> Today(Game& game) {
  auto today = game.Of<FamilyFights>();
  auto home = HomeOf(game);
  // The new day is stored by the comparison itself, so a further call on the same day resets
  // nothing.
  bool isNewDay = std::exchange(today->day, game.Today()) != game.Today();
  if (isNewDay) {
    // Must come before the resets below, as it counts yesterday's victories and opened chests.
    SendForgottenChests(game, *today);
    today->blessed.fill(0);
    today->hunted = 0;
    today->opened.Clear();
  }
  // The exchange stands first so that it also runs on a new day. Behind isNewDay it would be
  // skipped, and the next call would take the family for a new one and clear the robbers again.
  if (std::exchange(today->family, home->id) != home->id || isNewDay) {
    today->blessing = noBlessing;
    today->group = today->challenged = 0;
    today->robbers.Clear();
  }
  return today;
}

// --- Battles.

std::vector<Fighter> EnemiesOf(int stage, int level) {
  Ref<StageRow> row = stages.Get(stage);
  auto enemies = FightersOf(CopyUntilNull<SFightFieldArmysData>(row->armys_hint_), level);
  // The row holds a percentage: 70 becomes a share of 0.7 of par.
  SetStrength(enemies, row->share / 100.0);
  return enemies;
}

// The level is that of the enemies: the player's own for the statue, the stage's for robbers.
BattlePlan PlanFor(Game& game, int stage, int level) {
  BattlePlan plan;
  plan.field = stages.At(stage);
  plan.own = FightersOf(game, lineUp);
  if (plan.own.empty()) Refuse("出陣する武将がいません");
  plan.enemies = EnemiesOf(stage, level);
  return plan;
}

Verb enterEvent("familyEnterActive", [](Game& game, Words& words) {
  int event = words.Int();
  Raise::handleFamilyEnterActive(
      game.Client(),
      IsOn(game, static_cast<FamilyEvent::Kind>(event)) ? FamilyEvent::Done : FamilyEvent::Over, event);
});
Verb leaveEvent("familyLeaveActive", [](Game& game, Words& words) {
  Raise::handleFamilyLeaveActive(game.Client(), FamilyEvent::Done, words.Int());
});

// --- The statue. Its members helped, too, the more the later it is.

int ByMembers(Game& game, int kind) {
  constexpr double secondsOfHour = 3600, hoursOfDay = 24;
  // The members' part grows through the day and starts anew at midnight. With 30 mates at 12
  // o'clock it is 30 * 12 / 6 = 60 for kind 0, 45 for kind 1 and 36 for kind 2.
  double hour = std::fmod((game.Now() + game.SecondsAhead()) / secondsOfHour, hoursOfDay);
  return static_cast<int>(HomeOf(game)->mates.Count() * hour / (6 + 2 * kind));
}

void TellBlessings(Game& game) {
  auto today = Today(game);
  if (!IsOn(game, FamilyEvent::Blessing))
    return Raise::handleFamilyBlessPlayerInfo(game.Client(), FamilyEvent::Over, 0, {}, 0, 0, 0, false);
  std::vector<Ref<SFamily_ChestInfo>> all;
  for (int i = 0; i < chests; ++i) {
    auto chest = New<SFamily_ChestInfo>();
    // Ids count from 1 and places from 0; opened holds ids.
    chest->chest_id = i + 1;
    chest->pos_id = i;
    chest->get_ = today->opened.Contains(i + 1);
    all.push_back(chest);
  }
  Raise::handleFamilyFreshChests(game.Client(), chests, all);
  // Members add to the numbers shown, but not to Blessings, so their help opens no chest. The last
  // argument below is true while a victory still has its chest to come.
  auto count = [&](int kind) { return today->blessed[kind] + ByMembers(game, kind); };
  Raise::handleFamilyBlessPlayerInfo(game.Client(), FamilyEvent::Done, today->opened.Count(), today->opened,
                                     count(0), count(1), count(2), Blessings(*today) > today->opened.Count());
}

Verb blessInfo("familyBlessPlayerInfo", [](Game& game, Words&) { TellBlessings(game); });

// Chooses the kind and shows its enemies; the fight begins with requestGodBless. Choosing again
// replaces the earlier choice.
Verb bless("familyGodBlessReq", [](Game& game, Words& words) {
  int kind = words.Int();
  auto today = Today(game);
  if (kind < 0 || kind >= std::ssize(today->blessed) || !IsOn(game, FamilyEvent::Blessing)) Refuse();
  // Counts victories, not attempts: a lost fight uses up nothing of the limit.
  if (Blessings(*today) >= getGlobalVar("GV_Family_BlessNum")) Refuse("本日の祝福は終わりました");
  today->blessing = kind;
  constexpr int robbers = 21;  // the first of their portraits, one for each kind
  int level = game.Player()->player_level_, power = 0;
  std::vector<Ref<SCardDisplayInfo>> heroes;
  // The same stage and level go into the plan of the fight, so what is shown is what will be met.
  for (const Fighter& enemy : EnemiesOf(blessStage + kind, level)) {
    auto shown = New<SCardDisplayInfo>();
    shown->card_sid_ = enemy.hero;
    shown->level_ = static_cast<std::uint8_t>(enemy.level);
    shown->rank_ = static_cast<std::uint8_t>(enemy.rank);
    shown->star_ = static_cast<std::uint8_t>(enemy.star);
    shown->fight_ability_ = PowerOf(enemy);
    power += shown->fight_ability_;
    heroes.push_back(shown);
  }
  Raise::handleFamilyStartBless(game.Client(), robbers + kind, level, kind, power,
                                static_cast<int>(heroes.size()), heroes);
});

const Contest forStatue("statue", [](Game& game, const BattleResult& result, Notes& notes) {
  // Whoever leaves keeps the choice and can begin again, and no deed is noted. A defeat is noted,
  // but keeps the choice, too.
  if (result.isLeft) return;
  auto today = Today(game);
  Note(game, Deed::Event, ELimitSystemType_FamilyBless);
  // The subject is the kind that was handed to Begin. If the day or the family has changed since,
  // Today has cleared the choice and the victory doesn't count.
  if (!result.stars || today->blessing != result.subject) return;
  // Yields the kind as the index and clears the choice in one step, so one choice brings one
  // victory.
  ++today->blessed[std::exchange(today->blessing, noBlessing)];
  AddDailyCount(game, ELimitSystemType_FamilyBless, 1);
  notes.Gain(Prize(game, enum_family_build_bless, 10000, 1));
});

Verb fightForStatue("requestGodBless", [](Game& game, Words&) {
  // The kind comes from the stored choice, not from the client's words, so it has passed the
  // checks of familyGodBlessReq.
  int kind = Today(game)->blessing;
  if (kind == noBlessing || !IsOn(game, FamilyEvent::Blessing)) Refuse();
  BattlePlan plan = PlanFor(game, blessStage + kind, game.Player()->player_level_);
  forStatue.Begin(game, plan, kind);
});

Verb openChest("familyBlessChest", [](Game& game, Words& words) {
  int id = words.Int();
  auto today = Today(game);
  // The first case that fits decides. With 2 victories and 2 opened chests a third gets
  // NoChestYet, while one of the opened two gets ChestIsOpen.
  auto result = !IsOn(game, FamilyEvent::Blessing)           ? FamilyEvent::Over
                : today->opened.Contains(id)                 ? FamilyEvent::ChestIsOpen
                : id < 1 || id > chests                      ? FamilyEvent::NoChestYet
                : Blessings(*today) <= today->opened.Count() ? FamilyEvent::NoChestYet
                                                             : FamilyEvent::Done;
  Rewards inside = result == FamilyEvent::Done ? InChest(game) : Rewards::New();
  // Entered before TellBlessings, which then shows this chest as open and counts it.
  if (result == FamilyEvent::Done) today->opened.Add(id);
  Give(game, inside);
  if (result == FamilyEvent::Done) TellBlessings(game);
  Raise::handleFamilyChestReward(game.Client(), result, inside.Count(), inside);
});

// --- The robbers.

int StepOf(int level) {
  // Levels up to 27 give 0, 28 gives 1, and from 60 on it stays at 5.
  constexpr int first = 20, apart = 8, last = 5;
  return std::clamp((level - first) / apart, 0, last);
}

// Adds a group to the list and leaves the present ones there, so it is called when none are left.
// After the third group it does nothing, and the list stays empty for the day.
void SendNextGroup(Game& game, FamilyFights& today) {
  if (today.group == groups) return;
  ++today.group;
  for (int i = 0; i < robbersInGroup; ++i) {
    auto robber = New<FamilyRobber>();
    // The second group gets 20 to 23, so ids stay unique through the day and none is 0, which
    // stands for nobody challenged.
    robber->id = today.group * 10 + i;
    robber->place = i;
    // The last of a group is its chief. The player's level counts at this moment; a later rise
    // leaves the stage as it is.
    robber->stage =
        (i + 1 == robbersInGroup ? chiefStage : robberStage) + StepOf(game.Player()->player_level_);
    today.robbers.Add(robber);
  }
}

void TellRobbers(Game& game) {
  auto today = Today(game);
  if (!IsOn(game, FamilyEvent::Robbers))
    return Raise::handleRobberInfo(game.Client(), FamilyEvent::HasEnded, 0, 0, {});
  // Telling is also what brings the next group, once the last robber of the present one is gone.
  if (!today->robbers.Count()) SendNextGroup(game, *today);
  std::vector<Ref<SFamily_RobberInfo>> all;
  for (const Ref<FamilyRobber>& robber : today->robbers) {
    auto info = New<SFamily_RobberInfo>();
    info->robber_id = robber->id;
    info->robber_state = robber->fighter != 0;
    info->fight_playerID = robber->fighter;
    info->node_id = robber->stage;
    info->pos_id = robber->place;
    all.push_back(info);
  }
  Raise::handleRobberInfo(game.Client(), FamilyEvent::IsOn, today->group, static_cast<int>(all.size()), all);
}

void TellHunts(Game& game) {
  // Without a family the number of hunts allowed is told as 0.
  Raise::handleRobberDetails(game.Client(), Today(game)->hunted, HomeOf(game)->id ? Figure("HuntsOfDay") : 0);
}

Ref<FamilyRobber> RobberAt(Game& game, int id) {
  return Today(game)->robbers.Find([=](const Ref<FamilyRobber>& robber) { return robber->id == id; });
}

// The player lets go of the one who was challenged.
void LetGo(Game& game) {
  // May be called at any time: the exchange leaves 0, and no robber has that id.
  if (auto robber = RobberAt(game, std::exchange(Today(game)->challenged, 0))) robber->fighter = 0;
}

// Whoever looks for robbers chooses no heroes any more, however that was left.
Verb robberInfo("familyRobberInfo", [](Game& game, Words&) {
  LetGo(game);
  TellRobbers(game);
});
Verb robberDetails("familyRobberDetails", [](Game& game, Words&) { TellHunts(game); });

Verb challenge("familyReqFightRobber", [](Game& game, Words& words) {
  // Frees an earlier choice first, so the player holds one robber at most and can choose the same
  // one again.
  LetGo(game);
  if (Today(game)->hunted >= Figure("HuntsOfDay")) Refuse("本日の盗賊退治は終わりました");
  auto robber = RobberAt(game, words.Int());
  bool mayFight = IsOn(game, FamilyEvent::Robbers) && robber && !robber->fighter;
  if (!mayFight) return Raise::handleReqFightRobber(game.Client(), FamilyEvent::NotThisRobber);
  // Marks the robber as taken, so members pass it over and the list shows who fights it.
  robber->fighter = game.Player()->playerID_;
  Today(game)->challenged = robber->id;
  LookAt(robber->stage);
  Raise::handleReqFightRobber(game.Client(), FamilyEvent::Done);
});

Verb giveUp("familyOverTime", [](Game& game, Words&) { LetGo(game); });

bool IsChief(const FamilyRobber& robber) {
  return stages.Get(robber.stage)->is_primary_;
}

const Contest hunt("robber", [](Game& game, const BattleResult& result, Notes& notes) {
  auto robber = RobberAt(game, static_cast<int>(result.subject));
  // The challenge ends with the battle. After a defeat the robber is idle again, for the player or
  // for a member.
  LetGo(game);
  Note(game, Deed::Event, ELimitSystemType_FamilyRobber);
  if (!result.stars) return;
  Today(game)->robbers.Remove(robber);
  ++Today(game)->hunted;
  bool isChief = IsChief(*robber);
  notes.Gain(Prize(game, enum_family_build_robber, isChief ? 20000 : 12000, isChief ? 10 : 5));
});

Verb fightRobber("familyStartFightRobber", [](Game& game, Words&) {
  auto robber = RobberAt(game, Today(game)->challenged);
  if (!robber) Refuse();
  // Unlike at the statue, the level comes from the stage, which was chosen by the player's level
  // when the group appeared.
  BattlePlan plan = PlanFor(game, robber->stage, stages.Get(robber->stage)->enemy_level);
  plan.luck = SomeLuck();
  hunt.Begin(game, plan, robber->id);
});

// The others need some time for each, and leave one for the player who may still hunt; but no chief, who may
// be too strong and keeps the next group away.
void FightByMember(Game& game) {
  auto today = Today(game);
  std::int64_t own = game.Player()->playerID_;
  // A member's fight takes two calls: one marks a robber, the next finds it here and removes it as
  // beaten. The player gets nothing for that.
  auto fought = today->robbers.Find(
      [=](const Ref<FamilyRobber>& robber) { return robber->fighter && robber->fighter != own; });
  auto idle = today->robbers.FindAll([](const Ref<FamilyRobber>& robber) { return !robber->fighter; });
  auto here = HomeOf(game)->mates.FindAll(
      [&](const Ref<FamilyMate>& mate) { return !HoursAway(game, *PersonOf(mate->id)); });
  // A chief alone holds back the next group while there is one to come, so then even the last
  // robber may be taken by a member.
  bool waitsForChief = today->group < groups && today->robbers.Count() == 1 && IsChief(*today->robbers[0]);
  // 1 if a robber is to stay for the player, else 0. With 1 left and 1 idle nobody steps in; with
  // 2 idle a member takes one.
  int left = today->hunted < Figure("HuntsOfDay") && !waitsForChief;
  if (fought) {
    today->robbers.Remove(fought);
  } else if (idle.Count() > left && here.Count()) {
    AnyOf(idle)->fighter = AnyOf(here)->id;
  } else {
    // Nothing has changed, so the client isn't told.
    return;
  }
  TellRobbers(game);
}

// TellHunts calls Today, so the day's reset and the sending of forgotten chests happen now, even
// if the player touches nothing.
During newDay(Moment::NewDay, &TellHunts);

During huntTogether(Moment::Tick, [](Game& game) {
  auto times = game.Of<HuntTimes>();
  // Joining, leaving or changing a family is noticed at the next tick, and the exchange makes sure
  // it is told once.
  if (std::exchange(times->told, HomeOf(game)->id) != HomeOf(game)->id) TellHunts(game);
  if ((times->untilFight -= game.Elapsed()) > 0) return;
  // The wait starts over even while no robbers are about, so the first member acts within a minute
  // of their coming.
  times->untilFight = memberFights;
  if (IsOn(game, FamilyEvent::Robbers)) FightByMember(game);
});

}  // namespace

// The two unnamed arguments have no influence: the numbers are the same for everyone and come back
// through the references.
int getRobberCountInfo(int, int, int& robber_group_count, int& robber_count) {
  robber_group_count = groups;
  robber_count = robbersInGroup;
  return true;
}
