#include "clientdll/family/citywar/CityWar.h"

#include <map>

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"
#include "engine/base/NativeHeap.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordTables.h"

#include "clientdll/family/citywar/CityWar.inc"

using namespace GameClient;

namespace {

// What the server sends as text, by the numbers of EMacroJsonId.
enum Message {
  AllTowns = 655,
  TownDetail = 657,
  Declared = 659,
  TeamsSet = 661,
  StageOfWar = 671,
  RewardState = 672,
  OwnTowns = 673,
  BattleCounts = 675,
  RewardTaken = 676,
  OwnTeams = 678
};
enum Refusal { NotNow = 1, NoTown = 2, NoRight = 4, NoFamily = 5, Repeated = 6, TooMany = 7 };
enum Relation { Held = 0, Attacking = -1, Failed = -2 };

constexpr int mostDeclarations = 3;
constexpr double gatheringTime = 300, setStageTime = 3600;  // seconds

Table<CityCsvData> cityTowns("war-towns", {"guid"}), greatTowns("great-war-towns", {"guid"});
Table<TownRewardRow> townRewards("war-town-rewards", {"id"}, {RecordsIn<PlayerReward>("rewards")});

Table<CityCsvData>& TownsOf(War war) {
  return war == War::City ? cityTowns : greatTowns;
}

std::int64_t Seconds(double time) {
  return static_cast<std::int64_t>(time);
}

std::int64_t Me(Game& game) {
  return game.Player()->playerID_;
}

Ref<CityWar> Kept(Game& game, War war) {
  return war == War::City ? game.Of<CityWar>() : game.Of<GreatWar>().As<CityWar>();
}

bool HasTeam(const WarTown& town) {
  return town.team.FindIndex([](int hero) { return hero > 0; }) >= 0;
}

// --- What the other families do.

std::vector<std::int64_t> ByLiveness(Game& game) {
  std::vector<std::int64_t> families;
  for (const Ref<FamilyRow>& family : Families()) families.push_back(family->id);
  std::sort(families.begin(), families.end(), [&](std::int64_t one, std::int64_t other) {
    return Liveness(game, one) > Liveness(game, other);
  });
  return families;
}

// In the beginning the liveliest hold the best towns, and some of the small ones are free.
void Settle(Game& game, CityWar& war, War kind) {
  auto families = ByLiveness(game);
  auto rows = TownsOf(kind).GetAll();
  rows.Sort([](const auto& one, const auto& other) { return other->CityType - one->CityType; });
  std::size_t next = 0;
  for (const Ref<CityCsvData>& row : rows) {
    auto town = New<WarTown>();
    town->id = row->guid;
    bool isFree = row->CityType == 1 && row->guid % 3 == 0;
    if (!isFree) {
      town->holder = families[next++ % families.size()];
      town->governor = MembersOf(static_cast<int>(town->holder))[0]->id;
      town->heldSince = town->governorSince = Seconds(game.Now()) - 86400 * (1 + row->guid % 5);
      for (std::size_t i = 1; i <= 4; ++i)
        AddTime(*town, families[(next + i) % families.size()], 10000 * (1 + (row->guid * 7 + i * 3) % 8));
    }
    war.towns.Add(town);
  }
  war.towns.Sort([](const auto& one, const auto& other) { return one->id - other->id; });
}

int DeclarationsOf(const CityWar& war, std::int64_t family) {
  return war.towns.FindAll([=](const auto& town) { return town->attackers.Contains(family); }).Count();
}

// Where the player may declare war, nobody else of the family does it.
void DeclareWars(Game& game, CityWar& war) {
  auto families = ByLiveness(game);
  auto mayDeclare = [&](std::int64_t family) {
    return !IsOwn(game, family) ||
           (HomeOf(game)->post > Assistant && DeclarationsOf(war, family) < mostDeclarations);
  };
  for (const Ref<WarTown>& town : war.towns) {
    town->attackers.Clear(), town->battles.Clear(), town->team.Clear();
    town->inspired.fill(0);
    for (int i = RandomInt(0, 3); i > 0; --i) {
      std::int64_t family = families[RandomInt(0, static_cast<int>(families.size()))];
      if (family != town->holder && !town->attackers.Contains(family) && mayDeclare(family))
        town->attackers.Add(family);
    }
  }
}

void SortAttackers(Game& game, WarTown& town) {
  town.attackers.Sort([&](std::int64_t one, std::int64_t other) {
    return static_cast<int>(Liveness(game, other) - Liveness(game, one));
  });
}

// --- Battles. Those of the player's family are fought out, and can be seen again.

List<Ref<PastTeam>> PastTeamsOf(Game& game, War war) {
  return war == War::City ? game.Of<PastTeams>()->teams : game.Of<GreatPastTeams>()->teams;
}

Ref<PastTeam> FindPastTeam(Game& game, War war, int town, std::int64_t player) {
  return PastTeamsOf(game, war).Find(
      [=](const Ref<PastTeam>& team) { return team->town == town && team->player == player; });
}

std::vector<Fighter> KeepTeam(Game& game, War war, const WarTown& town, std::int64_t player) {
  if (!FindPastTeam(game, war, town.id, player)) {
    auto team = New<PastTeam>();
    team->town = town.id;
    team->player = player;
    team->fighters = Keep(TeamOf(game, war, town, player));
    PastTeamsOf(game, war).Add(team);
  }
  return PastTeamOf(game, war, town, player);
}

Ref<TownDuel> FightDuel(Game& game, War war, const WarTown& town, std::int64_t attacker,
                        std::int64_t defender, bool isKept) {
  auto duel = New<TownDuel>();
  duel->attacker = attacker;
  duel->defender = defender;
  if (isKept) {
    duel->luck = RandomInt(1, std::numeric_limits<int>::max());
    duel->isWon = Fight({.own = KeepTeam(game, war, town, attacker),
                         .enemies = KeepTeam(game, war, town, defender),
                         .luck = duel->luck})
                      .Play();
  } else {
    double ours = PowerOf(game, *PersonOf(attacker)), theirs = PowerOf(game, *PersonOf(defender));
    duel->isWon = RandomInt(0, 100) < 100 * ours / (ours + theirs);
  }
  return duel;
}

// Each meets one of the others, the best of the smaller side two; with as many victories the defenders hold.
Ref<TownBattle> FightBattle(Game& game, War kind, const WarTown& town, std::int64_t attacker,
                            std::int64_t defender) {
  auto battle = New<TownBattle>();
  battle->attacker = attacker;
  battle->defender = defender;
  auto ours = FightersFor(game, kind, town, attacker), theirs = FightersFor(game, kind, town, defender);
  bool isKept = IsOwn(game, attacker) || IsOwn(game, defender);
  if (ours.empty() || theirs.empty()) {
    battle->isWon = !ours.empty();
    return battle;
  }
  int won = 0;
  for (std::size_t i = 0; i < std::max(ours.size(), theirs.size()); ++i) {
    battle->duels.Add(FightDuel(game, kind, town, ours[i % ours.size()], theirs[i % theirs.size()], isKept));
    won += battle->duels.Last()->isWon ? 1 : -1;
  }
  battle->isWon = won > 0;
  return battle;
}

void RewardFighter(Game& game, War kind, const TownBattle& battle) {
  for (const Ref<TownDuel>& duel : battle.duels) {
    bool attacked = duel->attacker == Me(game);
    if (!attacked && duel->defender != Me(game)) continue;
    Give(game, Good{kind == War::City ? ERewardType_MeritPoint : ERewardType_CrossMeritPoint, 0,
                    static_cast<double>(MeritFor(duel->isWon == attacked))});
  }
}

void FightAll(Game& game, CityWar& war, War kind) {
  PastTeamsOf(game, kind).Clear();
  for (const Ref<WarTown>& town : war.towns) {
    std::int64_t holder = town->holder;
    for (std::int64_t attacker : town->attackers) {
      if (!MayAttack(kind, *town, attacker)) continue;
      town->battles.Add(FightBattle(game, kind, *town, attacker, holder));
      RewardFighter(game, kind, *town->battles.Last());
      if (town->battles.Last()->isWon) holder = attacker;
    }
  }
}

void HandOver(Game& game, CityWar& war) {
  for (const Ref<WarTown>& town : war.towns) {
    town->attackers.Clear();
    std::int64_t winner = town->holder;
    for (const Ref<TownBattle>& battle : town->battles) winner = battle->isWon ? battle->attacker : winner;
    if (winner == town->holder) continue;
    if (town->holder) AddTime(*town, town->holder, Seconds(game.Now()) - town->heldSince);
    town->holder = winner;
    town->heldSince = town->governorSince = Seconds(game.Now());
    town->governor = IsOwn(game, winner) ? 0 : MembersOf(static_cast<int>(winner))[0]->id;
  }
}

void Begin(Game& game, CityWar& war, War kind, int stage) {
  war.stage = stage;
  if (stage == Declaring) {
    ++war.number;
    DeclareWars(game, war);
  } else if (stage == Preparing) {
    for (const Ref<WarTown>& town : war.towns) SortAttackers(game, *town);
  } else if (stage == Fighting) {
    FightAll(game, war, kind);
  } else if (stage == Resting) {
    HandOver(game, war);
  }
}

Rewards RewardsOf(Game& game, const CityCsvData& town) {
  auto rewards = Rewards::New();
  for (int id : {town.RewardId, HomeOf(game)->post == Leader ? town.ExtraRewardId : 0}) {
    if (id) rewards.AddRange(CopyUntilNull<PlayerReward>(townRewards.Get(id)->rewards));
  }
  return rewards;
}

bool HoldsTown(Game& game, const CityWar& war) {
  return war.towns.FindIndex([&](const auto& town) { return IsOwn(game, town->holder); }) >= 0;
}

// Nobody has to be there: a letter tells what became of the towns for which the player's family fought. From
// the greater war it brings what these give; in the other one the members fetch that.
void WriteResult(Game& game, const CityWar& war, War kind) {
  Text result = "";
  auto rewards = Rewards::New();
  for (const Ref<WarTown>& town : war.towns) {
    Ref<CityCsvData> row = TownRow(kind, town->id);
    bool isHeld = IsOwn(game, town->holder);
    bool takesPart = game.Player()->player_level_ >= row->PlayerLevel;
    if (kind == War::Great && isHeld && takesPart) rewards.AddRange(RewardsOf(game, *row));
    auto fought = [&](std::int64_t TownBattle::*side) {
      return town->battles.FindIndex([&](const auto& battle) { return IsOwn(game, (*battle).*side); }) >= 0;
    };
    bool defended = fought(&TownBattle::defender);
    if (!defended && !fought(&TownBattle::attacker)) continue;
    result = Str(result, "\n", row->CityName,
                 isHeld     ? "：私たちの城です！"
                 : defended ? "：敵の手に落ちました。"
                            : "：落とせませんでした。");
  }
  if (result.IsEmpty() && !rewards.Count()) return;
  bool canFetch = kind == War::City && HoldsTown(game, war);
  if (canFetch) result = Str(result, "\n私たちの城の特産は、軍団大戦の地図で城ごとに受け取れます。");
  if (rewards.Count()) result = Str(result, "\n私たちの城の特産をお届けします。");
  Text name = kind == War::City ? "軍団大戦" : "天下大戦";
  SendMail(game, HomeOf(game)->name, Str(name, "の結果"), Str(name, "が終わりました。", result),
           Gathered(rewards));
}

Run CalendarOf(Game& game, War war) {
  return RunOf(game, war == War::City ? ELimitSystemType_FamWar : ELimitSystemType_FamCrossWar);
}

}  // namespace

// --- For all files about these wars.

WarTime TimeOf(Game& game, War war) {
  auto kept = Kept(game, war);
  if (kept->setStage && game.Now() < kept->setAt + setStageTime)
    return {static_cast<WarStage>(kept->setStage), kept->setAt, kept->setAt + setStageTime};
  Run run = CalendarOf(game, war);
  bool isOn = run.begin <= game.Now();
  if (!isOn) return {Resting, 0, run.begin};
  switch (run.phase) {
    case Phase::SignUp:
      return {Declaring, run.begin, run.end};
    case Phase::Prepare:
      return {Preparing, run.begin, run.end};
    case Phase::Battle:
      if (game.Now() < run.begin + gatheringTime) return {Gathering, run.begin, run.begin + gatheringTime};
      return {Fighting, run.begin + gatheringTime, run.end};
    default:
      return {Resting, run.begin, run.end};
  }
}

// What happened since somebody looked last happens now, one stage after another.
Ref<CityWar> WarOf(Game& game, War kind) {
  auto war = Kept(game, kind);
  WarTime time = TimeOf(game, kind);
  if (!war->towns.Count()) {
    Settle(game, *war, kind);
    war->stage = Resting;
    war->begin = -1;
  }
  if (war->begin == time.begin) return war;
  bool wasThere = std::exchange(war->begin, time.begin) >= 0;
  do {
    Begin(game, *war, kind, war->stage % Resting + 1);
    if (wasThere && war->stage == Resting) WriteResult(game, *war, kind);
  } while (war->stage != time.stage);
  return war;
}

Ref<CityCsvData> TownRow(War war, int id) {
  return TownsOf(war).Get(id);
}

Ref<WarTown> TownOf(Game& game, War war, int id) {
  auto town = WarOf(game, war)->towns.Find([=](const Ref<WarTown>& town) { return town->id == id; });
  if (!town) Refuse();
  return town;
}

bool IsOwn(Game& game, std::int64_t family) {
  return family && HomeOf(game)->id == family;
}

bool MayAttack(War war, const WarTown& town, std::int64_t family) {
  int place = town.attackers.IndexOf(family);
  return place >= 0 && place < TownRow(war, town.id)->AttackedNum;
}

bool HoldsOrAttacks(Game& game, War war, const WarTown& town) {
  return IsOwn(game, town.holder) || MayAttack(war, town, HomeOf(game)->id);
}

Text FamilyName(Game& game, std::int64_t family) {
  if (IsOwn(game, family)) return HomeOf(game)->name;
  Ref<FamilyRow> row = FamilyOf(static_cast<int>(family));
  return row ? row->name : Text("");
}

std::int64_t Liveness(Game& game, std::int64_t family) {
  constexpr int ofLevel = 300, ofMember = 60, chance = 500;
  auto home = HomeOf(game);
  std::int64_t luck = (family * 7919 + game.Today() / 7 * 104729) % chance;
  if (IsOwn(game, family)) return home->level * ofLevel + (home->mates.Count() + 1) * ofMember + luck;
  Ref<FamilyRow> row = FamilyOf(static_cast<int>(family));
  return row ? LevelOf(game, *row) * ofLevel + MembersOf(row->id).Count() * ofMember + luck : 0;
}

std::vector<std::int64_t> FightersFor(Game& game, War war, const WarTown& town, std::int64_t family) {
  std::vector<std::pair<int, std::int64_t>> members;
  if (IsOwn(game, family)) {
    if (HasTeam(town)) members.emplace_back(std::numeric_limits<int>::max(), Me(game));
    for (const Ref<FamilyMate>& mate : HomeOf(game)->mates)
      members.emplace_back(PowerOf(game, *PersonOf(mate->id)), mate->id);
  } else if (family) {
    for (const Ref<Person>& person : MembersOf(static_cast<int>(family)))
      members.emplace_back(PowerOf(game, *person), person->id);
  }
  std::sort(members.rbegin(), members.rend());
  Ref<CityCsvData> row = TownRow(war, town.id);
  auto most = static_cast<std::size_t>(family == town.holder ? row->DefenceTeamNum : row->AttackTeamNum);
  if (IsOwn(game, family)) most += MoreFighters(war, town);
  std::vector<std::int64_t> fighters;
  for (auto [power, id] : members) {
    if (fighters.size() < most) fighters.push_back(id);
  }
  return fighters;
}

Ref<PFamWarTeamInfo_Player> DescribeFighter(Game& game, std::int64_t player) {
  auto info = New<PFamWarTeamInfo_Player>();
  Ref<Person> person = PersonOf(player);
  info->PlayerId = player;
  info->PlayerName = person ? person->name : game.Player()->playerName_;
  info->HeadId = person ? person->profession : game.Player()->headIcon_id_;
  return info;
}

static std::vector<Fighter> OwnTeam(Game& game, const WarTown& town) {
  auto posts = List<Ref<Post>>::New();
  for (int i = 0; i < town.team.Count(); ++i) {
    auto post = New<Post>();
    post->slot = lineUpSlots[i];
    post->hero = town.team[i];
    if (post->hero) posts.Add(post);
  }
  return FightersAt(game, posts);
}

std::vector<Fighter> TeamOf(Game& game, War war, const WarTown& town, std::int64_t player) {
  Ref<Person> person = PersonOf(player);
  auto fighters = person ? FightersOf(game, *person) : OwnTeam(game, town);
  bool isMate = HomeOf(game)->mates.FindIndex([=](const auto& mate) { return mate->id == player; }) >= 0;
  if (!person || isMate) Inspire(game, war, town, fighters);
  return fighters;
}

std::vector<Fighter> PastTeamOf(Game& game, War war, const WarTown& town, std::int64_t player) {
  Ref<PastTeam> kept = FindPastTeam(game, war, town.id, player);
  return kept ? Again(kept->fighters) : TeamOf(game, war, town, player);
}

List<int> HeroesIn(int town) {
  constexpr int most = 3;
  auto known = heroes.GetAll().FindAll([](const Ref<HeroRow>& row) { return row->show_flag_; });
  auto there = List<int>::New();
  for (int i = 0; i < most; ++i) there.Add(known[(town * 5 + i * 11) % known.Count()]->card_sid_);
  return there;
}

void GiveUpTowns(Game& game, std::int64_t family) {
  for (War kind : {War::City, War::Great}) {
    for (const Ref<WarTown>& town : WarOf(game, kind)->towns) {
      if (town->holder == family) town->holder = town->governor = 0;
      town->attackers.Remove(family);
      town->battles.RemoveAll([=](const auto& battle) { return battle->attacker == family; });
      town->formerHolders.RemoveAll([=](const auto& former) { return former->family == family; });
    }
  }
}

void SendJson(Game& game, War war, int message, const Ref<Record>& record) {
  constexpr int inspired = 663;  // behind it the greater war has one message more
  if (war == War::Great) message += message > inspired ? 38 : 37;
  Raise::handleMacroJsonResp(game.Client(), Str(message), ToJson(record));
}

// --- The stage.

namespace {

void TellStage(Game& game, War war) {
  WarTime time = TimeOf(game, war);
  WarOf(game, war);
  auto told = New<PBroadcastFamWarStage>();
  told->StateId = time.stage;
  told->CurStageBeginTime = Seconds(time.begin);
  told->NextStageTime = Seconds(time.end);
  told->MyAuth = HomeOf(game)->post;
  SendJson(game, war, StageOfWar, told);
}

bool IsOpenFor(Game& game) {
  return HomeOf(game)->id && game.Player()->player_level_ >= getGlobalVar("GV_FamWar_Auth");
}

struct StageTold : Shared {
  std::map<War, double> begins;
};

void ReqStage(Game& game, War war, Words&) {
  TellStage(game, war);
}
WarVerb<&ReqStage> reqStage("famwarReqStage", "famCrossWarReqStage");

During tellStage(Moment::Tick, [](Game& game) {
  if (!IsOpenFor(game)) return;
  for (War war : {War::City, War::Great}) {
    double begin = TimeOf(game, war).begin;
    auto [told, isFirst] = game.Of<StageTold>()->begins.try_emplace(war, begin);
    if (std::exchange(told->second, begin) != begin || isFirst) TellStage(game, war);
  }
});

// "cityWarStage 2": that stage begins now.
Verb setStage("cityWarStage", [](Game& game, Words& words) {
  int stage = words.Int();
  if (stage < 0 || stage > Resting) Refuse();
  for (War war : {War::City, War::Great}) {
    WarOf(game, war);
    auto kept = Kept(game, war);
    kept->setStage = stage;
    kept->setAt = game.Now();
  }
});

// --- The towns.

Ref<PFamWarSimpleInfoOne> Describe(Game& game, const WarTown& town) {
  auto info = New<PFamWarSimpleInfoOne>();
  info->CityId = town.id;
  info->WinnerFamily = town.holder;
  info->WinnerFamilyName = FamilyName(game, town.holder);
  info->AttackFamilyCnt = town.attackers.Count();
  info->LastSetChairmanTime = town.governorSince;
  info->LastSettleTime = town.heldSince;
  info->Cards = HeroesIn(town.id);
  if (!town.governor) return info;
  auto governor = DescribeFighter(game, town.governor);
  Ref<Person> person = PersonOf(town.governor);
  info->ChairmanPlayerId = town.governor;
  info->ChairmanName = governor->PlayerName;
  info->ChairmanHead = governor->HeadId;
  info->ChairmanLevel = person ? LevelOf(game, *person) : game.Player()->player_level_;
  return info;
}

// What the player's family has to do with it; nothing for none.
std::optional<int> RelationTo(Game& game, War war, const WarTown& town) {
  std::int64_t own = HomeOf(game)->id;
  if (IsOwn(game, town.holder)) return Held + town.attackers.Count();
  if (!own || !town.attackers.Contains(own)) return std::nullopt;
  return WarOf(game, war)->stage == Declaring || MayAttack(war, town, own) ? Attacking : Failed;
}

void TellOwnTowns(Game& game, War war) {
  auto told = New<PFamMyCityList>();
  told->AllCities = told->AllCities.New();
  for (const Ref<WarTown>& town : WarOf(game, war)->towns) {
    auto relation = RelationTo(game, war, *town);
    if (!relation) continue;
    auto one = New<PFamMyCity>();
    one->cityid = town->id;
    one->status = *relation;
    told->AllCities.Add(one);
  }
  SendJson(game, war, OwnTowns, told);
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
  if (war == War::Great) return SendJson(game, war, AllTowns, told);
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
  team->FamilyName = family ? FamilyName(game, family) : Text("義勇兵");
  team->Liveness = static_cast<int>(Liveness(game, family));
  team->Players = team->Players.New();
  for (std::int64_t id : FightersFor(game, war, town, family)) {
    team->Players.Add(DescribeFighter(game, id));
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
  if (WarOf(game, war)->stage != Declaring)
    told->AllTeamInfo.Add(DescribeTeam(game, war, *town, town->holder));
  for (std::int64_t family : town->attackers) told->AllTeamInfo.Add(DescribeTeam(game, war, *town, family));
  SendJson(game, war, TownDetail, told);
}

namespace {

void CityInfo(Game& game, War war, Words& words) {
  TellTown(game, war, TownOf(game, war, words.Int()));
}
WarVerb<&CityInfo> cityInfo("famwarCityInfo", "famCrossWarCityInfo");

// --- Declaring war.

int RefusalOf(Game& game, War kind, int id) {
  auto war = WarOf(game, kind);
  auto home = HomeOf(game);
  auto town = war->towns.Find([=](const Ref<WarTown>& town) { return town->id == id; });
  if (!town) return NoTown;
  if (war->stage != Declaring) return NotNow;
  if (!home->id) return NoFamily;
  if (home->post > Assistant || home->level < TownRow(kind, id)->Level) return NoRight;
  if (town->attackers.Contains(home->id) || IsOwn(game, town->holder)) return Repeated;
  return DeclarationsOf(*war, home->id) < mostDeclarations ? 0 : TooMany;
}

void DeclareWar(Game& game, War war, Words& words) {
  int id = words.Int();
  auto told = New<PFamDeclareWarRet>();
  told->ErrorCode = RefusalOf(game, war, id);
  if (!told->ErrorCode) {
    Ref<WarTown> town = TownOf(game, war, id);
    town->attackers.Add(HomeOf(game)->id);
    SortAttackers(game, *town);
  }
  SendJson(game, war, Declared, told);
  if (!told->ErrorCode) TellOwnTowns(game, war);
}
WarVerb<&DeclareWar> declareWar("famwarDeclareWar", "famCrossWarDeclareWar");

// --- The player's teams: each hero fights in one town.

void MyUsedTeam(Game&, War, Words&) {}
WarVerb<&MyUsedTeam> myUsedTeam("famwarMyUsedTeam", "famCrossWarMyUsedTeam");

void AllMyUsedTeam(Game& game, War war, Words&) {
  auto told = New<PAllMyUsedCard>();
  told->AllCityCards = told->AllCityCards.New();
  for (const Ref<WarTown>& town : WarOf(game, war)->towns) {
    if (!HoldsOrAttacks(game, war, *town)) continue;
    auto team = New<PMyUsedCard>();
    team->CityId = town->id;
    team->CityCards = town->team.Copy();
    while (team->CityCards.Count() < std::ssize(lineUpSlots)) team->CityCards.Add(0);
    team->UsedCards = team->CityCards.FindAll([](int hero) { return hero > 0; });
    told->AllCityCards.Add(team);
  }
  SendJson(game, war, OwnTeams, told);
}
WarVerb<&AllMyUsedTeam> allMyUsedTeam("famwarAllMyUsedTeam", "famCrossWarAllMyUsedTeam");

// "12 12;305;0;0;0;0;0 15;0;0;0;0;0;0" tells the teams of two towns, "12 0 0 0 0 0 0" withdraws one.
void SetTeam(Game& game, War kind, Words& words) {
  auto war = WarOf(game, kind);
  if (war->stage != Preparing) Refuse("今は編成を変えられません");
  std::map<int, List<int>> teams;
  int chosen = words.Int();
  while (!words.AtEnd()) {
    auto numbers = words.Word().Split(";");
    if (numbers.Count() == 1) {
      teams[chosen] = List<int>::New();
      continue;
    }
    auto& team = teams[ParseInt32(numbers[0]).value_or(0)] = List<int>::New();
    for (int i = 1; i < numbers.Count(); ++i) team.Add(ParseInt32(numbers[i]).value_or(0));
  }
  for (const Ref<WarTown>& town : war->towns) {
    if (HoldsOrAttacks(game, kind, *town)) teams.try_emplace(town->id, town->team);
  }
  std::map<int, int> uses;
  for (const auto& [id, team] : teams) {
    Ref<WarTown> town = TownOf(game, kind, id);
    if (team.Count() > std::ssize(lineUpSlots) || (team.Count() && !HoldsOrAttacks(game, kind, *town)))
      Refuse();
    for (int hero : team) {
      if (hero && (HeroOf(game, hero)->level < getGlobalVar("GV_FamWar_CardLevelLimit") || ++uses[hero] > 1))
        Refuse("この武将は出陣できません");
    }
  }
  for (const auto& [id, team] : teams) TownOf(game, kind, id)->team = team;
  TellTown(game, kind, TownOf(game, kind, chosen));
  if (kind == War::Great) return SendJson(game, kind, TeamsSet, New<PMyUsedCard>());
  Raise::handleFamWarSetTeamResp(game.Client());
}
WarVerb<&SetTeam> setTeam("FamwarSetTeam", "famCrossWarSetTeam");

// --- What a town gives to those who hold it, once after each war.

Ref<PFamRewardInfo> RewardOf(Game& game, const CityWar& war, const WarTown& town) {
  Ref<CityCsvData> row = TownRow(War::City, town.id);
  auto info = New<PFamRewardInfo>();
  info->cityid = town.id;
  if (!IsOwn(game, town.holder)) return info;
  info->reward = row->RewardId;
  info->extra = HomeOf(game)->post == Leader ? row->ExtraRewardId : 0;
  info->got = town.rewarded == war.number;
  return info;
}

Verb rewardInfo("famwarRewardInfo", [](Game& game, Words& words) {
  Ref<WarTown> town = TownOf(game, War::City, words.Int());
  SendJson(game, War::City, RewardState, RewardOf(game, *WarOf(game, War::City), *town));
});

Verb getReward("famwarGetReward", [](Game& game, Words& words) {
  auto war = WarOf(game, War::City);
  Ref<WarTown> town = TownOf(game, War::City, words.Int());
  auto reward = RewardOf(game, *war, *town);
  bool isTime = war->stage != Gathering && war->stage != Fighting;
  if (!reward->reward || !isTime) reward->got = 1;
  if (!reward->got) {
    town->rewarded = war->number;
    Give(game, RewardsOf(game, *TownRow(War::City, town->id)));
  }
  SendJson(game, War::City, RewardTaken, reward);
});

// --- How much is fought where.

void TellBattleCounts(Game& game, War war, Words&) {
  auto told = New<PFamWarCityBattleSimpleInfoList>();
  told->AllCities = told->AllCities.New();
  for (const Ref<WarTown>& town : WarOf(game, war)->towns) {
    auto one = New<PFamWarCityBattleSimpleInfo>();
    one->CityId = town->id;
    for (const Ref<TownBattle>& battle : town->battles) one->BattleTotalCount += battle->duels.Count();
    if (one->BattleTotalCount) told->AllCities.Add(one);
  }
  SendJson(game, war, BattleCounts, told);
}
WarVerb<&TellBattleCounts> battleCounts("famwarCityBattleSimpleInfo", "famCrossWarCityBattleSimpleInfo");

// --- Merit, earned in the war. The client asks for it without saying which of its games it means.

int& MeritShown(War war) {
  static std::array<int, 2> merits;
  return merits[static_cast<std::size_t>(war)];
}

template <War war>
double MeritOwned(Game& game, int) {
  return Kept(game, war)->merit;
}
template <War war>
void ChangeMerit(Game& game, int, double by) {
  auto kept = Kept(game, war);
  kept->earned = std::max(kept->earned, kept->merit) + std::max(static_cast<int>(by), 0);
  MeritShown(war) = kept->merit += static_cast<int>(by);
}
Kind merit(ERewardType_MeritPoint, ECostType_Merit, &MeritOwned<War::City>, &ChangeMerit<War::City>);
Kind greatMerit(ERewardType_CrossMeritPoint, ECostType_CrossMerit, &MeritOwned<War::Great>,
                &ChangeMerit<War::Great>);

During showMerit(Moment::Arrival, [](Game& game) {
  for (War war : {War::City, War::Great}) MeritShown(war) = Kept(game, war)->merit;
});

// --- Tables.

bool Answer(War war, int id, Address& city, std::array<Address*, 8> texts) {
  static auto& kept = *new std::map<Address, std::array<Address, 8>>;
  static auto& memory = *new NativeHeap;
  city = TownsOf(war).At(id);
  if (!city) return false;
  auto& addresses = kept[city];
  if (!addresses[0]) {
    Ref<CityCsvData> row = TownRow(war, id);
    int next = 0;
    for (const Text& text : {row->CityName, row->CityMesh, row->Desc, row->SkillDesc, row->MeshParent,
                             row->Icon, row->shader_offset, row->ZhouName}) {
      addresses[next++] = memory.Keep(text.View());
    }
  }
  for (std::size_t i = 0; i < texts.size(); ++i) *texts[i] = addresses[i];
  return true;
}

int FillRewards(int id, Slots<Address, 10> rewards) {
  Ref<TownRewardRow> row = townRewards.Get(id);
  int count = 0;
  for (; row && count < std::ssize(row->rewards) && row->rewards[count]; ++count)
    rewards[count] = row->rewards[count];
  return count;
}

}  // namespace

// Others earn theirs by and by.
int MeritEarnedBy(Game& game, std::int64_t player) {
  auto war = WarOf(game, War::City);
  if (!PersonOf(player)) return std::max(war->earned, war->merit);
  return static_cast<int>(player * 37 % 400) + 40 * war->number;
}

int getMeritPoint() {
  return MeritShown(War::City);
}
int getCrossMeritPoint() {
  return MeritShown(War::Great);
}
int getFamWarCityReward(int rewardid, Slots<Address, 10> rewards) {
  return FillRewards(rewardid, rewards);
}
int getFamCrossWarCityReward(int rewardid, Slots<Address, 10> rewards) {
  return FillRewards(rewardid, rewards);
}
int getFamWarCityCsvData(int cityid, Address& city, Address& CityName, Address& CityMesh, Address& Desc,
                         Address& SKillDesc, Address& MeshParent, Address& Icon, Address& shader_offset,
                         Address& ZhouName) {
  return Answer(War::City, cityid, city,
                {&CityName, &CityMesh, &Desc, &SKillDesc, &MeshParent, &Icon, &shader_offset, &ZhouName});
}
int getFamCrossWarCityCsvData(int cityid, Address& city, Address& CityName, Address& CityMesh, Address& Desc,
                              Address& SKillDesc, Address& MeshParent, Address& Icon, Address& shader_offset,
                              Address& ZhouName) {
  return Answer(War::Great, cityid, city,
                {&CityName, &CityMesh, &Desc, &SKillDesc, &MeshParent, &Icon, &shader_offset, &ZhouName});
}
