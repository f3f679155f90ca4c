// Wishing trees. Each takes wishes of its owner and of friends; when it is full, its owner shakes down what
// it bears, and the next day it begins anew.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/social/friends/Friends.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/wishtree/WishTree.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/wishtree/WishTree.inc"

using namespace GameClient;

namespace {

constexpr int fullWith = 5;         // wishes
constexpr int harvestsOfLevel = 5;  // to the next one
constexpr int visitors = 2;         // friends who wish for the player each day
constexpr int restOfTree = 300;     // seconds between two wishes of its owner
constexpr int mostShown = 20;       // friends


// Wishes for the own tree and for friends share this one daily allowance. It stops at 0 should the
// limit lie below what was already made.
int WishesLeft(Game& game) {
  return std::max(static_cast<int>(getGlobalVar("GV_WishingTreeDailyCount")) - game.Of<WishingTree>()->made,
                  0);
}

std::int64_t Midnight(Game& game) {
  return static_cast<std::int64_t>(MidnightOf(game, game.Today() + 1));
}

void TellOwn(Game& game) {
  auto tree = game.Of<WishingTree>();
  // Harvested is asked first, because the wishes stay at full until the next day and the tree
  // would otherwise look ready again.
  auto state = tree->isHarvested            ? WishTreeResult::IsHarvested
               : tree->received >= fullWith ? WishTreeResult::IsFull
                                            : WishTreeResult::TakesWishes;
  auto rested = static_cast<std::int64_t>(tree->waitsUntil);
  // Without wishes left the wait lasts until midnight, otherwise until the rest ends, or 0 if it
  // has. A full tree has nothing to wait for.
  std::int64_t wait = !WishesLeft(game) ? Midnight(game) : rested > game.Now() ? rested : 0;
  if (state == WishTreeResult::IsFull) wait = 0;
  // The level starts at 1 and rises every five harvests: 12 harvests make level 3.
  Raise::handleWishingTreeInfo(game.Client(), 0, tree->received, 1 + tree->harvests / harvestsOfLevel, state,
                               0, fullWith, Midnight(game), tree->made, wait, 0, nullptr, nullptr);
}

// Others wish for them too: some trees are full already.
int ReceivedBy(Game& game, const Person& person) {
  // The number comes from the friend's id and the day, so it stays the same all day without being
  // stored. Id 10 on day 3 gives 31 % 6 = 1, and a day later 38 % 6 = 2.
  int others = static_cast<int>((person.id + game.Today() * 7) % (fullWith + 1));
  // The player's own wish adds one on top.
  return std::min(others + game.Of<WishingTree>()->wishedFor.Contains(person.id), fullWith);
}
// One wish a day for each friend, and none for a full tree. The player's own allowance isn't
// looked at here, so callers check WishesLeft beside it.
bool TakesWish(Game& game, const Person& person) {
  return !game.Of<WishingTree>()->wishedFor.Contains(person.id) && ReceivedBy(game, person) < fullWith;
}

void TellTreeOf(Game& game, const Person& person) {
  auto tree = game.Of<WishingTree>();
  int received = ReceivedBy(game, person);
  std::vector<std::int64_t> who, until;
  // When the player can't wish for this tree again today, he is listed himself with midnight as
  // the end. Otherwise both lists stay empty.
  if (tree->wishedFor.Contains(person.id) || !WishesLeft(game)) {
    who = {game.Player()->playerID_};
    until = {Midnight(game)};
  }
  // A friend's tree takes its level from the friend: level 34 gives a tree of level 4.
  Raise::handleWishingTreeInfo(game.Client(), person.id, received, 1 + LevelOf(game, person) / 10,
                               received >= fullWith ? WishTreeResult::IsFull : WishTreeResult::TakesWishes, 0,
                               fullWith, Midnight(game), received, 0, static_cast<int>(who.size()), who,
                               until);
}

List<Ref<Person>> ShownFriends(Game& game) {
  auto friends = FriendsOf(game);
  while (friends.Count() > mostShown) friends.RemoveAt(mostShown);
  return friends;
}

// Without a row for this system there is no level to reach, and the trees are open.
bool IsOpen(Game& game) {
  auto row = systems.Get(static_cast<int>(ELimitSystemType_WishTree));
  return !row || game.Player()->player_level_ >= row->limit_level_;
}

void TellIfOpen(Game& game) {
  if (IsOpen(game)) TellOwn(game);
}
During tell(Moment::Arrival, &TellIfOpen);
During opens(Moment::NewProgram, &TellIfOpen);  // a level was reached

// The marker at the tree comes back with its rest's end.
During rest(Moment::Tick, [](Game& game) {
  auto tree = game.Of<WishingTree>();
  // Zero means that no rest is running. It is set back below before telling, so the end of a rest
  // is told once and not at each tick.
  if (!tree->waitsUntil || tree->waitsUntil > static_cast<std::int64_t>(game.Now())) return;
  tree->waitsUntil = 0;
  if (IsOpen(game)) TellOwn(game);
});

// Only a harvested tree is emptied; a full one that wasn't shaken waits on.
During newDay(Moment::NewDay, [](Game& game) {
  auto tree = game.Of<WishingTree>();
  if (std::exchange(tree->isHarvested, false)) tree->received = 0;
  // Up to two friends wish overnight, fewer if the player has fewer: 4 wishes become 5, not 6.
  tree->received = std::min(tree->received + std::min(FriendsOf(game).Count(), visitors), fullWith);
  tree->made = 0;
  tree->waitsUntil = 0;
  // This goes together with clearing the count above: both the allowance and the friends already
  // wished for begin anew.
  tree->wishedFor.Clear();
  if (IsOpen(game)) TellOwn(game);
});

Verb getInfo("getWishingTreeInfo", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  // Id 0 means the player's own tree, as does his own id.
  if (id == 0 || id == game.Player()->playerID_) return TellOwn(game);
  auto person = PersonOf(id);
  if (!person) Refuse();
  TellTreeOf(game, *person);
});

// The seeds are handed over before the client is told of them. Own wishes, friends' wishes and the
// harvest all end here, told apart by the kind of wish.
void Reward(Game& game, WishTreeResult::Wish wish, int seeds) {
  List<Ref<PlayerReward>> rewards = {RewardOf({ERewardType_FarmNormalSeed, 0, static_cast<double>(seeds)})};
  Give(game, rewards);
  Raise::handleDoWishingTreeRewards(game.Client(), wish, rewards.Count(), rewards);
}

constexpr int seedsOfWish = 5;

Verb wishFor("doWishingTreeReward", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  auto tree = game.Of<WishingTree>();
  if (id == 0 || id == game.Player()->playerID_) {
    // The own tree needs a wish left, room for it and an ended rest. Failing that, the client
    // hears that the wish went unheard, which isn't a refusal.
    bool canWish = WishesLeft(game) && !tree->isHarvested && tree->received < fullWith &&
                   tree->waitsUntil <= static_cast<std::int64_t>(game.Now());
    if (!canWish) return Raise::handleDoWishingTree(game.Client(), WishTreeResult::Unheard);
    ++tree->received;
    ++tree->made;
    // The rest is set before TellOwn, which sends its end along. Wishes for friends neither wait
    // for it nor start it.
    tree->waitsUntil = static_cast<std::int64_t>(game.Now()) + restOfTree;
    TellOwn(game);
    Raise::handleDoWishingTree(game.Client(), WishTreeResult::Heard);
    return Reward(game, WishTreeResult::Own, seedsOfWish);
  }
  auto person = PersonOf(id);
  if (!person || !AreFriends(game, *person)) Refuse();
  if (!WishesLeft(game) || !TakesWish(game, *person))
    return Raise::handleDoWishingTree(game.Client(), WishTreeResult::Unheard);
  // Remembering the friend both blocks a second wish today and adds this one to the tree told of
  // below.
  tree->wishedFor.Add(id);
  ++tree->made;
  TellOwn(game);
  TellTreeOf(game, *person);
  Raise::handleDoWishingTree(game.Client(), WishTreeResult::Heard);
  Reward(game, WishTreeResult::OfFriend, seedsOfWish);
});

Verb wishForAll("oneKeyWishingTree", [](Game& game, Words&) {
  auto tree = game.Of<WishingTree>();
  int wishes = 0;
  for (const Ref<Person>& person : ShownFriends(game)) {
    // Asked anew for each friend, since every wish uses up the allowance; once it is gone, the
    // remaining friends are passed over.
    if (!WishesLeft(game) || !TakesWish(game, *person)) continue;
    tree->wishedFor.Add(person->id);
    ++tree->made;
    ++wishes;
  }
  // If no tree could take a wish, the client still gets an answer, with no rewards in it.
  if (!wishes) return Raise::handleDoWishingTreeRewards(game.Client(), WishTreeResult::OfAll, 0, nullptr);
  TellOwn(game);
  // The seeds come in one sum: three wishes give 15.
  Reward(game, WishTreeResult::OfAll, wishes * seedsOfWish);
});

// The harder it was shaken, the more falls down.
Verb harvest("wishingTree", [](Game& game, Words& words) {
  constexpr int atLeast = 10;
  // The client counts the shakes, so they are held within the limit before they decide the reward.
  int shakes = std::clamp(words.Int(), 0, static_cast<int>(getGlobalVar("GV_WishingShakeCountMax")));
  auto tree = game.Of<WishingTree>();
  if (tree->isHarvested || tree->received < fullWith) Refuse();
  tree->isHarvested = true;
  // Counted before telling, so that the fifth harvest already shows the tree at level 2.
  ++tree->harvests;
  TellOwn(game);
  // Ten seeds are certain and every two shakes add one: 7 shakes give 13.
  Reward(game, WishTreeResult::Own, atLeast + shakes / 2);
});

// Each friend's tree is told of, but the list of who can be wished for holds only the first
// twenty, the same ones that "oneKeyWishingTree" serves.
Verb friendsState("requestFriendWishStat", [](Game& game, Words&) {
  TellOwn(game);
  std::vector<std::int64_t> ids;
  std::vector<int> states;
  for (const Ref<Person>& person : FriendsOf(game)) TellTreeOf(game, *person);
  for (const Ref<Person>& person : ShownFriends(game)) {
    ids.push_back(person->id);
    states.push_back(WishesLeft(game) && TakesWish(game, *person));
  }
  Raise::handleReqPlayerWishingStat(game.Client(), static_cast<int>(ids.size()), ids, states);
  Raise::handleDoWishingTree(game.Client(), WishTreeResult::KnowsFriends);
});

// For setting a scene: "ripetree" fills the player's own.
Verb fill("ripetree", [](Game& game, Words&) {
  game.Of<WishingTree>()->received = fullWith;
  TellOwn(game);
});

}  // namespace
