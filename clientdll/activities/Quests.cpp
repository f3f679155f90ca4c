/*
 * Keeps the player's quests, from taking them up to paying their rewards. Other features report
 * deeds through Note and Reach; both lead to Progress, which moves the counts of matching quests
 * and marks those that reach their goal. The client then asks for the reward, and Finish moves the
 * quest from the running list to the done list and takes up what follows it. Both lists and the
 * highest values reached are part of Diligence. A new day drops the daily quests from both lists,
 * so that they start again.
 */
#include "clientdll/activities/Quests.h"

#include "abi/HeroEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"
#include "clientdll/Rows.h"
#include "clientdll/items/Drops.h"
#include "clientdll/items/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/Quests.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/Quests.inc"

using namespace GameClient;

namespace {

// Progress only moves Running quests, and Finish only takes Reached ones.
enum State { Running = 1, Reached = 2, Finished = 3 };

constexpr int counter = 1;
// The client numbers its boxes from here: 1001 is index 0 in treasure_box_. The same number picks
// the drop in Draw.
constexpr int firstBox = 1001;

Table<QuestRow> quests("quests", {"quest_sid_"}, {NamesIn<Deed>("deed"), RecordsIn<PlayerReward>("rewards")});

void TellCount(Game& game, const Quest& quest, const QuestRow& row) {
  Raise::handleQuestCount(game.Client(), quest.sid, counter, quest.count, row.achievement_, quest.state);
}

void Tell(Game& game, const Quest& quest) {
  Ref<QuestRow> row = quests.Get(quest.sid);
  Raise::handleAddQuest(game.Client(), quests.At(quest.sid));
  TellCount(game, quest, *row);
}

Ref<Quest> FindQuest(Game& game, int sid) {
  return game.Of<Diligence>()->quests.Find([=](const Ref<Quest>& quest) { return quest->sid == sid; });
}

// Credits what was done before the quest came: a player at height 12 meets a goal of 10 at once.
// Only Reach writes heights, so deeds told by Note alone start at 0.
int CountFromStart(Game& game, const QuestRow& row) {
  return row.stage ? isPassTheFieldNode(game.Client(), row.stage)
                   : game.Of<Diligence>()->heights[ToInt(row.deed)];
}

// Takes up every quest whose time has come.
void TakeUp(Game& game) {
  auto log = game.Of<Diligence>();
  for (Ref<QuestRow> row : quests.GetAll()) {
    bool isDone = log->done.Contains(row->quest_sid_);
    if (isDone || FindQuest(game, row->quest_sid_) || game.Player()->player_level_ < row->level_limit_)
      continue;
    // An `after` of 0 means that no other quest has to be done first.
    if (row->after && !log->done.Contains(row->after)) continue;
    auto quest = New<Quest>();
    quest->sid = row->quest_sid_;
    quest->count = CountFromStart(game, *row);
    quest->state = quest->count >= row->achievement_ ? Reached : Running;
    log->quests.Add(quest);
    Tell(game, *quest);
  }
}

// Change gets the old count and returns the new one, which is cut at the goal: 8 plus 5 towards 10
// becomes 10 and Reached. A quest without a stage counts the deed on any stage. Nothing counts
// while player_pro_id_ is 0.
template <class Change>
void Progress(Game& game, Deed deed, int stage, Change change) {
  if (!game.Player()->player_pro_id_) return;
  for (Ref<Quest> quest : game.Of<Diligence>()->quests) {
    Ref<QuestRow> row = quests.Get(quest->sid);
    if (!row || row->deed != deed || (row->stage && row->stage != stage) || quest->state != Running) continue;
    int count = std::min(change(quest->count), row->achievement_);
    if (count == quest->count) continue;
    quest->count = count;
    if (count == row->achievement_) quest->state = Reached;
    TellCount(game, *quest, *row);
  }
  // A higher level may open quests. This waits for the end of the loop because TakeUp adds to the
  // list being walked.
  if (deed == Deed::Level) TakeUp(game);
}

Rewards RewardsOf(const QuestRow& row) {
  return CopyUntilNull<PlayerReward>(row.rewards);
}

void Finish(Game& game, const Ref<Quest>& quest) {
  Ref<QuestRow> row = quests.Get(quest->sid);
  if (!row || quest->state != Reached) Refuse();
  auto log = game.Of<Diligence>();
  log->quests.Remove(quest);
  // Has to be noted before TakeUp, which would otherwise take the same quest again and miss those
  // that wait for it.
  log->done.Add(quest->sid);
  Give(game, RewardsOf(*row));
  Raise::handleFinishQuest(game.Client(), quest->sid);
  Raise::handleRemoveQuest(game.Client(), quest->sid);
  TakeUp(game);
}

Verb finishQuest("finishQuest", [](Game& game, Words& words) {
  Ref<Quest> quest = FindQuest(game, words.Int());
  if (!quest) Refuse();
  Finish(game, quest);
});

// All that are done, of the kinds that a screen shows together.
Verb autoUpdateQuest("autoUpdateQuest", [](Game& game, Words& words) {
  enum Tab { Daily = 1, TrunkAndBranch = 2, Achievements = 3 };
  int tab = words.Int();
  auto tabOf = [](const Quest& quest) {
    int type = quests.Get(quest.sid)->quest_type_;
    return type == EQuestType_Daily ? Daily : type == EQuestType_Achievement ? Achievements : TrunkAndBranch;
  };
  // A copy, since Finish removes from the list and may add to it. Quests taken up on the way
  // aren't in the copy, so even if already reached they wait for the next call.
  for (Ref<Quest> quest : game.Of<Diligence>()->quests.Copy()) {
    if (quest->state == Reached && tabOf(*quest) == tab) Finish(game, quest);
  }
});

// The boxes that a day's activity points open.
Verb getActPointReward("getActPointReward", [](Game& game, Words& words) {
  int box = words.Int() - firstBox;
  auto player = game.Player();
  if (box < 0 || box >= std::ssize(player->treasure_box_) || player->treasure_box_[box]) Refuse();
  // The global values are numbered from 1, so box 1001 reads GV_ActPointValue1.
  if (player->act_point_ < getGlobalVar(Str("GV_ActPointValue", box + 1).CStr())) Refuse();
  player->treasure_box_[box] = 1;
  Rewards rewards = Draw(firstBox + box);
  Give(game, rewards);
  game.Tell();
  Raise::handleActPointReward(game.Client(), box, rewards.Count(), rewards);
});

During tell(Moment::Arrival, [](Game& game) {
  for (Ref<Quest> quest : game.Of<Diligence>()->quests) Tell(game, *quest);
  // Comes after the loop, as TakeUp tells the client of the quests it adds; the other order would
  // tell those twice.
  if (game.Player()->player_pro_id_) TakeUp(game);
});

During begin(Moment::NewPlayer, &TakeUp);

During newDay(Moment::NewDay, [](Game& game) {
  auto log = game.Of<Diligence>();
  // Takes a number because the done list holds only numbers. A quest whose row is gone doesn't
  // count as daily.
  auto isDaily = [](int sid) {
    Ref<QuestRow> row = quests.Get(sid);
    return row && row->quest_type_ == EQuestType_Daily;
  };
  log->done.RemoveAll(isDaily);
  // Unfinished daily quests go too, along with rewards not yet fetched. The copy allows removing
  // while walking.
  for (Ref<Quest> quest : log->quests.Copy()) {
    if (!isDaily(quest->sid)) continue;
    log->quests.Remove(quest);
    Raise::handleRemoveQuest(game.Client(), quest->sid);
  }
  game.Player()->treasure_box_.fill(0);
  // Gives minus the present points, which brings them to 0 by the same way as any other gain.
  Give(game, {ERewardType_ActPoint, 0, -static_cast<double>(game.Player()->act_point_)});
  // Last, because TakeUp skips quests that are still running or done.
  if (game.Player()->player_pro_id_) TakeUp(game);
});

}  // namespace

void Note(Game& game, Deed deed, int stage, int times) {
  Progress(game, deed, stage, [=](int count) { return count + times; });
}
// The height is kept even if no quest asks for it yet, for CountFromStart to find later. The stage
// passed on is 0, so quests bound to a stage aren't moved by this.
void Reach(Game& game, Deed deed, int height) {
  int& highest = game.Of<Diligence>()->heights[ToInt(deed)];
  highest = std::max(highest, height);
  Progress(game, deed, 0, [=](int count) { return std::max(count, height); });
}

Address getSQuestData(int quest_sid) {
  return quests.At(quest_sid);
}
const char* getQuestDesc(int, int quest_sid) {
  Ref<QuestRow> row = quests.Get(quest_sid);
  return row ? row->questDesc_.CStr() : nullptr;
}
int getQuestReward(int, int quest_sid, Slots<Address, 64> rewards) {
  Ref<QuestRow> row = quests.Get(quest_sid);
  int count = 0;
  // Empty places are skipped, so the client gets the rewards without gaps. At most 8 of its 64
  // slots are used.
  for (Address reward : row ? row->rewards : std::array<Address, 8>{}) {
    if (reward) rewards[count++] = reward;
  }
  return count;
}
