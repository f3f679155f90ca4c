// The farm: seeds come by themselves, grow on plots and are harvested. Friends help and steal, and have farms
// of their own, on which the player does the same.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/Rows.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Friends.h"
#include "clientdll/raise/Items.h"
#include "clientdll/social/friends/Friends.h"
#include "clientdll/social/mail/Mail.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/farm/Farm.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/farm/Farm.inc"

using namespace GameClient;

namespace {

// Keeps the player's plots, seeds and prayers in Farmland, while the farms of friends are worked
// out afresh from the clock and the friend's id. A tick welcomes a new farmer, adds seeds and lets
// friends help or steal. Commands change this state, gather rewards in one list, tell the client
// which farm has changed and hand the rewards over together through ShowGained. The exports then
// copy rows into ShownFarm, whose places the client reads.
constexpr int secondsOfMinute = 60, mostRows = 20;
constexpr int opensByVip = 2;  // a plot; else by the player's level
constexpr int prayer = 1;

Table<FarmData> plants("farm-plants", {"m_nID"});
Table<SFarmConfig> plotRows("farm-plots", {"m_nID"});
Table<SFarmBuffer> prayers("farm-prayers", {"m_nID"}, {RecordsIn<PlayerReward>("reward_")});

ItemSource source([](ItemSource::Systems& systemsOf) {
  for (const Ref<FarmData>& plant : plants.GetAll()) {
    // A plant that is switched off or beyond the highest level cannot be sown, so its product does
    // not count as coming from the farm.
    bool grows = plant->m_PlantState && plant->m_nUserLv <= HighestLevel();
    if (grows && plant->m_nProductType == ERewardType_Item)
      systemsOf[plant->m_nProductID].insert(ELimitSystemType_Farm);
  }
});

// Of a farm the client tells only whose it is: then whoever arrived last asks.
int farmer = 0;
During arrive(Moment::Arrival, [](Game& game) { farmer = game.Client(); });

int NowOf(Game& game) {
  return static_cast<int>(game.Now());
}

// --- Seeds.

void TellSeeds(Game& game) {
  auto player = game.Player();
  Raise::handleRefreshSeedInfo(game.Client(), static_cast<int>(player->noraml_farm_seed_),
                               static_cast<int>(player->advance_farm_seed_));
}

float& SeedsOf(Game& game, bool isFine) {
  auto player = game.Player();
  return isFine ? player->advance_farm_seed_ : player->noraml_farm_seed_;
}

template <bool isFine>
double Seeds(Game& game, int) {
  return SeedsOf(game, isFine);
}
template <bool isFine>
void ChangeSeeds(Game& game, int, double by) {
  SeedsOf(game, isFine) += static_cast<float>(by);
  TellSeeds(game);
}

Kind plainSeeds{ERewardType_FarmNormalSeed, Kind::none, &Seeds<false>, &ChangeSeeds<false>};
Kind fineSeeds{ERewardType_FarmAdvanceSeed, Kind::none, &Seeds<true>, &ChangeSeeds<true>};

bool IsOpen(Game& game) {
  auto row = systems.Get(static_cast<int>(ELimitSystemType_Farm));
  // Without a row there is no limit, and the farm is open to everybody.
  return !row || game.Player()->player_level_ >= row->limit_level_;
}

// One after the other, up to what the level allows. Who has more, by gifts, gets none meanwhile. They come at
// the same times for everybody, by which the client counts down to the next.
void GrowSeeds(Game& game) {
  auto farm = game.Of<Farmland>();
  double seconds = getGlobalVar("GV_PlayerSeedGrowUpHz");
  // Counts the borders of the interval that were passed, not the time gone by: with 300 seconds,
  // from 290 to 610 two are passed, 300 and 600, though only 320 seconds went by.
  double grown = std::floor(game.Now() / seconds) - std::floor(farm->seedsAt / seconds);
  if (grown < 1) return;
  // Moved on even if there is no room, so seeds missed while the store was full are not made up
  // for later.
  farm->seedsAt = game.Now();
  double room = levels.Get(game.Player()->player_level_)->seed_max_num_ - Seeds<false>(game, 0);
  if (room > 0) ChangeSeeds<false>(game, 0, std::min(grown, room));
}

void Welcome(Game& game) {
  constexpr double first = 20;
  auto farm = game.Of<Farmland>();
  farm->isWelcomed = true;
  // GrowSeeds runs right after this in the same tick and counts from here; otherwise it would pay
  // for intervals before the farm opened.
  farm->seedsAt = game.Now();
  ChangeSeeds<false>(game, 0, first);
  SendMail(game, "農園の番人", "農園へようこそ",
           "農園が開きました。種をまくと、留守の間にも作物が育ちます。上級の種も少し差し上げましょう。",
           {RewardOf({ERewardType_FarmAdvanceSeed, 0, 10})});
}

// --- Plots. A crop yields more for manure, and less for thefts.

int GrowingTime(const FarmData& plant) {
  // Five seeds at 2 minutes each take 5 * 2 * 60 = 600 seconds.
  return plant.m_nSeedNo * static_cast<int>(getGlobalVar("GV_FarmTimePerSeed")) * secondsOfMinute;
}

// Both percentages are taken of the base and do not build on each other. With 10 for each of 5
// seeds the base is 50; two helps at 10 percent add 10, one theft at 5 percent takes 2.5, cut to
// 2, which leaves 58. Many thefts cannot push it below 0.
int YieldOf(const FarmData& plant, int helps, int thefts) {
  int base = plant.m_nOutputPerSeed * plant.m_nSeedNo;
  auto part = [=](int percent, int times) {
    return static_cast<int>(static_cast<float>(percent * times * base) / 100);
  };
  return std::max(base + part(plant.m_nMuckPer, helps) - part(plant.m_nStealPer, thefts), 0);
}

int StolenFrom(const FarmData& plant) {
  // At least one, as the division cuts off: 1 percent of 50 would be nothing.
  return std::max(plant.m_nOutputPerSeed * plant.m_nSeedNo * plant.m_nStealPer / 100, 1);
}

bool IsPlotOpen(Game& game, const SFarmConfig& row) {
  auto player = game.Player();
  return (row.m_nCondition1 == opensByVip ? player->player_vip_level_ : player->player_level_) >=
         row.m_nCondition2;
}

List<Ref<FarmPlot>> PlotsOf(Game& game) {
  // A List is a handle, so what is added below lands in the farm's own list and stays there. Plots
  // are thus made when first asked for after their condition is met, and one that exists is not
  // checked again.
  auto plots = game.Of<Farmland>()->plots;
  for (const Ref<SFarmConfig>& row : plotRows.GetAll()) {
    bool isThere = plots.FindIndex([&](auto& plot) { return plot->id == row->m_nID; }) >= 0;
    if (isThere || !IsPlotOpen(game, *row)) continue;
    auto plot = New<FarmPlot>();
    plot->id = row->m_nID;
    plots.Add(plot);
  }
  return plots;
}

// Takes the next word as the plot's id, so it must be called before the command reads what
// follows. What it returns is never null.
Ref<FarmPlot> PlotFrom(Game& game, Words& words) {
  int id = words.Int();
  auto plot = PlotsOf(game).Find([=](auto& plot) { return plot->id == id; });
  if (!plot) Refuse();
  return plot;
}

bool IsRipe(Game& game, const FarmPlot& plot) {
  auto plant = plants.Get(plot.plant);
  // A plot without a known plant is never ripe, which lets callers ask about bare plots too.
  return plant && NowOf(game) >= plot.begin + GrowingTime(*plant);
}

void Clear(FarmPlot& plot) {
  // The rate may stay, since sowing sets it anew, but old thieves and helpers would change the
  // yield of the next crop.
  plot.plant = plot.begin = 0;
  plot.thieves.Clear();
  plot.helpers.Clear();
}

int OwnFarm(Game& game) {
  return static_cast<int>(getPlayerDBId(game.Client()));
}
void TellFarm(Game& game, int owner) {
  Raise::handleRefreshFarm(game.Client(), owner);
}
void TellOwn(Game& game) {
  TellFarm(game, OwnFarm(game));
}

// Gives every reward as it was gathered, while the client is shown the merged list.
void ShowGained(Game& game, const List<Ref<PlayerReward>>& gained) {
  Give(game, gained);
  auto shown = Gathered(gained);  // many friends give hundreds of rewards
  Raise::handleUseGiftBox(game.Client(), shown.Count(), shown);
}

void Harvest(Game& game, FarmPlot& plot, const List<Ref<PlayerReward>>& gained) {
  auto plant = plants.Get(plot.plant);
  // Only the part above 1 counts, and it is taken of the base without helps and thefts: a rate of
  // 1.5 on a base of 50 adds 25. A rate below 1 takes nothing away.
  float more = std::max(static_cast<float>(plot.rate) - 1, 0.0f);
  int count = YieldOf(*plant, plot.helpers.Count(), plot.thieves.Count()) +
              static_cast<int>(more * static_cast<float>(plant->m_nOutputPerSeed * plant->m_nSeedNo));
  // If thefts have left nothing, no reward is added, but the plot is still cleared and the harvest
  // noted. The count has to be reckoned before Clear, which empties the lists it depends on.
  if (count) gained.Add(RewardOf({plant->m_nProductType, plant->m_nProductID, static_cast<double>(count)}));
  Clear(plot);
  Note(game, Deed::Harvest);
}

// --- Prayers make what is sown meanwhile yield more.

double PrayerEnds(Game& game) {
  auto farm = game.Of<Farmland>();
  // Prayers follow one another without a gap: three of 30 minutes end 90 minutes after the first
  // was bought.
  return farm->prayedAt + farm->prayers * prayers.Get(prayer)->m_nTime * secondsOfMinute;
}

// The bonuses are added, not multiplied: 0.1 by VIP level, 0.5 for the activity and 0.2 for a
// prayer make 1.8. As for the hair, 1.3 in single precision is 1.29999995, and that much above 1
// on a base of 50 would be cut to 14 instead of 15.
double RateOf(Game& game) {
  constexpr double dayOfFarm = 0.5;
  double rate = 1 + Privilege(game, EVipFuncType_FarmVipAddRate);
  if (IsHeld(game, ActivityType_Farm)) rate += dayOfFarm;
  if (game.Now() < PrayerEnds(game)) rate += prayers.Get(prayer)->m_nEffect / 100.0;
  // A hair more: what it adds is reckoned in single precision and cut off.
  return rate > 1 ? rate + 2e-7 : rate;
}

Verb buyFarmBuff("buyFarmBuff", [](Game& game, Words& words) {
  auto row = prayers.Get(words.Int());
  auto farm = game.Of<Farmland>();
  // Ended prayers are forgotten first, or they would count towards the limit and the new one would
  // be added to a time already past.
  if (game.Now() >= PrayerEnds(game)) farm->prayers = 0;
  if (!row || farm->prayers >= getGlobalVar("GV_FarmMaxBuffer")) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->m_nCost)}});
  // Only the first sets the start; a further one raises the count and so moves the end.
  if (!farm->prayers++) farm->prayedAt = game.Now();
  TellOwn(game);
  ShowGained(game, CopyUntilNull<PlayerReward>(row->reward_));
});

// --- The player's own farm.

Verb refreshFarmInfo("refreshFarmInfo", [](Game& game, Words& words) { TellFarm(game, words.Int()); });

Verb plantFarm("plantFarm", [](Game& game, Words& words) {
  auto plot = PlotFrom(game, words);
  auto plant = plants.Get(words.Int());
  // The null check must stand before the fields of the plant are read. A plot that bears something
  // has to be reaped first, ripe or not.
  if (plot->plant || !plant || !plant->m_PlantState || game.Player()->player_level_ < plant->m_nUserLv)
    Refuse();
  bool isFine = plant->m_nSeedId == fineSeed;
  if (SeedsOf(game, isFine) < static_cast<float>(plant->m_nSeedNo)) Refuse("種が足りません");
  // Taken without ChangeSeeds, which would tell the client before the plot is filled.
  SeedsOf(game, isFine) -= static_cast<float>(plant->m_nSeedNo);
  plot->plant = plant->m_nID;
  plot->begin = NowOf(game);
  // Fixed at sowing: a prayer that ends before the harvest still counts, and one bought later does
  // nothing for this crop.
  plot->rate = RateOf(game);
  TellSeeds(game);
  TellOwn(game);
});

// Also pulls out what still grows: then it gives nothing.
Verb reapFarm("reapFarm", [](Game& game, Words& words) {
  auto plot = PlotFrom(game, words);
  if (!plot->plant) Refuse();
  auto gained = List<Ref<PlayerReward>>::New();
  // Clear leaves the list empty, so for an unripe crop no reward window is shown below.
  IsRipe(game, *plot) ? Harvest(game, *plot, gained) : Clear(*plot);
  TellOwn(game);
  if (gained.Count()) ShowGained(game, gained);
});

Verb ripen("plantspeekup", [](Game& game, Words& words) {
  auto plot = PlotFrom(game, words);
  if (!plot->plant || IsRipe(game, *plot)) Refuse();
  auto plant = plants.Get(plot->plant);
  Charge(game, {{ECostType_Money, 0, static_cast<double>(plant->m_nSpeedUpCost)}});
  // Moved back by the whole growing time, so that IsRipe holds at once: at 10000 with 600 to grow
  // it becomes 9400. The patience of thieves then also counts from now.
  plot->begin = NowOf(game) - GrowingTime(*plant);
  TellOwn(game);
});

Verb buyAdvanceSeed("buyAdvanceSeed", [](Game& game, Words& words) {
  int count = words.Int();
  // Checked before the charge, since a count of 0 or less would make the cost zero or negative.
  if (count < 1 || count > mostFineSeeds) Refuse();
  Charge(game, {{ECostType_Money, 0, count * getGlobalVar("GV_FarmAdavancePrice")}});
  ChangeSeeds<true>(game, 0, count);
});

// --- The farms of friends. Each of their plots bears a crop over and over again: half the time it grows,
// then it is ripe.

struct Crop {
  int plot = 0, begin = 0;
  Ref<FarmData> plant;
};

// Nothing of this is stored: the same person at the same moment gives the same crops, so what the
// client was shown and what a later command deals with agree until a crop's period ends.
std::vector<Crop> CropsOf(Game& game, const Person& person) {
  std::vector<Crop> crops;
  int level = LevelOf(game, person);
  auto sown = plants.GetAll().FindAll([=](auto& plant) { return plant->m_nUserLv <= level; });
  for (const Ref<SFarmConfig>& row : plotRows.GetAll()) {
    if (!sown.Count() || (row->m_nCondition1 == opensByVip ? person.vip : level) < row->m_nCondition2)
      continue;
    // A fixed number for each person and plot, which picks the plant and shifts the start, so that
    // plots do not all ripen together. Id 12345 and plot 2 give 345 * 31 + 34 = 10729.
    auto luck = static_cast<int>(person.id % 1000) * 31 + row->m_nID * 17;
    Crop crop{row->m_nID, 0, OneOf(sown, luck)};
    // At least 1, because a plant without growing time would make the remainder below divide by
    // zero.
    int period = std::max(2 * GrowingTime(*crop.plant), 1);
    // Goes back to the start of the present period. With 600 seconds to grow the period is 1200; a
    // remainder of 500 means sown 500 seconds ago, ripe in 100 and replaced in 700.
    crop.begin = NowOf(game) - (NowOf(game) + luck * 997) % period;
    crops.push_back(crop);
  }
  return crops;
}

// Remembers what the player has done to the crop that stands on a friend's plot now. The record is
// made on the first look, and callers set its flags directly.
Ref<FarmVisit> VisitTo(Game& game, int person, const Crop& crop) {
  auto visits = game.Of<Farmland>()->visits;
  auto visit = visits.Find([&](auto& one) { return one->person == person && one->plot == crop.plot; });
  if (!visit) {
    visit = New<FarmVisit>();
    visit->person = person;
    visit->plot = crop.plot;
    visits.Add(visit);
  }
  // Another start means another crop, which may be helped and stolen from once again.
  if (visit->begin != crop.begin) visit->hasStolen = visit->hasHelped = false;
  visit->begin = crop.begin;
  return visit;
}

Ref<Person> FriendFrom(Game& game, Words& words) {
  auto person = PersonOf(words.Long());
  if (!person || !AreFriends(game, *person)) Refuse();
  return person;
}

constexpr const char* nothingToDo = "いま手を出せる畑はありません";

using Deal = bool (*)(Game& game, int person, const Crop& crop, const List<Ref<PlayerReward>>& gained);

bool Steal(Game& game, int person, const Crop& crop, const List<Ref<PlayerReward>>& gained) {
  auto visit = VisitTo(game, person, crop);
  bool isRipe = NowOf(game) >= crop.begin + GrowingTime(*crop.plant);
  // Crops from fine seed cannot be stolen. False tells the caller that nothing was done, and the
  // list is left as it was.
  if (!isRipe || visit->hasStolen || crop.plant->m_nSeedId == fineSeed) return false;
  visit->hasStolen = true;
  gained.Add(RewardOf(
      {crop.plant->m_nProductType, crop.plant->m_nProductID, static_cast<double>(StolenFrom(*crop.plant))}));
  return true;
}

// Who helps gets something for it, by the plant's own row.
bool Help(Game& game, int person, const Crop& crop, const List<Ref<PlayerReward>>& gained) {
  auto visit = VisitTo(game, person, crop);
  const FarmData& plant = *crop.plant;
  // Help is for growing crops and theft for ripe ones, so a crop never allows both at the same
  // moment.
  if (NowOf(game) >= crop.begin + GrowingTime(plant) || visit->hasHelped) return false;
  visit->hasHelped = true;
  // Help without a reward still counts as done, so the command is not refused for it.
  if (plant.m_nRewardCount)
    gained.Add(RewardOf({plant.m_nRewardType, plant.m_nRewardID, static_cast<double>(plant.m_nRewardCount)}));
  return true;
}

// Whether there was anything to do: the client may still show what has ripened meanwhile.
bool DealWith(Game& game, const Person& person, int plot, Deal deal, const List<Ref<PlayerReward>>& gained) {
  bool isDone = false;
  for (const Crop& crop : CropsOf(game, person)) {
    // Plot 0 stands for all plots. The deal comes after |= and not after ||, which would stop at
    // the first success.
    if (plot == 0 || plot == crop.plot) isDone |= deal(game, static_cast<int>(person.id), crop, gained);
  }
  if (isDone) TellFarm(game, static_cast<int>(person.id));
  return isDone;
}

// Makes a plain command of either deal. The words are the friend's id and then the plot, and they
// must be read in that order.
template <Deal deal>
void OnePlot(Game& game, Words& words) {
  auto person = FriendFrom(game, words);
  auto gained = List<Ref<PlayerReward>>::New();
  if (!DealWith(game, *person, words.Int(), deal, gained)) Refuse(nothingToDo);
  if (gained.Count()) ShowGained(game, gained);
}
Verb stealPlant("farmStealPlant", &OnePlot<&Steal>);
Verb muckPlant("farmMuckPlant", &OnePlot<&Help>);

Verb autoOperate("autoOperateFarm", [](Game& game, Words& words) {
  enum { HarvestAll = 1, HelpOne = 2, StealOne = 3, HelpAll = 4 };
  auto gained = List<Ref<PlayerReward>>::New();
  bool isDone = false;
  switch (words.Int()) {
    case HarvestAll:
      for (const Ref<FarmPlot>& plot : PlotsOf(game)) {
        if (IsRipe(game, *plot)) Harvest(game, *plot, gained);
      }
      // Counts as done even if nothing was ripe, unlike the requests that concern friends.
      isDone = true;
      TellOwn(game);
      break;
    case HelpOne:
      isDone = DealWith(game, *FriendFrom(game, words), 0, &Help, gained);
      break;
    case StealOne:
      isDone = DealWith(game, *FriendFrom(game, words), 0, &Steal, gained);
      break;
    case HelpAll:
      if (game.Player()->player_vip_level_ < getGlobalVar("GV_FarmAllMuckVipLv")) Refuse();
      // Every friend is visited, whatever came of the one before, and all rewards meet in one list
      // that is given once at the end.
      for (const Ref<Person>& person : FriendsOf(game)) isDone |= DealWith(game, *person, 0, &Help, gained);
      break;
    default:
      Refuse();
  }
  if (!isDone) Refuse(nothingToDo);
  if (gained.Count()) ShowGained(game, gained);
});

// --- Friends come by: one helps while a crop is young, another takes from a ripe one that is left standing.

void Log(Game& game, const List<Ref<StealMuckData>>& log, const FarmPlot& plot, const Person& person,
         int time) {
  auto line = New<StealMuckData>();
  line->plant_id = static_cast<std::uint8_t>(plot.plant);
  line->farm_id = plot.id;
  line->time_ = time;
  line->player_db_id = person.id;
  line->player_name = person.name;
  // The newest line stands first, so the one dropped beyond twenty is the oldest entry.
  log.Insert(0, line);
  if (log.Count() > mostRows) log.RemoveAt(mostRows);
  TellOwn(game);
}

void ReceiveVisitors(Game& game) {
  constexpr int patience = 3600;  // seconds that a ripe crop is left alone
  auto farm = game.Of<Farmland>();
  auto friends = FriendsOf(game);
  if (!friends.Count()) return;
  for (const Ref<FarmPlot>& plot : farm->plots) {
    auto plant = plants.Get(plot->plant);
    if (!plant) continue;
    int begin = static_cast<int>(plot->begin);
    // Chosen by the start of the crop and the plot, not at random, so each tick comes to the same
    // friend. The thief is picked one further on.
    const Person& helper = *OneOf(friends, begin / secondsOfMinute + plot->id);
    const Person& thief = *OneOf(friends, begin / secondsOfMinute + plot->id + 1);
    // Sown at 10000 with 600 to grow, a crop is helped at 10300 and robbed at 14200.
    int half = begin + GrowingTime(*plant) / 2, late = begin + GrowingTime(*plant) + patience;
    // Only plots with an odd id get help, and a crop gets it once, as the list is then no longer
    // empty. The log gets the time when it was due, so a player who was away sees the proper hour
    // and not that of the return.
    if (!plot->helpers.Count() && plot->id % 2 && NowOf(game) >= half) {
      plot->helpers.Add(static_cast<int>(helper.id));
      Log(game, farm->helps, *plot, helper, half);
    }
    if (!plot->thieves.Count() && plant->m_nSeedId != fineSeed && NowOf(game) >= late) {
      plot->thieves.Add(static_cast<int>(thief.id));
      Log(game, farm->thefts, *plot, thief, late);
    }
  }
}

struct FarmClock : Shared {
  double untilNext = 0;
};

During live(Moment::Tick, [](Game& game) {
  constexpr double interval = 1;
  auto clock = game.Of<FarmClock>();
  // The time is taken off even while the farm is closed, so the first tick after it opens goes
  // through at once.
  if ((clock->untilNext -= game.Elapsed()) > 0 || !IsOpen(game)) return;
  clock->untilNext = interval;
  // Has to come before GrowSeeds, for which it sets the starting time.
  if (!game.Of<Farmland>()->isWelcomed) Welcome(game);
  GrowSeeds(game);
  ReceiveVisitors(game);
});

During nameVisitors(Moment::Return, [](Game& game) {
  auto farm = game.Of<Farmland>();
  for (const auto& log : {farm->thefts, farm->helps}) {
    for (const Ref<StealMuckData>& line : log) line->player_name = NameNow(line->player_name);
  }
});

// --- What the client reads lies where the last answer lay.

struct ShownFarm : Shared {
  // Each list has places of its own, so reading one log does not overwrite the plots or the other
  // log.
  std::array<Place, mostRows> plots, thefts, helps, prayers;
};

template <class Row>
bool Show(std::array<Place, mostRows>& places, const List<Ref<Row>>& rows, int& count, auto slots) {
  // Never more than the twenty places and the twenty slots of the exports. Slots past the count
  // are not written, so the reader must go by the count.
  count = std::min(rows.Count(), mostRows);
  for (int i = 0; i < count; ++i) slots[i] = places[i].Show(rows[i]);
  return count > 0;
}

void Fill(std::array<int, 20>& ids, const List<int>& from) {
  // Stops at whichever is shorter, the list or the array.
  for (int i = 0; i < std::min(from.Count(), static_cast<int>(ids.size())); ++i) ids[i] = from[i];
}

List<Ref<FarmDataInfo>> Describe(Game& game, int owner) {
  auto rows = List<Ref<FarmDataInfo>>::New();
  auto add = [&](int id, int plant, int begin, double rate, const List<int>& thieves,
                 const List<int>& helpers) {
    auto row = New<FarmDataInfo>();
    row->m_ucID = static_cast<std::uint8_t>(id);
    row->m_ucPlantID = static_cast<std::uint8_t>(plant);
    row->m_nBeginTime = begin;
    row->m_fBuffRate = static_cast<float>(rate);
    row->m_ucStealTimes = static_cast<std::uint8_t>(thieves.Count());
    row->m_ucMuckTimes = static_cast<std::uint8_t>(helpers.Count());
    Fill(row->m_StealVec, thieves);
    Fill(row->m_MuckVec, helpers);
    rows.Add(row);
  };
  // The player's own farm comes from what is stored, a friend's from CropsOf, and an unknown id
  // gives an empty list.
  if (owner == OwnFarm(game)) {
    for (const Ref<FarmPlot>& plot : PlotsOf(game))
      add(plot->id, plot->plant, plot->begin, plot->rate, plot->thieves, plot->helpers);
  } else if (auto person = PersonOf(owner)) {
    for (const Crop& crop : CropsOf(game, *person)) {
      // So even looking at a friend's farm may add a record or clear the flags of a crop that is
      // gone. Of thieves and helpers there, only the player is shown.
      auto visit = VisitTo(game, owner, crop);
      List<int> nobody = List<int>::New(), me = {OwnFarm(game)};
      add(crop.plot, crop.plant->m_nID, crop.begin, 1, visit->hasStolen ? me : nobody,
          visit->hasHelped ? me : nobody);
    }
  }
  return rows;
}

}  // namespace

// --- What the client asks.

int getFarmPlantsSize() {
  return plants.GetAll().Count();
}
Address getFarmPlantsData(int nID) {
  return plants.At(nID);
}
Address getFarmConfigData(int nID) {
  return plotRows.At(nID);
}
Address getFarmBufferTable(int nBufferID) {
  return prayers.At(nBufferID);
}

int getFarmInfo(int player_db_id, int& count, Slots<Address, 20> objs) {
  return Ask(farmer, [&](Game& game) {
    return Show(game.Of<ShownFarm>()->plots, Describe(game, player_db_id), count, objs);
  });
}
int getStealLog(int local_client_id, int& count, Slots<Address, 20> objs) {
  return Ask(local_client_id, [&](Game& game) {
    return Show(game.Of<ShownFarm>()->thefts, game.Of<Farmland>()->thefts, count, objs);
  });
}
int getMuckLog(int local_client_id, int& count, Slots<Address, 20> objs) {
  return Ask(local_client_id, [&](Game& game) {
    return Show(game.Of<ShownFarm>()->helps, game.Of<Farmland>()->helps, count, objs);
  });
}
int getFarmBuffer(int local_client_id, int& count, Slots<Address, 20> objs) {
  return Ask(local_client_id, [&](Game& game) {
    auto farm = game.Of<Farmland>();
    auto bought = List<Ref<SBuffData>>::New();
    // One row for each prayer, all with the start of the first. The time must be checked too,
    // because the count stays after the end until the next purchase.
    while (game.Now() < PrayerEnds(game) && bought.Count() < farm->prayers) {
      auto row = New<SBuffData>();
      row->m_PlayerID = game.Player()->playerID_;
      row->m_nBeginTime = static_cast<int>(farm->prayedAt);
      row->m_nBufferID = prayer;
      row->m_pPlayerName = game.Player()->playerName_;
      bought.Add(row);
    }
    return Show(game.Of<ShownFarm>()->prayers, bought, count, objs);
  });
}
