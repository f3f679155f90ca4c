// The wars of the families for the towns of a map: one within the server, one across servers. Both go through
// their stages by the calendar, with the families of People.h. The command "cityWarStage 4" sets a stage that
// lasts for an hour, "cityWarStage 0" leaves it to the calendar again.
//
// What happens to the towns is decided in CityWar.cpp, which also answers whatever the map, declarations,
// teams and rewards ask. Other answers have files of their own:
//
//   for (const Ref<TownBattle>& battle : TownOf(game, War::City, words.Int())->battles) ...
//   SendJson(game, War::City, 666, told);
#pragma once

#include "abi/CityWarRecords.h"
#include "abi/FamilyWarRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/battle/PastFighters.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/citywar/CityWar.inc"

enum class War { City, Great };

enum WarStage { Declaring = 1, Preparing = 2, Gathering = 3, Fighting = 4, Resting = 5 };

struct WarTime {
  WarStage stage = Resting;
  double begin = 0, end = 0;  // as Game::Now() counts
};

WarTime TimeOf(Game& game, War war);
Ref<CityWar> WarOf(Game& game, War war);                            // brought up to now
Ref<WarTown> TownOf(Game& game, War war, int id);                   // refuses a town that isn't there
Ref<GameClient::CityCsvData> TownRow(War war, int id);              // none likewise
bool IsOwn(Game& game, std::int64_t family);                        // the player's
bool MayAttack(War war, const WarTown& town, std::int64_t family);  // it is lively enough
bool HoldsOrAttacks(Game& game, War war, const WarTown& town);      // the player's family

Text FamilyName(Game& game, std::int64_t family);
std::int64_t Liveness(Game& game, std::int64_t family);
// Who fights for a family in a town, the strongest first; the player, by the own number, who has a team
// there.
std::vector<std::int64_t> FightersFor(Game& game, War war, const WarTown& town, std::int64_t family);
Ref<PFamWarTeamInfo_Player> DescribeFighter(Game& game, std::int64_t player);
std::vector<Fighter> TeamOf(Game& game, War war, const WarTown& town, std::int64_t player);
// As it was when the town's battles that can be shown again were fought.
std::vector<Fighter> PastTeamOf(Game& game, War war, const WarTown& town, std::int64_t player);
// What inspiring brings those who fight there for the player's family.
void Inspire(Game& game, War war, const WarTown& town, std::vector<Fighter>& fighters);
int MoreFighters(War war, const WarTown& town);
int MeritFor(bool won);                                                  // a duel
int MeritEarnedBy(Game& game, std::int64_t player);                      // in all wars within the server
void AddTime(WarTown& town, std::int64_t family, std::int64_t seconds);  // that it held the town
List<int> HeroesIn(int town);                                            // whom one can meet there
void GiveUpTowns(Game& game, std::int64_t family);                       // of one that is no more

// A record, as the text that the server sends under that number of EMacroJsonId; the war across servers has
// the same messages under other numbers.
void SendJson(Game& game, War war, int message, const Ref<Record>& record);

void TellTowns(Game& game, War war);                           // who holds and governs them
void TellTown(Game& game, War war, const Ref<WarTown>& town);  // with all its families

// A request that both wars have, each by a name of its own.
template <void (*play)(Game& game, War war, Words& words)>
struct WarVerb {
  WarVerb(const char* city, const char* great)
      : m_city(city, [](Game& game, Words& words) { play(game, War::City, words); }),
        m_great(great, [](Game& game, Words& words) { play(game, War::Great, words); }) {}

 private:
  Verb m_city, m_great;
};
