// Who belongs to the player's family: applicants are taken in, members rise and are sent away. The leader
// sees to it himself, unless that is the player.
#include "abi/FamilyEnums.h"
#include "abi/FamilyResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/raise/Family.h"
#include "clientdll/social/chat/Chat.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

constexpr int mostApplicants = 5;

// The tick handlers below share this record. ChooseLeaver puts somebody into leaver and letGo
// takes him out at the next tick, so at most one member is on his way out at a time.
struct MemberTimes : Shared {
  double untilApplicant = 40;  // seconds
  Ref<FamilyMate> leaver;      // none on most days
};

void TellMembers(Game& game) {
  auto home = HomeOf(game);
  std::vector<Ref<SFamilyPlayer_Pack>> members = {OwnPack(game)};
  for (const Ref<FamilyMate>& mate : home->mates) members.push_back(PackOf(game, *mate));
  Raise::handleFamilyBrowseMembersRsp(game.Client(), FamilyResult::Done, 1, static_cast<int>(members.size()),
                                      members);
}

Verb browseMembers("familyBrowseMembersRequest", [](Game& game, Words&) {
  if (HomeOf(game)->id) TellMembers(game);
});

// --- Applicants. Where nobody is asked they are taken in at once, as far as there is room.

bool MayDecide(const Household& home) {
  // A post of 0 means none, and the smaller the number, the higher the post. Without the first
  // test a player with no post would pass as higher than Leader.
  return home.post && home.post <= Elder;
}

void TellApplicants(Game& game) {
  auto home = HomeOf(game);
  std::vector<Ref<SFamilyPlayer_Pack>> applicants;
  for (std::int64_t id : MayDecide(*home) ? home->applicants : home->applicants.New()) {
    applicants.push_back(PackOf(game, *PersonOf(id)));
    applicants.back()->family_id_ = id;  // the application's number
  }
  Raise::handleFamilyBrowseJoinAppliesRsp(game.Client(), FamilyResult::Done,
                                          static_cast<int>(applicants.size()), applicants);
}

Verb browseApplicants("familyBrowseJoinApplies", [](Game& game, Words&) { TellApplicants(game); });

// Takes applicants from the front until none is left or the family is full. The loop rests on
// AddMate taking its applicant off the list. When nothing can change it returns without telling
// the client anything.
void TakeAll(Game& game) {
  auto home = HomeOf(game);
  if (!home->applicants.Count() || IsFull(*home)) return;
  while (home->applicants.Count() && !IsFull(*home)) AddMate(game, home->applicants[0]);
  TellMembers(game);
  TellApplicants(game);
}

FamilyResult::Code Accept(Game& game, std::int64_t id) {
  auto home = HomeOf(game);
  if (!MayDecide(*home)) return FamilyResult::NotNow;
  if (!home->applicants.Contains(id)) return FamilyResult::Gone;
  if (IsFull(*home)) return FamilyResult::Full;
  AddMate(game, id);
  return FamilyResult::Done;
}

Verb acceptApplicant("familyAcceptJoin", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  Raise::handleFamilyAcceptJoinRsp(game.Client(), Accept(game, id), id, id);
});

Verb rejectApplicant("familyRejectJoin", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  auto home = HomeOf(game);
  bool isRejected = MayDecide(*home) && home->applicants.Remove(id);
  Raise::handleFamilyRejectJoinRsp(game.Client(), isRejected ? FamilyResult::Done : FamilyResult::Gone, id);
});

Verb setLimit("familysetlimitinfo", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  if (home->post != Leader) Refuse();
  // The words come in this order: kind of limit, level, whether the leader is asked. Each call
  // uses up one, so these three lines can't be swapped.
  home->limitType = words.Int();
  home->limitLevel = words.Int();
  home->asksLeader = words.Int();
  if (!home->asksLeader) TakeAll(game);
  TellFamily(game);
  TellApplicants(game);
});

// --- Posts. Higher ones are given by those above them.

FamilyResult::Code AppointTo(Game& game, std::int64_t id, int post) {
  auto home = HomeOf(game);
  Ref<FamilyMate> mate = MateOf(game, id);
  // The player must be Leader or Assistant, and both the mate's present post and the new one must
  // be below his own. An Assistant can thus make a Member an Elder, but can neither name another
  // Assistant nor move one. A Leader can't make a second Leader this way; that takes changeLeader.
  bool mayAppoint =
      home->post && home->post <= Assistant && mate && mate->post > home->post && post > home->post;
  if (!mayAppoint) return FamilyResult::NotAllowed;
  // Asked before the holders are counted, or naming somebody to the post he already has would fail
  // with NoRoom when that post is full.
  if (mate->post == post) return FamilyResult::Done;
  int holders = home->mates.FindAll([=](const Ref<FamilyMate>& one) { return one->post == post; }).Count();
  if (holders >= MostOf(home->level, post)) return FamilyResult::NoRoom;
  // Compares with the old post, so it must come before the assignment. Only a rise is announced to
  // the family; a demotion just goes into the log.
  if (post < mate->post) SayToFamilySoon(game, *PersonOf(id), About::Promoted, NameOfPost(post));
  mate->post = post;
  AddNote(game, Appointed, PersonOf(id)->name, NameOfPost(post));
  return FamilyResult::Done;
}

Verb appoint("familyMemberRankAppoint", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  int post = words.Int();
  Raise::handleFamilyMemberRankAppointRsp(game.Client(), AppointTo(game, id, post));
});

// Gives the post without taking it from anybody. Callers first move the present leader to another
// post, else the family would have two.
void Lead(Game& game, FamilyMate& mate) {
  mate.post = Leader;
  AddNote(game, NewLeader, PersonOf(mate.id)->name);
}

Verb changeLeader("familyLeaderChange", [](Game& game, Words& words) {
  std::int64_t id = words.Long(), own = game.Player()->playerID_;
  auto home = HomeOf(game);
  Ref<FamilyMate> mate = MateOf(game, id);
  bool mayHandOver = home->post == Leader && mate;
  if (mayHandOver) {
    home->post = Member;
    Lead(game, *mate);
  }
  Raise::handleFamilyLeaderChangeRsp(game.Client(),
                                     mayHandOver ? FamilyResult::Done : FamilyResult::NotAllowed, own, id);
});

Verb dismiss("familyDismissGuy", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  auto home = HomeOf(game);
  Ref<FamilyMate> mate = MateOf(game, id);
  bool mayDismiss = home->post && home->post <= Assistant && mate && mate->post > home->post;
  if (!mayDismiss)
    return Raise::handleFamilyDismissMembersRsp(game.Client(), FamilyResult::NotAllowed, 0, {});
  home->mates.Remove(mate);
  AddNote(game, Dismissed, PersonOf(id)->name);
  Raise::handleFamilyDismissMembersRsp(game.Client(), FamilyResult::Done, 1, {id});
});

// --- By themselves. Whoever holds a post elsewhere stays there.

// As long as the log tells of it.
bool HasGone(const Household& home, const Person& person) {
  return home.notes.Find([&](const Ref<FamilyNote>& note) {
    return (note->kind == Dismissed || note->kind == Left) && NameNow(note->who) == person.name;
  }) != nullptr;
}

// Somebody applies if he was around within the given hours, reaches the level asked for, hasn't
// applied yet and isn't a member already. People without a family need nothing more; those in
// another one must also hold no post there.
bool WouldJoin(Game& game, const Person& person, double hours) {
  constexpr int posts = 11;
  auto home = HomeOf(game);
  if (HasGone(*home, person)) return false;
  int lowest = home->limitType == enum_family_lev_limit ? home->limitLevel : 0;
  std::int64_t family = FamilyOf(game, person);
  bool isAble = HoursAway(game, person) <= hours && LevelOf(game, person) >= lowest &&
                !home->applicants.Contains(person.id) && family != home->id;
  if (!isAble || !family) return isAble;
  auto members = MembersOf(game, family);
  // The place in the members' list stands for the post, as PostAt in Joining.cpp deals it out:
  // places 0 to 10 are the Leader, 2 Assistants, 3 Elders and 5 Elites. From place 11 on they are
  // plain Members, who are free to change.
  return std::ranges::find(members, person.id) - members.begin() >= posts;
}

// Some have gone again since they wrote.
void AddApplicant(Game& game) {
  constexpr int tries = 20;
  constexpr double secondsOfHour = 3600, mostHours = 12;
  auto home = HomeOf(game);
  if (home->post != Leader) TakeAll(game);  // about whom the player hasn't decided
  bool isClosed = !home->id || home->limitType > enum_family_lev_limit || IsFull(*home);
  if (isClosed || home->applicants.Count() >= mostApplicants) return;
  auto people = People();
  // Only people who were around since the player joined come into question, up to half a day back.
  // Half an hour after joining, hours is 0.5; after two days it is 12.
  double hours = std::clamp((game.Now() - home->joined) / secondsOfHour, 0., mostHours);
  for (int i = 0; i < tries; ++i) {
    const Person& person = *AnyOf(people);
    if (!WouldJoin(game, person, hours)) continue;
    home->applicants.Add(person.id);
    if (!home->asksLeader || !MayDecide(*home)) TakeAll(game);
    return TellApplicants(game);
  }
}

// The larger a family is, the fewer look for one.
During takeIn(Moment::Tick, [](Game& game) {
  constexpr double longest = 900;
  auto times = game.Of<MemberTimes>();
  if ((times->untilApplicant -= game.Elapsed()) > 0) return;
  // Waits 40 seconds per head, the player included: 440 with 10 mates, 880 with 21, and from 22 on
  // 900 instead of 920.
  times->untilApplicant = std::min(40. * (1 + HomeOf(game)->mates.Count()), longest);
  AddApplicant(game);
});

// Whoever was taken in greets when he is here, and interrupts nobody.
During greet(Moment::Tick, [](Game& game) {
  if (IsFamilyTalking(game)) return;
  auto newcomer = HomeOf(game)->mates.Find(
      [&](const Ref<FamilyMate>& mate) { return mate->isNew && !HoursAway(game, *PersonOf(mate->id)); });
  if (!newcomer) return;
  newcomer->isNew = false;
  SayToFamilySoon(game, *PersonOf(newcomer->id), About::Newcomer);
});

// Something that a member misses, as far as the player could see to it.
About ReasonToLeave(Game& game, const FamilyMate& mate) {
  constexpr int much = 100;
  auto home = HomeOf(game);
  // Only a leader could put these things right, so for anybody else the answer is the plain
  // Parting, which ChooseLeaver reads as happy.
  if (home->post != Leader) return About::Parting;
  std::vector<About> reasons;
  if (home->coin >= static_cast<int>(FamilyLevel(home->level)->warehouse_coin_max_))
    reasons.push_back(About::Unbuilt);
  int elites = home->mates.FindAll([](const Ref<FamilyMate>& one) { return one->post == Elite; }).Count();
  if (mate.given > much && elites < MostOf(home->level, Elite)) reasons.push_back(About::Unseen);
  bool hasTowns =
      TownsOf(War::City).GetAll().FindIndex([&](auto& town) { return town->Level <= home->level; }) >= 0;
  // A war is missed only if some town is within the family's level, the player's own level
  // suffices and the war is still being prepared, so that he could enter it.
  bool mayFight = hasTowns && game.Player()->player_level_ >= getGlobalVar("GV_FamWar_Auth");
  if (mayFight && WarOf(game, War::City)->stage == Preparing) {
    bool isAtWar = WarOf(game, War::City)->towns.FindIndex([&](const Ref<WarTown>& town) {
      return IsOwn(game, town->holder) || town->attackers.Contains(home->id);
    }) >= 0;
    if (!isAtWar) reasons.push_back(About::Peaceful);
  }
  return reasons.empty() ? About::Parting : AnyOf(reasons);
}

// Of many ordinary members one looks for something else now and then, more often when he misses something.
// The last day is still settled with him: he goes a moment later.
void ChooseLeaver(Game& game) {
  constexpr int many = 15, seldom = 4, often = 2;
  auto home = HomeOf(game);
  auto free = home->mates.FindAll([&](const Ref<FamilyMate>& mate) {
    return mate->post >= Member && !HoursAway(game, *PersonOf(mate->id));
  });
  if (home->mates.Count() < many || !free.Count()) return;
  Ref<FamilyMate> mate = AnyOf(free);
  bool isHappy = ReasonToLeave(game, *mate) == About::Parting;
  // RandomInt leaves out its upper end, so the chance is one in 4 for a happy member and one in 2
  // for another. Only the choice is made here; letGo carries it out.
  if (!RandomInt(0, isHappy ? seldom : often)) game.Of<MemberTimes>()->leaver = mate;
}
During letGo(Moment::Tick, [](Game& game) {
  // Taking him out of the record first makes sure that this happens once. He may have been
  // dismissed in between, hence the question to MateOf.
  Ref<FamilyMate> leaver = std::exchange(game.Of<MemberTimes>()->leaver, nullptr);
  if (!leaver || !MateOf(game, leaver->id)) return;
  SayToFamily(game, *PersonOf(leaver->id), ReasonToLeave(game, *leaver));
  HomeOf(game)->mates.Remove(leaver);
  AddNote(game, Left, PersonOf(leaver->id)->name);
  TellMembers(game);
  TellFamily(game);
});

// A leader who was away for a week is voted out: the next in rank leads.
void Impeach(Game& game) {
  constexpr int daysOfPatience = 7;
  auto home = HomeOf(game);
  // Stores today in lastDay whatever follows, so that an absence is counted once. Last here on day
  // 100 and back on day 107 gives 7 and a vote; day 106 gives 6 and none.
  int days = game.Today() - std::exchange(home->lastDay, game.Today());
  // If lastDay was still 0, days equals today's number. That means no day was noted yet, not a
  // long absence.
  if (home->post != Leader || !home->mates.Count() || days < daysOfPatience || days == game.Today()) return;
  std::int64_t own = game.Player()->playerID_;
  std::vector<Ref<SFamily_Impeachment_Member>> voters;
  // The votes are filled in before any post changes, so they show the ranks held until now.
  for (const Ref<FamilyMate>& mate : home->mates) {
    auto voter = New<SFamily_Impeachment_Member>();
    voter->player_id = mate->id;
    voter->player_business = mate->post;
    voter->player_name = PersonOf(mate->id)->name;
    voter->contrib_history_ = static_cast<float>(mate->given);
    voters.push_back(voter);
  }
  home->post = Assistant;
  // GiveLeadBack runs right after this on the same day and must find today's date here, else the
  // player would lead again at once.
  home->missedOn = game.Today();
  auto members = MembersOf(game, home->id);
  // The player may himself stand first in the list, but he isn't among the mates; then the second
  // is taken. The test for mates above makes sure that there is one.
  FamilyMate& heir = *MateOf(game, members[0] == own ? members[1] : members[0]);
  Lead(game, heir);
  Raise::handleFamilyStartImpeachment(game.Client(), FamilyResult::Done, 0);
  Raise::handleFamilyImpeachmentRsp(game.Client(), 0, true, static_cast<int>(voters.size()), voters);
  SendMail(game, home->name, "団長の交代",
           Str("長くお留守だったため、皆で話し合い、", PersonOf(heir.id)->name,
               "が団長になりました。お帰りをお待ちしていました！次においでの日に、団長の座をお返しします。"),
           List<Ref<PlayerReward>>::New());
}

// Whoever was only away leads again on his next day.
void GiveLeadBack(Game& game) {
  auto home = HomeOf(game);
  if (!home->missedOn || home->missedOn == game.Today()) return;
  home->missedOn = 0;
  // Looks for whoever leads now rather than for the heir of that day, because Retire may have
  // passed the post on since.
  Ref<FamilyMate> deputy = home->mates.Find([](const Ref<FamilyMate>& mate) { return mate->post == Leader; });
  if (!deputy) return;
  deputy->post = Assistant;
  home->post = Leader;
  AddNote(game, NewLeader, game.Player()->playerName_);
  SendMail(game, home->name, "団長のお帰り",
           Str("お留守の間、", PersonOf(deputy->id)->name,
               "が軍団をお預かりしていました。今日からまた、あなたが団長です！"),
           List<Ref<PlayerReward>>::New());
}

// Nobody leads for ever.
void Retire(Game& game) {
  constexpr int daysOfLeading = 60;
  auto home = HomeOf(game);
  auto isLeader = [](const Ref<FamilyMate>& mate) { return mate->post == Leader; };
  auto isNext = [](const Ref<FamilyMate>& mate) { return mate->post == Assistant; };
  Ref<FamilyMate> leader = home->mates.Find(isLeader), next = home->mates.Find(isNext);
  // One chance in 60 a day, and only if there is an Assistant to follow. A player who leads is
  // left alone, as no mate is Leader then.
  if (!leader || !next || RandomInt(0, daysOfLeading)) return;
  leader->post = Assistant;
  Lead(game, *next);
  Raise::handleFamilyRetireRsp(game.Client(), FamilyResult::Done);
}

During newDay(Moment::NewDay, [](Game& game) {
  if (!HomeOf(game)->id) return;
  // The order matters: Impeach may depose the player and notes the date, which GiveLeadBack then
  // compares with today. TellHome comes last so that the client hears of the household after all
  // these steps.
  Impeach(game);
  GiveLeadBack(game);
  Retire(game);
  ChooseLeaver(game);
  AddApplicant(game);  // who came while the player was away
  TellHome(game);
});

}  // namespace
