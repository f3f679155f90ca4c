/*
 * Answers what a family is, who belongs to it and what its level allows, and reports the player's
 * own to the client. Facts come from three sources, asked in this order: the player's Household,
 * the households the player has left, and the fixed rows with the family noted in each Person.
 * Houses merges them into one list, on which HouseOf, FamilyName and IsNameTaken rest. FamilyOf
 * and MembersOf follow the same precedence and have to be changed together, or a person could be
 * counted in two families. Limits and prices come from a table that is computed by level.
 */
#include "clientdll/family/hall/Families.h"

#include "abi/ActivityEnums.h"
#include "abi/ClientEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/raise/Family.h"
#include "clientdll/social/players/Profile.h"

#include "engine/base/RecordTables.h"

#include "clientdll/family/hall/Families.inc"

using namespace GameClient;

namespace {

// From which level of the family on each building stands, in the order of Family_Build_Def.
constexpr int openings[] = {1, 1, 2, 3, 4, 2, 5, 5, 3, 7, 9};

// A level of the hall takes a whole price, one of another building a tenth of it, so that all ten take as much
// as the hall; the store has room for two.
// The last level costs nothing more.
Table<FamilyTableCell> familyLevels("family-levels", {"lev_"}, {}, [](FamilyTableCell& row) {
  // At level 4 the hall costs 20000 coins and 200 stones, another building 2000 and 20, and the
  // store holds 40000 and 400. If level 4 were the last, the costs would be 0 but the room would
  // stay.
  constexpr int coinForLevel = 5000, stoneForLevel = 50;
  row.warehouse_coin_max_ = 2 * coinForLevel * row.lev_;
  row.warehouse_stone_max_ = 2 * stoneForLevel * row.lev_;
  for (int build = 0; build < std::ssize(openings); ++build) {
    int parts = build == enum_family_build_main ? 1 : 10;
    bool isLast = row.lev_ >= mostFamilyLevel;
    // At level 3, for instance, the buildings 0, 1, 2, 3, 5 and 8 are open.
    row.build_open_infos[build] = row.lev_ >= openings[build];
    row.build_lev_coin_costs[build] = isLast ? 0 : coinForLevel * row.lev_ / parts;
    row.build_lev_stone_costs[build] = isLast ? 0 : stoneForLevel * row.lev_ / parts;
  }
  // Gives all ten entries of a list the same value, so the return of a gift does not depend on
  // which of them is read.
  auto all = [](std::array<int, 10>& numbers, int value) { numbers.fill(value); };
  all(row.donate_coin_contrib_ret, 40);
  all(row.donate_coin_coin_ret, 100);
  all(row.donate_coin_stone_ret, 1);
  all(row.donate_coin_praycoin_ret, 2);
  all(row.donate_diamond_contrib_ret, 60);
  all(row.donate_diamond_coin_ret, 150);
  all(row.donate_diamond_stone_ret, 2);
  all(row.donate_diamond_praycoin_ret, 3);
  all(row.donate_extreme_diamond_contrib_ret, 180);
  all(row.donate_extreme_diamond_coin_ret, 450);
  all(row.donate_extreme_diamond_stone_ret, 5);
  all(row.donate_extreme_diamond_praycoin_ret, 6);
});

House Describe(const Household& home) {
  // A household without an icon, with 0, shows the first one.
  return {home.id, home.name, home.notice, home.level, std::max(home.icon, 1)};
}

House Describe(Game& game, const FamilyRow& family) {
  return {family.id, family.name, family.notice, LevelOf(game, family), family.flag};
}

// Looks among the mates, where the player is not listed, so it is false for the player's own id.
bool Has(const Household& home, std::int64_t person) {
  return home.mates.FindIndex([=](const Ref<FamilyMate>& mate) { return mate->id == person; }) >= 0;
}

// One that the player has left; none for all others.
Ref<Household> LeftFamily(Game& game, std::int64_t id) {
  return game.Of<FoundedFamilies>()->left.Find([=](const Ref<Household>& left) { return left->id == id; });
}

Ref<SFamily_FamilyInfo_Pack> DescribeHome(Game& game) {
  auto home = HomeOf(game);
  auto info = New<SFamily_FamilyInfo_Pack>();
  // Takes the first member without asking whether there is one. MembersOf gives none for the id 0,
  // so this must not be called while the player has no family.
  std::int64_t leader = MembersOf(game, home->id)[0];
  Ref<Person> person = PersonOf(leader);
  info->family_id_ = home->id;
  info->lev_ = home->level;
  // One more for the player, who is not among the mates.
  info->member_num_ = home->mates.Count() + 1;
  info->family_name_ = home->name;
  info->leader_id_ = leader;
  // No Person is found if the player leads, and the name then comes from the player's record.
  info->leader_name_ = person ? person->name : game.Player()->playerName_;
  info->notice_ = home->notice.IsEmpty() ? Text("null_") : home->notice;
  info->icon_ = std::max(home->icon, 1);
  return info;
}

During tellFamily(Moment::Arrival, [](Game& game) { TellHome(game); });
Verb ownPart("familyPlayerInfoRequest", [](Game& game, Words&) { TellHome(game); });

}  // namespace

// --- The player's own.

List<Ref<Person>> MatesOf(Game& game) {
  auto mates = List<Ref<Person>>::New();
  for (const Ref<FamilyMate>& mate : HomeOf(game)->mates) mates.Add(PersonOf(mate->id));
  return mates;
}

Ref<FamilyMate> MateOf(Game& game, std::int64_t id) {
  return HomeOf(game)->mates.Find([=](const Ref<FamilyMate>& mate) { return mate->id == id; });
}

bool IsFull(const Household& home) {
  // The player takes one place besides the mates. A level without a row allows 0 members and
  // therefore counts as full.
  return home.mates.Count() + 1 >= MostMembers(home.level);
}

// Checks neither for room nor whether the person is a mate already; callers have to see to both
// beforehand. It takes the person out of the households that the player has left, so that nobody
// is listed in two.
void AddMate(Game& game, std::int64_t id) {
  auto mate = New<FamilyMate>();
  mate->id = id;
  mate->post = Member;
  mate->joined = Seconds(game);
  mate->isNew = true;
  for (const Ref<Household>& left : game.Of<FoundedFamilies>()->left)
    left->mates.RemoveAll([=](const Ref<FamilyMate>& one) { return one->id == id; });
  HomeOf(game)->mates.Add(mate);
  HomeOf(game)->applicants.Remove(id);  // who was invited may have applied, too
  AddNote(game, Joined, PersonOf(id)->name);
}

// Serves for people outside the family, too, which is why the time of joining is simply now. The
// overload for a mate starts from this pack and puts the true one in its place. Somebody away for
// two hours has a last login 7200 seconds ago.
Ref<SFamilyPlayer_Pack> PackOf(Game& game, const Person& person) {
  constexpr double secondsOfHour = 3600;
  auto pack = Describe<SFamilyPlayer_Pack>(ProfileOf(game, person));
  double hours = HoursAway(game, person);
  pack->online_ = hours == 0;
  pack->lastLogin_ = static_cast<std::int64_t>(game.Now() - hours * secondsOfHour);
  pack->joinTime_ = Seconds(game);
  return pack;
}

Ref<SFamilyPlayer_Pack> PackOf(Game& game, const FamilyMate& mate) {
  auto pack = PackOf(game, *PersonOf(mate.id));
  int today = GivenToday(game, mate);
  pack->family_id_ = HomeOf(game)->id;
  pack->rank_ = static_cast<std::uint8_t>(mate.post);
  pack->joinTime_ = mate.joined;
  pack->family_contrib_daily_ = static_cast<float>(today);
  // What was given today is not yet part of mate.given: with 120 there and 30 today, the total is
  // 150.
  pack->family_contrib_ = pack->family_contrib_history_ = static_cast<float>(mate.given + today);
  return pack;
}

Ref<SFamilyPlayer_Pack> OwnPack(Game& game) {
  auto home = HomeOf(game);
  auto player = game.Player();
  auto pack = Describe<SFamilyPlayer_Pack>(ProfileOf(game));
  pack->rank_ = static_cast<std::uint8_t>(home->post);
  pack->online_ = 1;
  pack->lastLogin_ = Seconds(game);
  pack->joinTime_ = home->joined;
  // What the player has now and what was earned in all are kept apart, unlike in the pack of a
  // mate, where both are one number.
  pack->family_contrib_ = player->family_contrib_;
  pack->family_contrib_daily_ = static_cast<float>(game.Of<FamilyDuties>()->contributed);
  pack->family_contrib_history_ = static_cast<float>(game.Of<FamilyDuties>()->earned);
  return pack;
}

void TellHome(Game& game) {
  Raise::handleFamilyPlayerInfoRsp(game.Client(), FamilyResult::Done, 1, OwnPack(game), DescribeDuties(game));
  // The player's own part is told even without a family. The family itself needs an id, as
  // DescribeHome reads its first member.
  if (HomeOf(game)->id) TellFamily(game);
}
void TellFamily(Game& game) {
  Raise::handleFamilyFamilyInfoRsp(game.Client(), FamilyResult::Done, DescribeHome(game),
                                   DescribeFunds(game));
}

void AddNote(Game& game, FamilyNews kind, const Text& who, const Text& what, int howMuch) {
  constexpr int most = 20;
  auto notes = HomeOf(game)->notes;
  auto note = New<FamilyNote>();
  note->time = Seconds(game);
  note->kind = kind;
  note->who = who;
  note->what = what;
  note->howMuch = howMuch;
  notes.Insert(0, note);
  // The newest note stands first, so the 21st pushes out the one at the end. Posts on the board
  // run the other way.
  if (notes.Count() > most) notes.RemoveAt(most);
}

// --- All of them.

std::vector<House> Houses(Game& game) {
  std::vector<House> houses;
  auto home = HomeOf(game);
  if (home->id) houses.push_back(Describe(*home));
  for (const Ref<Household>& left : game.Of<FoundedFamilies>()->left) houses.push_back(Describe(*left));
  for (const Ref<FamilyRow>& family : Families()) {
    // Rows of the player's family and of those left are skipped, because their households were
    // added above with their present name and level. Without this they would appear twice.
    if (family->id != home->id && !LeftFamily(game, family->id)) houses.push_back(Describe(game, *family));
  }
  return houses;
}

// An id of 0 stands for no family and finds nothing, even if a house had that number.
std::optional<House> HouseOf(Game& game, std::int64_t id) {
  for (const House& house : Houses(game)) {
    if (id && house.id == id) return house;
  }
  return std::nullopt;
}

int LevelToJoin(Game& game, const House& house) {
  auto home = HomeOf(game);
  // The player's family and those left have a limit of their own, which counts if limitType says
  // so; otherwise anybody may join. The members' levels play no part in it.
  if (auto kept = house.id == home->id ? home : LeftFamily(game, house.id))
    return kept->limitType == enum_family_lev_limit ? kept->limitLevel : 0;
  // Older ones take only those who have come somewhere, though no further than their weakest.
  int lowest = house.level < 4 ? 0 : 15 + 3 * house.level;
  // A house of level 5 starts at 30, and a member of level 26 lowers that to 26. Below level 4 it
  // starts at 0.
  for (std::int64_t member : MembersOf(game, house.id)) {
    if (Ref<Person> person = PersonOf(member)) lowest = std::min(lowest, LevelOf(game, *person));
  }
  return lowest;
}

Text FamilyName(Game& game, std::int64_t id) {
  auto house = HouseOf(game, id);
  return house ? house->name : Text("");
}

bool IsNameTaken(Game& game, const Text& name) {
  auto houses = Houses(game);
  // Compares whole names exactly, among the families left as well. The player's own is passed
  // over, so it may keep its name.
  return std::ranges::any_of(
      houses, [&](const House& house) { return house.id != HomeOf(game)->id && house.name == name; });
}

std::int64_t FamilyOf(Game& game, const Person& person) {
  auto home = HomeOf(game);
  if (Has(*home, person.id)) return home->id;
  for (const Ref<Household>& left : game.Of<FoundedFamilies>()->left) {
    if (Has(*left, person.id)) return left->id;
  }
  // For a family with a household, its list of mates decides and not the number noted in the
  // person. Whoever still has that number but was found in neither list above has gone, and
  // belongs to none.
  bool hasLeft = person.family == home->id || LeftFamily(game, person.family);
  return hasLeft ? 0 : person.family;
}

std::vector<std::int64_t> MembersOf(Game& game, std::int64_t family) {
  std::vector<std::int64_t> members;
  auto home = HomeOf(game);
  auto left = LeftFamily(game, family);
  // A family that was left is made up of its mates alone; the player is added just to the present
  // one. The id 0 gives an empty list.
  if (family && (family == home->id || left)) {
    std::vector<std::pair<int, std::int64_t>> byPost;
    if (!left) byPost.emplace_back(home->post, game.Player()->playerID_);
    for (const Ref<FamilyMate>& mate : (left ? left : home)->mates) byPost.emplace_back(mate->post, mate->id);
    // Sorts by post, where the leader has the lowest number. Being stable, it keeps the player
    // before mates of the same post and the mates in their order.
    std::ranges::stable_sort(byPost, {}, &std::pair<int, std::int64_t>::first);
    for (auto [post, id] : byPost) members.push_back(id);
  } else if (family) {
    for (const Ref<Person>& person : People()) {
      // The number in the person is no proof: somebody who has since become the player's mate
      // still carries the old one, and FamilyOf then names the player's family instead.
      if (person->family == family && FamilyOf(game, *person) == family) members.push_back(person->id);
    }
  }
  return members;
}

Ref<FamilyTableCell> FamilyLevel(int level) {
  return familyLevels.Get(level);
}
int MostMembers(int level) {
  Ref<FamilyTableCell> row = familyLevels.Get(level);
  return row ? row->max_members_ : 0;
}
int MostOf(int level, int post) {
  Ref<FamilyTableCell> row = familyLevels.Get(level);
  // Posts count from 1 and the row from 0. Posts outside 1 to 6 and levels without a row give 0.
  return row && post >= Leader && post <= 6 ? row->rank_member_nums[post - 1] : 0;
}
Text NameOfPost(int post) {
  const char* const names[] = {"", "団長", "副団長", "長老", "精鋭", "団員", "見習い"};
  // Indexed without a check, so post has to be from 0 to 6; 0 gives an empty name.
  return names[post];
}
int OpeningLevelOf(int build) {
  return build >= 0 && build < std::ssize(openings) ? openings[build] : 0;
}
std::int64_t Seconds(Game& game) {
  return static_cast<std::int64_t>(game.Now());
}

// --- What the client asks.

int getFamilyBuildOpenLev(int build) {
  return OpeningLevelOf(build);
}

// The prayer, the blessing and the hunt for robbers, which are held on some days of the week.
int getFamilyActivityOpen(int local_client_id, int activity_type) {
  constexpr struct {
    ELimitSystemType system;
    int build;
  } events[] = {{ELimitSystemType_FamilyPray, enum_family_build_pray},
                {ELimitSystemType_FamilyBless, enum_family_build_bless},
                {ELimitSystemType_FamilyRobber, enum_family_build_robber}};
  // The type is the place in the list above: 0 for the prayer, 1 for the blessing, 2 for the
  // robbers. Any other is reported as closed.
  if (activity_type < 0 || activity_type >= std::ssize(events)) return false;
  return Ask(local_client_id, [event = events[activity_type]](Game& game) -> int {
    auto home = HomeOf(game);
    // Three things must hold: the player has a family, its level has opened the building, and the
    // event is in its Battle phase now.
    return home->id && home->level >= OpeningLevelOf(event.build) &&
           PhaseOf(game, event.system) == Phase::Battle;
  });
}

int getFamilyMaxMemberNum(int, int family_lev) {
  return MostMembers(family_lev);
}
// The client's number goes unused, since the limits depend on the level and the rank alone.
int getFamilyRankMemberNum(int, int family_lev, int rank) {
  return MostOf(family_lev, rank);
}
Address getFamilyTableCell(int lev) {
  return familyLevels.At(lev);
}
