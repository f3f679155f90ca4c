// The expedition: fifteen battles in a row, each against a player of one's choice, an easy, a normal or a
// hard one. Wounds stay, the rivals' too. On the way lie chests, and stars buy skills that help for the whole
// run.
#include "clientdll/pve/expedition/Expedition.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/PveRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/bonuses/Bonuses.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Items.h"
#include "clientdll/social/players/Profile.h"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/expedition/Expedition.inc"

using namespace GameClient;
using namespace ExpeditionResult;
using namespace Expedition;

namespace {

// Runs a chain of battles and what lies between them, driven by verbs from the client. A rival is
// selected, the fight is planned, and its result books wounds, rewards and stars before Advance
// moves on to the next node. There `find` in ExpeditionRun steps from free box to paid box to
// skills to nothing; TellWhatIsNext turns it into the matching event, and a rival can be chosen
// once it has come to nothing. Begin starts a run over, while ExpeditionFame outlives it with the
// best results. The exported functions at the end read this same state for the client.
constexpr int stage = 40101;
// The index of a rival is also the difficulty: it raises the rival's strength and picks the entry
// in the table of three star values in `pass`. More rivals would need more entries there.
constexpr int rivalsToChoose = 3;
constexpr double easiest = 0.26, harder = 0.1, harderEachNode = 0.01;  // shares of par
constexpr int levelsApart = 3;

Table<ExpeditionNode> nodes("expedition-nodes", {"node"}, {RecordsIn<PlayerReward>("rewards")});
Table<ExpeditionSkill> expeditionSkills("expedition-skills", {"id"});
Table<ExpeditionStarReward> starRewards("expedition-stars", {"id"}, {RecordsIn<PlayerReward>("rewards")});
ItemSource source([](ItemSource::Systems& systemsOf) {
  for (const Ref<ExpeditionStarReward>& row : starRewards.GetAll())
    systemsOf.Add(ELimitSystemType_Expedition, CopyUntilNull<PlayerReward>(row->rewards));
});

// Stars won and stars spent are counted apart, so that buying skills doesn't lower the total that
// WinStars compares with the record.
int StarsLeft(Game& game) {
  auto run = game.Of<ExpeditionRun>();
  return run->stars - run->spent;
}

// --- Rivals: players of about the same level, as strong as the battle wants them.

std::vector<Fighter> FightersOfRival(Game& game, int index) {
  auto run = game.Of<ExpeditionRun>();
  // An index of -1 is expected here: it comes from a missing choice or from an id that isn't among
  // the rivals, and gives no fighters.
  Ref<Person> person = index >= 0 && index < run->rivals.Count() ? PersonOf(run->rivals[index]) : nullptr;
  if (!person) return {};
  auto fighters = FightersOf(game, *person);
  // The easy rival of node 1 gets 0.26 + 0 + 0.01 = 0.27 of par, the hard one of node 15 gets 0.26
  // + 0.2 + 0.15 = 0.61.
  double share = easiest + harder * index + harderEachNode * NodeOf(game);
  // Par is that of the player's level now, not of the rival's, so a rival grows with a player who
  // gains a level during the run.
  for (Fighter& fighter : fighters) SetPower(fighter, share * ParAt(game.Player()->player_level_)->power);
  return fighters;
}

void MeetRivals(Game& game) {
  auto run = game.Of<ExpeditionRun>();
  auto around = People().FindAll([&](const Ref<Person>& person) {
    return std::abs(LevelOf(game, *person) - game.Player()->player_level_) <= levelsApart;
  });
  run->rivals.Clear();
  // Drawn without putting back, so nobody is met twice. With fewer than three people near the
  // player's level the list stays shorter, even empty.
  while (run->rivals.Count() < rivalsToChoose && around.Count()) {
    int index = RandomInt(0, around.Count());
    run->rivals.Add(around[index]->id);
    around.RemoveAt(index);
  }
  // The wounds are kept by hero and not by rival. They belong to the one who was chosen, so choice
  // and wounds have to go together with the old rivals.
  run->chosen = -1;
  run->rivalWounds.Clear();
}

// The index must be one of the current rivals; the callers check that.
SExpeditionInfo Describe(Game& game, int index) {
  auto run = game.Of<ExpeditionRun>();
  SExpeditionInfo info;
  Ref<Person> person = PersonOf(run->rivals[index]);
  // The profile fills in the shared fields first, and the lines below then put the expedition's
  // own values over them.
  Describe(ProfileOf(game, *person), SExpeditionInfo::StaticType(), &info);
  info.scene_node_id_ = NodeOf(game);
  info.display_card_sid_ = leaderBegin + person->profession;
  info.playerName_ = Str(person->name, "の守備隊");  // the pass is held by a part of those whom one knows
  // Counts only those who still stand, so the shown power falls after a battle that wounded the
  // rival but didn't beat him.
  info.fight_ability_ = PowerOf(StillStanding(FightersOfRival(game, index), run->rivalWounds));
  return info;
}

void TellNode(Game& game) {
  auto player = game.Player();
  game.Tell();
  Raise::handleExpedtionNode(game.Client(), player->expedition_node_id_, player->expedition_pass_times_);
}

// Starts over at node 1. Fame, the number of passes and the counters of resets are left as they
// are.
void Begin(Game& game) {
  auto run = game.Of<ExpeditionRun>();
  for (auto list : {run->wounds, run->rivalWounds}) list.Clear();
  run->skills.Clear();
  // A `sweepTo` of 0 is what the rest of the code takes for "no sweep is going on".
  run->stars = run->spent = run->sweepFrom = run->sweepTo = run->sweepSkills = 0;
  // Nothing lies before the first battle. With another value TellWhatIsNext would look up a node
  // 0.
  run->find = Nothing;
  NodeOf(game) = 1;
  MeetRivals(game);
}

}  // namespace

// --- The way, which sweeps take as well.

namespace Expedition {

int LastNode() {
  return scenes.Get(scene)->nodeIDMax_;
}
// The battle to be fought next, so the one just won is this minus 1. Behind the last battle it
// stands at LastNode() + 1. It is a reference because Begin writes through it.
int& NodeOf(Game& game) {
  return game.Player()->expedition_node_id_;
}

void Offer(Game& game) {
  // Skills with a property are those that raise a figure for the whole run. The table needs at
  // least offeredSkills - 2 of them, since the loop below draws until it has that many.
  auto all = expeditionSkills.GetAll().FindAll([](auto& skill) { return skill->property != 0; });
  auto offer = game.Of<ExpeditionRun>()->offer;
  offer.Clear();
  while (offer.Count() < offeredSkills - 2) {
    int index = RandomInt(0, all.Count());
    offer.Add(all[index]->id);
    all.RemoveAt(index);
  }
  // These two come last in each offer. The place matters: Take uses it to find the price among the
  // node's costs.
  offer.Add(healingSkill);
  offer.Add(revivingSkill);
}

// Goes to node `to`, which may be one behind the last. Rivals and offer are renewed before
// TellNode, so that a client which asks on hearing of the node finds the new ones.
void Advance(Game& game, int to) {
  auto player = game.Player();
  player->expedition_node_id_ = to;
  // The furthest node stops at the last one. With 15 nodes and `to` = 16 it stays 15, while the
  // node itself becomes 16 and a pass is counted.
  player->last_expedion_node_ = std::max(player->last_expedion_node_, std::min(to, LastNode()));
  if (to > LastNode()) ++player->expedition_pass_times_;
  auto run = game.Of<ExpeditionRun>();
  run->paidBoxes.Clear();
  run->find = FreeBox;
  MeetRivals(game);
  Offer(game);
  TellNode(game);
}

// Books the stars of a battle three ways: the best for this node, the run's total, and the best
// total of a run. Nodes count from 1, so `node` must be at least 1. If two nodes are known and the
// fourth is won, two zeros are added and the stars go to index 3.
void WinStars(Game& game, int node, int stars) {
  auto fame = game.Of<ExpeditionFame>();
  auto run = game.Of<ExpeditionRun>();
  while (fame->starsOf.Count() < node) fame->starsOf.Add(0);
  fame->starsOf[node - 1] = std::max(fame->starsOf[node - 1], stars);
  run->stars += stars;
  fame->mostStars = std::max(fame->mostStars, run->stars);
}

Rewards RewardsOf(Game& game, int node) {
  double times = TimesAsMuch(game, *stages.Get(stage));
  // The privilege adds one to the factor instead of doubling it: 2 becomes 3.
  if (Privilege(game, EVipFuncType_ExtraExpReward) > 0) ++times;
  auto rewards = CopyUntilNull<PlayerReward>(nodes.Get(node)->rewards);
  // The counts are multiplied in place, which is why this works on copies; the table's own rows
  // would grow with each battle.
  for (auto reward : rewards) reward->reward_count_ *= static_cast<float>(times);
  return rewards;
}

// Draws the free boxes of the nodes from `from` up to but not including `to`. One node is thus
// passed as (node, node + 1), and nodes without a box add nothing.
void GiveFreeBoxes(Game& game, int from, int to, Given kind) {
  auto rewards = Rewards::New();
  for (int node = from; node < to; ++node) {
    if (int box = nodes.Get(node)->free_box) rewards.AddRange(Draw(box));
  }
  // The player is given the single draws; what is gathered afterwards is for showing.
  Give(game, rewards);
  rewards = Gathered(rewards);
  Raise::handleExpReward(game.Client(), kind, rewards.Count(), rewards);
}

bool HasFreeBox(int node) {
  return nodes.Get(node)->free_box;
}
// The global variable turns paid boxes off everywhere at once, and TimesLeft then gives 0.
bool HasPaidBox(int node) {
  return nodes.Get(node)->paid_box && getGlobalVar("GV_ExpeditionPayBoxEnable") != 0;
}
int TimesLeft(Game& game, int node) {
  // The list holds a node once for each time its box was opened. With 3 times allowed and node 4
  // in it twice, one is left.
  int opened = game.Of<ExpeditionRun>()->paidBoxes.FindAll([=](int one) { return one == node; }).Count();
  return HasPaidBox(node) ? nodes.Get(node)->times - opened : 0;
}
// A first cost of 0 marks a node that offers no skills.
bool HasSkills(int node) {
  return nodes.Get(node)->costs[0];
}
// Gives `to` itself when no node in the range has it, so the result has to be compared with `to`
// before it is used as a node.
int FirstWith(bool (*has)(int node), int from, int to) {
  while (from < to && !has(from)) ++from;
  return from;
}

// Raises one event a call and falls through the steps that have nothing to offer. Paid box and
// skills stay the answer until the player leaves them or no opening is left, so asking again is
// harmless; the free box is given at the first call.
void TellWhatIsNext(Game& game) {
  auto run = game.Of<ExpeditionRun>();
  int node = NodeOf(game), won = node - 1;
  if (run->find == FreeBox) {
    // Moved on before the box is given, so that a second call can't give it again.
    run->find = PaidBox;
    if (HasFreeBox(won)) return GiveFreeBoxes(game, won, node, OfFreeBox);
  }
  if (run->find == PaidBox) {
    if (TimesLeft(game, won) > 0) return Raise::handleExpRefresh(game.Client(), PaidBoxFound);
    run->find = Skills;
  }
  if (run->find == Skills) {
    // Take leaves a 0 in the place of a bought skill, which is how a half-used offer is
    // recognised.
    if (run->offer.Contains(0)) Offer(game);  // the player had gone in the middle of it
    if (HasSkills(won)) return Raise::handleExpRefresh(game.Client(), SkillsFound);
    run->find = Nothing;
  }
  // After a lost battle the choice still stands, so the client goes on to that rival and isn't
  // asked to choose again.
  if (node > LastNode() || run->chosen >= 0) return Raise::handleFinishCreateExpedition(game.Client());
  Raise::handleExpeditionSelectInfo(game.Client());
}

}  // namespace Expedition

namespace {

// --- Battles.

Verb selectRival("selectExpIndex", [](Game& game, Words& words) {
  auto run = game.Of<ExpeditionRun>();
  int index = words.Int();
  // Boxes and skills have to be dealt with first, and a choice stands until new rivals are met.
  bool isFree = run->chosen < 0 && run->find == Nothing && NodeOf(game) <= LastNode();
  if (!isFree || index < 0 || index >= run->rivals.Count()) Refuse();
  run->chosen = index;
  Raise::handleFinishCreateExpedition(game.Client());
});

// Asked for when the client finds no rival: there is none behind the last pass.
Verb findRivals("rerandExpeditionNode", [](Game& game, Words&) {
  if (NodeOf(game) > LastNode()) return;
  MeetRivals(game);
  TellWhatIsNext(game);
});

// Wounds stay, however it ends.
const Contest pass("pass", [](Game& game, const BattleResult& result, Notes& notes) {
  // In the order of the rivals' indices: 0 is easy, 1 normal, 2 hard.
  constexpr const char* stars[] = {"GV_Expedition_star_easy", "GV_Expedition_star_normal",
                                   "GV_Expedition_star_hard"};
  auto run = game.Of<ExpeditionRun>();
  for (const Ref<Wound>& wound : result.wounds) SetHealth(run->wounds, wound->hero, wound->health);
  for (const Ref<Wound>& wound : result.rivalWounds) SetHealth(run->rivalWounds, wound->hero, wound->health);
  // Without stars the battle is lost. Node, choice and the rival's wounds stay, so the next try
  // meets the same rival as weak as he was left.
  if (!result.stars) return;
  int node = NodeOf(game);
  // Rewards and stars must be worked out before Advance, which changes the node and sets the
  // choice back to -1.
  notes.Gain(RewardsOf(game, node));
  // The difficulty decides how many stars are won; the battle's own stars merely say that it was
  // won.
  notes.worth = static_cast<int>(getGlobalVar(stars[run->chosen]));
  WinStars(game, node, notes.worth);
  Advance(game, node + 1);
  Note(game, Deed::Expedition);
});

Verb fight("requestExpedition", [](Game& game, Words&) {
  auto run = game.Of<ExpeditionRun>();
  if (run->chosen < 0) Refuse();
  BattlePlan plan;
  plan.field = stages.At(stage);
  plan.own = StillStanding(FightersOf(game, EArmyForm_Expedition), run->wounds);
  plan.enemies = StillStanding(FightersOfRival(game, run->chosen), run->rivalWounds);
  plan.rival = run->rivals[run->chosen];
  // Heroes below the required level are left out even when they are in the army.
  std::erase_if(plan.own, [](const Fighter& fighter) {
    return fighter.level < getGlobalVar("GV_ExpeditionFightLevel");
  });
  if (plan.own.empty()) Refuse("出陣する武将がいません");
  for (int id : run->skills) {
    Ref<ExpeditionSkill> skill = expeditionSkills.Get(id);
    // Skills multiply, so two of 10 percent on one property give 1.1 * 1.1 = 1.21. One that was
    // bought twice is in the list twice and counts twice.
    for (Fighter& fighter : plan.own) fighter.figures[skill->property] *= 1 + skill->percent / 100.0;
  }
  plan.mostRounds = scenes.Get(scene)->round_max_;
  pass.Begin(game, plan);
});

// What an item gives back counts as soon as there is a reset to give back.
void GiveBackResets(Game& game) {
  // Turns credit from items into resets not yet used. With 2 given and 1 used, used falls to 0 and
  // 1 credit waits for the next reset. The test of `used` also keeps the unsigned byte from
  // wrapping round to 255.
  int& given = game.Of<ExpeditionRun>()->resetsToGive;
  std::uint8_t& used = game.Player()->expedition_reset_times_;
  for (; given && used; --given) --used;
}

Verb reset("resetExpedition", [](Game& game, Words&) {
  auto player = game.Player();
  if (player->expedition_reset_times_ >= getGlobalVar("GV_ExpeditionTimes")) Refuse();
  // Counted first and given back after, so waiting credit pays for this very reset: used goes from
  // 0 to 1 and back to 0.
  ++player->expedition_reset_times_;
  GiveBackResets(game);
  Begin(game);
  TellNode(game);
  Raise::handleResetExpedition(game.Client());
  TellWhatIsNext(game);
});

// Its first parameter says what it resets, the second how often a day.
Use resetItem(EItemEffect_ResetScene, [](Game& game, const SItemData& item, int count, Words&) {
  auto run = game.Of<ExpeditionRun>();
  if (item.item_effect_param1_ != itemResetsIt) Refuse();
  // Refused as a whole when it goes over the limit: with 2 a day and 1 already given, a count of 2
  // makes 3 and none is used.
  if (run->resetsGiven + count > item.item_effect_param2_) Refuse("今日はもう使えません");
  // Two counters, because this one measures the day's use of items and starts again each day,
  // while the credit lasts until a reset takes it up.
  run->resetsGiven += count;
  run->resetsToGive += count;
  GiveBackResets(game);
  game.Tell();
});

// --- Skills, bought with stars.

// The node whose skills are offered now; 0 for none.
int OfferedAt(Game& game) {
  auto run = game.Of<ExpeditionRun>();
  if (run->find != Skills) return 0;
  // During a sweep the skills are those of the node where the sweep stands, otherwise those behind
  // the battle just won.
  int node = run->sweepTo ? run->sweepSkills : NodeOf(game) - 1;
  // Node 0 lies before the first battle, and a node that isn't won yet offers nothing.
  return node && node < NodeOf(game) && HasSkills(node) ? node : 0;
}

// Pays for it and takes it out of the offer; false when that can't be.
bool Take(Game& game, int node, int skill) {
  auto run = game.Of<ExpeditionRun>();
  int index = run->offer.IndexOf(skill);
  // The node comes from the client and decides the price, so it has to be the one that is offered
  // now.
  if (index < 0 || node != OfferedAt(game)) return false;
  int cost = nodes.Get(node)->costs[index];
  if (cost > StarsLeft(game)) return false;
  run->spent += cost;
  // The place is emptied, not removed: the other skills would otherwise move up and be sold at
  // each other's prices.
  run->offer[index] = 0;
  return true;
}

// Skills without a property, such as healing, are turned away here. Take comes last in the
// condition because it is the part that pays.
Verb buySkill("buyExpSkill", [](Game& game, Words& words) {
  int node = words.Int(), id = words.Int();
  Ref<ExpeditionSkill> skill = expeditionSkills.Get(id);
  bool isBought = skill && skill->property && Take(game, node, id);
  if (isBought) game.Of<ExpeditionRun>()->skills.Add(id);
  Raise::handleExpRefresh(game.Client(), isBought ? SkillBought : SkillRefused);
});

// One hero is healed or comes back.
Verb helpHero("addExpeditionHp", [](Game& game, Words& words) {
  int node = words.Int(), skill = words.Int(), sid = getOriginCardSid(words.Int());
  Ref<Hero> hero = HeroOf(game, sid);
  auto wounds = game.Of<ExpeditionRun>()->wounds;
  double health = HealthOf(wounds, hero->sid);
  // Health is a share from 0 to 1. Healing is for those who are wounded but stand, reviving for
  // the fallen; another skill is of no use here.
  bool isOfUse = skill == healingSkill ? health > 0 && health < 1 : skill == revivingSkill && health <= 0;
  // The use is tested before Take, so no stars are spent on a hero whom the skill wouldn't help.
  if (!isOfUse || !Take(game, node, skill)) return Raise::handleExpRefresh(game.Client(), SkillRefused);
  SetHealth(wounds, hero->sid, 1);
  Raise::handleExpeditionAddHpEnd(game.Client(), hero->sid);
  Raise::handleExpRefresh(game.Client(), SkillBought);
});

// Changes the step without telling the client. During a sweep it does nothing.
Verb leaveSkills("cancleSkillSel", [](Game& game, Words&) {
  auto run = game.Of<ExpeditionRun>();
  if (run->find == Skills && !run->sweepTo) run->find = Nothing;
});

// Unlike the skill, this needs no offer and costs an item in place of stars, but it ends with the
// last battle.
Verb revive("expeditionRevive", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, getOriginCardSid(words.Int()));
  auto wounds = game.Of<ExpeditionRun>()->wounds;
  if (HealthOf(wounds, hero->sid) > 0 || NodeOf(game) > LastNode()) Refuse();
  Charge(game, {{ECostType_Item, static_cast<int>(getGlobalVar("GV_Expedition_ReviveItemID")),
                 getGlobalVar("GV_Expedition_ReviveItemCost")}});
  SetHealth(wounds, hero->sid, 1);
  Raise::handleExpeditionReviveCard(game.Client(), hero->sid);
});

// --- Boxes that cost diamonds: one behind a battle, or all that a sweep came by.

void OpenBoxes(Game& game, int from, int to, int times, Given kind) {
  // Draws everything into local lists and checks as it goes, so that a refusal at a later node
  // leaves no box opened or paid for.
  auto run = game.Of<ExpeditionRun>();
  double price = 0;
  auto rewards = Rewards::New();
  auto opened = List<int>::New();
  for (int node = from; node < to; ++node) {
    if (!HasPaidBox(node)) continue;
    auto row = nodes.Get(node);
    // The count is meant for each box, not for them all together. One box with fewer openings left
    // refuses the whole request.
    if (times < 1 || times > TimesLeft(game, node)) Refuse();
    // Prices of 10 and 20 opened twice each make 20 + 40 = 60. The cast comes before the product,
    // so it can't overflow as an integer.
    price += static_cast<double>(row->price) * times;
    for (int i = 0; i < times; ++i) {
      rewards.AddRange(Draw(row->paid_box));
      opened.Add(node);
    }
  }
  // No rewards means that no box lay in the range. That also covers a bad count, which the loop
  // doesn't see when there are no boxes.
  if (run->find != PaidBox || !rewards.Count()) Refuse();
  Charge(game, {{ECostType_Money, 0, price}});
  // One entry for each opening, as TimesLeft counts them.
  run->paidBoxes.AddRange(opened);
  Give(game, rewards);
  rewards = Gathered(rewards);
  Raise::handleExpReward(game.Client(), kind, rewards.Count(), rewards);
}

Verb openBox("openExpBox", [](Game& game, Words& words) {
  auto run = game.Of<ExpeditionRun>();
  int node = words.Int();
  // In a sweep each node that was swept may be picked, otherwise just the one behind the last
  // battle.
  bool isThere = run->sweepTo ? node >= run->sweepFrom && node < run->sweepTo : node == NodeOf(game) - 1;
  if (!isThere) Refuse();
  OpenBoxes(game, node, node + 1, 1, OfPaidBox);
});

Verb openBoxes("openExpBoxs", [](Game& game, Words& words) {
  auto run = game.Of<ExpeditionRun>();
  // Without a sweep both ends are 0, so the range is empty and the request is refused.
  OpenBoxes(game, run->sweepFrom, run->sweepTo, words.Int(), OfPaidBoxes);
});

Verb leaveBox("cancleExpBox", [](Game& game, Words&) {
  auto run = game.Of<ExpeditionRun>();
  // The skills come next, but the client hears of them when TellWhatIsNext runs again.
  if (run->find == PaidBox && !run->sweepTo) run->find = Skills;
});

// --- Rewards for stars, and for many passes.

bool CanTake(Game& game, const ExpeditionStarReward& row) {
  auto fame = game.Of<ExpeditionFame>();
  // Goes by the best run so far, so a reset doesn't take away a reward that was earned but not yet
  // fetched.
  return fame->mostStars >= row.stars && !fame->rewarded.Contains(row.id);
}
void TakeRewards(Game& game, const List<Ref<ExpeditionStarReward>>& rows) {
  // Covers an unknown id, too few stars and a reward already taken, since the callers filter those
  // out.
  if (!rows.Count()) Refuse();
  std::vector<int> ids;
  for (const auto& row : rows) {
    Give(game, CopyUntilNull<PlayerReward>(row->rewards));
    game.Of<ExpeditionFame>()->rewarded.Add(row->id);
    ids.push_back(row->id);
  }
  Raise::handleExpeditionStarReward(game.Client(), 1, static_cast<int>(ids.size()), ids);
}

// Filters down to one row or none, so that it shares its checks with the verb that takes them all.
Verb getStarReward("getExpStarReward", [](Game& game, Words& words) {
  int id = words.Int();
  TakeRewards(game,
              starRewards.GetAll().FindAll([&](auto& row) { return row->id == id && CanTake(game, *row); }));
});
Verb getAllStarRewards("getExpAllStarReward", [](Game& game, Words&) {
  TakeRewards(game, starRewards.GetAll().FindAll([&](auto& row) { return CanTake(game, *row); }));
});

Verb getRoundReward("getExpRoundReward", [](Game& game, Words&) {
  Ref<ValueRow> row = values.Get("GV_GetExpeditionRound");
  int& passes = game.Player()->expedition_pass_times_;
  if (passes < row->value) Refuse();
  // Takes off just the passes that were needed: with 5 passes and 3 required, 2 count towards the
  // next reward.
  passes -= static_cast<int>(row->value);
  Give(game, CopyUntilNull<PlayerReward>(row->rewards));
  Raise::handleExpeditionRoundReward(game.Client(), passes);
});

// --- Days, and setting a scene: "expedition 7" stands before the seventh battle.

During arrival(Moment::Arrival, [](Game& game) {
  // Begin sets the node to 1, so 0 means that the player has had no run yet.
  if (!NodeOf(game)) Begin(game);
});
// A run goes on over midnight, and credit for resets stays too.
During newDay(Moment::NewDay, [](Game& game) {
  game.Player()->expedition_reset_times_ = 0;
  game.Of<ExpeditionRun>()->resetsGiven = 0;
});

Verb setNode("expedition", [](Game& game, Words& words) {
  int to = words.Int();
  if (to < 1 || to > LastNode() + 1) Refuse();
  Begin(game);
  // One star for each battle that is passed over, so that there is something to spend.
  for (int node = 1; node < to; ++node) WinStars(game, node, 1);
  Advance(game, to);
  // Advance leaves a free box to be found. Here it is skipped, and for node 1 there is no earlier
  // node it could lie behind.
  game.Of<ExpeditionRun>()->find = Nothing;
});
// "find 5": what lies behind the fifth battle, which was just won.
Verb setFind("find", [](Game& game, Words& words) {
  // No stars and no battle rewards are given for it.
  int won = words.Int();
  if (won < 1 || won > LastNode()) Refuse();
  Advance(game, won + 1);
  TellWhatIsNext(game);
});
// "wound 1101 0.4" leaves a hero so much health.
Verb wound("wound", [](Game& game, Words& words) {
  int hero = words.Int();
  SetHealth(game.Of<ExpeditionRun>()->wounds, hero, words.Number());
});

// --- What the client asks. It copies a record at once.

struct ExpeditionView : Shared {
  NativeHeap memory;
};

template <class T>
Address Show(Game& game, const T& record) {
  auto view = game.Of<ExpeditionView>();
  // Drops the record shown before, so an address from Show holds until the next call for the same
  // game.
  view->memory = {};
  void* place = view->memory.Take(T::StaticType().NativeSize());
  WriteNative(T::StaticType(), &record, place, view->memory);
  return reinterpret_cast<Address>(place);
}

// Stops at the first empty address or at the smaller of the two sizes, and leaves the slots after
// that as they were.
template <int N, std::size_t M>
int CopyOut(const std::array<Address, M>& all, Slots<Address, N>& slots) {
  int count = 0;
  while (count < static_cast<int>(std::min<std::size_t>(N, M)) && all[count]) {
    slots[count] = all[count];
    ++count;
  }
  return count;
}

}  // namespace

// An id that isn't among the rivals gives no fighters. Wounds aren't taken into account here.
std::vector<Fighter> AsInExpedition(Game& game, std::int64_t id) {
  return FightersOfRival(game, game.Of<ExpeditionRun>()->rivals.IndexOf(id));
}

// In spite of its name this is what is left to spend, not all that was won.
int getExpTotalStar(int local_client_id) {
  return Ask(local_client_id, &StarsLeft);
}
int getExpeditionMaxTotalStar(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return +game.Of<ExpeditionFame>()->mostStars; });
}
// Gives 0 for a place whose skill is bought as well as for one that doesn't exist.
int getExpSkillSelID(int local_client_id, int nIndex) {
  return Ask(local_client_id, [=](Game& game) -> int {
    auto offer = game.Of<ExpeditionRun>()->offer;
    return nIndex >= 0 && nIndex < offer.Count() ? offer[nIndex] : 0;
  });
}
// Of the player's heroes by 1, of the rival's by 0.
float getPlayerCardDeadFlag(int local_client_id, int card_sid, int crop) {
  return Ask(local_client_id, [=](Game& game) {
    auto run = game.Of<ExpeditionRun>();
    return static_cast<float>(HealthOf(crop ? run->wounds : run->rivalWounds, getOriginCardSid(card_sid)));
  });
}
// A skill bought more than once is listed as often; beyond 100 the rest is left out.
int getSkillList(int local_client_id, Slots<int, 100> skills) {
  return Ask(local_client_id, [&](Game& game) {
    int count = 0;
    for (int skill : game.Of<ExpeditionRun>()->skills) {
      if (count < 100) skills[count++] = skill;
    }
    return count;
  });
}
// The slots receive ids of rewards, not numbers of stars.
void getExpeditionRewardedStar(int local_client_id, Slots<int, 10> stars) {
  Ask(local_client_id, [&](Game& game) {
    int count = 0;
    for (int id : game.Of<ExpeditionFame>()->rewarded) {
      if (count < 10) stars[count++] = id;
    }
  });
}
Address getExpeditionSelectInfo(int local_client_id, int nIndex) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    bool isThere = nIndex >= 0 && nIndex < game.Of<ExpeditionRun>()->rivals.Count();
    return isThere ? Show(game, Describe(game, nIndex)) : 0;
  });
}
Address getExpeditionInfo(int local_client_id, int, int& count, Slots<Address, 8> card_display_info) {
  count = 0;
  return Ask(local_client_id, [&](Game& game) -> Address {
    int chosen = game.Of<ExpeditionRun>()->chosen;
    if (chosen < 0) return 0;
    // Must come before the cards: Show empties the memory in which they are kept.
    Address info = Show(game, Describe(game, chosen));
    // The fallen are listed as well, though the power in the record leaves them out.
    for (const Fighter& fighter : FightersOfRival(game, chosen)) {
      card_display_info[count++] = KeepNative(DisplayOf(fighter), game.Of<ExpeditionView>()->memory);
    }
    return info;
  });
}

// Of the resets that items can give, only the expedition has any.
int getDailyExtendCount(int local_client_id, int count_id) {
  if (count_id != scene) return 0;
  return Ask(local_client_id, [](Game& game) { return game.Of<ExpeditionRun>()->resetsGiven; });
}
// The index is the skill's id, not its position in the table.
Address getExpeditionSkillTable(int local_client_id, int nIndex) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    Ref<ExpeditionSkill> row = expeditionSkills.Get(nIndex);
    if (!row) return 0;
    SExpeditionSkill skill;
    skill.m_nID = skill.m_nSkill = row->id;
    skill.m_nValueType = row->property ? 1 : 0;
    skill.m_pskillName = row->name;
    skill.m_pskillNameIcon = Str("=", row->name);
    skill.m_pskillIcon = row->picture;
    skill.m_pbgName = "plate";
    skill.m_pskillDesc = row->description;
    skill.m_pskillValue = row->percent ? Str(row->percent) : Text("");
    return Show(game, skill);
  });
}
Address getExpeditionDropTable(int local_client_id, int nIndex) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    Ref<ExpeditionNode> row = nodes.Get(nIndex);
    if (!row) return 0;
    SExpeditionDrop drop;
    // A pass of 0 says that no skills are sold there, by the same first cost that HasSkills tests.
    drop.m_nPassID = row->costs[0] ? nIndex : 0;
    int* costs[] = {&drop.m_nCost1, &drop.m_nCost2, &drop.m_nCost3, &drop.m_nCost4};
    for (std::size_t i = 0; i < row->costs.size(); ++i) *costs[i] = row->costs[i];
    return Show(game, drop);
  });
}
Address getExpeditionBoxTable(int local_client_id, int nIndex, int) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    Ref<ExpeditionNode> row = nodes.Get(nIndex);
    if (!row) return 0;
    SExpeditionBox box;
    box.m_nPassID = nIndex;
    box.m_nFreeDrop1 = row->free_box;
    box.m_nCostDrop1 = row->paid_box;
    box.m_nCoin = row->price;
    // What is left in this run, not the number in the table, so the client has to ask again after
    // an opening.
    box.m_nNum = TimesLeft(game, nIndex);
    return Show(game, box);
  });
}
// The table's plain counts, without the factors that RewardsOf applies after a battle.
int getExpeditionReward(int node_id, Slots<Address, 8> rewards, int& gift_flag) {
  gift_flag = 0;
  Ref<ExpeditionNode> row = nodes.Get(node_id);
  return row ? CopyOut(row->rewards, rewards) : 0;
}
// Returns 1 when the row exists. Otherwise it returns 0 and leaves `cost_star` untouched.
int showExpeditionStarRewardByGuid(int guid, int& cost_star, Slots<Address, 4> rewards) {
  Ref<ExpeditionStarReward> row = starRewards.Get(guid);
  if (!row) return 0;
  cost_star = row->stars;
  CopyOut(row->rewards, rewards);
  return 1;
}
// Only the expedition's passes are counted in rounds.
int getRoundDropRewardByType(int, int type, std::uint8_t&, Slots<Address, 5> rewards) {
  return type == ESceneType_Expedition ? CopyOut(values.Get("GV_GetExpeditionRound")->rewards, rewards) : 0;
}
