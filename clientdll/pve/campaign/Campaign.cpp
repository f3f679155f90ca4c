/*
 * Decides which stages can be fought, starts the fights, hands out what they give and remembers
 * the stars and chests. A command finds its stage through StageHere, which lets only those pass
 * that StateOf calls open. A fight then goes to stageFight, whose result comes back to be paid for
 * and rewarded, while a sweep pays and draws rewards at once without a battle. Both share the
 * helpers for coins, loot and pills, and both read the Progress record, where KeepStars holds one
 * entry for each stage won. Modes beside the campaign join in by registering a StageRules object
 * for their type.
 */
#include "clientdll/pve/campaign/Campaign.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CampaignResults.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/bonuses/Bonuses.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/campaign/Scenes.h"
#include "clientdll/pve/campaign/events/SceneEvents.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Items.h"
#include "clientdll/raise/Player.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/campaign/Campaign.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/campaign/Campaign.inc"

using namespace GameClient;

namespace {

constexpr int allStars = 3;
constexpr int sweepTicket = MOP_UP_VOUCHER;
// The largest number that fits the single byte in which the client gets its tries.
constexpr int manyLeft = 255;
constexpr double expForStamina = 5;
// For a hero: so much experience, and five times that.
constexpr int smallPill = LOWER_EXP_DAN, pill = MID_EXP_DAN;
constexpr double expOfPill = 100;
constexpr int manySweeps = 5;  // at once bring a pill more
// Three quarters of the experience for a team of six goes into pills; the remaining quarter goes
// to the heroes who fought.
constexpr double inPills = 0.75, heroesOfTeam = 6;

std::map<int, const StageRules*>& AllRules() {
  // Made at the first call, because rules register from their constructors, which may run before
  // the globals of this file are ready. It is never deleted, so it also outlasts them at the end.
  static auto* all = new std::map<int, const StageRules*>();
  return *all;
}
const StageRules* RulesOf(const StageRow& stage) {
  auto at = AllRules().find(stage.field_type_);
  // Null means that the type has no rules of its own, and several places treat such stages
  // differently.
  return at == AllRules().end() ? nullptr : at->second;
}

Ref<Won> WonAt(Game& game, int stage) {
  return game.Of<Progress>()->won.Find([=](const Ref<Won>& won) { return won->stage == stage; });
}
int StarsOf(Game& game, int stage) {
  Ref<Won> won = WonAt(game, stage);
  // Entries exist only for stages won, so 0 means not won yet.
  return won ? won->stars : 0;
}

Ref<StageRow> StageAt(int scene, int node) {
  return stages.GetAll().Find([=](const Ref<StageRow>& stage) {
    return stage->scene_data_id_ == scene && stage->scene_node_id_ == node;
  });
}

bool IsOfCampaign(const StageRow& stage) {
  return stage.field_type_ == ESceneType_Normal || stage.field_type_ == ESceneType_Hard;
}

// The one that has to be won first; beside the campaign there is none.
Ref<StageRow> Before(const StageRow& stage) {
  if (!IsOfCampaign(stage)) return nullptr;
  // Within a chapter it is the node before. The first node leads to the last one of the chapter
  // before, found through nodeIDMax_. The very first chapter has none before it, which ends the
  // chain that WinUpTo follows.
  if (stage.scene_node_id_ > 1) return StageAt(stage.scene_data_id_, stage.scene_node_id_ - 1);
  Ref<SSceneData> scene = scenes.Get(stage.scene_data_id_);
  Ref<SSceneData> last = scenes.Get(scene->previousID_);
  return last ? StageAt(last->scene_data_id_, last->nodeIDMax_) : nullptr;
}

int TriesLeft(Game& game, const StageRow& stage) {
  // A stage without a counter can be fought without limit.
  if (!stage.daily_count_id_) return manyLeft;
  // With 3 a day, 2 more bought or granted and 4 used, 1 is left. Never below 0, or a smaller
  // allowance could turn into a large number in the client's byte.
  return std::max(stage.daily_count_max_ + MoreTries(game, stage) - DailyCountOf(game, stage.daily_count_id_),
                  0);
}

int StaminaFor(const StageRow& stage) {
  // Both parts are taken together in Spend, after a win.
  return stage.start_play_point_ + stage.end_play_point_;
}

bool IsEliteOpen(Game& game) {
  Ref<SLimitSystemData> elite = systems.Get(+ELimitSystemType_FieldHard);
  // The level alone isn't enough: a certain stage has to be won as well, with any number of stars.
  return game.Player()->player_level_ >= elite->limit_level_ && StarsOf(game, elite->limit_field_sid_);
}

EFieldOpenState StateOf(Game& game, const StageRow& stage) {
  // The order of the checks decides which reason the client is told: closed comes before a lack of
  // level, then tries, then stamina. Whoever lacks both tries and stamina hears only of the tries.
  Ref<StageRow> before = Before(stage);
  if (before && !StarsOf(game, before->field_id_)) return EFieldOpenState_NotOpen;
  bool isElite = stage.field_type_ == ESceneType_Hard;
  // An elite stage also needs its normal counterpart, whose number is smaller by eliteApart.
  if (isElite && (!IsEliteOpen(game) || !StarsOf(game, stage.field_id_ - eliteApart)))
    return EFieldOpenState_NotOpen;
  if (auto* rules = RulesOf(stage); rules && !rules->isOpen(game, stage)) return EFieldOpenState_NotOpen;
  if (game.Player()->player_level_ < stage.need_level_) return EFieldOpenState_lackLevel;
  if (!TriesLeft(game, stage)) return EFieldOpenState_lackTime;
  if (Stamina(game) < StaminaFor(stage)) return EFieldOpenState_lackPoint;
  return EFieldOpenState_CanAttack;
}

// The next stages to win, normal and elite.
void TellProgress(Game& game) {
  auto player = game.Player();
  // Walks through the table in its order and stops at the first stage not won. Scene and node are
  // written before the check, so when everything is won they stay on the last stage of that type.
  auto next = [&](int type, int& scene, int& node) {
    for (Ref<StageRow> stage : stages.GetAll()) {
      if (stage->field_type_ != type) continue;
      scene = stage->scene_data_id_;
      node = stage->scene_node_id_;
      if (!StarsOf(game, stage->field_id_)) return;
    }
  };
  next(ESceneType_Normal, player->trank_scene_id_, player->trunk_node_id_);
  next(ESceneType_Hard, player->hard_scene_id_, player->hard_node_id_);
  game.Show();
  Raise::handleFieldProgress(game.Client(), player->trank_scene_id_, player->trunk_node_id_,
                             player->hard_scene_id_, player->hard_node_id_);
}

void KeepStars(Game& game, const StageRow& stage, int stars) {
  Ref<Won> won = WonAt(game, stage.field_id_);
  if (!won) {
    won = New<Won>();
    won->stage = stage.field_id_;
    game.Of<Progress>()->won.Add(won);
  }
  // A worse result never lowers the stars, and an equal one changes nothing.
  if (stars <= won->stars) return;
  // Only the difference is new: going from 1 star to 3 adds 2 to the score.
  int more = stars - std::exchange(won->stars, stars);
  // Other modes keep their stars here too, but these don't count for the player's score.
  if (!IsOfCampaign(stage)) return;
  game.Player()->player_field_score_ += more;
  game.Show();
  Raise::handlePlayerFieldScoreChange(game.Client(), game.Player()->player_field_score_);
}

// --- What winning gives.

Rewards Coins(Game& game, const StageRow& stage) {
  if (!stage.coin) return Rewards::New();
  return {RewardOf({ERewardType_Coin, 0, static_cast<double>(stage.coin) * TimesAsMuch(game, stage)})};
}

// What stands among the drops for the stage, else every second thing that it shows.
Rewards Loot(Game& game, const StageRow& stage) {
  auto loot = Draw(stage.field_id_);
  // The hints are a fallback for stages whose draw brought nothing; each item shown gets a throw
  // of its own, so there may be no loot at all.
  if (!loot.Count()) {
    for (int item : stage.reward_hint_) {
      if (item && RandomInt(0, 2)) loot.Add(RewardOf({ERewardType_Item, item, 1}));
    }
  }
  // Multiplied after the draw, so a day that gives double doubles what was drawn and doesn't draw
  // twice.
  for (auto reward : loot) reward->reward_count_ *= static_cast<float>(TimesAsMuch(game, stage));
  return loot;
}

// Most of what heroes can learn comes in pills: the player says who learns it.
Rewards Lessons(Game& game, const StageRow& stage) {
  constexpr int many = 10, ofPill = 5;
  // With 200 experience that is 200 * 0.75 * 6 / 100 = 9 small pills. At least one is given, even
  // where the experience rounds to none.
  int small = std::max(static_cast<int>(std::round(stage.exp * inPills * heroesOfTeam / expOfPill)), 1);
  small *= TimesAsMuch(game, stage);
  if (small < many) return {RewardOf({ERewardType_Item, smallPill, double(small)})};
  // From ten on, five small ones are changed into one bigger: 14 become 2 bigger and 4 small. The
  // value stays the same, as a bigger pill is worth five times as much.
  Rewards lessons = {RewardOf({ERewardType_Item, pill, double(small / ofPill)})};
  if (small % ofPill) lessons.Add(RewardOf({ERewardType_Item, smallPill, double(small % ofPill)}));
  return lessons;
}

void NoteDeeds(Game& game, const StageRow& stage, int times) {
  Note(game, Deed::Stage, stage.field_id_, times);
  // An elite stage counts twice over, as a stage and as an elite one, so quests for either move
  // on.
  if (stage.field_type_ == ESceneType_Hard) Note(game, Deed::EliteStage, stage.field_id_, times);
}

void Spend(Game& game, const StageRow& stage) {
  // A negative reward takes the stamina away. What was spent is noted as a positive number.
  Give(game, {ERewardType_PlayPoint, 0, -static_cast<double>(StaminaFor(stage))});
  Note(game, Deed::Stamina, 0, StaminaFor(stage));
  if (stage.daily_count_id_) AddDailyCount(game, stage.daily_count_id_, 1);
}

// A lost fight costs nothing.
const Contest stageFight("stage", [](Game& game, const BattleResult& result, Notes& notes) {
  Ref<StageRow> row = stages.Get(result.stage);
  // Leaves before Spend, so without stars neither stamina nor a try is used up.
  if (!row || !result.stars) return;
  const StageRow& stage = *row;
  Spend(game, stage);
  // Has to be asked before KeepStars, which adds the entry that makes the stage count as won.
  bool isFirst = !StarsOf(game, stage.field_id_);
  KeepStars(game, stage, result.stars);
  notes.Gain(Coins(game, stage));
  notes.Gain(Loot(game, stage));
  notes.Gain(Lessons(game, stage));
  // The player gets 5 for each point of stamina, so 30 for a stage that costs 6. The heroes share
  // in only the quarter that Lessons didn't turn into pills.
  notes.GainExp(StaminaFor(stage) * expForStamina, stage.exp * (1 - inPills), result.heroes);
  NoteDeeds(game, stage, 1);
  // Winning again doesn't move the next stage, so the client needs no news of the progress.
  if (!isFirst) return;
  TellProgress(game);
  Raise::handleStrikeGuide(game.Client(), 0, stage.scene_data_id_, stage.scene_node_id_);
});

// --- Commands.

Ref<StageRow> StageHere(Game& game, int node) {
  // The client names only the node; the chapter is the one in which the player stands. Without a
  // chapter, or with a stage that can't be attacked for any reason, the command is refused.
  auto scene = game.Of<CurrentScene>()->scene;
  Ref<StageRow> stage = scene ? StageAt(scene->scene_data_id_, node) : nullptr;
  if (!stage || StateOf(game, *stage) != EFieldOpenState_CanAttack) Refuse();
  return stage;
}

Verb requestNode("requestNode", [](Game& game, Words& words) {
  Ref<StageRow> stage = StageHere(game, words.Int());
  auto fighters = FightersOf(game, stage->army_formation_id_);
  if (fighters.empty()) Refuse("出陣する武将がいません");
  BattlePlan plan;
  plan.field = stages.At(stage->field_id_);
  plan.own = fighters;
  SetEnemies(plan, *stage);
  plan.mostRounds = scenes.Get(stage->scene_data_id_)->round_max_;
  // The three places are passed on as they stand in the row.
  plan.ordeal = {stage->ordeal[0], stage->ordeal[1], stage->ordeal[2]};
  // The story is told only until the stage is won for the first time.
  if (!StarsOf(game, stage->field_id_)) plan.story = StoryOf(game, stage->field_id_);
  plan.isOfStory = IsOfCampaign(*stage);
  // Nothing is paid here. The costs and rewards wait for the result in stageFight.
  stageFight.Begin(game, plan);
});

// What was won with all stars needs no more fights. Missing tickets are paid for. A mode with rules of its
// own has a sweep of its own, too.
Verb mopUpNode("mopUpNode", [](Game& game, Words& words) {
  Ref<StageRow> stage = StageHere(game, words.Int());
  int times = words.IntOr(1);
  // StageHere has only made sure of one fight, so tries and stamina are checked again for all of
  // them. The product is a double, so a huge number of times can't overflow.
  bool isAllowed = times > 0 && times <= TriesLeft(game, *stage) &&
                   Stamina(game) >= static_cast<double>(StaminaFor(*stage)) * times;
  if (!isAllowed || RulesOf(*stage) || StarsOf(game, stage->field_id_) < allStars) Refuse();
  int tickets = std::min(static_cast<int>(Owned(game, ERewardType_Item, sweepTicket)), times);
  // Ten sweeps with 7 tickets pay money for 3. The product is rounded up, so a fraction costs a
  // whole unit.
  double missing =
      getGlobalVar("GV_MopUpItemCostMoneyFactor") * getGlobalVar("GV_MopUpItemCostMoney") * (times - tickets);
  // Charged before the first sweep, so that nothing is handed out ahead of the payment.
  Charge(game, {{ECostType_Item, sweepTicket, static_cast<double>(tickets)},
                {ECostType_Money, 0, std::ceil(missing)}});
  for (int i = 0; i < times; ++i) {
    // Each sweep uses its own stamina and try and has its own list of gains, whereas the deeds are
    // noted once below with the number of times.
    Spend(game, *stage);
    Sweep(game, *stage, StaminaFor(*stage) * expForStamina);
  }
  Notes notes(game);
  // The division drops the rest: 5 sweeps bring one pill and 12 bring two, before TimesAsMuch
  // multiplies them.
  if (times >= manySweeps)
    notes.Gain({RewardOf(
        {ERewardType_Item, smallPill, static_cast<double>(times / manySweeps) * TimesAsMuch(game, *stage)})});
  NoteDeeds(game, *stage, times);
  Note(game, Deed::Sweep, stage->field_id_, times);
  if (!notes.AreEmpty()) notes.Tell(allStars, Notes::ForSweeping);
  MeetWhileSweeping(game, times);
  Raise::handleMopUpNodeEnd(game.Client(), 0);
});

Verb resetDailyCounter("resetDailyCounter", [](Game& game, Words& words) {
  Ref<StageRow> stage = stages.Get(words.Int());
  if (!stage || !stage->daily_count_id_) Refuse();
  // Refused before anything is bought, as long as no try has been used.
  if (!DailyCountOf(game, stage->daily_count_id_)) Refuse("挑戦回数はすべて残っています");
  Buy(game, EBuyCurrencyType_DungeonTime, stage->field_id_);
  // Adding the negative of the count brings it to 0. Tries gained through MoreTries are a separate
  // part of the sum in TriesLeft and aren't touched.
  AddDailyCount(game, stage->daily_count_id_, -DailyCountOf(game, stage->daily_count_id_));
  Raise::handleResetDailyCounter(game.Client());
});

// --- Chests: one of each chapter for all its stars, and one of some stages.

bool HasAllStars(Game& game, int scene) {
  for (Ref<StageRow> stage : stages.GetAll()) {
    // Only primary stages are needed; the others in the chapter can't hold its chest back.
    bool isHere = stage->scene_data_id_ == scene && stage->is_primary_;
    if (isHere && StarsOf(game, stage->field_id_) < allStars) return false;
  }
  return true;
}

StageChest::State ChestOf(Game& game, const StageRow& stage) {
  Ref<Won> won = WonAt(game, stage.field_id_);
  // Closed covers three cases: not won, no chest on this stage, or a stage outside the campaign.
  // One star is enough, unlike for the chest of a chapter.
  return !won || !stage.chest[0] || !IsOfCampaign(stage) ? StageChest::Closed
         : won->chest                                    ? StageChest::Taken
                                                         : StageChest::Waits;
}

// What is in it, once; nothing when it can't be opened.
Rewards Open(Game& game, const Ref<SSceneData>& scene) {
  auto opened = game.Of<Progress>()->chests;
  // An empty list serves as the refusal, so autoGetFieldReward can try every chapter and gather
  // whatever comes.
  if (opened.Contains(scene->scene_data_id_) || !HasAllStars(game, scene->scene_data_id_))
    return Rewards::New();
  // Opening marks the chest at once but gives nothing itself, so the caller has to hand out what
  // is returned.
  opened.Add(scene->scene_data_id_);
  return scene->getChestReward();
}
Rewards Open(Game& game, const Ref<StageRow>& stage) {
  if (ChestOf(game, *stage) != StageChest::Waits) return Rewards::New();
  WonAt(game, stage->field_id_)->chest = true;
  return CopyUntilNull<PlayerReward>(stage->chest);
}

// Chapters and stages have different numbers.
Verb getSceneChest("getSceneChest", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<SSceneData> scene = scenes.Get(id);
  Ref<StageRow> stage = stages.Get(id);
  // The number is looked up among the chapters first and only then among the stages.
  Rewards rewards = scene ? Open(game, scene) : stage ? Open(game, stage) : Rewards::New();
  if (!rewards.Count()) Refuse();
  Give(game, rewards);
  Raise::handleGetSceneChestReward(game.Client(), rewards.Count(), rewards);
});

Verb autoGetFieldReward("autoGetFieldReward", [](Game& game, Words& words) {
  int type = words.Int();
  Rewards rewards = Rewards::New();
  for (Ref<SSceneData> scene : scenes.GetAll()) {
    // Every chest is tried, and those closed or already taken add nothing. The command is refused
    // only when all of them together were empty.
    if (scene->scene_type_ == type) rewards.AddRange(Open(game, scene));
  }
  for (Ref<StageRow> stage : stages.GetAll()) {
    if (stage->field_type_ == type) rewards.AddRange(Open(game, stage));
  }
  rewards = Gathered(rewards);
  if (!rewards.Count()) Refuse();
  Give(game, rewards);
  Raise::handleAutoGetFightReward(game.Client(), rewards.Count(), rewards);
});

During tell(Moment::Arrival, &TellProgress);

During newDay(Moment::NewDay, [](Game& game) {
  // Added to the tickets still left, as many as the player's privilege allows.
  Give(game, {ERewardType_Item, sweepTicket, Privilege(game, EVipFuncType_MopTicNum)});
});

}  // namespace

void WinUpTo(Game& game, int scene, int node) {
  Ref<StageRow> last = StageAt(scene, node);
  if (!last) Refuse();
  // Goes backwards through Before to the first stage. Stars already won are kept, but the deeds
  // are noted for every stage on the way, even one won earlier.
  for (Ref<StageRow> stage = last; stage; stage = Before(*stage)) {
    KeepStars(game, *stage, allStars);
    NoteDeeds(game, *stage, 1);
  }
  if (last->field_type_ == ESceneType_Hard) {
    // An elite stage needs its normal counterpart, so that one and all before it are won, too.
    // TellProgress is left to this second call, so the client hears of it once at the end.
    Ref<StageRow> normal = stages.Get(last->field_id_ - eliteApart);
    return WinUpTo(game, normal->scene_data_id_, normal->scene_node_id_);
  }
  TellProgress(game);
}

StageRules::StageRules(ESceneType type, IsOpen isOpen) : isOpen(isOpen) {
  // The map keeps only the address, so the object has to live as long as the program uses the
  // stages. A second one for the same type would take the place of the first.
  AllRules()[type] = this;
}

// Gives what one win gives but takes no stamina, tries or tickets; that is the caller's part. The
// player's experience comes from the caller, while the heroes get theirs only as pills.
void Sweep(Game& game, const StageRow& stage, double exp) {
  Notes notes(game);
  Give(game, Coins(game, stage));  // not listed: the client tells them by what the player has
  notes.Gain(Loot(game, stage));
  notes.Gain(Lessons(game, stage));
  notes.GainExp(exp, 0, List<int>::New());
  notes.Tell(allStars, Notes::Swept);
}

int StagesWon(Game& game) {
  // Counts every mode that keeps stars here, not just the campaign; the random events go by this
  // number.
  return game.Of<Progress>()->won.Count();
}
int CampaignStagesWon(Game& game) {
  auto isOfCampaign = [](const Ref<Won>& won) {
    Ref<StageRow> stage = stages.Get(won->stage);
    // An entry whose stage is no longer in the table isn't counted.
    return stage && IsOfCampaign(*stage);
  };
  return game.Of<Progress>()->won.FindAll(isOfCampaign).Count();
}

// --- What the client asks.

void getUserFieldData(int local_client_id, int field_sid, std::uint8_t& field_score,
                      std::uint8_t& daily_count, int& open_flag, int& chest_flag) {
  LookAt(field_sid);
  // These values stay when the stage is unknown: no stars, no tries, the error state and a closed
  // chest.
  field_score = daily_count = 0;
  open_flag = EFieldOpenState_Error;
  chest_flag = StageChest::Closed;
  Ask(local_client_id, [&](Game& game) {
    Ref<StageRow> stage = stages.Get(field_sid);
    if (!stage) return;
    // Stages with rules of their own report 0 stars here, even when won.
    if (!RulesOf(*stage)) field_score = static_cast<std::uint8_t>(StarsOf(game, field_sid));
    daily_count = static_cast<std::uint8_t>(TriesLeft(game, *stage));
    open_flag = StateOf(game, *stage);
    chest_flag = ChestOf(game, *stage);
  });
}
void getUserFieldInfo(int local_client_id, int field_sid, std::uint8_t& field_score,
                      std::uint8_t& daily_count) {
  // The two flags are needed only for the call and are thrown away.
  int open_flag = 0, chest_flag = 0;
  getUserFieldData(local_client_id, field_sid, field_score, daily_count, open_flag, chest_flag);
}
int checkNodeField(int local_client_id, int scene_id, int node_id) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<StageRow> stage = StageAt(scene_id, node_id);
    return stage ? StateOf(game, *stage) : EFieldOpenState_Error;
  });
}
int fightFieldPassed(int client_id, int field_id) {
  return Ask(client_id, [=](Game& game) { return StarsOf(game, field_id) > 0 ? 1 : 0; });
}
int isPassTheFieldNode(int local_client_id, int field_sid) {
  return fightFieldPassed(local_client_id, field_sid);
}
// All stars that were ever won; those of the player's own record can be spent.
int getFieldHistoryScore(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    int stars = 0;
    for (const Ref<Won>& won : game.Of<Progress>()->won) {
      Ref<StageRow> stage = stages.Get(won->stage);
      // Added up from the entries, so spending stars from the player's score doesn't lower it.
      if (stage && IsOfCampaign(*stage)) stars += won->stars;
    }
    return stars;
  });
}
int getSceneChestState(int local_client_id, int scene_data_id) {
  return Ask(local_client_id,
             [=](Game& game) { return game.Of<Progress>()->chests.Contains(scene_data_id) ? 1 : 0; });
}
int getFightFieldDropItems(int, int field_sid, int& size, Slots<int, 20> types, Slots<int, 20> ids) {
  size = 0;
  // Shows the same two sources as Loot, in the same order: the drops of the stage, or its hints
  // when there are none.
  for (auto reward : DropsOf(field_sid)) {
    types[size] = reward->reward_type_;
    ids[size++] = reward->reward_id_;
  }
  Ref<StageRow> stage = stages.Get(field_sid);
  // The hints are used only while the list is empty, so the two sources never mix.
  if (stage && !size) {
    for (int item : stage->reward_hint_) {
      if (!item) continue;
      types[size] = ERewardType_Item;
      ids[size++] = item;
    }
  }
  return size;
}
