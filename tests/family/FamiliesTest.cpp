// The families of the offline game: who belongs to which one, and what a change of family leaves behind.
#include <gtest/gtest.h>

#include <set>

#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/DateTime.h"
#include "game/native/import/Callbacks.h"
#include "tests/OfflineGame.h"

namespace {

// A game for one player, with enough level and money for founding a family. Founding costs
// something, so tests about money read the sum after Found().
struct Families : OfflineGame {
  Families() : OfflineGame("liu") {
    for (const char* scene : {"createPlayer 玄徳 1", "lessons off", "level 30", "money 5000"}) Say(scene);
  }
  // The numbers behind a callback's name.
  std::string Answer(const Text& command, const std::string& callback) {
    // Keeps the lines that name the callback, takes the last one and cuts the name off. The blank
    // stays, so "handleFamilyCreateRsp 0" gives " 0". If the callback didn't come the answer is
    // "nothing", which no comparison with numbers can match.
    Lines lines = Named(Say(command), callback);
    return lines.empty() ? "nothing" : lines.back().substr(callback.size());
  }
  void Found() { EXPECT_EQ(Answer("familyCreateRequest 1 桃園団 よろしく", "handleFamilyCreateRsp"), " 0"); }
};

constexpr const char* refused = "refused";

}  // namespace

TEST(Families, GoOnWithoutTheirFounder) {
  Families game;
  game.Found();
  EXPECT_EQ(game.Answer("familyLeaveRequest", "handleFamilyLeaveRsp"), " 0");
  // The founder was alone, so his family ended with him and can't be found any more.
  EXPECT_EQ(game.Answer("familySearchByIDRequest 800100", "handleSearchFamilyRsp"), " 1")
      << "nobody was left in it";

  // The second family gets the next number, 800101, which the requests below use.
  game.Found();
  game.Say("familysetlimitinfo 0 60 0");  // everybody, at once
  std::int64_t heir = 0;
  for (int minute = 0; minute < 10 && !heir; ++minute) {
    game.Wait(60);
    // Who has joined isn't known, so the lead is offered to one id after another, once a minute.
    // It is refused for strangers; the first success names the heir and hands over the lead in the
    // same step.
    for (std::int64_t id = 700001; id <= 700300 && !heir; ++id) {
      if (game.Answer(Str("familyLeaderChange ", id), "handleFamilyLeaderChangeRsp").starts_with(" 0"))
        heir = id;
    }
  }
  ASSERT_TRUE(heir) << "nobody has joined";
  EXPECT_EQ(game.Answer("familyLeaveRequest", "handleFamilyLeaveRsp"), " 0");
  // Unlike the first family this one has members left, so it is still found after the founder has
  // gone.
  EXPECT_EQ(game.Answer("familySearchByIDRequest 800101", "handleSearchFamilyRsp"), " 0");
  game.Wait(61);
  EXPECT_EQ(game.Answer("familyJoinRequest 800101", "handleFamilyJoinRsp"), " 0 800101");
  game.Wait(7);
  // The founder is back as a plain member, and his attempt to give away the lead has to fail.
  EXPECT_EQ(game.Answer("familyLeaderChange 700001", "handleFamilyLeaderChangeRsp").substr(0, 2), " 8")
      << "the heir leads now";
}

// Asking for somebody's family has refusals of its own, with codes of their own.
TEST(Families, TellWhoAsksForSomebodysWhyNot) {
  Families game;
  Text ask = "familyJoinRequestByPlayerId ";
  std::int64_t member = 700001;  // the first who is in a family
  // Passes over the players without a family. The question that ends the loop has already been an
  // application, so asking again must be answered with AppliedBefore.
  while (game.Answer(Str(ask, member), "handleFamilyJoinRsp") ==
         Str(" ", int{FamilyOfPlayer::HasNone}, " 0").String())
    ++member;
  auto answer = [&] { return game.Answer(Str(ask, member), "handleFamilyJoinRsp"); };
  EXPECT_TRUE(answer().starts_with(Str(" ", int{FamilyOfPlayer::AppliedBefore}, " ").String()));
  // Once the player has a family of his own, that reason comes before the earlier application.
  game.Found();
  EXPECT_TRUE(answer().starts_with(Str(" ", int{FamilyOfPlayer::InFamily}, " ").String()));
}

TEST(Families, KeepTheirNameForNothing) {
  Families game;
  game.Found();
  float money = game.Player()->money_;
  // Neither the name it has already nor one that is taken may cost anything; the 200 are paid for
  // a real change.
  game.Say("familySetName 桃園団");
  EXPECT_EQ(game.Player()->money_, money);
  game.Say("familySetName 江東水軍");  // another one's
  EXPECT_EQ(game.Player()->money_, money);
  game.Say("familySetName 梨園団");
  EXPECT_EQ(game.Player()->money_, money - 200);
}

TEST(Families, HaveAPastThatANewcomerReads) {
  Families game;
  game.Say("family 800003");
  EXPECT_EQ(game.Answer("familyRequestMsgBoard", "handleRequestMsgBoardResp"), " 3");
  // The last number counts the entries: three older ones and the player's own arrival.
  EXPECT_EQ(game.Answer("familyBrowseLog -1 1", "handleFamilyBrowseLogRsp"), " 0 1 4")
      << "three came before the player";
  game.Say("familyLeaveRequest");
  game.Say("family 800003");
  // A past made up anew at each arrival would give 4 again; 5 shows that the old entries were kept
  // and continued.
  EXPECT_EQ(game.Answer("familyBrowseLog -1 1", "handleFamilyBrowseLogRsp"), " 0 1 5")
      << "it goes on as the player left it";
}

TEST(Families, DontGetBackWhomTheySentAway) {
  // Static, so that the callback below can use it without capturing anything. It is emptied there
  // at each answer, as an answer brings the whole list.
  static std::set<std::int64_t> members;
  Families game;
  ClientImport::set_handleFamilyBrowseMembersRsp([](int, int, int, int, List<Address> rows) {
    members.clear();
    for (Address row : rows)
      if (row) members.insert(CopyNative<GameClient::SFamilyPlayer_Pack>(row)->player_id_);
  });
  game.Say("family 800003");
  game.Say("familypost 1");
  game.Say("familysetlimitinfo 0 0 0");  // whoever comes is taken in at once
  game.Say("familyBrowseMembersRequest");
  // The player is in the list himself and must not be among those sent away.
  members.erase(game.Player()->playerID_);
  // A copy of the first ten ids, because members is filled anew later. The family must have at
  // least ten others for this.
  std::set<std::int64_t> gone(members.begin(), std::next(members.begin(), 10));
  for (std::int64_t id : gone) game.Say(Str("familyDismissGuy ", id));
  game.Wait(3600);
  game.Say("familyBrowseMembersRequest");
  // New people have come within the hour, so the absence of the ten isn't due to an empty family.
  EXPECT_GT(members.size(), 5u);
  for (std::int64_t id : gone) EXPECT_FALSE(members.contains(id)) << id;
}

TEST(Families, ListTheLatestDonationsOfAll) {
  Families game;
  game.Say("coin 2000000");
  game.Say("family 800003");
  for (int day = 1; day <= 9; ++day) {  // each member gives every fifth day
    game.Say(Str("date 2026-03-0", day, " 23:00"));
    game.Wait(0.1);
    for (int i = 0; i < 5; ++i) game.Say("familyDonate 0");
    std::string lines = game.Answer("familyBrowseLog -1 2", "handleFamilyBrowseLogRsp");
    // The player gives five times a day, so by the fourth day his own gifts alone would make 20.
    // The list stays at 20 up to the ninth day, when there are 45 of his.
    if (day >= 4) {
      EXPECT_EQ(lines, " 0 1 20");
    }
  }
}

// What was done today isn't done again with another family.
TEST(Families, ShareThePlayersDay) {
  Families game;
  game.Say("date 2026-03-03 12:00");  // a day of robbers
  int slot = 0;
  for (int hero : {1101, 1102, 1104}) {
    game.Say(Str("hero ", hero, " level 30 rank 9 star 9"));
    game.Say(Str("equipCard 102 ", hero, " ", ++slot));
  }
  game.Say("family 800003");
  game.Wait(0.1);
  game.Say("familyRobberInfo");
  game.Say("familyReqFightRobber 10");
  game.Say("familyStartFightRobber");
  game.Say("closeField");  // to its end
  // The fight counts as done from here on; the same two numbers must come back after the change of
  // family.
  EXPECT_EQ(game.Answer("familyRobberDetails", "handleRobberDetails"), " 1 3");
  double coins = game.Player()->coin_;
  game.Say("familyRedpacketOperate 1 1");
  double taken = game.Player()->coin_ - coins;
  EXPECT_GT(taken, 0);

  game.Say("familyLeaveRequest");
  game.Say("family 800005");
  EXPECT_EQ(game.Answer("familyRobberDetails", "handleRobberDetails"), " 1 3");
  // The second family's gift is asked for on the same day and must bring nothing, so the gain
  // since the start is still what was taken once.
  game.Say("familyRedpacketOperate 1 1");
  EXPECT_EQ(game.Player()->coin_ - coins, taken);
}

// The next group comes when all four are gone, and the player may be too weak for a chief.
TEST(Families, LeaveNoChiefToThePlayerWhoKeepsTheNextRobbersAway) {
  constexpr int hunts = 10, chief = 13;
  constexpr double untilOneIsLeft = 600;
  Families game;
  game.Say("family 800003");
  for (int week = 0; week < hunts; ++week) {
    // Steps of seven days keep to the same weekday: the third round, for instance, falls on 17
    // March.
    game.Say(Str("date ", DateTime(2026, 3, 3, 12).AddSeconds(week * 7 * 86400).ToText()));
    game.Say("familyRobberInfo");
    // Ten minutes in which the other members hunt. By then the chief must be out of the player's
    // reach, and asking for him is refused with 72.
    game.Wait(untilOneIsLeft);
    EXPECT_EQ(game.Answer(Str("familyReqFightRobber ", chief), "handleReqFightRobber"), " 72") << week;
  }
}

// Whoever closes the program before the heavens answer has what was prayed for all the same.
TEST(Families, HaveTheirPrayersAnsweredOnce) {
  Families game;
  for (const char* scene : {"coin 50000", "family 800003", "familyDonate 0"}) game.Say(scene);
  EXPECT_EQ(game.Answer("familyStartPray 1", "handleFamilyStartPrayRsp"), " 0");
  // Logs in again before the answer to the prayer was shown.
  game.LogIn("liu");
  Lines stacks = Named(game.Greeting(), "handleAddItem");
  // A stack told of twice would make the set smaller than the list, so this finds a gift that was
  // handed out twice.
  EXPECT_EQ(std::set<std::string>(stacks.begin(), stacks.end()).size(), stacks.size());
  EXPECT_NE(std::ranges::count(game.Greeting(), "handleNewMail 0"), 0);  // which tells of it
}

TEST(Families, VoteOutALeaderWhoStaysAway) {
  Families game;
  game.Say("date 2026-03-03 12:00");
  game.Say("family 800003");
  game.Say("familypost 1");
  game.Wait(0.1);
  EXPECT_EQ(Named(game.Say("familylevel 6"), refused).size(), 0u);
  // Two days away is not enough for a vote; on the 15th it has been longer, and exactly one
  // begins.
  game.Say("date 2026-03-05 12:00");
  EXPECT_TRUE(Named(game.Wait(0.1), "handleFamilyStartImpeachment").empty());
  game.Say("date 2026-03-15 12:00");
  EXPECT_EQ(Named(game.Wait(0.1), "handleFamilyStartImpeachment").size(), 1u);
  // Changing the name is used as a test of who leads: 9 is the refusal, 0 the consent.
  EXPECT_EQ(game.Answer("familySetName 新しい名", "handleFamilySetNameRsp").substr(0, 2), " 9");
  game.Say("date 2026-03-16 12:00");
  game.Wait(0.1);
  EXPECT_EQ(game.Answer("familySetName 新しい名", "handleFamilySetNameRsp").substr(0, 2), " 0")
      << "the lead is given back";

  // This time the lead is given away on purpose, and a day later it must not have come back.
  game.Say("familyLeaderChange 700003");
  game.Say("date 2026-03-17 12:00");
  game.Wait(0.1);
  EXPECT_EQ(game.Answer("familySetName 新しい名", "handleFamilySetNameRsp").substr(0, 2), " 9")
      << "but not to whoever gave it away";
}

// The leader does his part, whatever the player may do.
TEST(Families, GrowUnderTheirLeader) {
  Families game;
  game.Say("date 2026-03-03 20:00");
  game.Say("family 800003");
  // Takes what stands behind the last blank of the answer, the total or the level in the answers
  // used here.
  auto number = [&](const char* command, const char* callback) {
    std::string numbers = game.Answer(command, callback);
    return std::stoi(numbers.substr(numbers.rfind(' ')));
  };
  auto members = [&] { return number("familyBrowseMembersRequest", "handleFamilyBrowseMembersRsp"); };
  // Asks for a raise in order to read the level: the player's posts here don't allow him to do it,
  // but the answer names the level anyway.
  auto level = [&] { return number("familyLevUp 0", "handleFamilyLevUpRsp"); };
  // Declared outside the loop, so that time goes on from one post to the next and no day comes
  // twice.
  int day = 3;
  for (int post : {5, 3, 2}) {
    game.Say(Str("familypost ", post));
    int before = members();
    game.Wait(3600);
    EXPECT_GT(members(), before) << post;
    before = level();
    while (level() == before && day < 30) {
      game.Say(Str("date 2026-03-", ++day, " 20:00"));
      // Fills the stores each day, so that a missing raise can't be blamed on missing goods.
      game.Say("familystock 9000 90");
      game.Wait(0.1);
    }
    EXPECT_EQ(level(), before + 1) << post;
  }
}

TEST(Families, GrowInAllTheirBuildings) {
  Families game;
  game.Say("date 2026-03-01 20:00");
  game.Say("family 800006");
  for (const char* month : {"03", "04"}) {
    // Ends at 30, a day that both March and April have.
    for (int day = 2; day <= 30; ++day) {
      game.Say(Str("date 2026-", month, "-", day < 10 ? "0" : "", day, " 20:00"));
      game.Wait(0.1);
    }
  }
  auto level = [&](int build) {  // nobody but the leader may raise it
    std::string numbers = game.Answer(Str("familyLevUp ", build), "handleFamilyLevUpRsp");
    return std::stoi(numbers.substr(numbers.rfind(' ')));
  };
  EXPECT_GE(level(0), 7);
  // No building may stay more than two levels behind building 0: if that one has 7, the others
  // need at least 5.
  for (int build : {1, 2, 3, 4, 5, 6}) EXPECT_GE(level(build), level(0) - 2) << build;
}

namespace {

// Joins the game with gtest's fixture. What the others say is gathered in a static list, because
// the callback captures nothing and so can't know the object.
struct FamilyChat : Families, testing::Test {
  FamilyChat() {
    ClientImport::set_handleChatMessage([](int, Address line) {
      auto told = CopyNative<GameClient::SChatInfo>(line);
      // Keeps the family's channel and leaves out the player's own lines, which come back through
      // the same callback.
      if (told->chat_type_ == 3 && told->src_name_ != "玄徳") said.push_back(told);
    });
    for (const char* scene : {"date 2026-03-03 20:00", "family 800003", "familypost 1", "chatter on"})
      Say(scene);
    // Drops what was said during the preparations, and what an earlier test left in the static
    // list.
    said.clear();
  }
  static inline std::vector<Ref<GameClient::SChatInfo>> said;
};

}  // namespace

TEST_F(FamilyChat, ManyAnswerACallToWar) {
  for (const char* call :
       {"今夜の軍団大戦、出られる人いますか？", "20時に集合！", "みなさん、来てください"}) {
    said.clear();
    Say(Str("send_chat 3 null 0 ", call));
    Wait(30);
    // A set, so that one person with several lines counts once.
    std::set<std::int64_t> speakers;
    for (const auto& line : said) speakers.insert(line->src_id_);
    EXPECT_GE(speakers.size(), 3u) << call;
  }
}

// Whatever the leader adds meanwhile, nobody forgets what he was about to say to him, or says it twice.
TEST_F(FamilyChat, ALeaderMayGoOnWriting) {
  auto speakers = [] {
    // A multiset keeps repetitions, so somebody who answers twice can be noticed.
    std::multiset<std::int64_t> speakers;
    for (const auto& line : said) speakers.insert(line->src_id_);
    return speakers;
  };
  for (const char* line : {"今夜、参加できる人は？", "20時に集合！", "みんなで勝とう！"}) {
    Say(Str("send_chat 3 null 0 ", line));
    // The next line follows while the answers to the one before are still being written.
    Wait(1);
  }
  Wait(30);
  auto all = speakers();
  EXPECT_EQ(all.size(), 4u);
  // Four lines by four different people: nobody was lost and nobody spoke twice.
  EXPECT_EQ(std::set(all.begin(), all.end()).size(), 4u);

  std::int64_t mate = *all.begin();
  // Put down to post 5 first, so that the 3 that follows is a real promotion. The list is emptied
  // in between, as talk about the first change doesn't count.
  Say(Str("familyMemberRankAppoint ", mate, " 5"));
  said.clear();
  Say(Str("familyMemberRankAppoint ", mate, " 3"));
  Say("send_chat 3 null 0 おめでとう！");
  Wait(13);
  // The congratulation is meant for the one promoted, so exactly one line by him is expected.
  EXPECT_EQ(speakers(), std::multiset{mate});
}

TEST_F(FamilyChat, TheyTakeTurns) {
  std::int64_t last = 0;
  for (int i = 0; i < 8; ++i) {
    said.clear();
    Say("send_chat 3 null 0 ただいま！");
    Wait(13);
    // Stops here if nobody spoke, since the first line is read right after.
    ASSERT_FALSE(said.empty());
    // It is the first speaker who has to change from one greeting to the next. At the start last
    // is 0, which is nobody's id.
    EXPECT_NE(said[0]->src_id_, last);
    last = said[0]->src_id_;
  }
}

// What their leader could have seen to.
TEST_F(FamilyChat, WhoLeavesSaysWhy) {
  auto isTold = [] {
    return std::ranges::any_of(said, [](auto& line) { return line->content_.Contains("蔵"); });
  };
  // One day after another passes with the stores filled up, until a line names the 蔵. The list
  // isn't emptied on the way, so it doesn't matter on which day it was said.
  for (int day = 4; day < 30 && !isTold(); ++day) {
    Say("familystock 999999 9999");
    Say(Str("date 2026-03-", day, " 20:00"));
    Wait(0.2);
  }
  EXPECT_TRUE(isTold());
}
