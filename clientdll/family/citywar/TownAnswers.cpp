// What the map of the wars for towns asks: the stage, who holds which town, and who fights there. War is
// declared here, and the player's teams are set.
#include <map>

#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/towerwar/TowerWar.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/raise/Common.h"
#include "clientdll/social/players/People.h"
#include "engine/base/NativeHeap.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

// --- The stage.

void TellStage(Game& game, War war) {
  WarTime time = TimeOf(game, war);
  // Called for its effect: the stages that are due take place before the client hears of the new
  // one and asks about the towns.
  WarOf(game, war);
  auto told = New<PBroadcastFamWarStage>();
  told->StateId = time.stage;
  told->CurStageBeginTime = Whole(time.begin);
  told->NextStageTime = Whole(time.end);
  told->MyAuth = HomeOf(game)->post;
  SendJson(game, war, EMacroJsonId::PSC_FamWar_Stage_Sync, told);
}

// The begin of the stage last told, for each war. A different begin is what marks a new stage, so
// the same stage set again by command is told again as well.
struct StageTold : Shared {
  std::map<War, double> begins;
};

void ReqStage(Game& game, War war, Words&) {
  TellStage(game, war);
}
WarVerb<&ReqStage> reqStage("famwarReqStage", "famCrossWarReqStage");

// Whoever is old enough hears of it, also without a family.
During tellStage(Moment::Tick, [](Game& game) {
  if (game.Player()->player_level_ < getGlobalVar("GV_FamWar_Auth")) return;
  for (War war : {War::City, War::Great}) {
    double begin = TimeOf(game, war).begin;
    auto [told, isFirst] = game.Of<StageTold>()->begins.try_emplace(war, begin);
    // try_emplace has just stored the current begin on the first pass, so the comparison finds no
    // change then and isFirst has to send it. The exchange comes first so that the new begin is
    // kept in either case.
    if (std::exchange(told->second, begin) != begin || isFirst) TellStage(game, war);
  }
});

// --- The towns.

Ref<PFamWarSimpleInfoOne> Describe(Game& game, const WarTown& town) {
  auto info = New<PFamWarSimpleInfoOne>();
  info->CityId = town.id;
  info->WinnerFamily = town.holder;
  info->WinnerFamilyName = FamilyName(game, town.holder);
  // Counts all who declared war, also those too far down the list to fight.
  info->AttackFamilyCnt = town.attackers.Count();
  info->LastSetChairmanTime = town.governorSince;
  info->LastSettleTime = town.heldSince;
  info->Cards = HeroesIn(town.id);
  // Checked against the holder's present members. Without a governor the Chairman fields stay as
  // New made them.
  std::int64_t id = GovernorOf(game, town);
  if (!id) return info;
  auto governor = DescribeFighter(game, id);
  Ref<Person> person = PersonOf(id);
  info->ChairmanPlayerId = id;
  info->ChairmanName = governor->PlayerName;
  info->ChairmanHead = governor->HeadId;
  // PersonOf finds nobody for the player himself, so a missing person is taken to be him, here as
  // in DescribeFighter.
  info->ChairmanLevel = person ? LevelOf(game, *person) : game.Player()->player_level_;
  return info;
}

// What the player's family has to do with it; nothing for none.
std::optional<int> RelationTo(Game& game, War war, const WarTown& town) {
  std::int64_t own = HomeOf(game)->id;
  // The number of attackers is packed into the status: a town of one's own with two of them is
  // told as Holds + 2, one left in peace as plain Holds.
  if (IsOwn(game, town.holder)) return TownRelation::Holds + town.attackers.Count();
  if (!own || !town.attackers.Contains(own)) return std::nullopt;
  // While war is still being declared the order can change, so everyone who declared counts as
  // attacking. Afterwards the place in the list decides: with AttackedNum 1, the second family
  // gets AttackFailed.
  return WarOf(game, war)->stage == Declaring || MayAttack(war, town, own) ? TownRelation::Attacks
                                                                           : TownRelation::AttackFailed;
}

void TellOwnTowns(Game& game, War war) {
  auto told = New<PFamMyCityList>();
  told->AllCities = told->AllCities.New();
  for (const Ref<WarTown>& town : WarOf(game, war)->towns) {
    auto relation = RelationTo(game, war, *town);
    // Towns that the family neither holds nor has declared war on are left out of the list.
    if (!relation) continue;
    auto one = New<PFamMyCity>();
    one->cityid = town->id;
    one->status = *relation;
    told->AllCities.Add(one);
  }
  SendJson(game, war, EMacroJsonId::PSC_FamWar_MyCity_Sync, told);
}

}  // namespace

void TellTowns(Game& game, War war) {
  auto told = New<PFamWarSimpleInfo>();
  told->AllInfo = told->AllInfo.New();
  told->MyCities = told->MyCities.New();
  told->MyAuth = HomeOf(game)->post;
  for (const Ref<WarTown>& town : WarOf(game, war)->towns) {
    told->AllInfo.Add(Describe(game, *town));
    if (IsOwn(game, town->holder)) told->MyCities.Add(town->id);
  }
  // The two wars answer by different ways: the one across servers as a numbered message, the one
  // within the server through a handler of its own.
  if (war == War::Great) return SendJson(game, war, EMacroJsonId::PSC_FamWar_AllSimpleInfo_Resp, told);
  Raise::handleFamWarSimpleInfoResp(game.Client(), ToJson(told));
}

namespace {

void AllSimple(Game& game, War war, Words&) {
  TellTowns(game, war);
}
WarVerb<&AllSimple> allSimple("famwarAllSimple", "famCrossWarAllSimple");

void MyCity(Game& game, War war, Words&) {
  TellOwnTowns(game, war);
}
WarVerb<&MyCity> myCity("famwarMyCity", "famCrossWarMyCity");

Ref<PFamWarTeamInfo> DescribeTeam(Game& game, War war, const WarTown& town, std::int64_t family) {
  auto team = New<PFamWarTeamInfo>();
  team->FamilyId = family;
  // Family 0 stands for the defenders of a free town, who have no family name to look up.
  team->FamilyName = family ? FamilyName(game, family) : Text("義勇兵");
  team->Liveness = tower_war::LivenessOf(game, family);
  team->Players = team->Players.New();
  for (std::int64_t id : FightersFor(game, war, town, family)) {
    team->Players.Add(DescribeFighter(game, id));
    // The sum over the teams that would fight in this very town, so the same family can show
    // another strength elsewhere.
    team->FightAbility += PowerOf(TeamOf(game, war, town, id));
  }
  return team;
}

}  // namespace

// While the families prepare, the first one defends.
void TellTown(Game& game, War war, const Ref<WarTown>& town) {
  auto told = New<PFamWarDetailedInfo>();
  told->CityInfo = Describe(game, *town);
  told->MyFamilyId = HomeOf(game)->id;
  told->AllTeamInfo = told->AllTeamInfo.New();
  if (WarOf(game, war)->stage == Declaring) {
    SortAttackers(game, *town);  // their liveness goes on changing
  } else {
    // Added also for a free town, with family 0, so that the defender is the first entry in every
    // stage but Declaring. The attackers follow in their sorted order.
    told->AllTeamInfo.Add(DescribeTeam(game, war, *town, town->holder));
  }
  for (std::int64_t family : town->attackers) told->AllTeamInfo.Add(DescribeTeam(game, war, *town, family));
  SendJson(game, war, EMacroJsonId::PSC_FamWar_CityInfo_Sync, told);
}

namespace {

void CityInfo(Game& game, War war, Words& words) {
  Ref<WarTown> town = TownOf(game, war, words.Int());
  // The details go out first; the answer that follows for the war within the server carries just
  // the town's id.
  TellTown(game, war, town);
  auto end = New<PFamWarCityId>();
  end->cityid = town->id;
  if (war == War::City) Raise::handleFamWarCityInfoResp(game.Client(), ToJson(end));
}
WarVerb<&CityInfo> cityInfo("famwarCityInfo", "famCrossWarCityInfo", false);

// --- Declaring war.

EFamBigWarErrorCode RefusalOf(Game& game, War kind, int id) {
  using enum EFamBigWarErrorCode;
  // The checks run from the town to the limit, and the first that fails is the one reported. The
  // town has to be found before its row is read for the level needed.
  auto war = WarOf(game, kind);
  auto home = HomeOf(game);
  auto town = war->towns.Find([=](const Ref<WarTown>& town) { return town->id == id; });
  if (!town) return EEC_NoCity;
  if (war->stage != Declaring) return EEC_Pre;
  if (!home->id) return EEC_NoFamily;
  // A family of too low a level gets the same answer as a member whose post doesn't allow
  // declaring.
  if (home->post > Assistant || home->level < TownRow(kind, id)->Level) return EEC_NoAuth;
  if (town->attackers.Contains(home->id) || IsOwn(game, town->holder)) return EEC_AlreadyDeclare;
  // The limit holds for each war by itself: with three towns declared on in this one, a fourth
  // gives EEC_TooMany.
  return DeclarationsOf(*war, home->id) < mostDeclarations ? EEC_None : EEC_TooMany;
}

void DeclareWar(Game& game, War war, Words& words) {
  int id = words.Int();
  auto told = New<PFamDeclareWarRet>();
  told->ErrorCode = static_cast<int>(RefusalOf(game, war, id));
  // Code 0 means accepted, and only then is anything changed.
  if (!told->ErrorCode) {
    Ref<WarTown> town = TownOf(game, war, id);
    town->attackers.Add(HomeOf(game)->id);
    // The newcomer was added at the end, but its place must follow its liveness, as MayAttack goes
    // by that place.
    SortAttackers(game, *town);
  }
  // Sent for a refusal too, since it carries the code; the list of own towns follows only when
  // something has changed.
  SendJson(game, war, EMacroJsonId::PSC_FamWar_DeclareWar_Resp, told);
  if (told->ErrorCode) return;
  TellOwnTowns(game, war);
  if (war == War::City) Raise::handleFamWarDeclareWarResp(game.Client());
}
WarVerb<&DeclareWar> declareWar("famwarDeclareWar", "famCrossWarDeclareWar");

// --- The player's teams: each hero fights in one town.

Ref<PMyUsedCard> DescribeOwnTeam(const WarTown& town) {
  auto team = New<PMyUsedCard>();
  team->CityId = town.id;
  // A copy, because the zeros added below would otherwise end up in the team that is kept.
  team->CityCards = town.team.Copy();
  while (team->CityCards.Count() < std::ssize(lineUpSlots)) team->CityCards.Add(0);
  // CityCards keeps the empty slots and with them the positions, UsedCards only the heroes: of
  // 305;0;0 just 305 remains.
  team->UsedCards = team->CityCards.FindAll([](int hero) { return hero > 0; });
  return team;
}

void MyUsedTeam(Game& game, War war, Words& words) {
  auto team = DescribeOwnTeam(*TownOf(game, war, words.Int()));
  if (war == War::City) return Raise::handleFamWarMyUsedCardResp(game.Client(), ToJson(team));
  SendJson(game, war, EMacroJsonId::PSC_FamWar_MyUsedCard_Resp, team);
}
WarVerb<&MyUsedTeam> myUsedTeam("famwarMyUsedTeam", "famCrossWarMyUsedTeam");

void AllMyUsedTeam(Game& game, War war, Words&) {
  auto told = New<PAllMyUsedCard>();
  told->AllCityCards = told->AllCityCards.New();
  for (const Ref<WarTown>& town : WarOf(game, war)->towns) {
    // Includes a town where the family fights but the player has no team yet; it is told with
    // empty slots.
    if (FightsIn(game, war, *town)) told->AllCityCards.Add(DescribeOwnTeam(*town));
  }
  SendJson(game, war, EMacroJsonId::PSC_FamWar_AllMyUsedCard_Resp, told);
}
WarVerb<&AllMyUsedTeam> allMyUsedTeam("famwarAllMyUsedTeam", "famCrossWarAllMyUsedTeam");

// "12 12;305;0;0;0;0;0 15;0;0;0;0;0;0" tells the teams of two towns, "12 0 0 0 0 0 0" withdraws one.
void SetTeam(Game& game, War kind, Words& words) {
  auto war = WarOf(game, kind);
  if (war->stage != Preparing) Refuse("今は編成を変えられません");
  // The teams as they would be afterwards, by town. They are gathered and checked here, and
  // nothing is kept until all of them have passed.
  std::map<int, List<int>> teams;
  int chosen = words.Int();
  while (!words.AtEnd()) {
    auto numbers = words.Word().Split(";");
    // A word without semicolons belongs to the withdrawing form. Each such word empties the team
    // of the chosen town, so the repeated zeros just do the same again.
    if (numbers.Count() == 1) {
      teams[chosen] = List<int>::New();
      continue;
    }
    auto& team = teams[ParseInt32(numbers[0]).value_or(0)] = List<int>::New();
    // What can't be read as a number becomes 0, an empty slot.
    for (int i = 1; i < numbers.Count(); ++i) team.Add(ParseInt32(numbers[i]).value_or(0));
  }
  for (const Ref<WarTown>& town : war->towns) {
    // Towns that the request doesn't name join with the teams they have, so that their heroes are
    // counted too. try_emplace leaves a team from the request as it is. If 305 is kept in town 15
    // and now sent to 12 as well, he counts twice and is refused, unless the request also takes
    // him out of 15.
    if (FightsIn(game, kind, *town)) teams.try_emplace(town->id, town->team);
  }
  std::map<int, int> uses;
  for (const auto& [id, team] : teams) {
    Ref<WarTown> town = TownOf(game, kind, id);
    if (team.Count() > std::ssize(lineUpSlots)) Refuse();
    // An empty team needs no battle to fight in, so withdrawing isn't refused here.
    if (team.Count()) MustFightIn(game, kind, *town);
    for (int hero : team) {
      // An empty slot is skipped. The count goes up as it is tested, so the second use of a hero
      // makes 2 and is refused, be it in another town or in the same team.
      if (hero && (HeroOf(game, hero)->level < getGlobalVar("GV_FamWar_CardLevelLimit") || ++uses[hero] > 1))
        Refuse("この武将は出陣できません");
    }
  }
  // Looks at the teams still kept, before the new ones replace them. Withdrawing the last team is
  // thus allowed, while sending nobody when nobody was there is refused.
  bool isAnybodySent = war->towns.FindIndex([](const auto& town) { return HasTeam(*town); }) >= 0;
  if (uses.empty() && !isAnybodySent) Refuse("出陣する武将が選ばれていません");
  // Reached only when every team has passed, so a refused request leaves all the teams as they
  // were.
  for (const auto& [id, team] : teams) TownOf(game, kind, id)->team = team;
  TellTown(game, kind, TownOf(game, kind, chosen));
  if (kind == War::Great)
    return SendJson(game, kind, EMacroJsonId::PSC_FamWar_SetTeam_Resp, New<PMyUsedCard>());
  Raise::handleFamWarSetTeamResp(game.Client());
}
WarVerb<&SetTeam> setTeam("FamwarSetTeam", "famCrossWarSetTeam");

// --- How much is fought where.

void TellBattleCounts(Game& game, War war, Words&) {
  auto told = New<PFamWarCityBattleSimpleInfoList>();
  told->AllCities = told->AllCities.New();
  for (const Ref<WarTown>& town : WarOf(game, war)->towns) {
    auto one = New<PFamWarCityBattleSimpleInfo>();
    one->CityId = town->id;
    // Duels are counted over all battles of the town: two battles with 4 and 3 duels give 7.
    for (const Ref<TownBattle>& battle : town->battles) one->BattleTotalCount += battle->duels.Count();
    if (town->battles.Count()) told->AllCities.Add(one);  // also where nobody had to fight
  }
  SendJson(game, war, EMacroJsonId::PSC_FamWar_BattleInfo_Resp, told);
}
WarVerb<&TellBattleCounts> battleCounts("famwarCityBattleSimpleInfo", "famCrossWarCityBattleSimpleInfo");

// --- Tables.

bool Answer(War war, int id, Address& city, std::array<Address*, 8> texts) {
  // Both are created with new and not deleted, so the addresses handed out stay valid for as long
  // as the program runs. Both wars share them: the key is the address of the row, which differs
  // between the two tables.
  static auto& kept = *new std::map<Address, std::array<Address, 8>>;
  static auto& memory = *new NativeHeap;
  city = TownsOf(war).At(id);
  // For an unknown town city is null, and the addresses of the texts aren't written.
  if (!city) return false;
  auto& addresses = kept[city];
  // The texts of a row are stored at the first question; later ones get the same addresses without
  // using more memory.
  if (!addresses[0]) {
    Ref<CityCsvData> row = TownRow(war, id);
    int next = 0;
    // The order has to match that of the addresses which both callers pass to Answer, as the two
    // are paired by position alone.
    for (const Text& text : {row->CityName, row->CityMesh, row->Desc, row->SkillDesc, row->MeshParent,
                             row->Icon, row->shader_offset, row->ZhouName}) {
      addresses[next++] = memory.Keep(text.View());
    }
  }
  for (std::size_t i = 0; i < texts.size(); ++i) *texts[i] = addresses[i];
  return true;
}

}  // namespace

// --- How the client hears of it.

void SendJson(Game& game, War war, EMacroJsonId message, const Ref<Record>& record) {
  using enum EMacroJsonId;
  // Callers name the message of the war within the server for either war. One that is sent for the
  // great war needs an entry here, since at() throws for a number it doesn't find.
  static const std::map<EMacroJsonId, EMacroJsonId> acrossServers = {
      {PSC_FamWar_AllSimpleInfo_Resp, PSC_FamCrossWar_AllSimpleInfo_Resp},
      {PSC_FamWar_CityInfo_Sync, PSC_FamCrossWar_CityInfo_Sync},
      {PSC_FamWar_DeclareWar_Resp, PSC_FamCrossWar_DeclareWar_Resp},
      {PSC_FamWar_MyUsedCard_Resp, PSC_FamCrossWar_MyUsedCard_Resp},
      {PSC_FamWar_SetTeam_Resp, PSC_FamCrossWar_SetTeam_Resp},
      {PSC_FamWar_OtherTeam_Resp, PSC_FamCrossWar_OtherTeam_Resp},
      {PSC_FamWar_InspireInfo_Sync, PSC_FamCrossWar_InspireInfo_Sync},
      {PSC_FamWar_CityBattle_Sync, PSC_FamCrossWar_CityBattle_Sync},
      {PSC_FamWar_CityBattle_Resp, PSC_FamCrossWar_CityBattle_Resp},
      {PSC_FamWar_Stage_Sync, PSC_FamCrossWar_Stage_Sync},
      {PSC_FamWar_MyCity_Sync, PSC_FamCrossWar_MyCity_Sync},
      {PSC_FamWar_BattleInfo_Resp, PSC_FamCrossWar_BattleInfo_Resp},
      {PSC_FamWar_AllMyUsedCard_Resp, PSC_FamCrossWar_AllMyUsedCard_Resp},
      {PCS_FamWar_FamilyInspireRank_Resp, PSC_FamCrossWar_InspireRank_Resp}};
  if (war == War::Great) message = acrossServers.at(message);
  Raise::handleMacroJsonResp(game.Client(), Str(static_cast<int>(message)), ToJson(record));
}

Ref<PFamWarTeamInfo_Player> DescribeFighter(Game& game, std::int64_t player) {
  auto info = New<PFamWarTeamInfo_Player>();
  Ref<Person> person = PersonOf(player);
  info->PlayerId = player;
  info->PlayerName = person ? person->name : game.Player()->playerName_;
  info->HeadId = person ? HeadOf(game, *person) : game.Player()->headIcon_id_;
  return info;
}

List<int> HeroesIn(int town) {
  constexpr int most = 3;
  auto known = heroes.GetAll().FindAll([](const Ref<HeroRow>& row) { return row->show_flag_; });
  auto there = List<int>::New();
  // Nothing is random here, so a town shows the same heroes each time while the table stays the
  // same: town 3 asks for places 15, 26 and 37. The count is tested first, so without heroes to
  // show the list stays empty.
  for (int i = 0; known.Count() && i < most; ++i) there.Add(OneOf(known, town * 5 + i * 11)->card_sid_);
  return there;
}

int getFamWarCityCsvData(int cityid, Address& city, Address& CityName, Address& CityMesh, Address& Desc,
                         Address& SKillDesc, Address& MeshParent, Address& Icon, Address& shader_offset,
                         Address& ZhouName) {
  // The client gets 1 if the town exists and 0 if not, from the bool that Answer returns.
  return Answer(War::City, cityid, city,
                {&CityName, &CityMesh, &Desc, &SKillDesc, &MeshParent, &Icon, &shader_offset, &ZhouName});
}
int getFamCrossWarCityCsvData(int cityid, Address& city, Address& CityName, Address& CityMesh, Address& Desc,
                              Address& SKillDesc, Address& MeshParent, Address& Icon, Address& shader_offset,
                              Address& ZhouName) {
  return Answer(War::Great, cityid, city,
                {&CityName, &CityMesh, &Desc, &SKillDesc, &MeshParent, &Icon, &shader_offset, &ZhouName});
}
