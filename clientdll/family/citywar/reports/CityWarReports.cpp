// What the wars for towns leave behind: reports of their battles, who held the towns how long, and what
// others sent there.

#include "abi/BattleEnums.h"
#include "abi/CompetitionEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Replays.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/raise/Common.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/SortBy.h"

using namespace GameClient;

namespace {

Ref<PSimpleGameCard> DescribeHero(const Fighter& fighter) {
  auto card = New<PSimpleGameCard>();
  card->card_sid_ = fighter.hero;
  card->card_star_ = fighter.star;
  card->card_rank_ = fighter.rank;
  card->card_level = fighter.level;
  return card;
}

// --- Battles.

// The client shows heroes only while they fight: as they were when the duel began, which doesn't tell its
// end.
Ref<PFamBattleTeamInfo> DescribeTeam(Game& game, War war, const WarTown& town, std::int64_t player) {
  auto team = New<PFamBattleTeamInfo>();
  // For a kept battle these are the fighters as they entered it, so the power below is theirs too
  // and not that of today.
  auto fighters = PastTeamOf(game, war, town, player);
  Ref<Person> person = PersonOf(player);
  team->Player = DescribeFighter(game, player);
  // The player has no Person, so his level comes from Player().
  team->PlayerLevel = person ? LevelOf(game, *person) : game.Player()->player_level_;
  team->FightAblitity = PowerOf(fighters);
  team->Cards = team->Cards.New();
  for (const Fighter& fighter : fighters) {
    auto card = New<PSimpleGameCardWithHp>();
    card->Card = DescribeHero(fighter);
    card->hp_percent = 100;
    team->Cards.Add(card);
  }
  return team;
}

// What somebody earned, who may have fought twice; and once the power of the team.
void AddMerit(Game& game, const List<Ref<PFamWarMeritPoint>>& merits, int& power, std::int64_t player,
              const PFamBattleTeamInfo& team, bool won) {
  auto fighter = DescribeFighter(game, player);
  // The entries hold no id, so a fighter is found again by his name. With one duel won and one
  // lost he has a single entry of 120 points, and his power is added only when the entry is made.
  auto merit = merits.Find([&](const auto& one) { return one->PlayerName == fighter->PlayerName; });
  if (!merit) {
    merit = New<PFamWarMeritPoint>();
    merit->HeadId = fighter->HeadId;
    merit->PlayerName = fighter->PlayerName;
    merits.Add(merit);
    power += team.FightAblitity;
  }
  merit->Point += MeritFor(won);
}

// Side 0 defends, side 1 attacks.
Ref<PFamWarFamilyBattle> DescribeBattle(Game& game, War war, const WarTown& town, int index) {
  const TownBattle& battle = *town.battles[index];
  auto told = New<PFamWarFamilyBattle>();
  told->CityId = town.id;
  told->BattleIdx = index;
  told->BattleMaxCnt = battle.duels.Count();
  // isWon is true for the attacker, which makes it the number of the winning side: 1 attacks, 0
  // defends.
  told->WinnerIdx = battle.isWon;
  // A defender of 0 means that no family held the town, so a name for volunteers stands in.
  told->FamilyName0 = battle.defender ? FamilyName(game, battle.defender) : Text("義勇兵");
  told->FamilyName1 = FamilyName(game, battle.attacker);
  told->AllBattles = told->AllBattles.New();
  told->Team0 = told->Team0.New();
  told->Team1 = told->Team1.New();
  for (int i = 0; i < battle.duels.Count(); ++i) {
    const TownDuel& duel = *battle.duels[i];
    auto one = New<PFamWarOneBattle>();
    one->guid = i;
    one->Team0 = DescribeTeam(game, war, town, duel.defender);
    one->Team1 = DescribeTeam(game, war, town, duel.attacker);
    one->WinnerIdx = duel.isWon;
    // ShowAgain takes this apart again, so the order of town, battle and duel must be the same in
    // both. Without luck the duel was only drawn by power, and there is nothing to show.
    one->RecordGUID = duel.luck ? Str(town.id, "_", index, "_", i) : Text("");  // what can be shown again
    told->AllBattles.Add(one);
    // The defender's result is the opposite of isWon, which speaks for the attacker.
    AddMerit(game, told->Team0, told->FamilyFightAbility0, duel.defender, *one->Team0, !duel.isWon);
    AddMerit(game, told->Team1, told->FamilyFightAbility1, duel.attacker, *one->Team1, duel.isWon);
  }
  return told;
}

void TellBattles(Game& game, War war, Words& words) {
  Ref<WarTown> town = TownOf(game, war, words.Int());
  // Each battle goes out in a message of its own, and the answer with the town's number follows
  // after the last.
  for (int i = 0; i < town->battles.Count(); ++i)
    SendJson(game, war, EMacroJsonId::PSC_FamWar_CityBattle_Sync, DescribeBattle(game, war, *town, i));
  auto end = New<PFamWarCityId>();
  end->cityid = town->id;
  if (war == War::Great) return SendJson(game, war, EMacroJsonId::PSC_FamWar_CityBattle_Resp, end);
  Raise::handleFamWarCityBaltleInfoResp(game.Client(), ToJson(end));
}
WarVerb<&TellBattles> battles("famwarBattle", "famCrossWarBattle");

// "12_0_3": the fourth duel of the first battle for town 12.
template <War war>
void ShowAgain(Game& game, Words& words) {
  constexpr const char* noRecord = "1";  // EClientOnlyJsonId
  auto numbers = words.Word().Split("_");
  // A number that is missing or can't be read becomes -1, which the checks below turn into no
  // duel.
  auto number = [&](int i) { return i < numbers.Count() ? ParseInt32(numbers[i]).value_or(-1) : -1; };
  Ref<WarTown> town = TownOf(game, war, number(0));
  int index = number(1), place = number(2);
  // The indexes come from the client, so each is checked before it is used; without a battle the
  // duel is null as well.
  Ref<TownBattle> battle = index >= 0 && index < town->battles.Count() ? town->battles[index] : nullptr;
  Ref<TownDuel> duel = battle && place >= 0 && place < battle->duels.Count() ? battle->duels[place] : nullptr;
  if (!duel || !duel->luck) return Raise::handleClientOnlyJsonResp(game.Client(), noRecord, "");
  std::int64_t own = duel->attacker, other = duel->defender;
  // The sides must stand as they did in FightDuel, the player's as own. Only with the same sides,
  // the same kept teams and the same luck can the duel be expected to run as before.
  if (duel->isDefence) std::swap(own, other);
  BattlePlan plan;
  plan.field = stages.At(TownRow(war, town->id)->FightFieldId);
  plan.own = PastTeamOf(game, war, *town, own);
  plan.enemies = PastTeamOf(game, war, *town, other);
  plan.rival = other;
  plan.luck = duel->luck;
  ShowAgain(game, plan, DescribeFighter(game, own)->PlayerName, DescribeFighter(game, other)->PlayerName);
}
Replay ofCity(EServerBattleType_FamWar, &ShowAgain<War::City>);
Replay ofGreat(EServerBattleType_CrossFamWar, &ShowAgain<War::Great>);

// --- What a member sent to a town.

void TellOtherTeam(Game& game, War war, Words& words) {
  Ref<WarTown> town = TownOf(game, war, words.Int());
  std::int64_t player = words.Long();
  // Only those who would fight for the player's own family in this town are shown; asking for
  // anybody else is refused.
  auto fighters = FightersFor(game, war, *town, HomeOf(game)->id);
  if (std::ranges::find(fighters, player) == fighters.end()) Refuse();
  // This is the team as it stands now, with today's inspiring, and not the one kept from the last
  // battles.
  auto team = TeamOf(game, war, *town, player);
  auto told = New<PFamWarLineup>();
  told->player = DescribeFighter(game, player);
  told->FightAbility = PowerOf(team);
  told->cards = told->cards.New();
  for (const Fighter& fighter : team) told->cards.Add(DescribeHero(fighter));
  if (war == War::Great) return SendJson(game, war, EMacroJsonId::PSC_FamWar_OtherTeam_Resp, told);
  Raise::handleFamWarOtherTeamResp(game.Client(), ToJson(told));
}
WarVerb<&TellOtherTeam> otherTeam("famwarOtherTeam", "famCrossWarOtherTeam");

// --- Who held the towns longest.

Ref<PPlayerLooks> LooksOf(Game& game, std::int64_t player) {
  Profile profile = ProfileOf(game, player);
  auto looks = Describe<PPlayerLooks>(profile);
  looks->Base = Describe<PBasePlayerInfo>(profile);
  return looks;
}

Ref<FamwarCityTop> DescribeHolders(Game& game, const WarTown& town) {
  auto top = New<FamwarCityTop>();
  top->City = town.id;
  top->TopList = top->TopList.New();
  top->PresidentInfo = top->PresidentInfo.New();
  auto add = [&](std::int64_t family, std::int64_t since, std::int64_t before) {
    auto holder = New<PFamWarSettleInfo>();
    holder->FamilyId = family;
    holder->SettleTime = since;
    holder->AlreadySettleTime = before;
    holder->FamilyName = FamilyName(game, family);
    // The first member is taken as the president, so the family must have at least one.
    holder->PresidentName = DescribeFighter(game, MembersOf(game, family)[0])->PlayerName;
    top->TopList.Add(holder);
  };
  // Who holds it again goes on from what was held before.
  for (const Ref<FormerHolder>& former : town.formerHolders)
    add(former->family, former->family == town.holder ? town.heldSince - former->held : 0, former->held);
  // Only the present holder has a SettleTime, and it is moved back by what he held before: since
  // 1000 with 300 held gives 700, so at 1200 he has 500. If nobody has one, the holder is new to
  // the list and is added below.
  bool heldBefore = top->TopList.FindIndex([](const auto& holder) { return holder->SettleTime != 0; }) >= 0;
  if (town.holder && !heldBefore) add(town.holder, town.heldSince, 0);
  auto now = static_cast<std::int64_t>(game.Now());
  auto held = [=](const Ref<PFamWarSettleInfo>& holder) {
    // The present holder's time runs on until now; for the others only what they held before
    // counts.
    return std::max(holder->SettleTime ? now - holder->SettleTime : 0, holder->AlreadySettleTime);
  };
  // The sign is turned so that the longest comes first, as the president shown below is that of
  // the first family.
  SortBy(top->TopList, [=](auto& holder) { return -held(holder); });
  if (top->TopList.Count())
    top->PresidentInfo.Add(LooksOf(game, MembersOf(game, top->TopList[0]->FamilyId)[0]));
  return top;
}

Verb holders("famwarSettleTopList", [](Game& game, Words& words) {
  auto told = New<FamwarCityTopAll>();
  told->CityType = words.Int();
  told->AllList = told->AllList.New();
  for (const Ref<WarTown>& town : WarOf(game, War::City)->towns) {
    // The client asks for one type of town at a time, and type and town are both those of the city
    // war.
    if (TownRow(War::City, town->id)->CityType == told->CityType)
      told->AllList.Add(DescribeHolders(game, *town));
  }
  SendJson(game, War::City, EMacroJsonId::PSC_FamWar_SettleTopList_Resp, told);
});

// --- Who earned most merit.

Verb merits("newTopReq", [](Game& game, Words& words) {
  constexpr int shown = 50;
  auto told = New<PNewTopListResp>();
  auto top = told->Top = New<PNewTopList>();
  top->TopId = words.Int();
  // This request serves one ranking only; other types are refused.
  if (top->TopId != ENewBillBoardType_FamInspireMerit) Refuse();
  auto describe = [&](std::int64_t player) {
    auto one = New<PNewTopOne>();
    one->PlayerInfo = LooksOf(game, player);
    one->Score = MeritEarnedBy(game, player);
    return one;
  };
  told->Mine = describe(game.Player()->playerID_);
  // The player is listed even without merit, while the others need some. He isn't among People(),
  // or he would be here twice.
  top->All = {told->Mine};
  for (const Ref<Person>& person : People()) {
    if (MeritEarnedBy(game, person->id)) top->All.Add(describe(person->id));
  }
  // Sorting has to come before the cut to 50, which removes from the end. If the player himself
  // falls out, Mine still tells his score.
  SortBy(top->All, [](auto& one) { return -one->Score; });
  while (top->All.Count() > shown) top->All.RemoveAt(top->All.Count() - 1);
  SendJson(game, War::City, EMacroJsonId::PSC_NewTop_Resp, told);
});

}  // namespace
