/*
 * Moves the player between families by rewriting the one household record that HomeOf gives out.
 * Join, Found and Leave start with Empty, which keeps a copy of the family left behind and blanks
 * the record. Join then puts such a copy back or builds the household from the listed house, while
 * Found starts a new one. Settle comes last in both: it sets post and dates, writes the log and
 * tells the client.
 */
#include "clientdll/family/list/Joining.h"

#include "clientdll/Commands.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/social/players/People.h"

namespace {

constexpr std::int64_t firstFounded = 800100;

int PostAt(int place) {
  return place < 1 ? Leader : place < 3 ? Assistant : place < 6 ? Elder : place < 11 ? Elite : Member;
}

// What a newcomer finds in the log: who came just before.
void RememberNewest(Game& game) {
  constexpr int most = 3;
  auto mates = HomeOf(game)->mates;
  for (int i = std::max(mates.Count() - most, 0); i < mates.Count(); ++i) {
    AddNote(game, Joined, PersonOf(mates[i]->id)->name);
    // The note just written stands in front, at notes[0]; its time is set back to when that mate
    // joined.
    HomeOf(game)->notes[0]->time = mates[i]->joined;
  }
}

// A family goes on as the player leaves it; one that the player founded ends if nobody else is in it.
Household& Empty(Game& game) {
  auto home = HomeOf(game);
  if (home->id) LeaveTowns(game);
  bool isFounded = home->id >= firstFounded;
  home->applicants.Clear();
  // Copied after the applicants are cleared and before the record is blanked below. A family
  // without mates isn't kept.
  if (home->mates.Count()) game.Of<FoundedFamilies>()->left.Add(CopyRecord(home));
  if (isFounded && !home->mates.Count()) GiveUpTowns(game, home->id);
  // Apply counts its wait from this time, so it must outlast the blanking. With no family to
  // leave, the older time stays.
  std::int64_t left = home->id ? Seconds(game) : home->left;
  CopyFields(*New<Household>(), *home);
  home->left = left;
  auto duties = game.Of<FamilyDuties>();
  duties->earned = 0;
  duties->gifts.Clear();
  return *home;
}

void Settle(Game& game, Household& home, MemberPost post) {
  home.post = post;
  home.joined = Seconds(game);
  home.lastDay = game.Today();
  home.missedOn = 0;
  AddNote(game, post == Leader ? Founded : Joined, game.Player()->playerName_);
  TellHome(game);
}

}  // namespace

void Join(Game& game, std::int64_t family) {
  constexpr int secondsOfDay = 24 * 3600;
  auto house = HouseOf(game, family);
  if (!house) Refuse();
  auto members = MembersOf(game, family);
  int lowestLevel = LevelToJoin(game, *house);
  Household& home = Empty(game);
  auto known = game.Of<FoundedFamilies>()->left;
  if (int at = known.FindIndex([=](const Ref<Household>& one) { return one->id == family; }); at >= 0) {
    std::int64_t left = home.left;
    CopyFields(*known[at], home);
    home.left = left;
    known.RemoveAt(at);
    return Settle(game, home, Member);
  }
  home.id = family;
  home.name = house->name;
  home.notice = house->notice;
  home.icon = house->badge;
  home.level = house->level;
  for (int build = 0; build < std::ssize(home.buildings); ++build)
    home.buildings[build] = house->level < OpeningLevelOf(build) ? 1 : house->level;
  home.limitLevel = lowestLevel;
  home.limitType = lowestLevel > 0;
  home.asksLeader = 1;
  for (std::int64_t id : members) {
    Ref<Person> person = PersonOf(id);
    if (!person) continue;
    auto mate = New<FamilyMate>();
    // Counts the mates taken in, not the ids, so that somebody skipped leaves no gap among the
    // posts.
    int place = home.mates.Count();
    mate->id = id;
    mate->post = PostAt(place);
    // Of 20 members the first joined 20 days ago and the last one day ago, which is why
    // RememberNewest reads from the end.
    mate->joined = Seconds(game) - (std::ssize(members) - place) * secondsOfDay;
    mate->given = 40 * LevelOf(game, *person) / mate->post;
    home.mates.Add(mate);
  }
  TakeGiftsOfDay(game);
  RememberNewest(game);
  FillBoard(game);
  Settle(game, home, Member);
}

void Found(Game& game, const Text& name, const Text& notice) {
  auto founded = game.Of<FoundedFamilies>();
  Household& home = Empty(game);
  // Passes over numbers of kept families: if 800100 is among them, 800101 is tried next. Empty
  // must run first, as it may add one.
  do home.id = firstFounded + founded->count++;
  while (founded->left.FindIndex([&](const Ref<Household>& one) { return one->id == home.id; }) >= 0);
  home.name = name;
  home.icon = 1;
  home.notice = notice;
  home.level = 1;
  home.asksLeader = 1;
  home.buildings.fill(1);
  Settle(game, home, Leader);
}

void Leave(Game& game) {
  Empty(game);
}
