// All families as the player finds them: to look at, to apply to and to be invited into. A new one is founded
// here, too.
#include "abi/ClientEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/list/Joining.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Family.h"
#include "clientdll/raise/Login.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"

using namespace GameClient;

namespace {

constexpr int onPage = familiesOfPage;
constexpr double answersAfter = 6, invitesAfter = 900;  // seconds
constexpr double waitAfterLeaving = 60;                 // the client's FamilyLogData tells it

// The tick handler below counts both waits down. untilAnswer serves applications as well as the
// player's own invitations, and each one that goes through sets it back to the full 6 seconds.
// invited holds a single id, so a second invitation within that time replaces the first.
struct JoiningTimes : Shared {
  double untilAnswer = answersAfter, untilInvitation = invitesAfter;
  std::int64_t invited = 0;  // who is about to join
};

// The first in MembersOf leads. Where PersonOf knows nobody by that id it is the player, and his
// own name is used. The list must hold at least one id.
Text LeaderOf(Game& game, std::int64_t family) {
  Ref<Person> leader = PersonOf(MembersOf(game, family)[0]);
  return leader ? leader->name : game.Player()->playerName_;
}

Ref<SFamily_FamilyInfo_Pack> Describe(Game& game, const House& house) {
  auto info = New<SFamily_FamilyInfo_Pack>();
  auto members = MembersOf(game, house.id);
  info->family_id_ = house.id;
  info->lev_ = house.level;
  info->member_num_ = static_cast<int>(members.size());
  info->family_name_ = house.name;
  info->leader_name_ = LeaderOf(game, house.id);
  info->leader_id_ = members[0];
  info->notice_ = house.notice;
  info->icon_ = house.badge;
  return info;
}

// --- To look at.

Ref<SFamily_FamilyBase> BaseOf(Game& game, const House& house) {
  auto base = New<SFamily_FamilyBase>();
  base->guid_ = house.id;
  base->lev_ = house.level;
  base->num_ = static_cast<int>(MembersOf(game, house.id).size());
  base->icon_ = house.badge;
  base->name_ = house.name;
  base->leader_name_ = LeaderOf(game, house.id);
  base->family_limit_value = LevelToJoin(game, house);
  // A limit of level 0 is no limit, so the type is just whether there is one.
  base->family_limit_type = base->family_limit_value > 0;
  return base;
}

Verb browseFamilies("familyBrowseFamiliesRequest", [](Game& game, Words& words) {
  enum Key { ById, ByLevel, ByMembers, BestToJoin };
  // Each call uses up one word, so the order of key, start and the flag below is fixed.
  int key = words.Int(), start = words.Int();
  bool decreasing = words.Int();
  std::vector<Ref<SFamily_FamilyBase>> all, page;
  for (const House& house : Houses(game)) all.push_back(BaseOf(game, house));
  // Each request sorts all families anew and sends one page of them. The sort is stable: families
  // with equal values keep the order of Houses, so that the pages fit together as long as nothing
  // changes.
  std::stable_sort(all.begin(), all.end(), [&](const auto& a, const auto& b) {
    auto value = [&](const SFamily_FamilyBase& one) {
      bool takesPlayer =
          game.Player()->player_level_ >= one.family_limit_value && one.num_ < MostMembers(one.lev_);
      // In rising order BestToJoin puts the largest open families first: level 5 that takes the
      // player counts as -5, level 3 as -3, and those that are full or ask for more as 0, at the
      // end.
      return key == ByLevel      ? one.lev_
             : key == ByMembers  ? one.num_
             : key == BestToJoin ? -one.lev_ * takesPlayer
                                 : one.guid_;
    };
    return decreasing ? value(*a) > value(*b) : value(*a) < value(*b);
  });
  // A start past the end gives an empty page; the answer still tells the number of all families.
  for (int i = std::max(start, 0); i < std::min<int>(start + onPage, std::ssize(all)); ++i)
    page.push_back(all[i]);
  Raise::handleBrowseFamiliesRsp(game.Client(), FamilyResult::Done, static_cast<int>(all.size()),
                                 static_cast<int>(page.size()), page);
});

Verb searchFamily("familySearchByIDRequest", [](Game& game, Words& words) {
  auto house = HouseOf(game, words.Int());
  if (!house) return Raise::handleSearchFamilyRsp(game.Client(), FamilyResult::Gone, {});
  Raise::handleSearchFamilyRsp(game.Client(), FamilyResult::Done, {BaseOf(game, *house)});
});

// Asked by the client itself whenever the family changes, while the player touches something else.
Verb familyInfo(
    "familyFamilyInfoRequest",
    [](Game& game, Words& words) {
      std::int64_t id = words.Long();
      // Without the test for 0, a player who has no family and asks for number 0 would be told of
      // his own empty household.
      if (id && id == HomeOf(game)->id) return TellFamily(game);
      auto house = HouseOf(game, id);
      if (!house)
        return Raise::handleFamilyFamilyInfoRsp(game.Client(), FamilyResult::Gone, nullptr, nullptr);
      Raise::handleFamilyFamilyInfoRsp(game.Client(), FamilyResult::Done, Describe(game, *house),
                                       New<SFamily_Active>());
    },
    false);

// --- To apply to.

void TellApplications(Game& game) {
  auto applied = HomeOf(game)->applied;
  Raise::handleFamilyMyAppliesRsp(game.Client(), FamilyResult::Done, applied.Count(), applied);
}

FamilyResult::Code Apply(Game& game, const House& house) {
  // Only puts the application on the list; AnswerApplication lets the player in later. Applying
  // again to the same family gives Done without a second entry, but starts the wait anew.
  auto home = HomeOf(game);
  if (home->id) return FamilyResult::InFamily;
  auto sinceLeaving = Seconds(game) - home->left;  // below 0 where the clock was ahead then
  // Having left 45 seconds ago is too soon, 60 is enough. A negative span passes, or the player
  // would be locked out until the clock had caught up.
  if (sinceLeaving >= 0 && sinceLeaving < waitAfterLeaving) return FamilyResult::TooSoon;
  if (home->applied.Count() >= getGlobalVar("GV_Family_APPLY_NUM")) return FamilyResult::TooMany;
  if (game.Player()->player_level_ < LevelToJoin(game, house)) return FamilyResult::TooWeak;
  if (std::ssize(MembersOf(game, house.id)) >= MostMembers(house.level)) return FamilyResult::Full;
  if (!home->applied.Contains(house.id)) home->applied.Add(house.id);
  game.Of<JoiningTimes>()->untilAnswer = answersAfter;
  return FamilyResult::Done;
}

Verb joinFamily("familyJoinRequest", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  auto house = HouseOf(game, id);
  Raise::handleFamilyJoinRsp(game.Client(), house ? Apply(game, *house) : FamilyResult::Gone, id);
});

Verb joinAnyFamily("familyRndJoinRequest", [](Game& game, Words&) {
  auto houses = Houses(game);
  std::erase_if(houses, [&](const House& house) {
    return HomeOf(game)->applied.Contains(house.id) ||
           game.Player()->player_level_ < LevelToJoin(game, house);
  });
  int count = static_cast<int>(houses.size());
  // RandomInt leaves out its upper end, so with 3 houses the index is 0, 1 or 2. With none to
  // choose from the answer is Full.
  auto outcome = count ? Apply(game, houses[RandomInt(0, count)]) : FamilyResult::Full;
  Raise::handleFamilyRndJoinRsp(game.Client(), outcome);
});

Verb myApplications("familyMyApplies", [](Game& game, Words&) { TellApplications(game); });

// Of somebody whom one met: there the answers have other codes.
FamilyOfPlayer::Code OfPlayer(FamilyResult::Code outcome) {
  switch (outcome) {
    case FamilyResult::Done:
      return FamilyOfPlayer::Applied;
    case FamilyResult::InFamily:
      return FamilyOfPlayer::InFamily;
    case FamilyResult::Full:
      return FamilyOfPlayer::Full;
    case FamilyResult::TooMany:
      return FamilyOfPlayer::TooMany;
    case FamilyResult::TooSoon:
      return FamilyOfPlayer::TooSoon;
    case FamilyResult::TooWeak:
      return FamilyOfPlayer::TooWeak;
    // Gone lands here; the codes that Apply returns each have a case of their own above.
    default:
      return FamilyOfPlayer::Gone;
  }
}
Verb joinFamilyOf("familyJoinRequestByPlayerId", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Long());
  auto house = person ? HouseOf(game, FamilyOf(game, *person)) : std::nullopt;
  if (!house) return Raise::handleFamilyJoinRsp(game.Client(), FamilyOfPlayer::HasNone, 0);
  // Asked before Apply, which would answer a repeated application with Done.
  bool isKnown = HomeOf(game)->applied.Contains(house->id);
  auto outcome = isKnown ? FamilyOfPlayer::AppliedBefore : OfPlayer(Apply(game, *house));
  Raise::handleFamilyJoinRsp(game.Client(), outcome, house->id);
});

// Deals with the oldest application only. If its family no longer exists the entry is dropped, and
// the next one has its turn a round later, after 6 seconds.
void AnswerApplication(Game& game) {
  auto home = HomeOf(game);
  if (home->id || !home->applied.Count()) return;
  auto house = HouseOf(game, home->applied[0]);
  if (!house) return home->applied.RemoveAt(0);
  Join(game, house->id);
  // Join has replaced the household record, applications included, so the client needs the list
  // again.
  TellApplications(game);
  Raise::handleHintMessage(game.Client(), EHintType_System, Str("軍団「", house->name, "」に加わりました！"));
  SendMail(game, house->name, "軍団への加入",
           Str("申請ありがとうございます。今日から軍団「", house->name,
               "」の仲間です。まずは館で禄を受け取り、寄進で貢献をためてください。"),
           List<Ref<PlayerReward>>::New());
}

// --- Invitations, by the player and to him.

Verb inviteToJoin("familyInviteJoinRequest", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  Ref<Person> person = PersonOf(words.Rest());
  // The tests build on each other: person is read only after it is known to exist. Nobody joins
  // yet; after Sent, AnswerInvitation does the rest.
  auto answer = !home->id || home->post > Elder       ? FamilyInvitation::NotAllowed
                : !person || HoursAway(game, *person) ? FamilyInvitation::NotHere
                : FamilyOf(game, *person)             ? FamilyInvitation::InFamily
                : IsFull(*home)                       ? FamilyInvitation::Full
                                                      : FamilyInvitation::Sent;
  if (answer == FamilyInvitation::Sent) {
    game.Of<JoiningTimes>()->invited = person->id;
    game.Of<JoiningTimes>()->untilAnswer = answersAfter;
  }
  Raise::handleFamilyInviteJoinRsp(game.Client(), answer);
});

void AnswerInvitation(Game& game) {
  // Taken out at once, so that an invitation is handled once even if it comes to nothing. Family,
  // membership and room are tested again, as they can change during the wait.
  std::int64_t invited = std::exchange(game.Of<JoiningTimes>()->invited, 0);
  if (!invited || !HomeOf(game)->id || MateOf(game, invited)) return;
  if (IsFull(*HomeOf(game))) return Raise::handleFamilyInviteJoinRsp(game.Client(), FamilyInvitation::Full);
  AddMate(game, invited);
  Raise::handleFamilyAcceptInviteRsp(game.Client(), FamilyResult::Done, PackOf(game, *MateOf(game, invited)));
}

Verb acceptInvitation("familyInviteAccept", [](Game& game, Words& words) {
  auto house = HouseOf(game, words.Long());
  Ref<Person> inviter = PersonOf(words.Long());
  // The inviter must still be in the family he invited to, and the player in none; otherwise the
  // client gets TooSoon.
  bool isInvited = house && inviter && FamilyOf(game, *inviter) == house->id && !HomeOf(game)->id;
  if (!isInvited) return Raise::handleFamilyAcceptInviteRsp(game.Client(), FamilyResult::TooSoon, nullptr);
  Join(game, house->id);
  TellApplications(game);
  Raise::handleFamilyAcceptInviteRsp(game.Client(), FamilyResult::Done, OwnPack(game));
});

void InviteBy(Game& game, const Person& person) {
  auto house = HouseOf(game, FamilyOf(game, person));
  // Refuse has to end the call, as house is read below.
  if (!house) Refuse();
  auto inviter = PackOf(game, person);
  inviter->family_id_ = house->id;
  Raise::handleFamilyInviteJoinRequest(game.Client(), inviter, Describe(game, *house));
}

// One of the companions would like to have the player in the family, too, and asks once a day.
void InvitePlayer(Game& game) {
  auto home = HomeOf(game);
  // The player isn't asked while an application of his own is open, nor below the level needed to
  // found a family.
  if (home->id || home->applied.Count() || home->invitedOn == game.Today() ||
      game.Player()->player_level_ < getGlobalVar("GV_Family_CreateNeedLev"))
    return;
  auto friendly = People().Find([&](const Ref<Person>& person) {
    auto house = HoursAway(game, *person) ? std::nullopt : HouseOf(game, FamilyOf(game, *person));
    return house && game.Player()->player_level_ >= LevelToJoin(game, *house);
  });
  if (!friendly) return;
  // Noted only once somebody was found. Until then the search is repeated every 900 seconds, as
  // people come and go.
  home->invitedOn = game.Today();
  InviteBy(game, *friendly);
}

// --- A new one, and the way out of any.

Verb createFamily("familyCreateRequest", [](Game& game, Words& words) {
  // The first word isn't used but has to be read, or it would end up as the name.
  words.Int();
  Text name = words.Word(), notice = words.Rest();
  auto answer = [&](int outcome) { Raise::handleFamilyCreateRsp(game.Client(), outcome); };
  bool isReady = game.Player()->player_level_ >= getGlobalVar("GV_Family_CreateNeedLev");
  if (HomeOf(game)->id || !isReady) return answer(FamilyResult::Gone);
  if (IsNameTaken(game, name)) return answer(FamilyResult::NameTaken);
  std::vector<Good> price = {{ECostType_Money, 0, getGlobalVar("GV_Family_CreateNeedMoney")}};
  if (!CanPay(game, price)) return answer(FamilyResult::TooDear);
  Charge(game, price);
  Found(game, name, notice);
  answer(FamilyResult::Done);
});

// A leader finds another one first.
Verb leaveFamily("familyLeaveRequest", [](Game& game, Words&) {
  auto home = HomeOf(game);
  // A Leader can go only when nobody else is in the family. If he founded it, it ends with him;
  // see Empty in Joining.cpp.
  bool mayLeave = home->id && (home->post != Leader || !home->mates.Count());
  if (mayLeave) Leave(game);
  Raise::handleFamilyLeaveRsp(game.Client(), mayLeave ? FamilyResult::Done : FamilyResult::NotNow);
});

// --- By themselves.

During answer(Moment::Tick, [](Game& game) {
  auto times = game.Of<JoiningTimes>();
  if ((times->untilAnswer -= game.Elapsed()) <= 0) {
    times->untilAnswer = answersAfter;
    // At most one of these two lets anybody in: AnswerInvitation needs the player to have a
    // family, AnswerApplication needs him to have none.
    AnswerInvitation(game);
    AnswerApplication(game);
  }
  if ((times->untilInvitation -= game.Elapsed()) <= 0) {
    times->untilInvitation = invitesAfter;
    InvitePlayer(game);
  }
});

// For setting a scene: "invited 700001" brings that person's invitation, and "family 800003" joins that one.
Verb invited("invited", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Long());
  if (!person) Refuse();
  InviteBy(game, *person);
});
// Passes by what Apply asks for: level, room and the wait after leaving aren't tested here. Join
// refuses an unknown number.
Verb family("family", [](Game& game, Words& words) {
  Join(game, words.Int());
  TellApplications(game);
});

}  // namespace
