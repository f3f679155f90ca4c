/*
 * Raises the family's buildings for coin and stone and turns their levels into larger rewards.
 * Both the player's request and the leader's own turn in Build ask CanRaise first and then call
 * RaiseBuilding, which checks nothing itself. Levels are read through LevelOfBuilding, so costs,
 * choices and the factor of GainOf agree on what counts as open and how high it is.
 */
#include "clientdll/family/buildings/Buildings.h"

#include <algorithm>
#include <cmath>

#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/raise/Family.h"
#include "clientdll/social/players/People.h"

using namespace GameClient;

namespace {

// The table is indexed by build, so its order has to follow the building numbers, and build must
// be in range already.
int FunctionOf(int build) {
  using enum FamilyFuncType;
  constexpr FamilyFuncType functions[enum_family_build_max] = {
      Chamber, GetSalary, Shop,          GodBless,         GodRobber,        FeteSys,
      Slots,   WenDou,    RedPacketCoin, RedPacketDiamond, redPacketArtifact};
  return ToInt(functions[build]);
}

bool CanRaise(Game& game, int build) {
  auto home = HomeOf(game);
  int level = LevelOfBuilding(game, build);
  Ref<FamilyTableCell> row = FamilyLevel(level);
  // The hall is bounded by mostFamilyLevel alone, any other building by the hall too: with the
  // hall at 3, a building at 3 has to wait.
  int most = build == enum_family_build_main ? mostFamilyLevel : std::min(home->level, mostFamilyLevel);
  return row && level < most && home->coin >= static_cast<int>(row->build_lev_coin_costs[build]) &&
         home->stone >= static_cast<int>(row->build_lev_stone_costs[build]);
}

void RaiseBuilding(Game& game, int build, const Text& who) {
  auto home = HomeOf(game);
  int level = LevelOfBuilding(game, build);
  Ref<FamilyTableCell> row = FamilyLevel(level);
  home->coin -= static_cast<int>(row->build_lev_coin_costs[build]);
  // The new level comes from the level as read, not from the stored number: an open building
  // stored as 0 counts as 1 and becomes 2.
  home->stone -= static_cast<int>(row->build_lev_stone_costs[build]);
  (build == enum_family_build_main ? home->level : home->buildings[build]) = level + 1;
  AddNote(game, Raised, who, Str(FunctionOf(build)), level + 1);
}

// What another leader saves for: the hall, unless another building is more than two levels behind it.
int NextOfLeader(Game& game) {
  int hall = HomeOf(game)->level, next = enum_family_build_main;
  // With the hall at 6, and not yet at its highest, lowest starts at 4: a building at 3 is chosen,
  // one at 4 isn't. Once the hall can't grow, any building below it is.
  int lowest = hall < mostFamilyLevel ? hall - 2 : hall;
  for (int build = enum_family_build_main + 1; build < enum_family_build_max; ++build) {
    int level = LevelOfBuilding(game, build);
    if (level && level < lowest) next = build, lowest = level;
  }
  return next;
}

Verb levelUp("familyLevUp", [](Game& game, Words& words) {
  int build = words.Int();
  auto home = HomeOf(game);
  bool isKnown = build >= 0 && build < enum_family_build_max;
  // The order matters: build indexes the cost columns inside CanRaise, so isKnown has to be tested
  // before.
  bool mayRaise = home->id && home->post <= Assistant && isKnown && CanRaise(game, build);
  if (mayRaise) RaiseBuilding(game, build, game.Player()->playerName_);
  if (home->id) TellFunds(game);
  Raise::handleFamilyLevUpRsp(game.Client(), mayRaise ? FamilyResult::Done : FamilyResult::Refused, build,
                              isKnown ? LevelOfBuilding(game, build) : 0);
});

}  // namespace

int LevelOfBuilding(Game& game, int build) {
  auto home = HomeOf(game);
  if (!home->id || home->level < OpeningLevelOf(build)) return 0;
  // An open building counts as level 1 at least, and as no higher than the hall.
  return build == enum_family_build_main ? home->level : std::clamp(home->buildings[build], 1, home->level);
}

double GainOf(Game& game, int build) {
  constexpr double ofLevel = 0.1;
  // Levels 0 and 1 both give 1, level 4 gives 1.3.
  return 1 + ofLevel * std::max(LevelOfBuilding(game, build) - 1, 0);
}

// Few come in parts: what is more than whole ones is a chance of one more.
List<Ref<PlayerReward>> WithGain(Game& game, int build, const List<Ref<PlayerReward>>& rewards) {
  auto more = List<Ref<PlayerReward>>::New();
  for (const Ref<PlayerReward>& reward : rewards) {
    more.Add(CopyRecord(reward));
    double count = reward->reward_count_ * GainOf(game, build), whole = std::floor(count);
    // A reward of 5 at level 4 makes 6.5: 6 for certain, and a 7th in half of the cases.
    more.Last()->reward_count_ = static_cast<float>(whole + (RandomFloat(0, 1) < count - whole));
  }
  return more;
}

void Build(Game& game) {
  Ref<Person> leader = PersonOf(MembersOf(game, HomeOf(game)->id)[0]);
  // The choice is made anew after each raise, as levels and funds have changed. The loop ends at
  // the first choice that can't be paid, even if a cheaper building could be.
  for (int build = NextOfLeader(game); leader && CanRaise(game, build); build = NextOfLeader(game))
    RaiseBuilding(game, build, leader->name);
}

int getFamilyBuildMaxLev(int) {
  return mostFamilyLevel;
}
