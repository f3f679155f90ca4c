// The mines: what is dug out in eight hours, who takes a part of it, and food, which raids cost.
#include <cmath>
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/MineResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Place.h"
#include "clientdll/Raise.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Mine.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pvp/mines/Mines.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pvp/mines/Mines.inc"

using namespace GameClient;

namespace {

// Runs the player's mine, the other miners he can rob, and the food his raids cost. Mine and
// OtherMiner hold the state that changes; Keep turns either into a Dig stored by id, and the mine
// queries at the end answer from those Digs. So a change to a miner reaches these queries only
// once Keep has run again. The client's commands arrive as Verbs and are answered through Raise.
// On each tick food grows, due robbers come and the end of digging is told, in that order. Battles
// begun here return through the two Contests to Settle.
constexpr int mineField = 360002, boxDrop = 330001;
constexpr int othersInSight = 8, raidsKept = 20, mostRobbed = 3, boxesOfMine = 2;
// Each robber takes from what the earlier ones left: 30,000 gives 6,000, then the remaining 24,000
// gives 4,800.
constexpr double share = 0.2;  // of what is there, for each robber
constexpr double priceOfBox = 10;
constexpr int pill = LOWER_EXP_DAN;
// These must ascend, since LetRobbersCome stops at the first one that isn't due yet.
constexpr double raidsAt[mostRobbed] = {0.3, 0.55, 0.8};  // parts of the time

double TimeToDig() {
  return getGlobalVar("GV_MineTimeMax");
}

// What the whole time yields: coins, or pills for heroes.
Good YieldOf(int mineral, int level) {
  // At level 20 this is 60,000 coins, or 24 pills below.
  if (mineral == EMineralType_Crystal) return {ERewardType_Coin, 0, 40'000.0 + 1000 * level};
  return {ERewardType_Item, pill, std::round(9 + 0.75 * level)};
}

// What somebody digs out. The client asks about miners without saying which of its games it means: their last
// state stands here, by their ids.
struct Dig {
  // 0 means there is no mine; Past and State then ignore the begin time.
  int mineral = 0;
  double begin = 0;
  int taken = 0;  // by robbers
  Good yield;     // of the whole time
  // The midnight that ends the day on which digging began: the factor before holds up to it, after
  // from then on.
  double midnight = 0;
  int before = 1, after = 1;  // times as much on some days: what was dug out on one stays

  double Past() const {
    // No Game is at hand here, so the time comes from the client's clock, shifted to the epoch of
    // begin. The clamp stops growth once the time is up.
    return mineral ? std::clamp(Raise::GetTimeAgent() + secondsTo2000 - begin, 0.0, TimeToDig()) : 0;
  }
  EMinePlayerStatus State() const {
    if (!mineral) return EMinePlayerStatus_None;
    return Past() < TimeToDig() ? EMinePlayerStatus_Mining : EMinePlayerStatus_Done;
  }
  int There() const { return ThereAfter(Past()); }
  // Weighs the seconds on each side of midnight by that day's factor. With 28,800 seconds to dig,
  // two hours before midnight at 1 and three after it at 2 weigh 7,200 + 21,600, so the plain
  // yield is already there after five hours. What robbers took comes off last, and never below 0.
  int ThereAfter(double seconds) const {
    double ofFirstDay = std::clamp(midnight - begin, 0.0, seconds);
    double worth = ofFirstDay * before + (seconds - ofFirstDay) * after;
    return std::max(static_cast<int>(yield.count * worth / TimeToDig()) - taken, 0);
  }
  int EachHour() const {
    // The current rate, not an average: 60,000 in 28,800 seconds is 7,500 an hour, or 15,000 on a
    // doubled day.
    int times = begin + Past() < midnight ? before : after;
    return static_cast<int>(yield.count * times * 3600 / TimeToDig());
  }
  int Loot() const { return static_cast<int>(There() * share); }
};
auto& Digs() {
  static auto* digs = new std::map<std::int64_t, Dig>;
  return *digs;
}
const Dig& DigOf(std::int64_t id) {
  // An id not kept yet gets an empty Dig here, whose State is None.
  return Digs()[id];
}

// Overwrites the whole entry of this id. The reference returned stays valid when other miners are
// added, but shows the new state as soon as the same miner is kept again.
template <class Miner>
const Dig& Keep(Game& game, std::int64_t id, const Miner& miner) {
  // The factor is asked for the first and the last moment of digging, one for each side of
  // midnight.
  auto timesAt = [&](double time) { return WasHeld(game, ActivityType_Mine, time) ? 2 : 1; };
  return Digs()[id] = {miner.mineral,
                       miner.begin,
                       miner.taken,
                       YieldOf(miner.mineral, miner.level),
                       MidnightOf(game, game.DayOf(miner.begin) + 1),
                       timesAt(miner.begin),
                       timesAt(miner.begin + TimeToDig())};
}
const Dig& Keep(Game& game, const Mine& mine) {
  return Keep(game, getPlayerDBId(game.Client()), mine);
}
const Dig& Keep(Game& game, const OtherMiner& miner) {
  return Keep(game, miner.id, miner);
}

// --- Food: one comes in half an hour while there is room.

int FoodOf(Game& game) {
  return static_cast<int>(game.Player()->mine_food_);
}
int MostFood() {
  return static_cast<int>(getGlobalVar("GV_MineFoodMax"));
}
// Feed moves the time in fed forward, so this counts down to the next piece and stops at 0.
double UntilFood(Game& game) {
  return std::max(game.Of<Mine>()->fed + getGlobalVar("GV_MineFoodIncElapsed") - game.Now(), 0.0);
}

// Spends as well as adds: a raid passes a negative amount. Nothing here holds the count within
// bounds, so callers check first.
void ChangeFood(Game& game, int, double by) {
  game.Player()->mine_food_ += static_cast<float>(by);
  game.Show();
}
::Kind food(
    ERewardType_MineFood, ::Kind::none, [](Game& game, int) -> double { return FoodOf(game); }, &ChangeFood);

// Grants the food that has come due since the last call, however long ago that was. It runs on
// arrival and on each tick.
void Feed(Game& game) {
  auto mine = game.Of<Mine>();
  double every = getGlobalVar("GV_MineFoodIncElapsed");
  // A zero fed marks a player who was never fed: he starts with a full store.
  if (!mine->fed) ChangeFood(game, 0, MostFood());
  // While the store is full the clock stands at now, so the wait for the next piece begins only
  // when food is spent.
  if (!mine->fed || FoodOf(game) >= MostFood()) mine->fed = game.Now();
  // Moves by whole intervals and keeps the rest: with 1,800 seconds each, 4,000 seconds give two
  // pieces and leave 400 towards the third.
  for (; FoodOf(game) < MostFood() && mine->fed + every <= game.Now(); mine->fed += every)
    ChangeFood(game, 0, 1);
}

Verb buyFood("mine_buy_food", [](Game& game, Words&) {
  int result = MineFood::Bought, more = static_cast<int>(getGlobalVar("GV_MineFoodBuyNum"));
  int allowed = getAllBuyCurrencyTime(game.Client(), EVipFuncType_BuyMineFoodTime);
  // Only a full store is turned away. One piece below the limit the whole purchase is still added,
  // which can lift the count above it.
  if (FoodOf(game) >= MostFood()) {
    result = MineFood::Full;
  } else if (TimesBought(game, EBuyCurrencyType_MineFood) >= allowed) {
    result = MineFood::NoneLeft;
  } else {
    Buy(game, EBuyCurrencyType_MineFood);
    ChangeFood(game, 0, more);
  }
  Raise::handleMineUpdateFood(game.Client(), result, FoodOf(game));
});

// --- Miners as the client sees them.

List<Ref<SCardDisplayInfo>> Describe(const std::vector<Fighter>& fighters) {
  auto heroes = List<Ref<SCardDisplayInfo>>::New();
  for (const Fighter& fighter : fighters) heroes.Add(DisplayOf(fighter));
  return heroes;
}

// The defenders are a formation of their own, apart from the EArmyForm_Mine team that Begin sends
// on raids.
std::vector<Fighter> Defenders(Game& game) {
  return FightersOf(game, EArmyForm_Mine0);
}

// Serves both Mine and OtherMiner, which share these field names. It keeps the miner on the way,
// so the client's later queries match the pack.
template <class Miner>
void SetMining(Game& game, SMineMiner_Pack& pack, const Miner& miner) {
  pack.mineral_type_ = static_cast<std::uint8_t>(miner.mineral);
  pack.rob_times_ = static_cast<std::uint8_t>(miner.robbed);
  pack.begin_time_ = static_cast<std::int64_t>(miner.begin);
  pack.cur_time_ = static_cast<std::int64_t>(game.Now());
  pack.res_ = static_cast<float>(Keep(game, miner).There());
}

// Without a mine the player has no level here.
Ref<SMineMiner_Pack> DescribeMe(Game& game) {
  auto mine = game.Of<Mine>();
  auto pack = Describe<SMineMiner_Pack>(ProfileOf(game));
  // Comes before the check for a mineral, so that the stored Dig is emptied too once the mine is
  // gone.
  Keep(game, *mine);
  if (!mine->mineral) {
    pack->lev_ = 0;
    return pack;
  }
  pack->pos_ = mine->pos;
  SetMining(game, *pack, *mine);
  return pack;
}

Ref<SMineMiner_Pack> Describe(Game& game, const OtherMiner& miner) {
  auto pack = Describe<SMineMiner_Pack>(ProfileOf(game, miner.id));
  pack->pos_ = -1;  // wherever there is room
  SetMining(game, *pack, miner);
  return pack;
}

void TellMine(Game& game) {
  Raise::handleSearchMinersRsp(game.Client(), Miner::Player, DescribeMe(game), Describe(Defenders(game)));
}

// --- Other miners. Who was found stays so until the player looks anew.

Ref<OtherMiner> Other(Game& game, std::int64_t id) {
  // Searches only those in sight and gives null for anybody else; Seek reaches further.
  return game.Of<Mine>()->others.Find([=](const Ref<OtherMiner>& miner) { return miner->id == id; });
}

Ref<OtherMiner> Find(Game& game, const Person& person) {
  auto miner = New<OtherMiner>();
  miner->id = person.id;
  miner->level = LevelOf(game, person);
  miner->mineral = RandomInt(0, 2) ? EMineralType_Crystal : EMineralType_Mushroom;
  // Between a fifth and nine tenths of the time has passed, so whoever is found is still digging.
  miner->begin = game.Now() - TimeToDig() * RandomFloat(0.2f, 0.9f);
  miner->robbed = RandomInt(0, 2);
  // The upper bound of RandomInt is exclusive, so there was one earlier robber or none. Keep has
  // to run after begin is set, as the loot depends on it.
  miner->taken = miner->robbed * Keep(game, *miner).Loot();
  return miner;
}

// People of about the player's strength; none whose defenders nobody could beat.
void LookForOthers(Game& game) {
  auto mine = game.Of<Mine>();
  // Starts the wait that MustWait measures.
  mine->looked = std::floor(game.Now());  // in whole seconds, as the client is told
  double own = PowerOfTeam(game);
  auto near = People().FindAll([&](const Ref<Person>& person) {
    double power = PowerOf(game, *person);
    return power > own * 0.5 && power < own * 1.25;
  });
  // With fewer than eight matches the list is replaced, not extended, by the people whose ahead is
  // 0.
  if (near.Count() < othersInSight) near = People().FindAll([](auto& person) { return person->ahead == 0; });
  mine->others.Clear();
  Ref<Person> companion = People()[game.Today() % companions];  // one whom the player knows is always there
  mine->others.Add(Find(game, *companion));
  // Taken out of the pool so that he isn't drawn a second time; the loop removes each one drawn
  // for the same reason.
  near.Remove(companion);
  while (near.Count() && mine->others.Count() < othersInSight) {
    int index = RandomInt(0, near.Count());
    mine->others.Add(Find(game, *near[index]));
    near.RemoveAt(index);
  }
}

bool MustWait(Game& game) {
  return game.Of<Mine>()->looked + getGlobalVar("GV_MinerCDInterval") > game.Now();
}

Verb searchPlayers("mine_search_players", [](Game& game, Words& words) {
  auto mine = game.Of<Mine>();
  if (words.Int() == Miner::Player) {
    TellMine(game);
    // Boxes outlast the mine they came from, so the client is reminded of those still unopened.
    if (mine->boxes) Raise::handleMineMinerLottoryRsp(game.Client(), MineResult::Done, mine->boxes, 0, {});
    return;
  }
  // During the wait the same miners are sent again instead of a refusal. An empty list is filled
  // at once.
  if (!MustWait(game) || !mine->others.Count()) LookForOthers(game);
  for (const Ref<OtherMiner>& miner : mine->others) {
    Raise::handleSearchMinersRsp(game.Client(), Miner::Other, Describe(game, *miner),
                                 Describe(FightersOf(game, *PersonOf(miner->id))));
  }
});

Verb requestCooldown("mine_request_CDTime", [](Game& game, Words&) {
  Raise::handleMineRequestCDTimeRsp(game.Client(), MineResult::Done,
                                    static_cast<std::int64_t>(game.Of<Mine>()->looked));
});
Verb resetCooldown("mine_reset_cd", [](Game& game, Words&) {
  std::vector<Good> price = {{ECostType_Money, 0, getGlobalVar("GV_MinerResetCdCost")}};
  // Without a wait there is nothing to pay for, and the answer is Done free of charge.
  bool canPay = !MustWait(game) || CanPay(game, price);
  if (MustWait(game) && canPay) {
    Charge(game, price);
    game.Of<Mine>()->looked = 0;
  }
  Raise::handleMineResetCDRsp(game.Client(), canPay ? MineResult::Done : MineResult::Refused);
});

// --- The player's mine.

Verb beginMining("mine_begin_mining", [](Game& game, Words& words) {
  int mineral = words.Int(), pos = words.Int();
  auto mine = game.Of<Mine>();
  bool isKnown = mineral == EMineralType_Mushroom || mineral == EMineralType_Crystal;
  // A finished mine keeps its mineral until the award is fetched, so it blocks a new one as well.
  if (mine->mineral || !isKnown || pos < 0) {
    return Raise::handleMineBeginMiningRsp(game.Client(), MineResult::Refused, mineral, 0);
  }
  mine->mineral = mineral;
  // Fixed at the start: levels gained while digging don't raise the yield.
  mine->level = game.Player()->player_level_;
  mine->pos = pos;
  mine->begin = game.Now();
  // Unopened boxes of the last mine are given up here. The raids stay, since they can still be
  // avenged.
  mine->robbed = mine->taken = mine->boxes = 0;
  TellMine(game);
  Raise::handleMineBeginMiningRsp(game.Client(), MineResult::Done, mineral,
                                  static_cast<std::int64_t>(mine->begin));
});

Verb updateMining("mine_update_mining", [](Game& game, Words&) {
  if (!game.Of<Mine>()->mineral) Refuse();
  TellMine(game);
  Raise::handleUpdateMiningRsp(game.Client(), MineResult::Done, DescribeMe(game));
});

Verb obtainAward("mine_obtain_miningaward", [](Game& game, Words&) {
  auto mine = game.Of<Mine>();
  const Dig& dig = Keep(game, *mine);
  if (dig.State() != EMinePlayerStatus_Done) Refuse();
  // A copy, because its count becomes what robbers left, while the Dig keeps the yield of the
  // whole time.
  Good yield = dig.yield;
  yield.count = dig.There();
  mine->mineral = 0;
  mine->boxes = boxesOfMine;
  Rewards rewards = {RewardOf(yield)};
  Give(game, rewards);
  Raise::handleMinePlayerMiningReward(game.Client(), rewards.Count(), rewards, mine->boxes);
  // Comes last: it keeps the emptied mine, after which the Dig no longer holds what was paid out.
  TellMine(game);
});

Verb openBox("mine_miner_lottory", [](Game& game, Words&) {
  auto mine = game.Of<Mine>();
  if (!mine->boxes) Refuse();
  // The price depends on the boxes left, so it is taken before the count goes down.
  Charge(game, {{ECostType_Money, 0, static_cast<double>(getMinerLottoryCost(mine->boxes))}});
  --mine->boxes;
  Rewards rewards = Draw(boxDrop);
  Give(game, rewards);
  Raise::handleMineMinerLottoryRsp(game.Client(), MineResult::Done, mine->boxes, rewards.Count(), rewards);
});

// --- Raids on the player's mine. They happen at their time, whether anybody looks or not.

void Raid(Game& game, int number) {
  auto mine = game.Of<Mine>();
  // The planned time, not now: a raid may be worked out hours later, when the player returns.
  double time = mine->begin + raidsAt[number] * TimeToDig();
  Ref<Person> robber = AnyOf(Peers(game));
  double defence = PowerOf(Defenders(game));
  auto raid = New<MineRaid>();
  raid->id = ++mine->lastRaid;
  raid->robber = robber->id;
  raid->time = time;
  raid->mineral = mine->mineral;
  if (PowerOf(game, *robber) * RandomFloat(0.6f, 1.1f) > defence) {
    // Reckoned for the moment of the raid, less what earlier ones took, so raids must run in
    // order. Of 60,000 with no doubled day, three successful ones take about 3,600, 5,880 and
    // 7,704.
    raid->taken = static_cast<int>(Keep(game, *mine).ThereAfter(time - mine->begin) * share);
    mine->taken += raid->taken;
    ++mine->robbed;
    // Kept again so that the client's queries already show the loss when it hears of the raid.
    Keep(game, *mine);
    Raise::handleMinePlayerRobed(game.Client(), static_cast<std::int64_t>(time));
  }
  // Newest first, so the oldest drop off the end. Raids beaten off are listed too.
  mine->raids.Insert(0, raid);
  while (mine->raids.Count() > raidsKept) mine->raids.RemoveAt(mine->raids.Count() - 1);
}

Ref<SMineRobbedLog_Pack> Describe(Game& game, const MineRaid& raid) {
  Ref<Person> robber = PersonOf(raid.robber);
  auto log = New<SMineRobbedLog_Pack>();
  log->log_id_ = raid.id;
  log->s_p_id = raid.robber;
  log->s_prof_ = static_cast<std::uint8_t>(robber->profession);
  log->headIcon_id_ = HeadOf(game, *robber);
  log->result_ = raid.taken > 0;
  log->s_lev_ = static_cast<std::uint8_t>(LevelOf(game, *robber));
  log->log_time_ = static_cast<std::int64_t>(raid.time);
  log->mineral_type_ = static_cast<std::uint8_t>(raid.mineral);
  log->profit_num_ = raid.taken;
  log->revenge_flag = static_cast<std::uint8_t>(raid.revenge);
  log->robber_name_ = robber->name;
  return log;
}

void TellRaids(Game& game) {
  auto logs = List<Ref<SMineRobbedLog_Pack>>::New();
  for (const Ref<MineRaid>& raid : game.Of<Mine>()->raids) logs.Add(Describe(game, *raid));
  Raise::handleMineGetRobLogsRsp(game.Client(), logs.Count(), logs);
}

void LetRobbersCome(Game& game) {
  auto mine = game.Of<Mine>();
  if (!mine->mineral) return;
  // Raids since the mine began give the number of the next one, so none happens twice after a
  // restart. This needs raidsKept to be no less than mostRobbed, or the count would fall short.
  int before =
      mine->raids.FindAll([&](const Ref<MineRaid>& raid) { return raid->time >= mine->begin; }).Count();
  int number = before;
  // Catches up on all that are due: with 28,800 seconds to dig, a return after 18,000 runs the
  // raids of 8,640 and 15,840.
  while (number < mostRobbed && mine->begin + raidsAt[number] * TimeToDig() <= game.Now())
    Raid(game, number++);
  if (number > before) TellRaids(game);
}

Verb getRaids("mine_get_rob_logs", [](Game& game, Words&) { TellRaids(game); });

// --- Raids of the player. Whoever robbed the player may be sought out wherever he is, and so may whoever has
// beaten him off last: he can be tried again also when others are in sight by then.

struct LostRaid : Shared {
  Ref<OtherMiner> miner;
};

// What is known of somebody, who is found at his mine if nobody has looked before.
Ref<OtherMiner> Seek(Game& game, std::int64_t id) {
  if (Ref<OtherMiner> miner = Other(game, id)) return miner;
  // Tried before Find, which would roll a new mine; this one keeps what was already taken from it.
  Ref<OtherMiner> miner = game.Of<LostRaid>()->miner;
  if (!miner || miner->id != id) {
    Ref<Person> person = PersonOf(id);
    bool isRobber = game.Of<Mine>()->raids.FindIndex([=](auto& raid) { return raid->robber == id; }) >= 0;
    if (!person || !isRobber) return nullptr;
    miner = Find(game, *person);
  }
  // Settle looks the rival up among those in sight, so he has to be added here or the battle would
  // bring nothing.
  game.Of<Mine>()->others.Add(miner);
  return miner;
}

Verb refreshTarget("mine_robtarget_fresh", [](Game& game, Words& words) {
  Ref<OtherMiner> miner = Seek(game, words.Long());
  if (!miner) {
    return Raise::handleMineRobTargetFreshRsp(game.Client(), MineResult::Refused, New<SMineMiner_Pack>(),
                                              nullptr);
  }
  Raise::handleMineRobTargetFreshRsp(game.Client(), MineResult::Done, Describe(game, *miner),
                                     Describe(FightersOf(game, *PersonOf(miner->id))));
});

bool CanRob(Game& game, const Ref<OtherMiner>& miner) {
  // A mine that is done can't be robbed any more, nor one already robbed three times.
  return miner && miner->robbed < mostRobbed && Keep(game, *miner).State() == EMinePlayerStatus_Mining;
}

Verb lockTarget("mine_lock_target", [](Game& game, Words& words) {
  Ref<OtherMiner> miner = Seek(game, words.Long());
  bool isRevenge = words.IntOr(0);
  // Revenge needs only a known miner, even if he was robbed out or has finished.
  Raise::handleMineLockTargetRsp(
      game.Client(), CanRob(game, miner) || (miner && isRevenge) ? MineTarget::Free : MineTarget::Gone);
});

// Now and then one finds more than one was after.
double LuckOfRaid() {
  // Draws 0 to 19: one in twenty doubles the loot, three in twenty give half as much again.
  int drawn = RandomInt(0, 20);
  return drawn == 0 ? 2 : drawn <= 3 ? 1.5 : 1;
}

void Settle(Game& game, std::int64_t rival, const BattleResult& result, Notes& notes) {
  Ref<OtherMiner> miner = Other(game, rival);
  if (!miner) return;
  // Remembers the winner, so that Seek finds him after the list was renewed.
  if (!result.stars) game.Of<LostRaid>()->miner = miner;
  const Dig& dig = Keep(game, *miner);
  Good loot = dig.yield;
  notes.luck = LuckOfRaid();
  // Rounded down twice: 12 pills there give a loot of 2, and luck of 1.5 makes it 3. A defeat
  // brings 0.
  loot.count = result.stars ? std::floor(dig.Loot() * notes.luck) : 0;
  if (result.stars) {
    miner->taken += static_cast<int>(loot.count);
    // Counts even when the loot was rounded down to nothing.
    ++miner->robbed;
    if (loot.count > 0) notes.Gain({RewardOf(loot)});
  }
  Raise::handleMineRobPlayerResult(game.Client(), result.stars > 0, loot.kind, loot.id,
                                   static_cast<int>(loot.count), 0, 0, 0, miner->id);
}

Ref<MineRaid> RaidOn(Game& game, std::int64_t id) {
  return game.Of<Mine>()->raids.Find([=](const Ref<MineRaid>& raid) { return raid->id == id; });
}

// The subject here is the miner's id; for revenge it is the id of the raid, through which the
// robber is found.
const Contest raid("raid", [](Game& game, const BattleResult& result, Notes& notes) {
  Settle(game, result.subject, result, notes);
});
// Who loses may try again.
const Contest revenge("revengeAtMine", [](Game& game, const BattleResult& result, Notes& notes) {
  Ref<MineRaid> avenged = RaidOn(game, result.subject);
  // The raid may have dropped off the list in the meantime; then nothing is settled.
  if (!avenged) return;
  if (result.stars) avenged->revenge = MineRevenge::Avenged;
  Settle(game, avenged->robber, result, notes);
});

void Begin(Game& game, const Contest& contest, std::int64_t subject, std::int64_t id) {
  BattlePlan plan;
  plan.field = stages.At(mineField);
  plan.own = FightersOf(game, EArmyForm_Mine);
  if (plan.own.empty()) Refuse("出陣する武将がいません");
  plan.enemies = FightersOf(game, *PersonOf(id));
  plan.rival = id;
  contest.Begin(game, plan, subject);
}

Verb beginRob("mine_begin_rob", [](Game& game, Words& words) {
  // Only somebody already in sight can be robbed; refreshing or locking a target puts him there.
  Ref<OtherMiner> miner = Other(game, words.Long());
  if (!CanRob(game, miner)) Refuse();
  bool isFed = FoodOf(game) >= foodForRaid;
  if (isFed) ChangeFood(game, 0, -foodForRaid);
  Raise::handleMineBeginRobRsp(game.Client(), isFed ? MineResult::Done : MineResult::Refused, FoodOf(game));
  if (isFed) Begin(game, raid, miner->id, miner->id);
});

Verb beginRevenge("mine_begin_revenge", [](Game& game, Words& words) {
  // This local name hides the contest called raid; Begin below is given revenge instead.
  Ref<MineRaid> raid = RaidOn(game, words.Long());
  if (!raid) Refuse();
  Ref<OtherMiner> miner = Seek(game, raid->robber);
  // Revenge costs no food and doesn't ask how often the miner was robbed. Any mine will do,
  // digging or done.
  int result = raid->revenge == MineRevenge::Avenged ? MineRevenge::Avenged
               : Keep(game, *miner).State()          ? MineRevenge::Begun
                                                     : MineRevenge::Away;
  Raise::handleMineRevengeRsp(game.Client(), result, raid->id);
  if (!result) Begin(game, revenge, raid->id, miner->id);
});

// Whoever stands at the mine sees it end.
struct Watch : Shared {
  bool isDone = false;
};
void TellEnd(Game& game) {
  bool isDone = DigOf(getPlayerDBId(game.Client())).State() == EMinePlayerStatus_Done;
  // True only on the step from not done to done, so the end is told once. Fetching the award sets
  // it back for the next mine.
  if (std::exchange(game.Of<Watch>()->isDone, isDone) < isDone) TellMine(game);
}

During arrival(Moment::Arrival, [](Game& game) {
  Feed(game);
  auto mine = game.Of<Mine>();
  if (mine->mineral && !mine->level) mine->level = game.Player()->player_level_;  // begun before it was kept
  // Notes a mine that ended while the player was away, so the first tick doesn't announce it as
  // new. It also fills the Dig that the queries read.
  game.Of<Watch>()->isDone = Keep(game, *game.Of<Mine>()).State() == EMinePlayerStatus_Done;
});
During tick(Moment::Tick, [](Game& game) {
  if (!game.Player()->player_level_) return;
  Feed(game);
  LetRobbersCome(game);
  TellEnd(game);
});

}  // namespace

// --- What the client asks.

int getMineFoodNum(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return FoodOf(game); });
}
int getMineFoodRemainSec(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return static_cast<int>(UntilFood(game)); });
}
int getMineFoodRemainTotalSec(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    // The first missing piece takes what is left of its wait, the others a full one: three missing
    // with 600 seconds to go make 600 + 2 * 1,800 = 4,200.
    int missing = std::max(MostFood() - FoodOf(game), 0);
    return missing ? static_cast<int>(UntilFood(game) + (missing - 1) * getGlobalVar("GV_MineFoodIncElapsed"))
                   : 0;
  });
}
int getMinerLottoryCost(int id) {
  // The id is the number of boxes left: with 2 left the price is 10, with 1 left 20.
  return static_cast<int>(priceOfBox * (boxesOfMine + 1 - id));
}

int getMineCurState(std::int64_t p_id) {
  return DigOf(p_id).State();
}
int getMineLastTime(std::int64_t p_id) {
  // 0 both without a mine and when digging is done; getMineCurState tells the two apart.
  return DigOf(p_id).mineral ? static_cast<int>(TimeToDig() - DigOf(p_id).Past()) : 0;
}
int getMineAwardSpeed(std::int64_t p_id) {  // an hour
  return DigOf(p_id).EachHour();
}
void getMineCurAward(std::int64_t p_id, int& is_coin, int& id, int& num) {
  const Dig& dig = DigOf(p_id);
  is_coin = dig.yield.kind == ERewardType_Coin;
  id = dig.yield.id;
  num = dig.There();
}
int getMineRobResNum(int, std::int64_t p_id) {
  return DigOf(p_id).Loot();
}

// Which thing each mineral is; how much of it isn't said here.
Address getMiningReward(int mineral_type) {
  // One Place for each mineral, kept as long as the program runs.
  static auto* shown = new std::map<int, Place>;
  if (mineral_type == EMineralType_Crystal)
    return (*shown)[mineral_type].Show(RewardOf({ERewardType_Coin, 0, 1}));
  if (mineral_type == EMineralType_Mushroom)
    return (*shown)[mineral_type].Show(RewardOf({ERewardType_Item, pill, 1}));
  return 0;
}
