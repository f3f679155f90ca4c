/*
 * Keeps what ties the player to other people in one Friendships record (friends, applicants,
 * people asked, people refused, recent contacts) and reports to the client through Raise. Commands
 * of the client arrive as Verbs, while timers let asked people answer and companions apply by
 * themselves; both ways end in MakeFriends. Stamina gifts are filled once a day for the first
 * friends of the list and pass through Send and Receive, singly or for the whole list by WithAll.
 * A friend's changed fields must be set before TellChange, because Describe reads them at that
 * moment.
 */
#include "clientdll/social/friends/Friends.h"

#include "abi/ActivityEnums.h"
#include "abi/FriendResults.h"
#include "abi/ItemEnums.h"
#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Every.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/Vip.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Friends.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordTables.h"

#include "clientdll/social/friends/Friends.inc"

using namespace GameClient;

// HoursAway gives exactly 0 for whoever is here, so the comparison with 0 is reliable. Somebody
// 2.5 hours away gets a last_time_ 9000 seconds before now; who is online gets now itself.
Ref<SPlayerFriendInfo> Describe(Game& game, const Person& person) {
  auto info = Describe<SPlayerFriendInfo>(ProfileOf(game, person));
  constexpr double secondsOfHour = 3600;
  double hours = HoursAway(game, person);
  info->online_ = hours == 0;
  info->last_time_ = static_cast<std::int64_t>(game.Now() - hours * secondsOfHour);
  return info;
}

namespace {

// The codes that the client has texts for.
using Outcome = StaminaGift::Result;
enum Circle { TheFriends = 1, Messenger = 2 };  // the second is always empty here

constexpr int gift = 2;            // stamina
// This one number serves twice: newDay fills the gifts of so many friends, and TakesGifts compares
// it with the count of gifts taken, not with stamina. Ten gifts of 2 make 20 stamina a day at
// most.
constexpr int givingFriends = 10;  // so many send it each day, and so much can be taken
constexpr int mostFound = 20;
constexpr int tooFarAhead = 10;  // levels: they don't answer
constexpr int friendly = 5;      // with fewer friends the companions ask by themselves

Ref<Friend> FindFriend(Game& game, std::int64_t id) {
  return game.Of<Friendships>()->friends.Find([=](const Ref<Friend>& one) { return one->id == id; });
}

bool TakesGifts(Game& game) {
  return game.Of<Friendships>()->taken < givingFriends;
}

// What can't be taken any more today isn't shown.
Ref<SPlayerFriendInfo> Describe(Game& game, const Friend& one) {
  auto info = Describe(game, *PersonOf(one.id));
  info->is_send_power_ = one.hasSent;
  info->is_receive_power_ = one.hasReceived;
  // Only the number shown turns 0; one.waiting keeps its value, and Receive checks the limit again
  // for itself.
  info->power_num_ = TakesGifts(game) ? one.waiting : 0;
  return info;
}

void TellChange(Game& game, const Friend& one) {
  Raise::handleUpdateFriendInfo(game.Client(), Describe(game, one));
}

void TellContact(Game& game, std::int64_t id) {
  Raise::handleUpdateRecentContacts(game.Client(), Describe(game, *PersonOf(id)));
}

void TellApplicant(Game& game, std::int64_t id) {
  Raise::handleAddApplyInfo(game.Client(), Describe(game, *PersonOf(id)));
}

// --- Looking for somebody.

bool IsKnown(Game& game, const Person& person) {
  // Those refused are not counted here: the player may still find them by a search and ask them,
  // while Apply looks at the refused list separately.
  auto friendships = game.Of<Friendships>();
  return AreFriends(game, person) || friendships->applicants.Contains(person.id) ||
         friendships->asked.Contains(person.id);
}

Verb searchFriends("searchFriends", [](Game& game, Words&) {
  auto strangers = People().FindAll([&](const Ref<Person>& person) {
    int ahead = LevelOf(game, *person) - game.Player()->player_level_;
    // Somebody 9 levels above the player is still proposed, somebody 10 above isn't. There is no
    // limit downwards.
    return !IsKnown(game, *person) && !HoursAway(game, *person) && ahead < tooFarAhead;
  });
  std::vector<Ref<SPlayerFriendInfo>> found;
  // Whoever is drawn leaves the list of strangers, so nobody is proposed twice, and the loop ends
  // by itself when fewer than twenty are left.
  while (strangers.Count() && std::ssize(found) < mostFound) {
    int index = RandomInt(0, strangers.Count());
    found.push_back(Describe(game, *strangers[index]));
    strangers.RemoveAt(index);
  }
  Raise::handleSearchFriendsResult(game.Client(), static_cast<int>(found.size()), found);
});

Verb searchFriend("searchFriend", [](Game& game, Words& words) {
  Text name = words.Rest();
  int found = 0;
  for (const Ref<Person>& person : People()) {
    // An empty name finds nobody. Unlike the random search, this one leaves out neither friends,
    // nor people who are away, nor those of a far higher level.
    if (found == mostFound || name.IsEmpty() || !person->name.Contains(name)) continue;
    Raise::handleSearchFriendItem(game.Client(), Describe(game, *person));
    ++found;
  }
  Raise::handleSearchFriendResult(game.Client(), found > 0);
});

// --- Becoming friends.

bool HasRoom(Game& game) {
  // Applicants and people asked take no room. Since the list can fill up between a request and its
  // answer, MakeFriends asks this once more.
  return game.Of<Friendships>()->friends.Count() < Privilege(game, EVipFuncType_FriendNum);
}

// Asking somebody who has applied makes friends at once; anybody else waits in the asked list for
// Answer, and is entered there only once. The lines after Refuse use person without a test, so
// they rely on Refuse not coming back.
Verb applyAddFriend("applyAddFriend", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Rest());
  if (!person || AreFriends(game, *person)) Refuse();
  if (!HasRoom(game)) Refuse("友達の人数が上限に達しています");
  auto friendships = game.Of<Friendships>();
  if (friendships->applicants.Contains(person->id)) return MakeFriends(game, *person);
  if (!friendships->asked.Contains(person->id)) friendships->asked.Add(person->id);
});

Verb refuseApplicants("refuseApplicants", [](Game& game, Words&) {
  auto friendships = game.Of<Friendships>();
  // The applicants must be noted as refused before the list is cleared, or Apply would bring the
  // same companions again.
  friendships->refused.AddRange(friendships->applicants);
  friendships->applicants.Clear();
});

Verb deleteFriend("deleteFriend", [](Game& game, Words& words) {
  Ref<Friend> one = FindFriend(game, words.Long());
  if (!one) Refuse();
  auto friendships = game.Of<Friendships>();
  friendships->friends.Remove(one);
  // A companion who was removed counts as refused, so Apply doesn't let him apply again. The
  // player can still ask him.
  if (!friendships->refused.Contains(one->id)) friendships->refused.Add(one->id);
  Raise::handleDelFriendInfo(game.Client(), one->id);
});

// Who was asked answers after a while; the others think of it by themselves.
void Answer(Game& game) {
  // One request is dealt with at each call, the oldest first. It leaves the list whatever the
  // answer is, so that somebody who stays silent doesn't hold up those behind him.
  auto asked = game.Of<Friendships>()->asked;
  if (!asked.Count()) return;
  Ref<Person> person = PersonOf(asked[0]);
  asked.RemoveAt(0);
  // HoursAway stays below 16 for whoever comes daily, and is 720 for those who have stopped
  // playing, so 24 parts the two.
  bool plays = HoursAway(game, *person) < 24;  // at some hour of each day
  if (plays && LevelOf(game, *person) - game.Player()->player_level_ < tooFarAhead)
    MakeFriends(game, *person);
}

void Apply(Game& game) {
  auto friendships = game.Of<Friendships>();
  Ref<SLimitSystemData> open = systems.Get(static_cast<int>(ELimitSystemType_Friend));
  if (open && game.Player()->player_level_ < open->limit_level_) return;
  // Applicants count as well as friends: with 3 friends and 1 applicant one more companion
  // applies, and at 5 together it stops.
  if (friendships->friends.Count() + friendships->applicants.Count() >= friendly) return;
  // This relies on the companions being the first in People(). At most one of them applies at each
  // call.
  for (int i = 0; i < companions; ++i) {
    Ref<Person> person = People()[i];
    if (IsKnown(game, *person) || friendships->refused.Contains(person->id)) continue;
    friendships->applicants.Add(person->id);
    return TellApplicant(game, person->id);
  }
}

Every answer(8, &Answer);
Every apply(90, &Apply);

// --- Stamina as a gift.

// By their number, or with the messenger's circle by their name.
Ref<Friend> FriendIn(Game& game, Words& words) {
  // The circle must be read first, as Rest takes all that follows. A text that isn't a number
  // counts as id 0. The result is null for unknown people as well as for those who aren't friends.
  int circle = words.Int();
  Text who = words.Rest();
  Ref<Person> person = circle == Messenger ? PersonOf(who) : PersonOf(ParseInt64(who).value_or(0));
  return person ? FindFriend(game, person->id) : nullptr;
}

// The callers test the outcome with "!", so Done has to be the value 0 and every hindrance
// something else.
Outcome Send(Game& game, Friend& one) {
  if (one.hasSent) return StaminaGift::SentToday;
  one.hasSent = true;
  TellChange(game, one);
  return StaminaGift::Done;
}

Outcome Receive(Game& game, Friend& one) {
  auto friendships = game.Of<Friendships>();
  // Nothing is changed until all three checks have passed. A gift is taken whole or not at all:
  // with 2 waiting and room for 1, it stays for later.
  if (!one.waiting) return StaminaGift::Nothing;
  if (!TakesGifts(game)) return StaminaGift::Enough;
  if (game.Player()->play_point_ + one.waiting > getGlobalVar("GV_PlayerPointOwnMax"))
    return StaminaGift::StaminaIsFull;
  // Counted before TellChange, so that after the tenth gift Describe already shows nothing more to
  // take.
  ++friendships->taken;
  one.hasReceived = true;
  Give(game, {ERewardType_PlayPoint, 0, static_cast<double>(std::exchange(one.waiting, 0))});
  TellChange(game, one);
  // When this gift was the last one allowed today, friends whose gifts still wait are sent again,
  // now with 0 to take. Before that the loop sends nothing.
  for (const Ref<Friend>& other : friendships->friends) {
    if (other->waiting && !TakesGifts(game)) TellChange(game, *other);
  }
  return StaminaGift::Done;
}

// With all of them. What hinders it is told only when none succeeds.
Outcome WithAll(Game& game, Outcome (*what)(Game& game, Friend& one)) {
  bool isDone = false;
  Outcome hindrance = StaminaGift::Nothing;
  for (const Ref<Friend>& one : game.Of<Friendships>()->friends) {
    Outcome outcome = what(game, *one);
    // The hindrance with the highest number wins, so the order of the values in
    // StaminaGift::Result decides what the player is told. Without any friends it remains Nothing.
    if (outcome) hindrance = std::max(hindrance, outcome);
    isDone = isDone || !outcome;
  }
  return isDone ? StaminaGift::Done : hindrance;
}

Verb sendFriendPower("sendFriendPower", [](Game& game, Words& words) {
  Ref<Friend> one = FriendIn(game, words);
  Outcome outcome = one ? Send(game, *one) : StaminaGift::Failed;
  Raise::handleSendFriendPower(game.Client(), outcome);
  if (!outcome) ThankSoon(game, {PersonOf(one->id)});
});

Verb sendAllFriendsPower("sendAllFriendsPower", [](Game& game, Words& words) {
  // For another circle WithAll isn't called at all. Nobody is also the answer when every friend
  // has been sent something today.
  bool isSent = words.Int() == TheFriends && !WithAll(game, &Send);
  Raise::handleSendAllFriendsPower(game.Client(), isSent ? StaminaGift::Done : StaminaGift::Nobody);
  if (isSent) ThankSoon(game, FriendsOf(game));
});

Verb receievePower("receievePower", [](Game& game, Words& words) {
  Ref<Friend> one = FriendIn(game, words);
  // Receive runs while the arguments are made, so the friend's new state reaches the client before
  // this result does.
  Raise::handleReceievePower(game.Client(), one ? one->id : 0,
                             one ? Receive(game, *one) : StaminaGift::Nothing);
});

Verb receieveAllPower("receieveAllPower", [](Game& game, Words& words) {
  int circle = words.Int();
  Outcome outcome = circle == TheFriends ? WithAll(game, &Receive) : StaminaGift::Nothing;
  Raise::handleReceieveAllPower(game.Client(), outcome, circle == Messenger);
});

During newDay(Moment::NewDay, [](Game& game) {
  auto friendships = game.Of<Friendships>();
  // Must be reset before the loop, since TellChange shows gifts as 0 while the limit counts as
  // reached.
  friendships->taken = 0;
  int giving = givingFriends;
  for (const Ref<Friend>& one : friendships->friends) {
    one->hasSent = one->hasReceived = false;
    // The order of the list decides: of 12 friends the first ten have 2 waiting and the last two
    // have 0. What wasn't taken yesterday is replaced, not added to.
    one->waiting = giving-- > 0 ? gift : 0;
    TellChange(game, *one);
  }
  Raise::handleFriendSysResetDaily(game.Client());
});

During tell(Moment::Arrival, [](Game& game) {
  auto friendships = game.Of<Friendships>();
  for (const Ref<Friend>& one : friendships->friends) {
    Raise::handleAddFriendInfo(game.Client(), Describe(game, *one));
  }
  for (std::int64_t id : friendships->applicants) TellApplicant(game, id);
  for (std::int64_t id : friendships->contacts) TellContact(game, id);
});

// Some rise with the player, and everybody comes and goes at his hours.
void TellAll(Game& game) {
  auto friendships = game.Of<Friendships>();
  for (const Ref<Friend>& one : friendships->friends) TellChange(game, *one);
  for (std::int64_t id : friendships->contacts) TellContact(game, id);
}
During newProgram(Moment::NewProgram, &TellAll);
Every lookAround(60, &TellAll);

// For setting a scene: "befriend 700003".
Verb befriend("befriend", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Long());
  if (!person) Refuse();
  MakeFriends(game, *person);
});

}  // namespace

List<Ref<Person>> FriendsOf(Game& game) {
  auto friends = List<Ref<Person>>::New();
  for (const Ref<Friend>& one : game.Of<Friendships>()->friends) friends.Add(PersonOf(one->id));
  return friends;
}

void Remember(Game& game, const Person& person) {
  constexpr int most = 20;
  auto contacts = game.Of<Friendships>()->contacts;
  // Removing first moves a known contact to the front instead of entering him twice. Only a new
  // one can make the list 21 long, and then the one written to longest ago drops out.
  contacts.Remove(person.id);
  contacts.Insert(0, person.id);
  if (contacts.Count() > most) contacts.RemoveAt(most);
  TellContact(game, person.id);
}

bool AreFriends(Game& game, const Person& person) {
  return FindFriend(game, person.id) != nullptr;
}

// Does nothing for a friend or when the list is full, and doesn't tell the caller. An applicant is
// taken off the client's list of applicants before he appears among the friends.
void MakeFriends(Game& game, const Person& person) {
  if (AreFriends(game, person) || !HasRoom(game)) return;
  auto friendships = game.Of<Friendships>();
  if (friendships->applicants.Remove(person.id)) Raise::handleDelApplyInfo(game.Client(), person.id);
  auto one = New<Friend>();
  one->id = person.id;
  one->waiting = gift;  // to begin with
  friendships->friends.Add(one);
  Raise::handleAddFriendInfo(game.Client(), Describe(game, *one));
}
