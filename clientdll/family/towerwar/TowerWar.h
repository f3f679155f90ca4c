// The war of two families for the towers of a battlefield. It is fought by the calendar, anew every quarter
// of an hour: time to prepare, three battles, and time to look at the result. On all other days families
// gather liveness for it. The command "towerWar 3" moves the clock on to that stage (EFamilyWarStage), in a
// new war unless one is on; "towerWar 0" leaves it to the calendar again.
//
// TowerWar.cpp fights it, TowerWarAnswers.cpp tells the client of it, and TowerWarReady.cpp has what is done
// before: liveness, what it buys, and the exchange of badges.
#pragma once

#include "abi/EnumNames.h"
#include "abi/FamilyWarRecords.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/PastFighters.h"
#include "clientdll/battle/Wounds.h"
#include "clientdll/items/bag/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/towerwar/TowerWar.inc"

class ByteWriter;

namespace tower_war {

extern Table<SFamilyWarTowerConf> towers;
constexpr int scoreOfAttack = 20, freeRelives = 2, badge = 30101, banner = 30102;
constexpr double protection = 60;  // of a troop that has won
constexpr int lowestLevel = 6;     // of a family that takes part

// --- The clock.

EFamilyWarStage StageOf(Game& game);
double BeginOf(EFamilyWarStage stage);  // seconds from the war's beginning
EFamilyWarStage StageAt(double time);   // so many after it
Ref<TowerWar> WarOf(Game& game);        // brought up to now; without a family there is none
Ref<TowerWar> LastWarOf(Game& game);    // likewise, but perhaps the next one has begun meanwhile
bool IsWarOn(Game& game);
void ShowWarToWhoWaits(Game& game);  // before the field, or with the result of the war before

// --- Who fights.

std::int64_t Me(Game& game);
std::int64_t OwnFamily(Game& game);
Text NameOfPlayer(Game& game, std::int64_t player);
Ref<WarTower> TowerOf(const TowerWar& war, int id);  // none for an unknown one
int TroopsIn(const WarTower& tower);
std::vector<Fighter> FightersOf(Game& game, const WarTower& tower, const TowerTroop& troop);
Ref<TowerFame> FameOf(Game& game, std::int64_t player);
bool IsStationed(const TowerWar& war, Game& game, int hero);
void WriteLooks(Game& game, std::int64_t player, ByteWriter& bytes);  // as all rankings tell them

// --- What the client is told.

using namespace TowerWarMessage;
void TellMessage(Game& game, const std::string& message);
template <class... T>
void Tell(Game& game, Code code, const T&... values) {
  TellMessage(game, MessageOf(code, values...));
}

// --- What the player does: a result, and the battle that was fought.

struct Order {
  int tower = 0, troop = 0;
  List<Ref<Post>> posts = posts.New();
};
EFamilyWarErrorCode Station(Game& game, const Order& order);
EFamilyWarErrorCode AttackTroop(Game& game, const Order& order);
EFamilyWarErrorCode Relive(Game& game);

// --- Liveness: the activity of a family's members since the last war.

struct Standing {
  std::int64_t family = 0;
  int liveness = 0;
};
// Who takes part, the liveliest first. Neighbours meet. Early on others step in.
std::vector<Standing> Standings(Game& game);
int LivenessOf(Game& game, std::int64_t family);
int PlaceOf(Game& game, std::int64_t family);
Ref<TowerWeek> WeekOf(Game& game);
Ref<FamilyStrength> StrengthOf(const TowerWeek& week, std::int64_t family);
// What a family's liveness has bought and what its towers add: attack, defence, health; then the factor of
// its scores.
double GainOf(Game& game, std::int64_t family, int buff);
std::vector<Good> RewardsOf(int place);  // for a war

}  // namespace tower_war
