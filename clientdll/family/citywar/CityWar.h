// The wars of the families for the towns of a map: one within the server, one across servers. Both go through
// their stages by the calendar, with all families. The command "cityWarStage 4" sets a stage that lasts for
// an hour, "cityWarStage 0" leaves it to the calendar again.
//
// What happens to the towns is decided in CityWar.cpp, and fought out in TownBattles.cpp. Others answer the
// client: TownAnswers.cpp for the map, declarations and teams, TownRewards.cpp for what a town and the
// battles give, and the folders for inspiring, reports and visits.
//
//   for (const Ref<TownBattle>& battle : TownOf(game, War::City, words.Int())->battles) ...
//   SendJson(game, war, EMacroJsonId::PSC_FamWar_CityInfo_Sync, told);
#pragma once

#include "abi/CityWarRecords.h"
#include "abi/EMacroJsonId.h"
#include "abi/FamilyResults.h"
#include "abi/FamilyWarRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/battle/PastFighters.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/family/citywar/CityWar.inc"

enum class War { City, Great };

enum WarStage {
  Declaring = ToInt(EActState::EBW_Pre),
  Preparing = ToInt(EActState::EBW_Prepare),
  Gathering = ToInt(EActState::EBW_PreBattle),
  Fighting = ToInt(EActState::EBW_Battle),
  Resting = ToInt(EActState::EBW_Idle)
};

struct WarTime {
  WarStage stage = Resting;
  double begin = 0, end = 0;  // as Game::Now() counts
};

// --- The war.

WarTime TimeOf(Game& game, War war);
Ref<CityWar> Kept(Game& game, War war);            // as it was when somebody last looked
Ref<CityWar> WarOf(Game& game, War war);           // brought up to now
Ref<WarTown> TownOf(Game& game, War war, int id);  // refuses a town that isn't there
Table<GameClient::CityCsvData>& TownsOf(War war);
Ref<GameClient::CityCsvData> TownRow(War war, int id);              // none likewise
bool IsOwn(Game& game, std::int64_t family);                        // the player's
bool MayAttack(War war, const WarTown& town, std::int64_t family);  // it is lively enough
bool FightsIn(War war, const WarTown& town, std::int64_t family);   // once war is declared
bool FightsIn(Game& game, War war, const WarTown& town);            // the player's family
void MustFightIn(Game& game, War war, const WarTown& town);         // or the player is told why not
bool TakesPart(Game& game, War war);                                // it does so anywhere
std::int64_t GovernorOf(Game& game, const WarTown& town);           // none once he has left the family
int DeclarationsOf(const CityWar& war, std::int64_t family);
void SortAttackers(Game& game, WarTown& town);                           // the liveliest first
void AddTime(WarTown& town, std::int64_t family, std::int64_t seconds);  // that it held the town
void GiveUpTowns(Game& game, std::int64_t family);                       // of one that is no more
constexpr int mostDeclarations = 3;

// --- Battles.

bool HasTeam(const WarTown& town);  // of the player

// Who fights for a family in a town, the strongest first. The player, who has a team there, is one more.
std::vector<std::int64_t> FightersFor(Game& game, War war, const WarTown& town, std::int64_t family);
std::vector<Fighter> TeamOf(Game& game, War war, const WarTown& town, std::int64_t player);
// As it was when the town's battles that can be shown again were fought.
std::vector<Fighter> PastTeamOf(Game& game, War war, const WarTown& town, std::int64_t player);
void FightAll(Game& game, CityWar& war, War kind);
void InspireByMates(Game& game, CityWar& war);  // for the towns where the player's family fights
// What inspiring brings those who fight there, for the player's family or for another one.
void Inspire(Game& game, War war, const WarTown& town, bool isOwn, std::vector<Fighter>& fighters);
int MoreFighters(War war, const WarTown& town);

// --- What it gives.

int MeritFor(bool won);                                 // a duel
int MeritEarnedBy(Game& game, std::int64_t player);     // in all wars within the server
void Reward(Game& game, const CityWar& war, War kind);  // once its battles are over
void SendUnfetched(Game& game, const CityWar& war);     // what the towns gave after the last ones
void LeaveTowns(Game& game);  // likewise, before the player leaves his family: no other one's towns pay again
List<int> HeroesIn(int town);                           // whom one can meet there

// --- How the client hears of it.

// A record, as the text that the server sends under that number. The war across servers has the same messages
// under numbers of its own, which are found by these.
void SendJson(Game& game, War war, EMacroJsonId message, const Ref<Record>& record);

Ref<PFamWarTeamInfo_Player> DescribeFighter(Game& game, std::int64_t player);
void TellTowns(Game& game, War war);                           // who holds and governs them
void TellTown(Game& game, War war, const Ref<WarTown>& town);  // with all its families

// A request that both wars have, each by a name of its own. Nobody waits for what is asked again and again.
template <void (*play)(Game& game, War war, Words& words)>
struct WarVerb {
  WarVerb(const char* city, const char* great, bool answers = true)
      : m_city(city, [](Game& game, Words& words) { play(game, War::City, words); }, answers),
        m_great(great, [](Game& game, Words& words) { play(game, War::Great, words); }, answers) {}

 private:
  Verb m_city, m_great;
};
