// The families: the player finds, founds or joins one. Its members come and go, and write on its board.
#include "clientdll/family/hall/Families.h"

#include "abi/ActivityEnums.h"
#include "abi/ClientEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/family/citywar/CityWar.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/Profile.h"

#include "engine/base/RecordTables.h"

#include "clientdll/family/hall/Families.inc"

using namespace GameClient;

namespace {

// From which level of the family on each building stands, in the order of Family_Build_Def.
constexpr int openings[] = {1, 1, 2, 3, 4, 2, 5, 5, 3, 7, 9};

// A level of the hall takes a whole price, one of another building half of it; the store has room for two.
Table<FamilyTableCell> familyLevels("family-levels", {"lev_"}, {}, [](FamilyTableCell& row) {
  constexpr int coinForLevel = 5000, stoneForLevel = 50;
  row.warehouse_coin_max_ = 2 * coinForLevel * row.lev_;
  row.warehouse_stone_max_ = 2 * stoneForLevel * row.lev_;
  for (int build = 0; build < std::ssize(openings); ++build) {
    int parts = build == enum_family_build_main ? 1 : 2;
    row.build_open_infos[build] = row.lev_ >= openings[build];
    row.build_lev_coin_costs[build] = coinForLevel * row.lev_ / parts;
    row.build_lev_stone_costs[build] = stoneForLevel * row.lev_ / parts;
  }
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

constexpr std::int64_t ownId = 800100;  // of the family that the player founds
constexpr int familiesOnPage = 20, mostNotes = 20, mostApplicants = 5;
constexpr double answersAfter = 6, applicantsAfter = 40, postsAfter = 150, invitesAfter = 900;  // seconds
constexpr double secondsOfHour = 3600, waitAfterLeaving = 60;

enum Outcome {
  Done = 0,
  Gone = 1,
  Elsewhere = 2,
  Full = 4,
  TooMany = 5,
  NotAllowed = 7,
  NoRoom = 8,
  TooSoon = 102,
  TooDear = 105,
  TooWeak = 111
};
constexpr int nameTaken = 2;

struct FamilyTimes : Shared {
  double untilAnswer = answersAfter, untilApplicant = applicantsAfter, untilPost = postsAfter,
         untilInvitation = invitesAfter;
  std::int64_t invited = 0;  // who is about to join
};

std::int64_t Seconds(Game& game) {
  return static_cast<std::int64_t>(game.Now());
}

// --- Who belongs to it.

Ref<SFamilyPlayer_Pack> Describe(Game& game, const Person& person) {
  auto pack = Describe<SFamilyPlayer_Pack>(ProfileOf(game, person));
  double hours = HoursAway(game, person);
  pack->online_ = hours == 0;
  pack->lastLogin_ = static_cast<std::int64_t>(game.Now() - hours * secondsOfHour);
  pack->joinTime_ = Seconds(game);
  return pack;
}

Ref<SFamilyPlayer_Pack> Describe(Game& game, const FamilyMate& mate) {
  auto pack = Describe(game, *PersonOf(mate.id));
  pack->family_id_ = HomeOf(game)->id;
  pack->rank_ = static_cast<std::uint8_t>(mate.post);
  pack->joinTime_ = mate.joined;
  pack->family_contrib_ = pack->family_contrib_history_ = static_cast<float>(mate.given);
  return pack;
}

Ref<SFamilyPlayer_Pack> DescribePlayer(Game& game) {
  auto home = HomeOf(game);
  auto player = game.Player();
  auto pack = Describe<SFamilyPlayer_Pack>(ProfileOf(game));
  pack->rank_ = static_cast<std::uint8_t>(home->post);
  pack->online_ = 1;
  pack->lastLogin_ = Seconds(game);
  pack->joinTime_ = home->joined;
  pack->family_contrib_ = player->family_contrib_;
  pack->family_contrib_daily_ = static_cast<float>(game.Of<FamilyDuties>()->contributed);
  pack->family_contrib_history_ = static_cast<float>(game.Of<FamilyDuties>()->earned);
  return pack;
}

Ref<FamilyMate> MateOf(Game& game, std::int64_t id) {
  return HomeOf(game)->mates.Find([=](const Ref<FamilyMate>& mate) { return mate->id == id; });
}

int MostMembers(int level) {
  Ref<FamilyTableCell> row = familyLevels.Get(level);
  return row ? row->max_members_ : 0;
}

Text LeaderOf(Game& game) {
  auto home = HomeOf(game);
  auto leader = home->mates.Find([](const Ref<FamilyMate>& mate) { return mate->post == Leader; });
  return leader ? PersonOf(leader->id)->name : game.Player()->playerName_;
}

Ref<SFamily_FamilyInfo_Pack> DescribeHome(Game& game) {
  auto home = HomeOf(game);
  auto info = New<SFamily_FamilyInfo_Pack>();
  info->family_id_ = home->id;
  info->lev_ = home->level;
  info->member_num_ = home->mates.Count() + 1;
  info->family_name_ = home->name;
  info->leader_name_ = LeaderOf(game);
  info->notice_ = home->notice.IsEmpty() ? Text("null_") : home->notice;
  info->icon_ = std::max(home->icon, 1);
  return info;
}

Ref<SFamily_FamilyInfo_Pack> Describe(Game& game, const FamilyRow& family) {
  auto info = New<SFamily_FamilyInfo_Pack>();
  auto members = MembersOf(family.id);
  info->family_id_ = family.id;
  info->lev_ = LevelOf(game, family);
  info->member_num_ = members.Count();
  info->family_name_ = family.name;
  info->leader_name_ = members[0]->name;
  info->leader_id_ = members[0]->id;
  info->notice_ = family.notice;
  info->icon_ = family.flag;
  return info;
}

// Older families take only those who have come somewhere.
int LowestLevel(Game& game, const FamilyRow& family) {
  return LevelOf(game, family) < 4 ? 0 : 15 + 3 * LevelOf(game, family);
}

// --- All families.

Ref<SFamily_FamilyBase> BaseOf(Game& game, const FamilyRow& family) {
  auto base = New<SFamily_FamilyBase>();
  auto members = MembersOf(family.id);
  base->guid_ = family.id;
  base->lev_ = LevelOf(game, family);
  base->num_ = members.Count();
  base->icon_ = family.flag;
  base->name_ = family.name;
  base->leader_name_ = members[0]->name;
  base->family_limit_value = LowestLevel(game, family);
  base->family_limit_type = base->family_limit_value > 0;
  return base;
}

Verb browseFamilies("familyBrowseFamiliesRequest", [](Game& game, Words& words) {
  enum Key { ById, ByLevel, ByMembers };
  int key = words.Int(), start = words.Int();
  bool decreasing = words.Int();
  std::vector<Ref<SFamily_FamilyBase>> all, page;
  for (const Ref<FamilyRow>& family : Families()) all.push_back(BaseOf(game, *family));
  std::stable_sort(all.begin(), all.end(), [=](const auto& a, const auto& b) {
    auto value = [=](const SFamily_FamilyBase& one) {
      return key == ByLevel ? one.lev_ : key == ByMembers ? one.num_ : one.guid_;
    };
    return decreasing ? value(*a) > value(*b) : value(*a) < value(*b);
  });
  for (int i = std::max(start, 0); i < std::min<int>(start + familiesOnPage, std::ssize(all)); ++i)
    page.push_back(all[i]);
  Raise::handleBrowseFamiliesRsp(game.Client(), Done, static_cast<int>(all.size()),
                                 static_cast<int>(page.size()), page);
});

Verb searchFamily("familySearchByIDRequest", [](Game& game, Words& words) {
  Ref<FamilyRow> family = FamilyOf(words.Int());
  if (!family) return Raise::handleSearchFamilyRsp(game.Client(), Gone, {});
  Raise::handleSearchFamilyRsp(game.Client(), Done, {BaseOf(game, *family)});
});

Verb familyInfo("familyFamilyInfoRequest", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  auto home = HomeOf(game);
  if (id && id == home->id)
    return Raise::handleFamilyFamilyInfoRsp(game.Client(), Done, DescribeHome(game), DescribeFunds(game));
  Ref<FamilyRow> family = FamilyOf(static_cast<int>(id));
  if (!family) return Raise::handleFamilyFamilyInfoRsp(game.Client(), Gone, nullptr, nullptr);
  Raise::handleFamilyFamilyInfoRsp(game.Client(), Done, Describe(game, *family), New<SFamily_Active>());
});

// --- Joining one.

void TellApplications(Game& game) {
  auto applied = HomeOf(game)->applied;
  Raise::handleFamilyMyAppliesRsp(game.Client(), Done, applied.Count(), applied);
}

Outcome Apply(Game& game, const FamilyRow& family) {
  auto home = HomeOf(game);
  if (home->id) return Elsewhere;
  if (Seconds(game) - home->left < waitAfterLeaving) return TooSoon;
  if (home->applied.Count() >= getGlobalVar("GV_Family_APPLY_NUM")) return TooMany;
  if (game.Player()->player_level_ < LowestLevel(game, family)) return TooWeak;
  if (!home->applied.Contains(family.id)) home->applied.Add(family.id);
  game.Of<FamilyTimes>()->untilAnswer = answersAfter;
  return Done;
}

Verb joinFamily("familyJoinRequest", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  Ref<FamilyRow> family = FamilyOf(static_cast<int>(id));
  Raise::handleFamilyJoinRsp(game.Client(), family ? Apply(game, *family) : Gone, id);
});

Verb joinAnyFamily("familyRndJoinRequest", [](Game& game, Words&) {
  auto home = HomeOf(game);
  auto open = Families().FindAll([&](const Ref<FamilyRow>& family) {
    return !home->applied.Contains(family->id) && game.Player()->player_level_ >= LowestLevel(game, *family);
  });
  Outcome outcome = open.Count() ? Apply(game, *open[RandomInt(0, open.Count())]) : Full;
  Raise::handleFamilyRndJoinRsp(game.Client(), outcome);
});

Verb myApplications("familyMyApplies", [](Game& game, Words&) { TellApplications(game); });

void Join(Game& game, const FamilyRow& family) {
  auto home = HomeOf(game);
  home->id = family.id;
  home->name = family.name;
  home->icon = family.flag;
  home->notice = family.notice;
  home->level = LevelOf(game, family);
  home->post = Member;
  game.Of<FamilyDuties>()->earned = 0;
  home->joined = Seconds(game);
  home->buildings.fill(home->level);
  home->coin = home->stone = 0;
  home->applied.Clear(), home->mates.Clear(), home->posts.Clear(), home->notes.Clear();
  home->limitLevel = LowestLevel(game, family);
  home->limitType = home->limitLevel > 0;
  for (const Ref<Person>& person : MembersOf(family.id)) {
    auto mate = New<FamilyMate>();
    int place = home->mates.Count();
    mate->id = person->id;
    mate->post = place < 1 ? Leader : place < 3 ? Assistant : place < 6 ? Elder : place < 11 ? Elite : Member;
    mate->joined = Seconds(game) - (1 + place % 9) * 24 * 3600;
    mate->given = 40 * LevelOf(game, *person) / mate->post;
    home->mates.Add(mate);
  }
  AddNote(game, Joined, game.Player()->playerName_);
  TellHome(game);
  TellApplications(game);
}

// --- Invitations, and requests to join the family of somebody whom one met.

Verb joinFamilyOf("familyJoinRequestByPlayerId", [](Game& game, Words& words) {
  constexpr int alreadyAsked = 2, isInNone = 10, tooMany = 15;
  Ref<Person> person = PersonOf(words.Long());
  Ref<FamilyRow> family = person ? FamilyOf(person->family) : nullptr;
  if (!family) return Raise::handleFamilyJoinRsp(game.Client(), isInNone, 0);
  bool isKnown = HomeOf(game)->applied.Contains(family->id);
  int outcome = isKnown ? alreadyAsked : Apply(game, *family);
  Raise::handleFamilyJoinRsp(game.Client(), outcome == TooMany ? tooMany : outcome, family->id);
});

Verb inviteToJoin("familyInviteJoinRequest", [](Game& game, Words& words) {
  enum Answer { Asked = 0, NoRight = 3, NoPlace = 4, HasFamily = 5, NotHere = 6 };
  auto home = HomeOf(game);
  Ref<Person> person = PersonOf(words.Rest());
  Answer answer = !home->id || home->post > Elder                       ? NoRight
                  : !person || HoursAway(game, *person)                 ? NotHere
                  : person->family || MateOf(game, person->id)          ? HasFamily
                  : home->mates.Count() + 1 >= MostMembers(home->level) ? NoPlace
                                                                        : Asked;
  if (answer == Asked) {
    game.Of<FamilyTimes>()->invited = person->id;
    game.Of<FamilyTimes>()->untilAnswer = answersAfter;
  }
  Raise::handleFamilyInviteJoinRsp(game.Client(), answer);
});

Verb acceptInvitation("familyInviteAccept", [](Game& game, Words& words) {
  Ref<FamilyRow> family = FamilyOf(words.Int());
  Ref<Person> inviter = PersonOf(words.Long());
  bool isInvited = family && inviter && inviter->family == family->id && !HomeOf(game)->id;
  if (!isInvited) return Raise::handleFamilyAcceptInviteRsp(game.Client(), TooSoon, nullptr);
  Join(game, *family);
  Raise::handleFamilyAcceptInviteRsp(game.Client(), Done, DescribePlayer(game));
});

void InviteBy(Game& game, const Person& person) {
  auto inviter = Describe(game, person);
  inviter->family_id_ = person.family;
  Raise::handleFamilyInviteJoinRequest(game.Client(), inviter, Describe(game, *FamilyOf(person.family)));
}

// --- Founding one.

Verb createFamily("familyCreateRequest", [](Game& game, Words& words) {
  words.Int();
  Text name = words.Word(), notice = words.Rest();
  auto home = HomeOf(game);
  auto answer = [&](int outcome) { Raise::handleFamilyCreateRsp(game.Client(), outcome); };
  if (home->id || game.Player()->player_level_ < getGlobalVar("GV_Family_CreateNeedLev"))
    return answer(Elsewhere);
  bool isTaken =
      Families().Find([&](const Ref<FamilyRow>& family) { return family->name == name; }) != nullptr;
  if (isTaken) return answer(nameTaken);
  std::vector<Good> price = {{ECostType_Money, 0, getGlobalVar("GV_Family_CreateNeedMoney")}};
  if (!CanPay(game, price)) return answer(TooDear);
  Charge(game, price);
  home->id = ownId;
  home->name = name;
  home->icon = 1;
  home->notice = notice;
  home->level = 1;
  home->post = Leader;
  home->joined = Seconds(game);
  home->asksLeader = 1;
  home->buildings.fill(1);
  home->coin = home->stone = 0;
  home->applied.Clear();
  AddNote(game, Founded, game.Player()->playerName_);
  TellHome(game);
  answer(Done);
});

// --- Its members.

void TellMembers(Game& game) {
  auto home = HomeOf(game);
  std::vector<Ref<SFamilyPlayer_Pack>> members = {DescribePlayer(game)};
  for (const Ref<FamilyMate>& mate : home->mates) members.push_back(Describe(game, *mate));
  Raise::handleFamilyBrowseMembersRsp(game.Client(), Done, 1, static_cast<int>(members.size()), members);
}

Verb browseMembers("familyBrowseMembersRequest", [](Game& game, Words&) {
  if (!HomeOf(game)->id) Refuse();
  TellMembers(game);
});

void TellApplicants(Game& game) {
  auto home = HomeOf(game);
  std::vector<Ref<SFamilyPlayer_Pack>> applicants;
  for (std::int64_t id : home->applicants) {
    applicants.push_back(Describe(game, *PersonOf(id)));
    applicants.back()->family_id_ = id;  // the application's number
  }
  Raise::handleFamilyBrowseJoinAppliesRsp(game.Client(), Done, static_cast<int>(applicants.size()),
                                          applicants);
}

Verb browseApplicants("familyBrowseJoinApplies", [](Game& game, Words&) { TellApplicants(game); });

void AddMate(Game& game, std::int64_t id) {
  auto mate = New<FamilyMate>();
  mate->id = id;
  mate->post = Member;
  mate->joined = Seconds(game);
  HomeOf(game)->mates.Add(mate);
  AddNote(game, Joined, PersonOf(id)->name);
}

Outcome Accept(Game& game, std::int64_t id) {
  auto home = HomeOf(game);
  if (home->post > Elder || home->post == 0) return NotAllowed;
  if (!home->applicants.Contains(id)) return Gone;
  if (home->mates.Count() + 1 >= MostMembers(home->level)) return Full;
  home->applicants.Remove(id);
  AddMate(game, id);
  return Done;
}

Verb acceptApplicant("familyAcceptJoin", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  Raise::handleFamilyAcceptJoinRsp(game.Client(), Accept(game, id), id, id);
});

Verb rejectApplicant("familyRejectJoin", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  auto home = HomeOf(game);
  bool mayDecide = home->post && home->post <= Elder;
  Raise::handleFamilyRejectJoinRsp(game.Client(), mayDecide && home->applicants.Remove(id) ? Done : Gone, id);
});

int MostOf(int level, int post) {
  Ref<FamilyTableCell> row = familyLevels.Get(level);
  return row && post >= Leader && post <= 6 ? row->rank_member_nums[post - 1] : 0;
}

// Higher posts are given by those above them.
Outcome AppointTo(Game& game, std::int64_t id, int post) {
  auto home = HomeOf(game);
  Ref<FamilyMate> mate = MateOf(game, id);
  bool mayAppoint =
      home->post && home->post <= Assistant && mate && mate->post > home->post && post > home->post;
  if (!mayAppoint) return NotAllowed;
  int holders = home->mates.FindAll([=](const Ref<FamilyMate>& one) { return one->post == post; }).Count();
  if (holders >= MostOf(home->level, post)) return NoRoom;
  mate->post = post;
  AddNote(game, Appointed, PersonOf(id)->name, NameOfPost(post));
  return Done;
}

Verb appoint("familyMemberRankAppoint", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  int post = words.Int();
  Raise::handleFamilyMemberRankAppointRsp(game.Client(), AppointTo(game, id, post));
});

Verb changeLeader("familyLeaderChange", [](Game& game, Words& words) {
  std::int64_t id = words.Long(), own = game.Player()->playerID_;
  auto home = HomeOf(game);
  Ref<FamilyMate> mate = MateOf(game, id);
  if (home->post != Leader || !mate)
    return Raise::handleFamilyLeaderChangeRsp(game.Client(), NotAllowed, own, id);
  mate->post = Leader;
  home->post = Member;
  AddNote(game, NewLeader, PersonOf(id)->name);
  Raise::handleFamilyLeaderChangeRsp(game.Client(), Done, own, id);
});

Verb dismiss("familyDismissGuy", [](Game& game, Words& words) {
  std::int64_t id = words.Long();
  auto home = HomeOf(game);
  Ref<FamilyMate> mate = MateOf(game, id);
  bool mayDismiss = home->post && home->post <= Assistant && mate && mate->post > home->post;
  if (!mayDismiss) return Raise::handleFamilyDismissMembersRsp(game.Client(), NotAllowed, 0, {});
  home->mates.Remove(mate);
  AddNote(game, Dismissed, PersonOf(id)->name);
  Raise::handleFamilyDismissMembersRsp(game.Client(), Done, 1, {id});
});

Verb leaveFamily("familyLeaveRequest", [](Game& game, Words&) {
  constexpr int notNow = 9;
  auto home = HomeOf(game);
  if (!home->id || (home->post == Leader && home->mates.Count())) {
    return Raise::handleFamilyLeaveRsp(game.Client(), notNow);
  }
  if (home->id == ownId) GiveUpTowns(game, ownId);  // it ends with its founder
  game.Of<Household>()->id = 0;
  home->post = 0;
  home->left = Seconds(game);
  home->mates.Clear(), home->applicants.Clear(), home->posts.Clear(), home->notes.Clear();
  Raise::handleFamilyLeaveRsp(game.Client(), Done);
});

// --- What the leader sets.

Text Unpacked(const Text& text) {
  return text.Replace("<br>", " ");
}

Verb setName("familySetName", [](Game& game, Words& words) {
  constexpr int refused = 10;
  Text name = words.Rest();
  auto home = HomeOf(game);
  auto answer = [&](int outcome) { Raise::handleFamilySetNameRsp(game.Client(), outcome, home->name); };
  if (home->post != Leader || name.IsEmpty()) return answer(refused);
  bool isTaken =
      Families().Find([&](const Ref<FamilyRow>& family) { return family->name == name; }) != nullptr;
  if (isTaken) return answer(nameTaken);
  std::vector<Good> price = {{ECostType_Money, 0, getGlobalVar("GV_FAMILY_RENAME_COST")}};
  if (!CanPay(game, price)) return answer(TooDear);
  Charge(game, price);
  home->name = Unpacked(name);
  answer(Done);
});

Verb setNotice("familySetNotice", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  Text notice = words.Rest();
  bool mayWrite = home->post && home->post <= Assistant;
  if (mayWrite) home->notice = notice;
  Raise::handleFamilySetNoticeRsp(game.Client(), mayWrite ? Done : NotAllowed, home->notice);
});

Verb setIcon("familySetIcon", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  int icon = words.Int();
  bool maySet = home->post == Leader && icon > 0;
  if (maySet) home->icon = icon;
  Raise::handleFamilySetIconRsp(game.Client(), maySet ? Done : NotAllowed, home->icon);
});

Verb setLimit("familysetlimitinfo", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  if (home->post != Leader) Refuse();
  home->limitType = words.Int();
  home->limitLevel = words.Int();
  home->asksLeader = words.Int();
  Raise::handleFamilyFamilyInfoRsp(game.Client(), Done, DescribeHome(game), DescribeFunds(game));
});

// --- Its funds, log and board.

Verb activeData("familyActiveData", [](Game& game, Words&) {
  if (HomeOf(game)->id) TellFunds(game);
});

Verb browseLog("familyBrowseLog", [](Game& game, Words& words) {
  constexpr int events = 1;
  words.Int();
  std::vector<Ref<SFamily_Log_Pack>> lines;
  bool isEvents = words.IntOr(events) == events;
  for (const Ref<FamilyNote>& note : isEvents ? HomeOf(game)->notes : game.Of<FamilyDuties>()->gifts) {
    auto line = New<SFamily_Log_Pack>();
    line->save_time_ = note->time;
    line->template_ = note->kind;
    line->param1_ = note->who;
    line->param2_ = note->what;
    line->param3_ = Str(note->howMuch);
    lines.push_back(line);
  }
  Raise::handleFamilyBrowseLogRsp(game.Client(), Done, 1, static_cast<int>(lines.size()), lines);
});

// The client reads the board by its lines, without saying whose: it is always the one that it asked for last.
List<Ref<FamilyPost>> shownPosts;
Text playerName;

void TellBoard(Game& game) {
  shownPosts = HomeOf(game)->posts;
  playerName = game.Player()->playerName_;
  Raise::handleRequestMsgBoardResp(game.Client(), shownPosts.Count());
}

void Write(Game& game, std::int64_t writer, const Text& content) {
  auto home = HomeOf(game);
  auto post = New<FamilyPost>();
  post->guid = ++home->lastGuid;
  post->writer = writer;
  post->time = Seconds(game);
  post->content = content;
  home->posts.Add(post);
}

Verb messageBoardNews("familyRequestMsgBoardRed", [](Game& game, Words&) {
  Raise::handleRequestMsgBoardRedResp(game.Client(), HomeOf(game)->hasNews);
});
Verb messageBoard("familyRequestMsgBoard", [](Game& game, Words&) {
  HomeOf(game)->hasNews = false;
  TellBoard(game);
});

Verb addPost("familyAddMsgBoard", [](Game& game, Words& words) {
  auto home = HomeOf(game);
  Text content = words.Rest();
  bool mayWrite = home->id && home->post <= getGlobalVar("GV_Family_MsgBoard_Auth") &&
                  home->posts.Count() < getGlobalVar("GV_Family_MsgBoard_Max");
  if (!mayWrite || content.IsEmpty()) Refuse();
  Write(game, game.Player()->playerID_, content);
  Raise::handleAddMsgBoardResp(game.Client(), home->lastGuid);
});

Verb deletePost("familyDeleteMsgBoard", [](Game& game, Words& words) {
  int guid = words.Int();
  auto home = HomeOf(game);
  auto post = home->posts.Find([=](const Ref<FamilyPost>& one) { return one->guid == guid; });
  if (!post || home->post > getGlobalVar("GV_Family_MsgBoard_Auth")) Refuse();
  home->posts.Remove(post);
});

// --- By themselves.

void AnswerApplication(Game& game) {
  auto home = HomeOf(game);
  std::int64_t invited = std::exchange(game.Of<FamilyTimes>()->invited, 0);
  if (invited && home->id && !MateOf(game, invited)) {
    AddMate(game, invited);
    Raise::handleFamilyAcceptInviteRsp(game.Client(), Done, Describe(game, *MateOf(game, invited)));
  }
  if (home->id || !home->applied.Count()) return;
  Ref<FamilyRow> family = FamilyOf(static_cast<int>(home->applied[0]));
  if (!family) return;
  Join(game, *family);
  Raise::handleHintMessage(game.Client(), EHintType_System,
                           Str("軍団「", family->name, "」に加わりました！"));
  SendMail(game, family->name, "軍団への加入",
           Str("申請ありがとうございます。今日から軍団「", family->name,
               "」の仲間です。まずは館で禄を受け取り、寄進で貢献をためてください。"),
           List<Ref<PlayerReward>>::New());
}

void AddApplicant(Game& game) {
  auto home = HomeOf(game);
  if (home->id != ownId || home->applicants.Count() >= mostApplicants) return;
  for (const Ref<Person>& person : People()) {
    bool isKnown = home->applicants.Contains(person->id) || MateOf(game, person->id);
    if (isKnown || HoursAway(game, *person) || LevelOf(game, *person) < home->limitLevel) continue;
    home->applicants.Add(person->id);
    if (!home->asksLeader) Accept(game, person->id);
    return TellApplicants(game);
  }
}

// One of the companions would like to have the player in the family, too.
void InvitePlayer(Game& game) {
  auto home = HomeOf(game);
  if (home->id || home->applied.Count() ||
      game.Player()->player_level_ < getGlobalVar("GV_Family_CreateNeedLev"))
    return;
  auto friendly = People().Find([&](const Ref<Person>& person) {
    return person->family && !HoursAway(game, *person) &&
           game.Player()->player_level_ >= LowestLevel(game, *FamilyOf(person->family));
  });
  if (friendly) InviteBy(game, *friendly);
}

void WritePost(Game& game) {
  auto home = HomeOf(game);
  auto present = home->mates.FindAll([&](const Ref<FamilyMate>& mate) {
    const Person& person = *PersonOf(mate->id);
    return !person.motto.IsEmpty() && !HoursAway(game, person);
  });
  if (!present.Count()) return;
  const Person& writer = *PersonOf(present[RandomInt(0, present.Count())]->id);
  bool isThere =
      home->posts.Find([&](const Ref<FamilyPost>& post) { return post->content == writer.motto; }) != nullptr;
  if (isThere) return;
  if (home->posts.Count() >= getGlobalVar("GV_Family_MsgBoard_Max")) home->posts.RemoveAt(0);
  Write(game, writer.id, writer.motto);
  home->hasNews = true;
  Raise::handleRequestMsgBoardRedResp(game.Client(), true);
}

During liveTogether(Moment::Tick, [](Game& game) {
  auto times = game.Of<FamilyTimes>();
  auto after = [&](double& left, double seconds, void (*what)(Game & game)) {
    if ((left -= game.Elapsed()) > 0) return;
    left = seconds;
    what(game);
  };
  after(times->untilAnswer, answersAfter, &AnswerApplication);
  after(times->untilApplicant, applicantsAfter, &AddApplicant);
  after(times->untilPost, postsAfter, &WritePost);
  after(times->untilInvitation, invitesAfter, &InvitePlayer);
});

During tellFamily(Moment::Arrival, [](Game& game) { TellHome(game); });

// For setting a scene: "invited 700001" brings that person's invitation, and "family 800003" joins that one.
Verb invited("invited", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Long());
  if (!person || !person->family) Refuse();
  InviteBy(game, *person);
});
Verb family("family", [](Game& game, Words& words) {
  Ref<FamilyRow> row = FamilyOf(words.Int());
  if (!row) Refuse();
  Join(game, *row);
});

}  // namespace

List<Ref<Person>> MatesOf(Game& game) {
  auto mates = List<Ref<Person>>::New();
  for (const Ref<FamilyMate>& mate : HomeOf(game)->mates) mates.Add(PersonOf(mate->id));
  return mates;
}

void TellHome(Game& game) {
  auto home = HomeOf(game);
  Raise::handleFamilyPlayerInfoRsp(game.Client(), Done, 1, DescribePlayer(game), DescribeDuties(game));
  if (home->id)
    Raise::handleFamilyFamilyInfoRsp(game.Client(), Done, DescribeHome(game), DescribeFunds(game));
}

void AddNote(Game& game, FamilyNews kind, const Text& who, const Text& what, int howMuch) {
  auto notes = HomeOf(game)->notes;
  auto note = New<FamilyNote>();
  note->time = Seconds(game);
  note->kind = kind;
  note->who = who;
  note->what = what;
  note->howMuch = howMuch;
  notes.Insert(0, note);
  if (notes.Count() > mostNotes) notes.RemoveAt(mostNotes);
}

Ref<FamilyTableCell> FamilyLevel(int level) {
  return familyLevels.Get(level);
}
Text NameOfPost(int post) {
  const char* const names[] = {"", "団長", "副団長", "長老", "精鋭", "団員", "見習い"};
  return names[post];
}
int OpeningLevelOf(int build) {
  return build >= 0 && build < std::ssize(openings) ? openings[build] : 0;
}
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
  if (activity_type < 0 || activity_type >= std::ssize(events)) return false;
  return Ask(local_client_id, [event = events[activity_type]](Game& game) -> int {
    auto home = HomeOf(game);
    return home->id && home->level >= OpeningLevelOf(event.build) &&
           PhaseOf(game, event.system) == Phase::Battle;
  });
}

int getFamilyMaxMemberNum(int, int family_lev) {
  return MostMembers(family_lev);
}
int getFamilyRankMemberNum(int, int family_lev, int rank) {
  return MostOf(family_lev, rank);
}
Address getFamilyTableCell(int lev) {
  return familyLevels.At(lev);
}

int getMsgBoard(int idx, int& id, std::int64_t& time, std::int64_t& playerid, int& headid, int& headFrame,
                int& level, int& vip) {
  if (!shownPosts || idx < 0 || idx >= shownPosts.Count()) return false;
  const FamilyPost& post = *shownPosts[idx];
  Ref<Person> writer = PersonOf(post.writer);
  id = post.guid;
  time = post.time;
  playerid = post.writer;
  headid = writer ? writer->profession : 1;
  headFrame = level = 0;
  vip = writer ? writer->vip : 0;
  return true;
}
const char* getMsgBoardPlayerContent(int idx) {
  return shownPosts && idx >= 0 && idx < shownPosts.Count() ? shownPosts[idx]->content.CStr() : "";
}
const char* getMsgBoardPlayerName(int idx) {
  if (!shownPosts || idx < 0 || idx >= shownPosts.Count()) return "";
  Ref<Person> writer = PersonOf(shownPosts[idx]->writer);
  return writer ? writer->name.CStr() : playerName.CStr();
}
