// Meeting heroes in the towns of the player's family, and who governs these.
#include <map>

#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/destiny/Destinies.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Common.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/NativeHeap.h"
#include "engine/base/Numbers.h"

using namespace GameClient;

namespace {

// Goes out as the EventType of a visit. Hero brings fragments, Market coins and Temple souls.
enum Event { Hero = 1, Market = 2, Temple = 3 };

Table<VisitRow> visits("war-visits", {"id"});

// --- Visits. A hero whose destiny names a companion is met twice as often.

List<int> Companions(Game& game, Words& words) {
  // Heroes are kept by sid, so one who is named twice counts once. The limit is checked after such
  // doubles are dropped: four words with one hero repeated still pass.
  constexpr int most = 3;
  auto companions = List<int>::New();
  while (!words.AtEnd()) {
    int hero = HeroOf(game, words.Int())->sid;
    if (!companions.Contains(hero)) companions.Add(hero);
  }
  if (companions.Count() > most) Refuse();
  return companions;
}

// Gives each hero of the town a chance in percent, in the order of HeroesIn. One with two stars
// has 16, or 32 if a companion is tied to that hero; several ties do not double it again. Five
// stars and more take the last entry, 5.
std::vector<Ref<PFamwarMeetProb>> ChancesIn(Game& game, int town, const List<int>& companions) {
  // By the stars with which the hero begins. Those of a town together, even if doubled, are 100 at most.
  static constexpr std::array percents = {20, 18, 16, 12, 8, 5};
  std::vector<Ref<PFamwarMeetProb>> chances;
  for (int hero : HeroesIn(town)) {
    auto chance = New<PFamwarMeetProb>();
    chance->CardId = hero;
    chance->Probability = percents[std::min<std::size_t>(heroes.Get(hero)->init_star_, percents.size() - 1)];
    bool hasFriend = companions.FindIndex([&, hero](int own) { return AreTied(game, hero, own); }) >= 0;
    if (hasFriend) chance->Probability *= 2;
    chances.push_back(chance);
  }
  return chances;
}

Ref<WarTown> OwnTown(Game& game, int id) {
  Ref<WarTown> town = TownOf(game, War::City, id);
  if (!IsOwn(game, town->holder)) Refuse();
  return town;
}

// Without companions the list stays empty, whereas famwarMeetReq refuses. Both take their numbers
// from ChancesIn, so the player is told the same percentages by which Visit draws.
Verb meetProb("famwarMeetProb", [](Game& game, Words& words) {
  Ref<WarTown> town = OwnTown(game, words.Int());
  auto companions = Companions(game, words);
  auto told = New<PFamwarMeetProbList>();
  told->All = told->All.New();
  if (companions.Count()) {
    for (const auto& chance : ChancesIn(game, town->id, companions)) told->All.Add(chance);
  }
  SendJson(game, War::City, EMacroJsonId::PSC_FamWar_Meet_Probability_Resp, told);
});

Ref<PFamwarMeetData> Visit(Game& game, const std::vector<Ref<PFamwarMeetProb>>& chances) {
  static constexpr std::array fragments = {6, 6, 4, 3, 2, 1};  // as above
  auto visit = New<PFamwarMeetData>();
  auto reward = New<PCommonReward>();
  int luck = RandomInt(0, 100);
  // Whether the draw is odd decides between the two events without a hero. This has to come before
  // the loop, which uses luck up.
  visit->EventType = luck % 2 ? Market : Temple;
  reward->RewardType = visit->EventType == Market ? ERewardType_Coin : ERewardType_Soul;
  reward->RewardCount = visit->EventType == Market ? 50000 : 50;
  for (const auto& chance : chances) {
    // Each chance takes its share off the draw, and the hero at whom it falls below zero is met.
    // With chances of 18 and 16, a draw of 25 leaves 7 and then -9, which means the second hero. A
    // draw of 34 or more meets neither and leaves the market or the temple standing.
    luck -= chance->Probability;
    if (luck >= 0) continue;
    Ref<HeroRow> hero = heroes.Get(chance->CardId);
    visit->EventType = Hero;
    reward->RewardType = ERewardType_Item;
    reward->RewardId = hero->fragment_id_;
    reward->RewardCount = fragments[std::min<std::size_t>(hero->init_star_, fragments.size() - 1)];
    break;
  }
  Give(game, Good{reward->RewardType, reward->RewardId, static_cast<double>(reward->RewardCount)});
  visit->Rewards = {reward};
  return visit;
}

Verb meet("famwarMeetReq", [](Game& game, Words& words) {
  Ref<WarTown> town = OwnTown(game, words.Int());
  int count = words.Int();
  auto companions = Companions(game, words);
  if (!companions.Count() || (count != 1 && count != 10)) Refuse();
  // Charged after the checks above, so that a request they refuse costs no merit. Ten visits cost
  // ten times the price of one.
  Charge(game, {{ECostType_Merit, 0, count * getGlobalVar("GV_FamWar_Meet_CostMeritPoint")}});
  auto told = New<PFamwarMeetDataList>();
  told->All = told->All.New();
  auto chances = ChancesIn(game, town->id, companions);
  for (int i = 0; i < count; ++i) told->All.Add(Visit(game, chances));
  // Read after the charge, so that the client hears what is left.
  told->MeritPoint = static_cast<int>(Owned(game, ERewardType_MeritPoint));
  SendJson(game, War::City, EMacroJsonId::PSC_FamWar_Meet_Resp, told);
});

// --- Governors.

Ref<PFamWarMeritPointDetail> DescribeMember(Game& game, std::int64_t id) {
  auto member = New<PFamWarMeritPointDetail>();
  member->Base = Describe<PBasePlayerInfo>(ProfileOf(game, id));
  // PersonOf finds nobody for the player's own id, and so the player's remainder is the one stored
  // with the war. A mate with 500 merit in all is shown with 250.
  member->AllMerit = MeritEarnedBy(game, id);
  member->OldMerit =
      PersonOf(id) ? member->AllMerit / 2 : WarOf(game, War::City)->merit;  // others spend half of it
  return member;
}

Text DescribeMembers(Game& game) {
  auto told = New<PFamWarMeritPointDetailList>();
  told->All = told->All.New();
  told->All.Add(DescribeMember(game, game.Player()->playerID_));
  for (const Ref<FamilyMate>& mate : HomeOf(game)->mates) told->All.Add(DescribeMember(game, mate->id));
  told->LastUnSetChairmanTime = static_cast<std::int64_t>(WarOf(game, War::City)->dismissed);
  return ToJson(told);
}

Verb members("famwarFamilyPlayerList", [](Game& game, Words&) {
  Raise::handleFamWarPlayerListInfoResp(game.Client(), DescribeMembers(game));
});

// A player of 0 takes the governor away. Lower numbers are higher posts, so the leader and the
// assistant may do this, though not while the war is being fought. Replacing one governor by
// another member needs no wait.
Verb setGovernor("famwarSetChairman", [](Game& game, Words& words) {
  Ref<WarTown> town = OwnTown(game, words.Int());
  std::int64_t player = words.Long();
  auto home = HomeOf(game);
  auto war = WarOf(game, War::City);
  auto now = static_cast<std::int64_t>(game.Now());
  if (home->post > Assistant || war->stage == Fighting) Refuse();
  bool isMember = player == game.Player()->playerID_ ||
                  home->mates.FindIndex([=](const auto& mate) { return mate->id == player; }) >= 0;
  if (!player) {
    // The time is kept for the whole war, not for a town: a dismissal in one makes the next wait
    // in the others, too. While it is 0, no wait applies.
    if (war->dismissed && now - war->dismissed < getGlobalVar("GV_FamWar_UnSetChairmanInterval")) Refuse();
    war->dismissed = now;
  } else if (!isMember) {
    Refuse();
  }
  // Nobody governs two towns.
  for (const Ref<WarTown>& other : war->towns) {
    if (player && other->governor == player) other->governor = other->governorSince = 0;
  }
  // Set after the loop, which also clears this town if the same player governs it already. The
  // other way round, that player would lose the post.
  town->governor = player;
  town->governorSince = player ? now : 0;
  TellTowns(game, War::City);  // by which the client knows who governs
  Raise::handleFamWarSetChairmanResp(game.Client(), DescribeMembers(game));
});

}  // namespace

// Returns 1 for a known guid. For an unknown one it returns 0 and leaves the outputs untouched.
int getMeetCsv(int guid, int& evt, Address& desc, Address& img) {
  static auto& memory = *new NativeHeap;
  static auto& kept = *new std::map<int, std::pair<Address, Address>>;
  Ref<VisitRow> row = visits.Get(guid);
  if (!row) return false;
  auto [at, isNew] = kept.try_emplace(guid);
  // Done the first time that a guid is asked for; later calls hand out the same two addresses.
  // Neither the heap nor the map is ever deleted.
  if (isNew) at->second = {memory.Keep(row->story.View()), memory.Keep(row->picture.View())};
  evt = guid;
  std::tie(desc, img) = at->second;
  return true;
}
