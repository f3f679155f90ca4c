/*
 * Runs the player's quests from a table: TakeUp adds those whose conditions are met, Note and
 * Reach move their counts, and Finish pays them out and looks for followers. The quests in hand,
 * the ids of finished ones and the greatest heights reached are kept in Diligence. Meals go by the
 * clock instead, and event quests by the calendar and the family. At the start of a new day, what
 * was earned and not collected is sent first, and only then are the daily quests, activity points
 * and boxes reset. Refuse does not return, and the checks here rely on that.
 */
#include "clientdll/activities/quests/Quests.h"

#include <cmath>
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/EnumNames.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "clientdll/Commands.h"
#include "clientdll/Every.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Items.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/quests/Quests.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/quests/Quests.inc"

using namespace GameClient;

namespace {

constexpr int counter = 1;
constexpr int firstBox = ACT_POINT_ID_MAIN, boxes = 3;
constexpr int secondsOfDay = 86400;

Table<DeedRow> deeds("deeds", {"deed"}, {NamesIn<Deed>("deed")});

// Fills the gaps of a row. A quest without any limit gets level 1, and an all-day quest that names
// no place to go takes the place of its deed.
void Complete(QuestRow& row) {
  if (!row.level_limit_ && !row.vip_limit_) row.level_limit_ = 1;
  row.goOthers_ = row.goOthers_.Replace("/", "|");  // which parts the tables' cells
  // A negative start means that the quest has no hours; otherwise start and end are seconds of the
  // day.
  bool isAllDay = row.daily_reward_ < 0;
  Ref<DeedRow> place = isAllDay && row.goOthers_.IsEmpty() ? deeds.Get(NameOf(row.deed)) : nullptr;
  if (!place) return;
  row.go_type_ = place->go_type_;
  // The quest's own stage is more exact than the place given for the deed.
  row.goParam1_ = row.stage ? Text(Str(row.stage)) : place->goParam1_;
  row.goOthers_ = place->goOthers_;
}

Table<QuestRow> quests("quests", {"quest_sid_"},
                       {NamesIn<Deed>("deed"), NamesIn<Phase>("phase"), RecordsIn<PlayerReward>("rewards")},
                       &Complete);

void TellCount(Game& game, const Quest& quest, const QuestRow& row) {
  Raise::handleQuestCount(game.Client(), quest.sid, counter, quest.count, row.achievement_, quest.state);
}

// The row must exist, as it is used unchecked. The quest is added at the client before its count
// is sent.
void Tell(Game& game, const Quest& quest) {
  Ref<QuestRow> row = quests.Get(quest.sid);
  Raise::handleAddQuest(game.Client(), quests.At(quest.sid));
  TellCount(game, quest, *row);
}

Ref<Quest> FindQuest(Game& game, int sid) {
  return game.Of<Diligence>()->quests.Find([=](const Ref<Quest>& quest) { return quest->sid == sid; });
}

int CountFromStart(Game& game, const QuestRow& row) {
  // For an event the stage holds the activity's type, not a stage to pass, so it is kept out of
  // the first case.
  return row.stage && row.deed != Deed::Event ? isPassTheFieldNode(game.Client(), row.stage)
                                              : Reached(game, row.deed);
}

bool IsDaily(const QuestRow& row) {
  return row.quest_type_ == EQuestType_Daily;
}

// Nobody has to buy coins who has plenty.
bool IsRich(Game& game) {
  constexpr int forLevel = 20'000;
  // Levels below 10 count as 10: at level 5 the limit is 200,000 coins, at level 30 it is 600,000.
  return game.Player()->coin_ > forLevel * std::max(game.Player()->player_level_, 10);
}

bool IsForToday(Game& game, const QuestRow& row) {
  if (IsDaily(row) && row.deed == Deed::Coins && IsRich(game)) return false;
  if (row.deed != Deed::Event) return true;
  auto home = HomeOf(game);
  Run run = RunOf(game, static_cast<ELimitSystemType>(row.stage));
  // The event must have begun and must last until midnight, so that a quest taken up now can be
  // done for the rest of the day.
  bool isAllDay = run.begin <= game.Now() && run.end >= MidnightOf(game, game.Today() + 1);
  bool isHeld = home->id && home->level >= row.family && isAllDay && run.phase == row.phase;
  // Who fights for no town has nobody to inspire.
  return isHeld && (row.stage != ELimitSystemType_FamWar || TakesPart(game, War::City));
}

void Begin(Game& game, Quest& quest, const QuestRow& row) {
  quest.count = CountFromStart(game, row);
  // What was achieved earlier counts, so a quest can be ready to collect as soon as it begins.
  quest.state = quest.count >= row.achievement_ ? QuestState::Reached : QuestState::Running;
}

// Those of the day are known before they can be done.
void TakeUp(Game& game, const Ref<QuestRow>& row) {
  auto log = game.Of<Diligence>();
  auto player = game.Player();
  bool isLocked = player->player_level_ < row->level_limit_ || player->player_vip_level_ < row->vip_limit_;
  if (Ref<Quest> quest = FindQuest(game, row->quest_sid_)) {
    // A quest in hand changes here only by being unlocked, so calling this again and again does no
    // harm to its count.
    if (quest->state != QuestState::Locked || isLocked) return;
    Begin(game, *quest, *row);
    return TellCount(game, *quest, *row);
  }
  // A locked quest is added only if it is a daily one; others wait until the limits are met.
  if (log->done.Contains(row->quest_sid_) || (isLocked && !IsDaily(*row))) return;
  // The quest named in after must have been finished first. Those that return are not kept in
  // done, so nothing can wait for them.
  if ((row->after && !log->done.Contains(row->after)) || !IsForToday(game, *row)) return;
  auto quest = New<Quest>();
  quest->sid = row->quest_sid_;
  // Without Begin, a locked quest keeps the count and state it was made with until a later call
  // unlocks it.
  if (!isLocked) Begin(game, *quest, *row);
  log->quests.Add(quest);
  Tell(game, *quest);
}

// Takes up every quest whose time has come.
void TakeUp(Game& game) {
  for (Ref<QuestRow> row : quests.GetAll()) TakeUp(game, row);
}

// Whoever joins a family, leaves it or goes to war has other events that day.
Every meet(2, [](Game& game) {
  if (!game.Player()->player_pro_id_) return;
  for (Ref<QuestRow> row : quests.GetAll()) {
    if (row->deed != Deed::Event) continue;
    Ref<Quest> quest = FindQuest(game, row->quest_sid_);
    // Quests that are ready or finished stay, even if their event no longer fits the day.
    bool isOpen = quest && (quest->state == QuestState::Locked || quest->state == QuestState::Running);
    if (isOpen && !IsForToday(game, *row)) {
      game.Of<Diligence>()->quests.Remove(quest);
      Raise::handleRemoveQuest(game.Client(), quest->sid);
    } else {
      TakeUp(game, row);
    }
  }
});

// --- Meals wait at their hours. One that was missed can be had for diamonds.

int SecondOfDay(Game& game) {
  // The shift to local time comes before the remainder, so the day starts at the player's
  // midnight.
  double local = game.Now() + game.SecondsAhead();
  return static_cast<int>(std::fmod(local, secondsOfDay));
}

struct Kitchen : Shared {
  double nextLook = 0;
};

void ServeMeals(Game& game) {
  auto kitchen = game.Of<Kitchen>();
  // The second test is for a clock that was set back: a next look a day or more ahead is not
  // waited for.
  if (game.Now() < kitchen->nextLook && kitchen->nextLook - game.Now() < secondsOfDay) return;
  constexpr int minute = 60;
  // Gives the next full minute, also from an exact one: both 125 and 120 lead to 180.
  kitchen->nextLook = std::floor(game.Now() / minute + 1) * minute;  // meals begin at full minutes
  for (Ref<Quest> quest : game.Of<Diligence>()->quests) {
    Ref<QuestRow> row = quests.Get(quest->sid);
    if (!row || row->deed != Deed::Meal || quest->state == QuestState::Locked ||
        quest->state == QuestState::Finished)
      continue;
    int now = SecondOfDay(game);
    // The start belongs to the meal and the end does not. A ready meal that nobody collects falls
    // back to Running when its hours are over.
    int state =
        now >= row->daily_reward_ && now < row->daily_end_ ? QuestState::Reached : QuestState::Running;
    if (state == quest->state) continue;
    quest->state = state;
    quest->count = state == QuestState::Reached;
    TellCount(game, *quest, *row);
  }
}

// Applies change to the count of each running quest for this deed. A row without a stage accepts
// any stage, and one with a stage only its own.
template <class Change>
void Progress(Game& game, Deed deed, int stage, Change change) {
  if (!game.Player()->player_pro_id_) return;
  for (Ref<Quest> quest : game.Of<Diligence>()->quests) {
    Ref<QuestRow> row = quests.Get(quest->sid);
    if (!row || row->deed != deed || (row->stage && row->stage != stage) ||
        quest->state != QuestState::Running)
      continue;
    // The count stops at the goal: with 5 needed, 4 and 3 more make 5, and the quest is ready.
    int count = std::min(change(quest->count), row->achievement_);
    if (count == quest->count) continue;
    quest->count = count;
    if (count == row->achievement_) quest->state = QuestState::Reached;
    TellCount(game, *quest, *row);
  }
  // A new level may unlock quests. This waits until the loop is over, because TakeUp adds to the
  // list that the loop walks.
  if (deed == Deed::Level) TakeUp(game);
}

Rewards RewardsOf(const QuestRow& row) {
  return CopyUntilNull<PlayerReward>(row.rewards);
}

// What the last one that was finished has given: the client asks for it then.
struct LastFinished : Shared {
  int quest = 0;
  Rewards rewards = Rewards::New();
  // Keeps the shown rewards alive after the call, since the client is given their addresses. Eight
  // are enough for the eight reward fields of a row.
  std::array<Place, 8> places;
};

// Those of the day stay until it is over.
void Finish(Game& game, const Ref<Quest>& quest) {
  Ref<QuestRow> row = quests.Get(quest->sid);
  if (!row || quest->state != QuestState::Reached) Refuse();
  auto log = game.Of<Diligence>();
  // A quest that returns is not remembered as done, so TakeUp may offer it again.
  if (!row->returns) log->done.Add(quest->sid);
  quest->state = QuestState::Finished;
  // A finished daily quest stays in the list, where TakeUp finds it and does not add it a second
  // time that day.
  if (!IsDaily(*row)) log->quests.Remove(quest);
  // Must be filled before the client hears of the finish, as getQuestReward reads it.
  auto last = game.Of<LastFinished>();
  last->quest = quest->sid;
  last->rewards = RewardsOf(*row);
  Give(game, last->rewards);
  Raise::handleFinishQuest(game.Client(), quest->sid);
  if (IsDaily(*row)) {
    Raise::handleQuestState(game.Client(), quest->sid, QuestState::Finished);
  } else {
    Raise::handleRemoveQuest(game.Client(), quest->sid);
  }
  // Comes last, when done already holds this quest and those that follow it can be taken up.
  TakeUp(game);
}

Verb finishQuest("finishQuest", [](Game& game, Words& words) {
  Ref<Quest> quest = FindQuest(game, words.Int());
  if (!quest) Refuse();
  Finish(game, quest);
});

// The boxes that a day's activity points open.
bool IsFull(Game& game, int box, double points) {
  // Boxes count from 0 and the settings from 1, so box 0 reads GV_ActPointValue1. A box that has
  // been opened is not full again until the new day clears its mark.
  return !game.Player()->treasure_box_[box] &&
         points >= getGlobalVar(Str("GV_ActPointValue", box + 1).CStr());
}

void OpenBox(Game& game, int box) {
  game.Player()->treasure_box_[box] = 1;
  Rewards rewards = Draw(DropOfBox(game, firstBox + box));
  Give(game, rewards);
  game.Tell();
  Raise::handleActPointReward(game.Client(), box, rewards.Count(), rewards);
}

// All that are done, of the kinds that a screen shows together, and the boxes that they have filled.
Verb autoUpdateQuest("autoUpdateQuest", [](Game& game, Words& words) {
  enum Tab { Daily = 1, TrunkAndBranch = 2, Achievements = 3 };
  int tab = words.Int();
  auto tabOf = [](const Quest& quest) {
    int type = quests.Get(quest.sid)->quest_type_;
    return type == EQuestType_Daily ? Daily : type == EQuestType_Achievement ? Achievements : TrunkAndBranch;
  };
  auto isReady = [&](const Ref<Quest>& quest) {
    return quest->state == QuestState::Reached && tabOf(*quest) == tab;
  };
  // The search starts afresh each time, because Finish removes quests from the list and adds
  // others.
  while (auto quest = game.Of<Diligence>()->quests.Find(isReady))
    Finish(game, quest);  // one may bring the next
  // The boxes come after the quests, whose rewards may include the activity points that fill them.
  for (int box = 0; tab == Daily && box < boxes; ++box) {
    if (IsFull(game, box, game.Player()->act_point_)) OpenBox(game, box);
  }
});

Verb getPowerReward("getPowerReward", [](Game& game, Words& words) {
  Ref<Quest> quest = FindQuest(game, words.Int());
  Ref<QuestRow> row = quest ? quests.Get(quest->sid) : nullptr;
  // A meal counts as missed once its end has passed on the same day; before that, it has to be
  // waited for or collected as usual.
  bool wasMissed = row && row->deed == Deed::Meal && SecondOfDay(game) >= row->daily_end_;
  if (!wasMissed) Refuse("昨日の食事は、もう片づけられました");
  if (quest->state == QuestState::Finished) Refuse();
  Charge(game, {{ECostType_Money, 0, getGlobalVar("GV_GetPowerReward")}});
  // Finish accepts only a quest that is ready, so the missed meal is made so once it is paid for.
  quest->state = QuestState::Reached;
  Finish(game, quest);
});

Verb getActPointReward("getActPointReward", [](Game& game, Words& words) {
  // The client names a box by its id, beginning at firstBox; the range is checked before IsFull
  // uses the number as an index.
  int box = words.Int() - firstBox;
  if (box < 0 || box >= boxes || !IsFull(game, box, game.Player()->act_point_)) Refuse();
  OpenBox(game, box);
});

// A quest that is in the table no more is over.
During tell(Moment::Arrival, [](Game& game) {
  auto log = game.Of<Diligence>();
  // Must come before the loop, since Tell uses the row without a check.
  log->quests.RemoveAll([](const Ref<Quest>& quest) { return !quests.Get(quest->sid); });
  for (Ref<Quest> quest : log->quests) Tell(game, *quest);
  if (game.Player()->player_pro_id_) TakeUp(game);
});

// Takes up the first quests too: a level has been reached.
During begin(Moment::NewPlayer, [](Game& game) { Reach(game, Deed::Level, game.Player()->player_level_); });
During serve(Moment::Tick, &ServeMeals);
// Whoever comes finds the table laid.
void ServeAtOnce(Game& game) {
  // Clears the waiting time, or the look would be skipped until the next full minute.
  game.Of<Kitchen>()->nextLook = 0;
  ServeMeals(game);
}
During serveNewcomer(Moment::NewPlayer, &ServeAtOnce);
During serveArrival(Moment::Arrival, &ServeAtOnce);

// What was done that day and not collected, with the boxes that its points would have opened. Meals are eaten
// at their hours.
void SendLeftovers(Game& game) {
  auto forgotten = Rewards::New();
  // A copy, so that points from uncollected quests can be added without changing the player's own.
  double points = game.Player()->act_point_;
  for (const Ref<Quest>& quest : game.Of<Diligence>()->quests) {
    Ref<QuestRow> row = quests.Get(quest->sid);
    if (!row || !IsDaily(*row) || row->deed == Deed::Meal || quest->state != QuestState::Reached) continue;
    for (const Ref<PlayerReward>& reward : RewardsOf(*row)) {
      if (reward->reward_type_ == ERewardType_ActPoint) {
        // Points are not sent but help to fill the boxes: 80 in hand and 20 uncollected open a box
        // that needs 100.
        points += reward->reward_count_;
      } else {
        forgotten.Add(reward);
      }
    }
  }
  for (int box = 0; box < boxes; ++box) {
    if (IsFull(game, box, points)) forgotten.AddRange(Draw(DropOfBox(game, firstBox + box)));
  }
  SendForgotten(game, "日課", forgotten);
}

During questsDay(Moment::NewDay, [](Game& game) {
  // Has to be first: it reads the points, boxes and quests that the lines below reset.
  SendLeftovers(game);
  game.Of<Kitchen>()->nextLook = 0;
  auto log = game.Of<Diligence>();
  auto isDaily = [](int sid) {
    Ref<QuestRow> row = quests.Get(sid);
    return row && IsDaily(*row);
  };
  // Daily quests must leave done as well, or TakeUp would pass over them today.
  log->done.RemoveAll(isDaily);
  // Walks a copy, because the loop removes from the list itself.
  for (Ref<Quest> quest : log->quests.Copy()) {
    if (!isDaily(quest->sid)) continue;
    log->quests.Remove(quest);
    Raise::handleRemoveQuest(game.Client(), quest->sid);
  }
  game.Player()->treasure_box_.fill(0);
  // Given as a negative reward of the whole amount, which brings 120 points to 0.
  Give(game, {ERewardType_ActPoint, 0, -static_cast<double>(game.Player()->act_point_)});
  if (game.Player()->player_pro_id_) TakeUp(game);
});

}  // namespace

// Built on first use, so WhenNoted objects in other source files can register before main,
// whatever order they are constructed in. It is not destroyed at exit either.
static std::multimap<Deed, void (*)(Game& game, int times)>& Consequences() {
  static auto* all = new std::multimap<Deed, void (*)(Game & game, int times)>;
  return *all;
}
WhenNoted::WhenNoted(Deed deed, void (*what)(Game& game, int times)) {
  Consequences().emplace(deed, what);
}

// For deeds that add up. What was registered for the deed runs first, then quests and goals count
// the same number of times.
void Note(Game& game, Deed deed, int stage, int times) {
  auto [first, last] = Consequences().equal_range(deed);
  for (; first != last; ++first) first->second(game, times);
  auto more = [=](int count) { return count + times; };
  Progress(game, deed, stage, more);
  CountGoals(game, deed, stage, more);
}
// For deeds measured by their greatest value: a height of 7 after 9 leaves 9.
void Reach(Game& game, Deed deed, int height) {
  auto higher = [=](int count) { return std::max(count, height); };
  CountGoals(game, deed, 0, higher);  // before it counts as reached, which they take as told
  int& highest = game.Of<Diligence>()->heights.at(ToInt(deed));
  highest = higher(highest);
  // The new height must be stored by now: for a level, Progress takes up quests, and these read
  // their starting count from it.
  Progress(game, deed, 0, higher);
}
// A payment is over once it is made: what asks for one wants a new one.
int Reached(Game& game, Deed deed) {
  return deed == Deed::Spending ? 0 : game.Of<Diligence>()->heights.at(ToInt(deed));
}

Text PlaceOf(Deed deed) {
  Ref<DeedRow> place = deeds.Get(NameOf(deed));
  return place ? place->system : Text("");
}

// Adds 10 for every 15 levels, three times at most: level 20 gives box + 10, and level 45 or above
// gives box + 30.
int DropOfBox(Game& game, int box) {
  constexpr int levels = 15, last = 3, apart = 10;
  return box + std::min(game.Player()->player_level_ / levels, last) * apart;
}

const char* getQuestDesc(int, int quest_sid) {
  Ref<QuestRow> row = quests.Get(quest_sid);
  return row ? row->questDesc_.CStr() : nullptr;
}
int getQuestReward(int local_client_id, int quest_sid, Slots<Address, 64> rewards) {
  int count = 0;
  Ask(local_client_id, [&](Game& game) {
    auto last = game.Of<LastFinished>();
    // For the quest finished last, the client sees what was really given; for others, the rewards
    // come from the table below.
    if (last->quest != quest_sid) return;
    for (auto reward : last->rewards) {
      rewards[count] = last->places[count].Show(reward);
      ++count;
    }
  });
  if (count) return count;
  Ref<QuestRow> row = quests.Get(quest_sid);
  // An unknown quest yields eight empty fields, so the count stays 0.
  for (Address reward : row ? row->rewards : std::array<Address, 8>{}) {
    if (reward) rewards[count++] = reward;
  }
  return count;
}
