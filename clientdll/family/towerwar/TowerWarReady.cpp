// What families do before their war for the towers: they gather liveness, which opens chests and buys
// strength, and exchange the badges of earlier wars.
#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/towerwar/TowerWar.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/FamilyWar.h"
#include "clientdll/tools/GmCommands.h"

using namespace GameClient;
using namespace tower_war;

namespace {

// The key is RankBegin alone, so a row for places 4 to 10 is stored under 4. Whoever looks for
// place 7 has to search by range, as getFamilyWar_ToplistConf does.
Table<SFamilyWar_ToplistConf> places("tower-war-places", {"RankBegin"},
                                     {RecordsIn<SFamilyWar_RewardEntity>("tpReward")});
Table<SFamilyWar_LivenessTreasureConf> chests("tower-war-chests", {"ContributionLimit"},
                                              {RecordsIn<SFamilyWar_RewardEntity>("tpReward")});
Table<SFamilyWar_BuffConf> buffs("tower-war-buffs", {"BuffID", "BuffLevel"});
Table<SFamilyWar_TransConf> exchanges("tower-war-exchanges", {"ShowPage", "ShowIDInPage"});

// Flattens the four fixed reward slots of a native record into a list. Slots with a count of zero
// or less are left out, so the list may be shorter than four or empty.
std::vector<Good> GoodsIn(Address rewards) {
  auto entity = CopyNative<SFamilyWar_RewardEntity>(rewards);
  std::vector<Good> goods;
  auto add = [&](int kind, int id, int count) {
    if (count > 0) goods.push_back({kind, id, static_cast<double>(count)});
  };
  add(entity->RewardType_1, entity->ItemID_1, entity->ItemCount_1);
  add(entity->RewardType_2, entity->ItemID_2, entity->ItemCount_2);
  add(entity->RewardType_3, entity->ItemID_3, entity->ItemCount_3);
  add(entity->RewardType_4, entity->ItemID_4, entity->ItemCount_4);
  return goods;
}

// From Monday on: the wars are on Sunday.
Run Week(Game& game) {
  // In the battle phase the run begins on the Sunday of the war, so six days are taken off; in
  // another phase its beginning counts as the Monday itself. A battle that begins on day 20006
  // gives a week from midnight of day 20000 to midnight of day 20007.
  constexpr int daysBefore = 6, days = 7;
  Run run = RunOf(game, ELimitSystemType_FamilyWar);
  int monday = game.DayOf(run.begin) - (run.phase == Phase::Battle ? daysBefore : 0);
  return {MidnightOf(game, monday), MidnightOf(game, monday + days)};
}

// What a member does in a day is its own, and always the same.
int LivenessAfter(Game& game, double seconds, int ofPlayer, std::int64_t family) {
  // Each other member gains a fixed amount per day that follows from the id, from 30 to 89. Id 7
  // gives 7 * 37 % 60 = 19, so 49 a day, and 122 after two and a half days. The player counts with
  // ofPlayer instead, whatever the time.
  constexpr double secondsOfDay = 24 * 3600;
  double days = seconds / secondsOfDay, liveness = 0;
  for (std::int64_t id : MembersOf(game, family))
    liveness += id == Me(game) ? ofPlayer : std::floor((30 + id * 37 % 60) * days);
  return static_cast<int>(liveness);
}

// Chests that nobody opened in time come by letter.
void EndWeek(Game& game, const TowerWeek& last) {
  // This comes before the check for a family, so that points already counted last week are carried
  // over for everybody. WeekOf adds just the difference to this mark.
  game.Of<TowerWeek>()->seenPoints = last.seenPoints;
  if (!OwnFamily(game)) return;
  // The time is the whole length of the past week, so the others count with all they did until its
  // end.
  int liveness = LivenessAfter(game, last.end - last.run, last.lively, OwnFamily(game));
  auto forgotten = Rewards::New();
  auto all = chests.GetAll();
  for (int i = 0; i < all.Count(); ++i) {
    // Bit i of opened belongs to the chest at position i of the table, as in openChest. Reordering
    // the rows would mix up which chests were taken.
    if ((last.opened >> i) & 1 || liveness < all[i]->ContributionLimit) continue;
    for (const Good& good : GoodsIn(all[i]->tpReward)) forgotten.Add(RewardOf(good));
  }
  SendForgotten(game, "軍団の活躍度", forgotten);
}
const LogOf<TowerWeek> Log(&Week, &EndWeek);

// The result lives in one static object that the next call overwrites, so copy it if it must last.
// The player needs a family here: without one PlaceOf returns the size of the list, which is no
// valid index. Callers check OwnFamily first.
const Standing& OwnStanding(Game& game) {
  static Standing own;  // read at once
  return own = Standings(game)[PlaceOf(game, OwnFamily(game))];
}

// StrengthOf adds a blank record when it finds none, even under family 0. That is why tellBuffs
// and buyBuff can read the levels before they check for a family.
Ref<FamilyStrength> OwnStrength(Game& game) {
  return StrengthOf(*WeekOf(game), OwnFamily(game));
}

// Whoever goes takes a part along, which may have been spent.
int LivenessLeft(Game& game) {
  // With a liveness of 900 and 1000 already spent, this gives 0 and not -100.
  return std::max(OwnStanding(game).liveness - OwnStrength(game)->spent, 0);
}

Verb livenessRanking("familyWar_livenesstoplistreq", [](Game& game, Words&) {
  if (!OwnFamily(game)) return Tell(game, LivenessRanks, OPT_ARMY_NOT_FOUND, 0, 0, 0, 0);
  auto all = Standings(game);
  ByteWriter rows;
  // The reader has to take the values in this order: the number of families, then place, name and
  // liveness for each. Looks follow in the row of place 0 alone, taken from the first member of
  // that family.
  rows.Write(static_cast<int>(all.size()));
  for (int place = 0; place < std::ssize(all); ++place) {
    rows.Write(place).WriteText(FamilyName(game, all[place].family)).Write(all[place].liveness);
    if (!place) WriteLooks(game, MembersOf(game, all[place].family)[0], rows);
  }
  Tell(game, LivenessRanks, OPT_SUCCESS, OwnStanding(game).liveness, LivenessLeft(game),
       PlaceOf(game, OwnFamily(game)), rows);
});

// Raises the player's own share, which LivenessAfter adds to the family's sum as it is.
GmCommand addLiveness("add_liveness", [](Game& game, Words& words) { WeekOf(game)->lively += words.Int(); });

Verb tellBuffs("familyWar_buffreq", [](Game& game, Words&) {
  const auto& levels = OwnStrength(game)->buffs;
  Tell(game, Buffs, OwnFamily(game) ? OPT_SUCCESS : OPT_ARMY_NOT_FOUND, levels[0], levels[1], levels[2],
       levels[3], WeekOf(game)->opened);
});

// The client counts buffs from 0, the table from 1. For index 1 at level 2 the next row is
// therefore BuffID 2, level 3. At the highest level there is no such row, and the purchase is
// refused like an unknown index.
Verb buyBuff("familyWar_purchasereq", [](Game& game, Words& words) {
  int index = words.Int();
  auto own = OwnStrength(game);
  bool isKnown = index >= 0 && index < std::ssize(own->buffs);
  Ref<SFamilyWar_BuffConf> next = isKnown ? buffs.Get(index + 1, own->buffs[index] + 1) : nullptr;
  // The order matters: LivenessLeft needs a family, and the cost can be read just when next
  // exists. Posts with a smaller number rank higher, so anyone below Elder is turned away.
  enOptRet result = !OwnFamily(game)                              ? OPT_ARMY_NOT_FOUND
                    : HomeOf(game)->post > Elder                  ? OPT_TITLE_TOO_LOW
                    : !next                                       ? OPT_PARAM_INVAILD
                    : LivenessLeft(game) < next->BuffCostLiveness ? OPT_LACK_OF_LIVENESS
                                                                  : OPT_SUCCESS;
  if (result == OPT_SUCCESS) {
    ++own->buffs[index];
    // The price is noted as spent while the liveness itself stays. Buying strength thus costs the
    // family neither its place nor its chests.
    own->spent += next->BuffCostLiveness;
  }
  Tell(game, Bought, result, OwnFamily(game) ? LivenessLeft(game) : 0, isKnown ? own->buffs[index] : 0);
});

Verb openChest("familyWar_livenesstreasure", [](Game& game, Words& words) {
  int index = words.Int();
  auto all = chests.GetAll();
  auto week = WeekOf(game);
  bool isKnown = index >= 0 && index < all.Count();
  // Both tests that use index come after isKnown. The limit is compared with the full liveness,
  // not with what LivenessLeft leaves after purchases.
  enOptRet result = !OwnFamily(game)                                             ? OPT_ARMY_NOT_FOUND
                    : !isKnown                                                   ? OPT_PARAM_INVAILD
                    : (week->opened >> index) & 1                                ? OPT_GOT_IT_ALREADY
                    : OwnStanding(game).liveness < all[index]->ContributionLimit ? OPT_LACK_OF_LIVENESS
                                                                                 : OPT_SUCCESS;
  if (result == OPT_SUCCESS) {
    // Opening chests 0 and 2 leaves 1 + 4 = 5 in the mask, which EndWeek reads to know what is
    // still owed.
    week->opened |= 1 << index;
    for (const Good& good : GoodsIn(all[index]->tpReward)) Give(game, good);
  }
  Tell(game, Opened, result);
});

Verb exchange("familyWar_transreq", [](Game& game, Words& words) {
  int id = words.Int();
  // The client sends the TempID here, while the table is keyed by page and position, so the rows
  // are searched.
  auto row = exchanges.GetAll().Find([=](const Ref<SFamilyWar_TransConf>& row) { return row->TempID == id; });
  if (!row) return Tell(game, Exchanged, OPT_PARAM_INVAILD);
  std::vector<Good> price = {{ECostType_Item, row->SrcItemID, static_cast<double>(row->SrcItemCount)}};
  // Payment is checked before anything is taken, so a refused exchange leaves the bag as it was.
  if (!CanPay(game, price)) return Tell(game, Exchanged, OPT_ITEM_COUNT_LACK);
  Charge(game, price);
  Give(game, {row->DstItemType, row->DstItemID, static_cast<double>(row->DstItemCount)});
  Tell(game, Exchanged, OPT_SUCCESS);
});

}  // namespace

namespace tower_war {

// Each call first adds the activity points gained since the last one, so lively is up to date for
// whoever reads it through here. With 80 seen and 95 now, 15 are added. If the points have dropped
// to 10, their count has begun anew and all 10 are added. A second call with the same points adds
// nothing.
Ref<TowerWeek> WeekOf(Game& game) {
  auto week = Log(game);
  int points = game.Player()->act_point_;
  week->lively += points < week->seenPoints ? points : points - week->seenPoints;
  week->seenPoints = points;
  return week;
}

// Finds the family's record or adds one to the week's list, although the week is const. Callers
// change the returned record directly, and the change stays in the week.
Ref<FamilyStrength> StrengthOf(const TowerWeek& week, std::int64_t family) {
  auto known =
      week.strengths.Find([=](const Ref<FamilyStrength>& strength) { return strength->family == family; });
  if (known) return known;
  auto strength = New<FamilyStrength>();
  strength->family = family;
  week.strengths.Add(strength);
  return strength;
}

int LivenessOf(Game& game, std::int64_t family) {
  auto week = WeekOf(game);
  return LivenessAfter(game, game.Now() - week->run, week->lively, family);
}

// Ranks the families by liveness, highest first. Houses below lowestLevel are left out, except the
// player's own.
std::vector<Standing> Standings(Game& game) {
  std::vector<Standing> able, others;
  for (const House& house : Houses(game)) {
    bool isAble = house.level >= lowestLevel || house.id == OwnFamily(game);
    (isAble ? able : others).push_back({house.id, LivenessOf(game, house.id)});
  }
  // With fewer than two able families there would be nobody to compete with, so the smaller ones
  // join. The stable sort after it keeps families with equal liveness in the order they were
  // added.
  if (able.size() < 2) able.insert(able.end(), others.begin(), others.end());
  std::ranges::stable_sort(able, std::greater(), &Standing::liveness);
  return able;
}

// Counts from 0. A family that isn't in the standings gets the number of families, one past the
// last place.
int PlaceOf(Game& game, std::int64_t family) {
  auto all = Standings(game);
  auto found =
      std::find_if(all.begin(), all.end(), [=](const Standing& one) { return one.family == family; });
  return static_cast<int>(found - all.begin());
}

// Adds what the family has bought to what its towers bring, with buff counted from 0. If the
// bought level gives 5 and two owned towers give 3 each for the same buff, the result is 11.
double GainOf(Game& game, std::int64_t family, int buff) {
  if (!family) return 0;
  auto war = game.Of<TowerWar>();
  Ref<SFamilyWar_BuffConf> bought = buffs.Get(buff + 1, StrengthOf(*WeekOf(game), family)->buffs[buff]);
  double gain = bought ? bought->BuffCrease : 0;
  for (const Ref<WarTower>& tower : war->towers) {
    int added = tower->owner == family ? towers.Get(tower->id)->prop_buff_ : 0;
    if (!added) continue;
    // A tower names its buff by AttriInstID, so the row is searched by that; towers whose row has
    // another BuffID add nothing.
    auto row = buffs.GetAll().Find([=](const auto& one) { return one->AttriInstID == added; });
    if (row && row->BuffID == buff + 1) gain += row->BuffCrease;
  }
  return gain;
}

// A place that no row covers brings an empty list.
std::vector<Good> RewardsOf(int place) {
  auto row = CopyNative<SFamilyWar_ToplistConf>(getFamilyWar_ToplistConf(place));
  return row ? GoodsIn(row->tpReward) : std::vector<Good>();
}

}  // namespace tower_war

// --- What the client asks.

// Places count from 0.
Address getFamilyWar_ToplistConf(int tRank) {
  // Both ends of a row belong to it: one from 4 to 10 serves tRank 3 to 9.
  return places.First(
      [=](const auto& row) { return tRank + 1 >= row.RankBegin && tRank + 1 <= row.RankEnd; });
}
// These numbers are the table's own keys, so nothing is added to the ID as buyBuff does.
Address getFamilyWar_BuffConf(int tBuffID, int tBuffLevel) {
  return buffs.At(tBuffID, tBuffLevel);
}
Address getFamilyWar_TransConf(int tPageID, int tIndex) {
  return exchanges.At(tPageID, tIndex);
}
int getFamilyWar_LivenessTreasureCount() {
  return chests.GetAll().Count();
}
Address getFamilyWar_LivenessTreasureConf(int tPos) {
  auto all = chests.GetAll();
  // The position is the same one that openChest and the mask of opened chests use. Outside the
  // table the client gets a null address.
  return tPos >= 0 && tPos < all.Count() ? chests.At(all[tPos]->ContributionLimit) : 0;
}
