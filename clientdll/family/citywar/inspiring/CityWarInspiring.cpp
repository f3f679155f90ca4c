// Inspiring the teams of the player's family, and in the greater war all teams of the server.
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Common.h"
#include "clientdll/social/players/People.h"
#include "engine/base/NativeHeap.h"

using namespace GameClient;

namespace {

using Whom = int;  // as the table says
// These are the keys of the table's first column, so they can't be renumbered without it.
constexpr Whom Team = 0, GreatTeam = 1, Everyone = 2;

constexpr int ways = 4, moreFighters = inspiresNumbers;  // the last way, for the team of a town
// The client sends it where a town's number is expected, and only the greater war accepts it.
constexpr int forAll = -1;                               // in place of a town

Table<InspiringRow> rows("war-inspiring", {"whom", "Id", "Level"});

// --- Levels.

int LevelOf(Whom whom, int way, int exp) {
  int level = 0;
  // Levels are counted from 1 until a row is missing or needs more than exp, so LevelExp is the
  // whole sum needed and must rise with the level. With 10, 30 and 60, exp 9 is level 0 and exp 30
  // is level 2.
  while (Ref<InspiringRow> next = rows.Get(whom, way, level + 1)) {
    if (next->LevelExp > exp) break;
    ++level;
  }
  return level;
}

// No row can need more than the largest int, so this counts the rows without a gap from level 1.
int MostLevels(Whom whom, int way) {
  return LevelOf(whom, way, std::numeric_limits<int>::max());
}

// The client gets bare addresses, so the texts must stay where they are. The map and the heap are
// never deleted, and each text is stored once, however often it is asked for.
Address Kept(const Text& text) {
  static auto& known = *new std::map<std::string, Address>;
  static auto& memory = *new NativeHeap;
  auto [at, isNew] = known.try_emplace(text.String());
  if (isNew) at->second = memory.Keep(text.View());
  return at->second;
}

// The greater war's client asks for no effects: its description tells them.
Text DescriptionOf(const InspiringRow& next, const Ref<InspiringRow>& last, bool isHighest) {
  if (next.whom == Team) return next.desc;
  // At the highest level next is the row already reached, so its own effect is the present one.
  // Below that it is the effect of last, which is null before the first level.
  Text now = isHighest ? next.effect : last ? last->effect : "なし";
  return Str(next.desc, "\n今 ", now, isHighest ? Text("") : Str("\n次 ", next.effect));
}

// The client is told the row of the level that is worked on, so that it knows how far that has come.
bool Describe(Whom whom, int way, int exp, Address& desc, int& most, Address& row, int& lastLevelExp) {
  most = MostLevels(whom, way);
  int level = LevelOf(whom, way, exp);
  // With five levels, level 2 gives row 3, and level 5 gives row 5 again, as there is no sixth. If
  // there are no rows at all, the function returns false with only most set.
  Ref<InspiringRow> next = rows.Get(whom, way, std::min(level + 1, most));
  if (!next) return false;
  row = rows.At(whom, way, next->Level);
  Ref<InspiringRow> last = rows.Get(whom, way, next->Level - 1);
  desc = Kept(DescriptionOf(*next, last, level == most));
  // The experience at which the present step began, 0 on the first one.
  lastLevelExp = last ? last->LevelExp : 0;
  return true;
}

// If the table has no row for the level, as for the one after the highest, this returns false and
// leaves text as it was.
bool TellEffect(int way, int level, Address& text) {
  Ref<InspiringRow> row = rows.Get(Team, way, level);
  if (row) text = Kept(row->effect);
  return static_cast<bool>(row);
}

// --- Who did it this week. The other members do their part.

int MeritOf(const FamilyMate& mate, int week) {
  constexpr int most = 61;  // a prime, or some would always do the same
  // The same member and week always give the same merit, from 0 to 60, so it need not be stored.
  // Id 5 in week 10 gives (155 + 170) % 61 = 20.
  return static_cast<int>((mate.id * 31 + week * 17) % most);
}

// What the others do for all teams of the server is done when the war begins.
int ExpOfOthers(Game& game, int week) {
  constexpr int expOfMerit = 2;
  int merit = 0;
  for (const Ref<FamilyMate>& mate : HomeOf(game)->mates) merit += MeritOf(*mate, week);
  // Each way gets an equal share: merit 200 makes 400 experience, 100 for each of the four ways.
  // ExpOfMates then leaves 50 of it for a town.
  return merit * expOfMerit / ways;
}

int ThisWeek(Game& game) {  // from Monday on
  // The 3 suits days counted from a Thursday, such as 1 January 1970: day 3, a Sunday, is still
  // week 0, and day 4, the Monday, begins week 1.
  return (game.Today() + 3) / 7;
}

// What they do for a town: half of it, so that the player has something to add.
int ExpOfMates(Game& game) {
  return ExpOfOthers(game, ThisWeek(game)) / 2;
}

// Nothing else resets these values: they are renewed when they are next asked for. Whoever reads
// or changes them must come through here, or he may see those of an earlier week or war.
Ref<Inspirer> OwnPart(Game& game) {
  auto own = game.Of<Inspirer>();
  int week = ThisWeek(game);
  // exchange stores the new week and hands back the old one, so the reset happens once a week.
  if (std::exchange(own->week, week) != week) own->merit = own->greatMerit = 0;
  int war = WarOf(game, War::Great)->number;
  // A new greater war starts with what the others did; what the player added in the last one is
  // gone.
  if (std::exchange(own->war, war) != war) own->everyone.fill(ExpOfOthers(game, week));
  return own;
}

struct Part {
  std::int64_t id;
  Text name;
  int merit;
};

std::vector<Part> PartsOf(Game& game, War war) {
  auto own = OwnPart(game);
  std::vector<Part> parts;
  // The mates' merit is the same in both wars; only the player's is kept apart for each. Every
  // mate needs a Person here, as the name is read from it unchecked.
  for (const Ref<FamilyMate>& mate : HomeOf(game)->mates)
    parts.push_back({mate->id, PersonOf(mate->id)->name, MeritOf(*mate, own->week)});
  auto player = game.Player();
  parts.push_back({player->playerID_, player->playerName_, war == War::City ? own->merit : own->greatMerit});
  std::erase_if(parts, [](const Part& part) { return !part.merit; });
  // The player was added last and the sort is stable, so with equal merit he stands behind his
  // mates. Those without merit are already gone.
  std::stable_sort(parts.begin(), parts.end(),
                   [](const Part& one, const Part& other) { return one.merit > other.merit; });
  return parts;
}

// Both wars send the same list under the same message number, but in types with different fields,
// so a change to one branch likely belongs in the other too.
void TellRanking(Game& game, War war) {
  if (war == War::City) {
    auto told = New<PFamwarFamilyInspireRank>();
    told->FamilyId = HomeOf(game)->id;
    told->AllList = told->AllList.New();
    for (const Part& part : PartsOf(game, war)) {
      auto one = New<PFamwarFamilyInspireRankOne>();
      one->PlayerId = part.id, one->PlayerName = part.name, one->Merit = part.merit;
      told->AllList.Add(one);
    }
    return SendJson(game, war, EMacroJsonId::PCS_FamWar_FamilyInspireRank_Resp, told);
  }
  auto told = New<PFamCrossWar_InspireRankList>();
  told->all = told->all.New();
  for (const Part& part : PartsOf(game, war)) {
    auto one = New<PFamCrossWar_InspireRank>();
    one->PlayerId = part.id, one->PlayerName = part.name, one->point = part.merit;
    told->all.Add(one);
  }
  SendJson(game, war, EMacroJsonId::PCS_FamWar_FamilyInspireRank_Resp, told);
}

// --- Inspiring.

Text Tell(Game& game, War war, int town) {
  auto told = New<PFamWarInspireInfo>();
  told->FourInpire = told->FourInpire.New();
  auto inspired = town == forAll ? OwnPart(game)->everyone : TownOf(game, war, town)->inspired;
  for (int exp : inspired) told->FourInpire.Add(exp);
  if (town == forAll) {
    constexpr int everyone = static_cast<int>(EMacroJsonId::PSC_FamCrossWar_InspireEveryoneInfo_Sync);
    Raise::handleMacroJsonResp(game.Client(), Str(everyone), ToJson(told));
  } else {
    SendJson(game, war, EMacroJsonId::PSC_FamWar_InspireInfo_Sync, told);
  }
  TellRanking(game, war);
  return ToJson(told);
}

void CheckTown(Game& game, War war, int town) {
  if (town != forAll) return MustFightIn(game, war, *TownOf(game, war, town));
  // Only the greater war can inspire all teams of the server.
  if (war == War::City) Refuse();
}

void InspireInfo(Game& game, War war, Words& words) {
  int town = words.Int();
  CheckTown(game, war, town);
  Text told = Tell(game, war, town);
  if (war == War::City) Raise::handleFamWarInspireInfoResp(game.Client(), told);
}
WarVerb<&InspireInfo> inspireInfo("famwarInspireInfo", "famCrossWarInspireInfo", false);

void Inspire(Game& game, War war, Words& words) {
  int town = words.Int(), way = words.Int();
  bool isHigh = words.Int() == 1;
  CheckTown(game, war, town);
  // Refuse must not return: way is used as an index right below.
  if (way < 0 || way >= ways) Refuse();
  if (WarOf(game, war)->stage != Preparing) Refuse("今は鼓舞できません");
  auto own = OwnPart(game);
  // A reference into the kept numbers, so that adding to exp below changes the town's or the
  // server's experience itself.
  int& exp = town == forAll ? own->everyone[way] : TownOf(game, war, town)->inspired[way];
  Whom whom = town == forAll ? Everyone : war == War::City ? Team : GreatTeam;
  // All reasons to refuse are checked before Charge, so that nobody pays for an inspiring that
  // doesn't happen.
  if (LevelOf(whom, way, exp) == MostLevels(whom, way)) Refuse();
  // Cost and gain are read from the first level's row, whatever level has been reached.
  Ref<InspiringRow> row = rows.Get(whom, way, 1);
  int gained = isHigh ? row->HighExp : row->NormalExp, merit = isHigh ? row->HighGx : row->NormaGx;
  if (!gained) Refuse();
  Charge(game, {{isHigh ? row->HighCostType : row->NormalCostType, 0,
                 static_cast<double>(isHigh ? row->HighCost : row->NormalCost)}});
  exp += gained;
  Note(game, Deed::Event, war == War::City ? ELimitSystemType_FamWar : ELimitSystemType_FamCrossWar);
  (war == War::City ? own->merit : own->greatMerit) += merit;
  Give(game, Good{war == War::City ? ERewardType_MeritPoint : ERewardType_CrossMeritPoint, 0,
                  static_cast<double>(merit)});
  if (town != forAll) TellTown(game, war, TownOf(game, war, town));
  Text told = Tell(game, war, town);
  if (war == War::City) Raise::handleFamWarInspireResp(game.Client(), told);
}
WarVerb<&Inspire> inspire("famwarInspire", "famCrossWarInspire");

}  // namespace

void InspireByMates(Game& game, CityWar& war) {
  for (const Ref<WarTown>& town : war.towns) {
    // fill replaces what is there, so this has to run before the player adds his own part.
    if (FightsIn(game, War::City, *town)) town->inspired.fill(ExpOfMates(game));
  }
}

// --- What it brings.

void Inspire(Game& game, War war, const WarTown& town, bool isOwn, std::vector<Fighter>& fighters) {
  // Ordered by way. HpMax and Hp rise together, or a fighter would start below his full health.
  static const std::vector<Property> raised[ways] = {
      {Attack, Magic}, {Defence, MagicDefence}, {HpMax, Hp}, {Attack, Magic, Defence, MagicDefence}};
  auto raise = [&](Whom whom, const std::array<int, ways>& inspired) {
    for (int way = 0; way < ways; ++way) {
      Ref<InspiringRow> row = rows.Get(whom, way, LevelOf(whom, way, inspired[way]));
      // For a town the last way brings more fighters, which FightersFor adds, and no figures. For
      // everyone it raises all four figures instead.
      bool isNumber = way == moreFighters && whom != Everyone;
      if (!row || isNumber) continue;
      for (Fighter& fighter : fighters) {
        // Raises multiply: 10 percent from the town and 20 from everyone make 1.1 * 1.2 = 1.32.
        // Calling Inspire twice for the same fighters would thus raise them twice.
        for (Property property : raised[way]) fighter.figures[property] *= 1 + row->param / 100.0;
      }
    }
  };
  // Others do for theirs what the player's mates do, or his family would win all towns.
  std::array<int, ways> byOthers{};
  if (war == War::City) byOthers.fill(ExpOfMates(game));
  raise(war == War::City ? Team : GreatTeam, isOwn ? town.inspired : byOthers);
  if (war == War::Great && isOwn) raise(Everyone, OwnPart(game)->everyone);
}

int MoreFighters(War war, const WarTown& town) {
  // The level is itself the number of additional fighters: level 2 brings two. It is the own
  // family's inspiring, so FightersFor asks only for that family.
  return LevelOf(war == War::City ? Team : GreatTeam, moreFighters, town.inspired[moreFighters]);
}

// --- Tables.

int getFamWarInspireDesc(int id, int exp, Address& Desc, int& maxlevel, Address& csv, int& LastLevelExp) {
  return Describe(Team, id, exp, Desc, maxlevel, csv, LastLevelExp);
}
int getFamCrossWarInspireDesc(int ex, int id, int exp, Address& Desc, int& maxlevel, Address& csv,
                              int& LastLevelExp) {
  // ex tells whether the text is for all teams of the server or for the team of one town.
  return Describe(ex ? Everyone : GreatTeam, id, exp, Desc, maxlevel, csv, LastLevelExp);
}
int getFamWarInspireFightDesc(int id, int exp, Address& Desc) {
  return TellEffect(id, LevelOf(Team, id, exp), Desc);
}
int getFamWarInspireFightNextDesc(int id, int exp, Address& Desc) {
  return TellEffect(id, LevelOf(Team, id, exp) + 1, Desc);
}
